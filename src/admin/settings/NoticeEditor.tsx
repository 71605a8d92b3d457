import { useState } from 'react'
import { loadChannelConfig, saveChannelConfig } from '#admin/config/channelConfig.ts'
import { rowOfChannel } from '#admin/config/configTable.ts'
import { TextInput } from '#admin/kit/fields.tsx'
import { Switch } from '#admin/kit/Switch.tsx'
import { brasiliaToIso, isoToBrasilia } from '#game/model/calendar/brasiliaTime.ts'
import { isNoticeActive } from '#game/model/live/notice.ts'
import type { LiveConfig } from '#game/model/live/state.ts'
import { Button } from '#shell/kit/Button.tsx'
import { languages } from '#shell/languages.ts'
import type { Run } from './AdminSettings.tsx'

type Notice = NonNullable<LiveConfig['notice']>

/** What the lobby tells all players of a channel. */
export function NoticeEditor({ channelKey, isBusy, run }: { channelKey: string; isBusy: boolean; run: Run }) {
  const [base, setBase] = useState<LiveConfig>({})
  const [notice, setNotice] = useState<Notice | null>(null)
  /** Whether the channel still runs with the web's configuration. */
  const [isFollower, setIsFollower] = useState(false)
  const load = () =>
    run(async () => {
      const rows = await loadChannelConfig(channelKey)
      if (!rows) throw new Error('Nothing is known of the channel')
      const own = rows.find(({ key }) => key === channelKey)
      // A channel without a row gets a copy of the web's. Its notice is not to shine through.
      const before = rowOfChannel(rows, channelKey)?.data?.notice
      setBase(before ? { notice: before } : {})
      setNotice(own?.data?.notice ?? { on: false, text: {} })
      setIsFollower(!own && rows.length > 0)
      return undefined
    })
  const save = (edited: Notice) =>
    run(async () => {
      const saved = await saveChannelConfig(channelKey, { base, working: { notice: edited }, unclear: [] })
      if (typeof saved === 'string') throw new Error('Nothing was stored')
      setBase({ notice: edited })
      setIsFollower(false)
      return 'Aviso salvo. Aparece no lobby nas próximas aberturas, sem interromper partidas.'
    })
  return (
    <>
      <Button variant="outline" className="justify-self-start" disabled={isBusy} onClick={load}>
        Carregar aviso
      </Button>
      {notice && (
        <div className="grid gap-3 text-sm">
          <div className="flex items-center justify-between">
            Aviso ativo
            <Switch label="Aviso ativo" checked={notice.on} onChange={(on) => setNotice({ ...notice, on })} />
          </div>
          {languages.map((lang) => (
            <label key={lang} className="grid gap-1 font-semibold">
              {lang.toUpperCase()}
              <textarea
                rows={3}
                maxLength={240}
                className="w-full rounded-xl border bg-background px-3 py-2 font-normal"
                value={notice.text?.[lang] ?? ''}
                onChange={(event) =>
                  setNotice({ ...notice, text: { ...notice.text, [lang]: event.target.value } })
                }
              />
            </label>
          ))}
          <label className="grid gap-1 font-semibold">
            Até (São Paulo)
            <TextInput
              type="datetime-local"
              max="9999-12-31T23:59"
              className="max-w-60 font-normal"
              value={notice.until ? isoToBrasilia(notice.until) : ''}
              onChange={(text) => {
                const { until: _, ...endless } = notice
                const until = brasiliaToIso(text)
                setNotice(until ? { ...endless, until } : endless)
              }}
            />
          </label>
          <p className="font-semibold text-rating-2 empty:hidden">{problemOf(notice)}</p>
          {isFollower && (
            <p className="font-semibold text-rating-2">
              Este canal ainda segue as configurações da Web. Ao salvar, ele ganha uma cópia própria: preços e
              textos que mudarem depois na Web não chegam mais aqui.
            </p>
          )}
          <Button
            className="justify-self-start"
            disabled={isBusy || (notice.on && isBlank(notice))}
            onClick={() => save(notice)}
          >
            Salvar aviso
          </Button>
        </div>
      )}
    </>
  )
}

function isBlank({ text }: Notice): boolean {
  return !text?.pt?.trim()
}

/** Returns why an active notice can't be saved or won't be seen, or an empty text. */
function problemOf(notice: Notice): string {
  if (!notice.on) return ''
  if (isBlank(notice)) return 'Falta o texto em português.'
  return isNoticeActive(notice) ? '' : 'Este horário já passou: o aviso não aparece.'
}
