/*
 * Shows one player's record under two tabs, one with data and device merges, the other with a form
 * for sending a gift. The parent owns the record and the chosen tab. Merges and gifts report back
 * through `onChanged` with the account's ID, so that the parent can fetch the record again. The
 * gift form keeps its state in `useGift`, and is rendered just for records that have both `cloud`
 * and a `user_id`.
 */
import type { ReactNode } from 'react'
import { TextField } from '#admin/kit/fields.tsx'
import { Tabs } from '#admin/kit/Tabs.tsx'
import { Button } from '#shell/kit/Button.tsx'
import { Notice } from '#shell/kit/Notice.tsx'
import { CopyableValue, CopyButton } from './CopyButton.tsx'
import { DeviceMerges } from './DeviceMerges.tsx'
import { GIFT_CURRENCIES, type GiftForm, giftChoices, removeOwnedItems } from './gifts.ts'
import { type PlayerRecord, recordRows } from './playerRecord.ts'
import { useGift } from './useGift.ts'

/**
 * `as const` keeps the IDs as literal types, from which `PanelTab` is derived. Adding a tab here
 * widens that type, but its content also needs a branch in `PlayerPanel`.
 */
const tabs = [
  ['info', 'Métricas'],
  ['gift', 'Presentear'],
] as const
export type PanelTab = (typeof tabs)[number][0]

interface PlayerPanelProps {
  record: PlayerRecord
  /**
   * Held by the parent, so the choice isn't lost when the panel is mounted anew.
   */
  tab: PanelTab
  onTab: (tab: PanelTab) => void
  /** Called when the account's balances or items may have changed. */
  onChanged: (userId: string) => void
}

/**
 * Without a `user_id` the merge form gives way to instructions, since `DeviceMerges` needs an
 * account to work on. The gift tab is stricter and also requires `cloud`; if either is missing, it
 * explains why a gift couldn't arrive.
 */
export function PlayerPanel({ record, tab, onTab, onChanged }: PlayerPanelProps) {
  const { short, email, user_id, device, cloud } = record
  return (
    <article
      id="player-panel"
      className="grid landscape-phone:scroll-mt-14 grid-cols-[minmax(0,1fr)] gap-3 rounded-3xl border bg-card p-4 sm:p-5"
    >
      <header>
        <p className="flex items-center gap-1 font-mono text-lg font-bold">
          {short}
          <CopyButton value={short} label="Copiar ID" />
        </p>
        {email ? <CopyableValue value={email} mono={false} /> : 'sem conta Google'}
      </header>
      <Tabs label={short} tabs={tabs} value={tab} onChange={onTab} />
      {tab === 'info' && (
        <>
          <dl className="grid text-sm">
            <RecordRow label="Tipo" value={user_id ? 'Conta Google' : 'Só no aparelho'} />
            {user_id && <RecordRow label="ID da conta Google" value={<CopyableValue value={user_id} />} />}
            {device && <RecordRow label="ID do aparelho" value={<CopyableValue value={device} />} />}
            {recordRows(record).map(([label, value]) => (
              <RecordRow key={label} label={label} value={value} />
            ))}
          </dl>
          {user_id ? (
            <DeviceMerges userId={user_id} onChanged={() => onChanged(user_id)} />
          ) : (
            <p className="text-sm text-muted">
              Aparelho sem conta Google. Para restaurar este progresso em outro celular, peça ao jogador para
              entrar com Google no aparelho novo; depois abra a ficha da conta dele e use "Mesclar aparelho
              antigo" com este ID.
            </p>
          )}
        </>
      )}
      {tab === 'gift' &&
        (cloud && user_id ? (
          <SendGift record={record} onSent={onChanged} />
        ) : (
          <p>
            Este jogador não está conectado com Google, então o presente não teria como chegar. Peça para ele
            conectar a conta nas configurações do jogo.
          </p>
        ))}
    </article>
  )
}

/**
 * Takes any node as its value, so a row can hold plain text or a value with a copy button. It
 * renders `dt` and `dd`, and therefore belongs inside a `dl`.
 */
export function RecordRow({ label, value }: { label: string; value: ReactNode }) {
  return (
    <div className="flex flex-wrap gap-x-4 border-b py-2 last:border-0">
      <dt className="text-muted">{label}</dt>
      <dd className="ms-auto text-end font-medium wrap-anywhere">{value}</dd>
    </div>
  )
}

/**
 * The form for one gift: currency amounts, items and a note. If both an accessory and a trail are
 * chosen, an alert asks for one of them, as a gift carries one at most. The send button is
 * disabled while a gift is on its way, and the outcome appears below it.
 */
function SendGift({ record, onSent }: { record: PlayerRecord; onSent: (userId: string) => void }) {
  const gift = useGift(record, onSent)
  const { isSending, result } = gift
  // The fields display this derived form, not the stored one. It is computed anew on each render,
  // so a fresh record, for instance after a gift was sent, changes the choices shown without an
  // effect.
  const form = removeOwnedItems(record, gift.form)
  // Builds on the stored `gift.form`, not on the derived `form`, and replaces a single field.
  // Values stay text, as inputs deliver them: typing 50 stores "50", and an emptied field stores
  // "".
  const setField = (field: keyof GiftForm, text: string) => gift.setForm({ ...gift.form, [field]: text })
  return (
    <div className="grid gap-3 text-sm">
      <div className="grid grid-cols-2 gap-3 sm:grid-cols-3">
        {GIFT_CURRENCIES.map(([currency, label]) => (
          <label key={currency} className="grid gap-1">
            {label}
            <TextField
              type="number"
              min={0}
              value={form[currency]}
              onChange={(event) => setField(currency, event.target.value)}
            />
          </label>
        ))}
      </div>
      <div className="grid gap-3 sm:grid-cols-2">
        {giftChoices(record).map(([field, label, none, rows]) => (
          <label key={field} className="grid gap-1">
            {label}
            <select
              className="min-h-10 w-full min-w-0 rounded-xl border bg-background px-3"
              value={form[field]}
              onChange={(event) => setField(field, event.target.value)}
            >
              <option value="">{none}</option>
              {rows.map(({ id, name }) => (
                <option key={id} value={id}>
                  {name.pt}
                </option>
              ))}
            </select>
          </label>
        ))}
      </div>
      {form.accessory && form.trail && (
        <p role="alert" className="font-semibold text-rating-2">
          Escolha acessório ou rastro (um por presente).
        </p>
      )}
      <TextField
        aria-label="Motivo"
        placeholder="Motivo (ex.: chamado de suporte)"
        maxLength={200}
        value={form.note}
        onChange={(event) => setField('note', event.target.value)}
      />
      <Button className="justify-self-start" disabled={isSending} onClick={gift.send}>
        {isSending ? 'Enviando…' : 'Enviar presente'}
      </Button>
      {result && (
        <Notice event={result} className="scroll-mb-24 font-semibold lg:scroll-mb-6">
          {result.text}
        </Notice>
      )}
    </div>
  )
}
