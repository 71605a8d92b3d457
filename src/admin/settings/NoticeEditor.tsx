import { useEffect, useState } from 'react'
import { useReloadOnRefresh } from '#admin/cache/refresh.ts'
import { useUnsavedWorkWarning } from '#admin/config/channelDraft.ts'
import { hasUnsavedWork } from '#admin/config/drafts.ts'
import { FollowerWarning } from '#admin/config/FollowerWarning.tsx'
import { TextInput } from '#admin/kit/fields.tsx'
import { Switch } from '#admin/kit/Switch.tsx'
import { brasiliaToIso, isoToBrasilia } from '#game/model/calendar/brasiliaTime.ts'
import { isNoticeActive } from '#game/model/live/notice.ts'
import { Button } from '#shell/kit/Button.tsx'
import { languages } from '#shell/languages.ts'
import { useObservable } from '#shell/useObservable.ts'
import type { Run } from './AdminSettings.tsx'
import { loadNoticeCopy, type Notice, noNotice, noticeDrafts } from './noticeDrafts.ts'

/** Edits the notice that the lobby shows to all players of a channel. */
export function NoticeEditor({
  channelKey,
  isBusy,
  run,
  setMessage,
}: {
  channelKey: string
  isBusy: boolean
  run: Run
  setMessage: (message: string) => void
}) {
  const [draftStore] = useState(() => noticeDrafts.draftOf('notice', channelKey))
  const draft = useObservable(draftStore)
  useUnsavedWorkWarning(noticeDrafts)
  const [isOpen, setIsOpen] = useState(() => hasUnsavedWork(draft))
  /** Edits made while the newest notice is loading would keep it from being shown. */
  const [isLoading, setIsLoading] = useState(false)
  /** Shown while the host doesn't respond. It can't be edited, or saving it could replace a newer notice. */
  const [oldCopy, setOldCopy] = useState<Notice | null>(null)
  const notice = oldCopy ?? draft.working.notice ?? noNotice
  const edit = (changes: Partial<Notice>) =>
    draftStore.update((config) =>
      Object.assign(config, { notice: { ...noNotice, ...config.notice, ...changes } }),
    )
  function load() {
    const question = 'O aviso tem mudanças não salvas. Carregar de novo e perder essas mudanças?'
    if (hasUnsavedWork(draft) && !confirm(question)) return
    run('Carregando o aviso…', async () => {
      setIsLoading(true)
      const isNewest = await draftStore.revert()
      const copy = isNewest || hasUnsavedWork(draftStore.view()) ? null : await loadNoticeCopy(channelKey)
      setIsLoading(false)
      if (!isNewest && !copy) throw new Error('The channel could not be read')
      setOldCopy(copy)
      setIsOpen(true)
      return undefined
    })
  }
  useReloadOnRefresh(async () => {
    if (isOpen && (await draftStore.load())) setOldCopy(null)
  })
  // Every change to the notice hides the last message, which may no longer be true.
  useEffect(() => draftStore.subscribe(() => setMessage('')), [draftStore, setMessage])
  const save = () =>
    run('Salvando o aviso…', async () => {
      if (!(await draftStore.save())) throw new Error('The notice may not have been stored')
      const rest = hasUnsavedWork(draftStore.view()) ? ' O que mudou depois ainda não foi salvo.' : ''
      const effect = notice.on
        ? problemOf(notice) || 'Aparece no lobby nas próximas aberturas, sem interromper partidas.'
        : 'Está desligado: não aparece no jogo.'
      return `Aviso salvo. ${effect}${rest}`
    })
  return (
    <>
      <Button variant="outline" className="justify-self-start" disabled={isBusy} onClick={load}>
        Carregar aviso
      </Button>
      {oldCopy && (
        <p role="alert" className="text-sm font-semibold text-rating-2">
          Sem resposta do servidor. Esta é uma cópia antiga: o aviso no jogo pode ser outro. Para mudar o
          aviso, carregue de novo.
        </p>
      )}
      {isOpen && (
        <fieldset
          disabled={isLoading || oldCopy !== null}
          className="grid min-w-0 gap-3 text-sm disabled:opacity-60"
        >
          <div className="flex items-center justify-between">
            Aviso ativo
            <Switch label="Aviso ativo" checked={notice.on} onChange={(on) => edit({ on })} />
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
                  edit({ text: { ...notice.text, [lang]: event.target.value || undefined } })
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
              onChange={(text) => edit({ until: brasiliaToIso(text) })}
            />
          </label>
          <p className="font-semibold text-rating-2 empty:hidden">{problemOf(notice)}</p>
          <FollowerWarning draft={draft} />
          {draft.unclear.length > 0 && (
            <p className="font-semibold text-rating-2">
              Sem resposta do servidor: talvez o aviso já tenha sido salvo. Salve de novo para ter certeza.
            </p>
          )}
          <Button
            className="justify-self-start"
            disabled={isBusy || oldCopy !== null || (notice.on && isBlank(notice))}
            onClick={save}
          >
            Salvar aviso
          </Button>
        </fieldset>
      )}
    </>
  )
}

function isBlank({ text }: Notice): boolean {
  return !text?.pt?.trim()
}

/** Returns why an active notice can't be saved or won't be seen, or an empty string. */
function problemOf(notice: Notice): string {
  if (!notice.on) return ''
  if (isBlank(notice)) return 'Falta o texto em português.'
  return isNoticeActive(notice) ? '' : 'Este horário já passou: o aviso não aparece.'
}
