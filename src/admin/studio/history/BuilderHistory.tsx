/*
 * Shows a channel's saved versions and lets the operator save a draft, compare a version with the
 * editor, restore it or delete it. The list holds only descriptions of the versions; their
 * contents come from `versionContent`, which shares one cached request per id between the rows,
 * the comparison and restoring. Restoring hands the content to the parent through `onRestore` and
 * stores nothing itself. Saving and deleting both reload the list afterwards, so it shows what the
 * server has. A single `message` reports the progress and outcome of these actions.
 */
import { type ReactNode, useEffect, useMemo, useRef, useState } from 'react'
import { flushSync } from 'react-dom'
import { useReloadOnRefresh } from '#admin/cache/refresh.ts'
import { useAdminData } from '#admin/cache/useAdminData.ts'
import { TextField } from '#admin/kit/fields.tsx'
import { keepFocusInList } from '#admin/kit/keepFocus.ts'
import { lostResponseText } from '#admin/kit/lostResponse.ts'
import { waitUntilVisible } from '#admin/kit/waitUntilVisible.ts'
import type { BuilderContent } from '#game/model/live/state.ts'
import { Button } from '#shell/kit/Button.tsx'
import { useInView } from '#shell/useInView.ts'
import { diffBuilderData } from './diffBuilderData.ts'
import { VersionComparison } from './VersionComparison.tsx'
import {
  type BuilderVersion,
  deleteVersion,
  historyKey,
  readVersions,
  saveDraft,
  versionContent,
} from './versions.ts'

/**
 * Has one text for each outcome that `saveDraft` can return. "unclear" has its own text because
 * the draft may have been stored although no response arrived.
 */
const outcomeTexts = {
  saved: 'Rascunho salvo',
  refused: 'Erro ao salvar rascunho',
  nobody: 'Entre como administrador',
  unclear: `Erro ao salvar rascunho. ${lostResponseText}`,
} as const

/**
 * `content` is what the editor holds now, including unsaved changes. It is what a draft stores and
 * what versions are compared with.
 */
interface BuilderHistoryProps {
  configKey: string
  content: BuilderContent
  onRestore: (content: BuilderContent, name: string) => void
}

/** Lists a channel's drafts and publications, to compare or restore them. */
export function BuilderHistory({ configKey, content, onRestore }: BuilderHistoryProps) {
  const { data, error, isLoading, refetch } = useAdminData(historyKey(configKey), readVersions(configKey))
  const [name, setName] = useState('')
  const [message, setMessage] = useState('')
  const [isSaving, setIsSaving] = useState(false)
  // The list entry of the version being compared, or null when the comparison is closed.
  // `VersionComparison` loads the content itself.
  const [compared, setCompared] = useState<BuilderVersion | null>(null)
  /** Aborted when the operator restores another version or closes the history. */
  const restoreRequest = useRef<AbortController>(null)
  // `data` has no value until the list has loaded, so the code below can treat that as an empty
  // list. The text for an empty history therefore also checks `isLoading`.
  const versions = data ?? []

  // Clear the message on every click, even on buttons outside this component, such as "Salvar e publicar".
  useEffect(() => {
    const clear = () => setMessage('')
    // Listens in the capture phase, so the old message is cleared before the clicked button's own
    // handler runs. A message set by that handler, such as the loading text in `restore`, then
    // stays. The removal below must pass the same `true`, or the listener would remain after
    // unmounting.
    window.addEventListener('click', clear, true)
    return () => window.removeEventListener('click', clear, true)
  }, [])
  // Reads the ref at unmount, not when the effect runs, so it aborts the latest restore. Without
  // it, a version that arrives after the history is closed would still ask for confirmation and
  // replace the editor's content.
  useEffect(() => () => restoreRequest.current?.abort(), [])

  async function reloadList() {
    if (!(await refetch())) setMessage('Não foi possível carregar o histórico')
  }
  async function storeDraft() {
    setIsSaving(true)
    const outcome = await saveDraft(configKey, name, content)
    setIsSaving(false)
    // Set after the request, so the click that started the save can't clear it.
    setMessage(outcomeTexts[outcome])
    // Reload the list even after an error: the draft may have been stored and only the response lost.
    if (outcome !== 'saved') return void refetch()
    // The name is cleared only after a successful save. After an error it stays in the field for
    // another try.
    setName('')
    await reloadList()
  }
  async function restore({ id, name: title }: BuilderVersion) {
    restoreRequest.current?.abort()
    restoreRequest.current = new AbortController()
    // Each call keeps its own signal, because the ref may point to a newer call's controller by
    // the time the content arrives. The signal isn't passed to `versionContent`: aborting doesn't
    // stop the download, it only makes this call return early at the check below.
    const { signal } = restoreRequest.current
    setMessage('Carregando a versão…')
    // A failure becomes null, so that it passes through the same abort check as a success. A
    // restore that has been replaced then shows no error over the newer one's message.
    const restored = await versionContent(id).catch(() => null)
    await waitUntilVisible()
    if (signal.aborted) return
    // Replace the loading message. Ask for confirmation only now, because the operator may have made more changes while
    // waiting.
    setMessage(restored ? '' : 'Não foi possível carregar o histórico')
    const question = `Restaurar "${title}" no editor? As mudanças não salvas serão substituídas.`
    if (!restored || !confirm(question)) return
    onRestore(restored, title)
    setCompared(null)
  }
  // `flushSync` removes the comparison from the page before the focus moves. Otherwise the focused
  // close button would still be there at that point. Focus goes to the "Comparar" button of the
  // same version, if its row is still in the list.
  function closeComparison(version: BuilderVersion) {
    flushSync(() => setCompared(null))
    document.getElementById(`compare-${version.id}`)?.focus()
  }
  async function remove({ id, name: title }: BuilderVersion) {
    if (!confirm(`Apagar "${title}" do histórico?`)) return
    // `deleteVersion` resolves even when the request fails, so nothing here may assume that the
    // version is gone. The reloaded list shows whether it is.
    await deleteVersion(id)
    if (compared?.id === id) setCompared(null)
    await reloadList()
  }
  return (
    <section className="grid gap-4">
      <div className="flex flex-wrap items-baseline justify-between gap-3">
        <h3 className="text-lg">Histórico de versões</h3>
        <p role="status" className="font-semibold">
          {message || (error && 'Não foi possível carregar o histórico')}
        </p>
      </div>
      <p className="text-sm text-muted">
        Rascunhos não mudam o jogo. Cada "Salvar e publicar" também guarda uma versão automática. Restaurar
        carrega a versão no editor; publique para valer no jogo.
      </p>
      <div className="flex flex-wrap gap-3">
        <TextField
          maxLength={80}
          aria-label="Nome do rascunho"
          placeholder="Nome do rascunho (opcional)"
          className="max-w-80"
          value={name}
          onChange={(event) => {
            setName(event.target.value)
            // The click listener doesn't cover typing, so the message of the previous save is
            // cleared here too.
            setMessage('')
          }}
        />
        <Button disabled={isSaving} data-quick-presses="one" onClick={storeDraft}>
          Salvar rascunho
        </Button>
      </div>
      {compared && (
        <VersionComparison version={compared} content={content} onClose={() => closeComparison(compared)} />
      )}
      {isLoading && <p>Carregando…</p>}
      {!isLoading && versions.length === 0 && <p>Nenhuma versão salva ainda.</p>}
      <ul ref={keepFocusInList} className="grid gap-2">
        {versions.map((version) => (
          <VersionRow
            key={version.id}
            version={version}
            content={content}
            isCompared={compared?.id === version.id}
            actions={
              <>
                <Button
                  id={`compare-${version.id}`}
                  variant="outline"
                  size="sm"
                  onClick={() => setCompared(compared?.id === version.id ? null : version)}
                >
                  Comparar
                </Button>
                <Button variant="outline" size="sm" onClick={() => restore(version)}>
                  Restaurar
                </Button>
                <Button variant="ghost" size="sm" aria-label="Apagar versão" onClick={() => remove(version)}>
                  ×
                </Button>
              </>
            }
          />
        ))}
      </ul>
    </section>
  )
}

function VersionRow({
  version: { id, name, kind, author_email, created_at },
  content,
  isCompared,
  actions,
}: {
  version: BuilderVersion
  content: BuilderContent
  isCompared: boolean
  actions: ReactNode
}) {
  // Versions are large, so each is fetched only when its row comes into view.
  const [row, isSeen] = useInView<HTMLLIElement>()
  // Stays null until the content has loaded, and also after a failed load. The row then leaves out
  // the number of differences instead of showing an error.
  const [stored, setStored] = useState<BuilderContent | null>(null)
  useEffect(() => {
    if (isSeen) versionContent(id).then(setStored, () => {})
  }, [id, isSeen])
  // Retries on a refresh, but only for a row that has been in view and has no content yet.
  // `versionContent` forgets failed requests, so this call can fetch again.
  useReloadOnRefresh(() => {
    if (isSeen && !stored) versionContent(id).then(setStored, () => {})
  })
  // Memoised: comparing a large version takes half a second, too slow to repeat on every keystroke in the name field.
  const differences = useMemo(() => stored && diffBuilderData(stored, content).length, [stored, content])
  // Null differences mean "not known yet" and are left out, while 0 means equal to the editor: 0
  // gives "igual à atual", 1 gives "1 diferença" and 3 gives "3 diferenças". A missing author is
  // also dropped when the facts are joined.
  const facts = [
    new Date(created_at).toLocaleString('pt-BR'),
    author_email,
    differences === null
      ? null
      : differences === 0
        ? 'igual à atual'
        : `${differences} diferença${differences > 1 ? 's' : ''}`,
  ]
  return (
    <li
      ref={row}
      className={`flex flex-wrap items-center gap-3 rounded-2xl border bg-card p-3 ${isCompared ? 'border-primary' : ''}`}
    >
      <span
        className={`rounded-full px-2.5 py-0.5 text-xs font-semibold ${kind === 'published' ? 'bg-primary text-on-primary' : 'bg-soft'}`}
      >
        {kind === 'published' ? 'Publicada' : 'Rascunho'}
      </span>
      <div className="min-w-0 flex-1 basis-56">
        <b className="wrap-anywhere">{name}</b>
        <p className="text-sm text-muted">{facts.filter(Boolean).join(' · ')}</p>
      </div>
      <div className="flex gap-2">{actions}</div>
    </li>
  )
}
