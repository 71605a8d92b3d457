import { useReload } from '#admin/cache/refresh.ts'
import { loadChannelConfig, saveChannelConfig } from '#admin/config/channelConfig.ts'
import { rowOfChannel } from '#admin/config/configTable.ts'
import { TextInput } from '#admin/kit/fields.tsx'
import { Switch } from '#admin/kit/Switch.tsx'
import { brasiliaToIso, isoToBrasilia } from '#game/model/calendar/brasiliaTime.ts'
import { isNoticeActive } from '#game/model/live/notice.ts'
import { Button } from '#shell/kit/Button.tsx'
import { languages } from '#shell/languages.ts'
import { sameContent } from '#shell/sameJson.ts'
import { useObservable } from '#shell/useObservable.ts'
import type { Run } from './AdminSettings.tsx'
import { isUnsaved, type Notice, type NoticeDraft, useHeldNotice } from './noticeDrafts.ts'

/** Edits the notice that the lobby shows to all players of a channel. */
export function NoticeEditor({ channelKey, isBusy, run }: { channelKey: string; isBusy: boolean; run: Run }) {
  const held = useHeldNotice(channelKey)
  const draft = useObservable(held)
  const setNotice = (notice: Notice) => held.set({ ...held.view()!, notice })
  function load() {
    const before = held.view()
    const question = 'O aviso tem mudanças não salvas. Carregar de novo e perder essas mudanças?'
    if (isUnsaved(before) && !confirm(question)) return
    run(async () => {
      const loaded = await readNotice(channelKey)
      if (!loaded) throw new Error('The channel could not be read')
      // Keep what was typed while it loaded.
      if (held.view() === before) held.set(loaded)
      return undefined
    })
  }
  useReload(async () => {
    const before = held.view()
    if (!before || isUnsaved(before)) return
    const loaded = await readNotice(channelKey, true)
    if (loaded && held.view() === before) held.set(loaded)
  })
  const save = () =>
    run(async () => {
      const { base, notice: edited } = held.view()!
      const answer = await saveChannelConfig(channelKey, { base, working: { notice: edited }, unclear: [] })
      if (typeof answer === 'string') throw new Error('Nothing was stored')
      const { notice } = held.view()!
      // Text typed during the save is still unsaved.
      const isEdited = !sameContent(notice, edited)
      const saved = isEdited ? edited : (answer.notice ?? edited)
      held.set({ base: { notice: saved }, saved, notice: isEdited ? notice : saved, isFollower: false })
      return 'Aviso salvo. Aparece no lobby nas próximas aberturas, sem interromper partidas.'
    })
  const notice = draft?.notice
  return (
    <>
      <Button variant="outline" className="justify-self-start" disabled={isBusy} onClick={load}>
        Carregar aviso
      </Button>
      {draft && notice && (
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
          {draft.isFollower && (
            <p className="font-semibold text-rating-2">
              Este canal ainda segue as configurações da Web. Ao salvar, ele ganha uma cópia própria: preços e
              textos que mudarem depois na Web não chegam mais aqui.
            </p>
          )}
          <Button
            className="justify-self-start"
            disabled={isBusy || (notice.on && isBlank(notice))}
            onClick={save}
          >
            Salvar aviso
          </Button>
        </div>
      )}
    </>
  )
}

/** Resolves with a channel's notice, or null if neither the network nor a copy has the channel. */
async function readNotice(channelKey: string, isNewest?: boolean): Promise<NoticeDraft | null> {
  const rows = await loadChannelConfig(channelKey, isNewest)
  if (!rows) return null
  const own = rows.find(({ key }) => key === channelKey)
  // A channel's first save copies the web's configuration. Taking the web's notice as `base` removes its texts from
  // that copy.
  const before = rowOfChannel(rows, channelKey)?.data?.notice
  const notice = own?.data?.notice ?? { on: false, text: {} }
  return {
    base: before ? { notice: before } : {},
    saved: notice,
    notice,
    isFollower: !own && rows.length > 0,
  }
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
