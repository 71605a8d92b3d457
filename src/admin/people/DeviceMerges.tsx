/*
 * Merges the progress of an old device into a player's account and undoes such merges. The form
 * first requests a preview for the typed id, and only a preview that still matches this id offers
 * the merge button. After a merge or an undo, the parent is told through `onChanged` and the list
 * of merges is loaded again. Messages and the typed id live in kept stores outside the components'
 * own state, whereas the preview is local and is lost when the form is mounted again.
 */
import { Undo2 } from 'lucide-react'
import { useCallback, useEffect, useRef, useState } from 'react'
import { useAdminRefreshCounter } from '#admin/cache/refresh.ts'
import { TextField } from '#admin/kit/fields.tsx'
import { keepFocusInList } from '#admin/kit/keepFocus.ts'
import { describeFailure, isResponseLost } from '#admin/kit/lostResponse.ts'
import { useKeptStore } from '#admin/shell/sectionMemory.ts'
import { useOutcome } from '#admin/shell/useOutcome.ts'
import { shortDeviceId } from '#game/model/playerIds.ts'
import { Button } from '#shell/kit/Button.tsx'
import { Notice } from '#shell/kit/Notice.tsx'
import { useObservable } from '#shell/useObservable.ts'
import { callWithTimeout } from './players.ts'

interface DeviceMergePreview {
  /** The amounts to add to the account's balances. */
  add: Record<keyof typeof MERGE_ADD_LABELS, number>
  /**
   * A missing list counts as empty when the preview is shown.
   */
  newSkins?: string[]
  newItems?: string[]
  newRelics?: string[]
  /** When the device was merged into this account. Undefined if it wasn't. */
  already?: string
}

interface DeviceMergeRecord {
  id: string
  name: string
  created_at: string
  /**
   * Undone merges stay in the list, with a note in place of the undo button.
   */
  undone: boolean
}

/**
 * Check `ok` before reading anything else: a refusal is a normal response with an error code,
 * whereas a failed call rejects.
 */
type CallResult<Result = object> = ({ ok: true } & Result) | { ok: false; error: string }

/**
 * The keys name the balances in a preview and set the order in which they are shown. The `add`
 * type derives from them, so a new balance needs only a new entry here.
 */
const MERGE_ADD_LABELS = {
  coins: 'cenouras',
  ruby: 'rubis',
  emerald: 'esmeraldas',
  diamond: 'diamantes',
  stars: 'estrelas',
}
/**
 * Translates the refusal codes of both the preview and the merge. Codes that aren't listed get a
 * general message from the caller.
 */
const MERGE_ERROR_TEXTS = new Map([
  ['device_not_found', 'Esse ID de aparelho não existe na lista.'],
  ['already_restored', 'Esse aparelho já foi mesclado nesta conta.'],
  ['nothing_to_restore', 'O aparelho antigo não tem nada para somar.'],
  ['several_devices', 'Esse ID corresponde a mais de um aparelho. Não dá para saber qual é.'],
  ['device_has_account', 'Esse aparelho joga com uma conta Google: o progresso dele já está nela.'],
])
const UNDO_ERROR_TEXTS = new Map([
  ['already_undone', 'Essa mesclagem já foi desfeita.'],
  ['device_has_account', 'O jogador já entrou nesta conta por esse aparelho: o progresso já está nela.'],
])

/** Where the panel keeps the typed device id: turning a tablet mounts the form again, in another place. */
export const mergeIdKey = 'players.mergeId'

/** Lets operators add the progress of a player's old devices to their account, and undo this. */
export function DeviceMerges({ userId, onChanged }: { userId: string; onChanged: () => void }) {
  const [merges, setMerges] = useState<DeviceMergeRecord[]>([])
  const [status, setStatus] = useOutcome(`players.undo:${userId}`, '')
  // Counts the attempts to undo and serves as the form's key.
  const [undos, setUndos] = useState(0)
  const [isBusy, setIsBusy] = useState(false)
  // Replaces the whole list with the server's, and rejects if the call fails.
  const load = useCallback(async () => {
    setMerges(await callWithTimeout<DeviceMergeRecord[]>('listDeviceMerges', { userId }))
  }, [userId])
  // Never rejects: a failed reload leaves the previous list in place. `undo` and the form's
  // `merge` await it inside their `try` blocks, where a rejection would report a successful change
  // as failed.
  const loadQuietly = useCallback(() => load().catch(() => {}), [load])
  const refreshes = useAdminRefreshCounter()
  // biome-ignore lint/correctness/useExhaustiveDependencies: reload the merges after every refresh
  useEffect(() => void loadQuietly(), [loadQuietly, refreshes])

  // Asks for confirmation, calls the server, and refreshes the list before showing a message. A
  // refusal and a failed call end in different texts.
  async function undo({ id, name }: DeviceMergeRecord) {
    const consequences =
      'Os saldos somados serão subtraídos (sem negativar), os itens unidos serão removidos e o aparelho antigo voltará à lista.'
    if (!confirm(`Desfazer a mesclagem ${name}? ${consequences}`)) return
    setIsBusy(true)
    setStatus('')
    // Happens before the call, so the form is mounted again even if the undo fails. The typed id
    // survives this, because it is in the kept store.
    setUndos(undos + 1)
    try {
      const response = await callWithTimeout<CallResult<{ registryRestored: boolean }>>('undoDeviceMerge', {
        orderId: id,
        userId,
      })
      // Reload even after a refusal: another operator may have undone the merge first.
      onChanged()
      await loadQuietly()
      if (response.ok) {
        setStatus(
          response.registryRestored
            ? 'Mesclagem desfeita. O aparelho antigo voltou à lista de jogadores.'
            : 'Mesclagem desfeita. Mesclagem antiga sem dados do aparelho: ele não voltou à lista, mas os saldos e itens foram revertidos.',
        )
      } else {
        setStatus(UNDO_ERROR_TEXTS.get(response.error) ?? 'Não foi possível desfazer a mesclagem.')
      }
    } catch (error) {
      // The server may have undone the merge although the call failed, so the parent is told here
      // too.
      onChanged()
      setStatus(describeFailure('Não foi possível desfazer a mesclagem.', error))
    }
    // Reached after success, refusal and failure alike, since the `catch` above handles
    // rejections.
    setIsBusy(false)
  }
  return (
    <section ref={keepFocusInList} className="grid gap-3 border-t pt-4 text-sm">
      {merges.map((merge) => (
        <div key={merge.id} className="grid gap-2 rounded-xl bg-soft p-3">
          <p>
            <span className="font-mono">{merge.name}</span> · {formatDateTime(merge.created_at)}
          </p>
          {merge.undone ? (
            <p className="text-muted">
              Mesclagem desfeita — o aparelho voltou à lista e pode ser mesclado de novo.
            </p>
          ) : (
            <Button
              size="sm"
              variant="outline"
              className="justify-self-start"
              disabled={isBusy}
              onClick={() => undo(merge)}
            >
              <Undo2 aria-hidden size={15} />
              Desfazer mesclagem
            </Button>
          )}
        </div>
      ))}
      {status && (
        <Notice event={status} className="scroll-mb-24 font-semibold lg:scroll-mb-6">
          {status}
        </Notice>
      )}
      {/* The key removes the form's message about the merge after an undo, since it would no longer be true. */}
      <DeviceMergeForm
        key={undos}
        userId={userId}
        onDone={() => {
          // Tells the parent first, then returns the reload, so that `merge` can wait for the list
          // to be up to date.
          onChanged()
          return loadQuietly()
        }}
      />
    </section>
  )
}

export function DeviceMergeForm({ userId, onDone }: { userId: string; onDone: () => unknown }) {
  // The store is kept besides its current value, because `merge` must read the latest text after
  // its call, when `id` is still the value from an earlier render.
  const typedId = useKeptStore(mergeIdKey, '')
  const id = useObservable(typedId)
  // Remembers which device the preview belongs to, for the comparison with the typed id below.
  const [found, setFound] = useState<(DeviceMergePreview & { device: string }) | null>(null)
  const [status, setStatus] = useOutcome(`players.merge:${userId}`, '')
  const [isBusy, setIsBusy] = useState(false)
  const outcomeArea = useRef<HTMLDivElement>(null)
  const device = id.trim()
  // Ignore the preview if another id has been typed since it was requested.
  const preview = found?.device === device ? found : null
  // Only enables the request. Whether the device exists is for the server to say.
  const isValid = shortDeviceId.test(device)

  // Scroll to the results: the form is at the end of the player's record, so they may appear off-screen. Not smoothly,
  // because a merge can move the record to the top of the list of players, and a scroll in progress would miss it.
  useEffect(() => {
    // With `nearest`, nothing moves if the results are already in view.
    if (preview || status) outcomeArea.current?.scrollIntoView({ block: 'nearest', behavior: 'instant' })
  }, [preview, status])

  // Runs a request with the buttons disabled and shows the text it resolves with; an empty text
  // shows nothing. An action must turn its failures into a text, because a rejection would skip
  // the last line and leave the buttons disabled.
  async function run(action: () => Promise<string>) {
    setIsBusy(true)
    setStatus('')
    setStatus(await action())
    setIsBusy(false)
  }
  async function loadPreview() {
    // Removes the old preview first, so that it can't be merged while the new one is loading or
    // after that fails.
    setFound(null)
    const response = await callWithTimeout<CallResult<DeviceMergePreview>>('previewDeviceMerge', {
      device,
      userId,
    }).catch(() => null)
    // `null` means that the call itself failed, unlike a refusal, which has an error code.
    if (!response) return 'Não foi possível consultar.'
    if (!response.ok) return MERGE_ERROR_TEXTS.get(response.error) ?? 'Não encontrado.'
    // Stores the id that was requested, not the one typed by now. If they differ, the preview
    // stays hidden.
    setFound({ ...response, device })
    return ''
  }
  async function merge() {
    try {
      // `device` is the id from the render in which the button was clicked, the same one that the
      // preview was shown for.
      const response = await callWithTimeout<CallResult>('applyDeviceMerge', { device, userId })
      if (!response.ok) return MERGE_ERROR_TEXTS.get(response.error) ?? 'Falhou.'
      // Hides the preview and its button, so that the same merge isn't offered again.
      setFound(null)
      // Keep an id that has been typed since, perhaps for another player.
      if (typedId.view().trim() === device) typedId.set('')
      // The list of merges grows above the form: show the message once it is in its place.
      await onDone()
      return 'Mesclado. O jogador recebe ao abrir o jogo conectado com o Google.'
    } catch (error) {
      // Without a response, the merge may still have been applied, so the list and the parent are
      // refreshed anyway. The message doesn't wait for this.
      if (isResponseLost(error)) onDone()
      return describeFailure('Não foi possível mesclar.', error)
    }
  }
  return (
    <div className="grid gap-2">
      <h2 className="text-sm font-semibold">Mesclar aparelho antigo</h2>
      <div className="flex gap-2">
        <TextField
          aria-label="ID do aparelho antigo"
          placeholder="D-1A2B-3C4D"
          maxLength={11}
          autoComplete="off"
          className="max-w-44 font-mono"
          value={id}
          onChange={(event) => {
            // Ids are matched in capitals, so small letters are converted while typing.
            typedId.set(event.target.value.toUpperCase())
            // Any edit discards the preview, even if the old id is typed again afterwards. A
            // response still on its way is caught by the comparison of ids instead.
            setFound(null)
          }}
        />
        <Button variant="outline" disabled={!isValid || isBusy} onClick={() => run(loadPreview)}>
          Consultar
        </Button>
      </div>
      <div ref={outcomeArea} className="grid scroll-mb-24 gap-2 lg:scroll-mb-6">
        {preview && (
          <div className="grid gap-1 rounded-xl bg-soft p-3">
            <p>Será somado à conta:</p>
            {previewLines(preview).map((line) => (
              <p key={line} className="font-semibold wrap-anywhere">
                {line}
              </p>
            ))}
            {preview.already ? (
              <p className="font-semibold text-rating-1">Já mesclado em {formatDateTime(preview.already)}.</p>
            ) : (
              <Button
                className="justify-self-start"
                disabled={isBusy}
                onClick={() => confirm('Mesclar o aparelho antigo nesta conta?') && run(merge)}
              >
                Mesclar nesta conta
              </Button>
            )}
          </div>
        )}
        <p role="status" className="font-semibold empty:hidden">
          {status}
        </p>
      </div>
    </div>
  )
}

/**
 * Returns one line for the balances and one for each kind of item, without empty ones. The lines
 * also serve as React keys, which works because each kind has its own prefix.
 */
function previewLines({ add, newSkins = [], newItems = [], newRelics = [] }: DeviceMergePreview): string[] {
  // Skips balances with nothing to add: 1500 `coins` and 0 `ruby` give only `+1.500 cenouras`.
  const amounts = Object.entries(MERGE_ADD_LABELS).flatMap(([key, label]) => {
    const amount = add[key as keyof typeof add]
    return amount > 0 ? [`+${amount.toLocaleString('pt-BR')} ${label}`] : []
  })
  return [
    amounts.join(' · '),
    newSkins.length > 0 ? `Roupas: ${newSkins.join(', ')}` : '',
    newItems.length > 0 ? `Itens: ${newItems.join(', ')}` : '',
    newRelics.length > 0 ? `Relíquias: ${newRelics.join(', ')}` : '',
  ].filter(Boolean)
}

/**
 * Uses Brazilian notation and the time zone of the operator's browser.
 */
export function formatDateTime(time: string): string {
  return new Date(time).toLocaleString('pt-BR')
}
