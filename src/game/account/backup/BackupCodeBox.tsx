/*
 * Shows a collapsible box that saves this device's progress under a code and merges the progress
 * behind a typed code into this device. Both actions go through `run`, which allows one at a time
 * and turns whatever happens into a single status message. An action returns its message, even for
 * a refusal, and throws only when the request or something else unexpected fails. Saving reads the
 * stored progress afresh on each press, and restoring reports to the parent only after the merge
 * has been stored.
 */
import { ChevronDown, KeyRound, RotateCcw } from 'lucide-react'
import { useState } from 'react'
import { storageFullText } from '#game/kit/notSaved.ts'
import { BACKUP_CODE_PATTERN, normalizeBackupCode } from '#game/model/requests/backupCode.ts'
import { succeeds } from '#shell/attempt.ts'
import { copyText } from '#shell/clipboard.ts'
import { useI18n } from '#shell/i18n.tsx'
import { scrollToElement } from '#shell/kit/scrollToElement.ts'
import { type LocalizedString, trilingual } from '#shell/languages.ts'
import { getBackupIdentity } from './backupIdentity.ts'
import { collectBackupPayload, mergeBackupPayload } from './backupPayload.ts'
import { restoreBackup, saveBackup } from './backupRequests.ts'

/**
 * `refused` is for a server that answered but didn't save, while `failed` and `offline` are for
 * actions that threw. Likewise, `malformed` is decided on the device without a request, and
 * `unknown` follows from an answer without a payload.
 */
const texts = {
  title: trilingual('Código de backup', 'Backup code', 'Código de respaldo'),
  save: trilingual('Salvar e copiar meu código', 'Save and copy my code', 'Guardar y copiar mi código'),
  otherDevice: trilingual(
    'Este código pertence a outro aparelho. Use Restaurar para trazer o progresso.',
    'This code belongs to another device. Use Restore to bring the progress.',
    'Este código pertenece a otro dispositivo. Usa Restaurar para traer el progreso.',
  ),
  refused: trilingual(
    'O servidor não conseguiu salvar agora. Tente de novo em instantes.',
    "The server couldn't save right now. Try again shortly.",
    'El servidor no pudo guardar ahora. Inténtalo en unos instantes.',
  ),
  copied: trilingual(
    'Progresso salvo e código copiado! Anote-o.',
    'Progress saved and code copied! Write it down.',
    '¡Progreso guardado y código copiado! Anótalo.',
  ),
  saved: trilingual(
    'Progresso salvo! Anote o código.',
    'Progress saved! Write the code down.',
    '¡Progreso guardado! Anota el código.',
  ),
  failed: trilingual(
    'Falha ao falar com o servidor. Tente de novo.',
    "Couldn't reach the server. Try again.",
    'No se pudo contactar al servidor. Inténtalo de nuevo.',
  ),
  offline: trilingual(
    'Sem conexão. Tente de novo.',
    'No connection. Try again.',
    'Sin conexión. Inténtalo de nuevo.',
  ),
  field: trilingual('Código para restaurar', 'Code to restore', 'Código para restaurar'),
  restore: trilingual('Restaurar', 'Restore', 'Restaurar'),
  malformed: trilingual('Código inválido.', 'Invalid code.', 'Código inválido.'),
  unknown: trilingual('Código não encontrado.', 'Code not found.', 'Código no encontrado.'),
  restored: trilingual(
    'Restaurado! Nada deste aparelho foi perdido.',
    'Restored! Nothing on this device was lost.',
    '¡Restaurado! No se perdió nada de este dispositivo.',
  ),
  note: trilingual(
    'Salve de novo sempre que quiser atualizar o backup. O código é sempre o mesmo neste aparelho.',
    'Save again whenever you want to update the backup. The code stays the same on this device.',
    'Guarda de nuevo cuando quieras actualizar el respaldo. El código es siempre el mismo en este dispositivo.',
  ),
}

/** Lets players move their progress to another device with a code instead of an account. */
export function BackupCodeBox({ onRestored }: { onRestored?: () => void }) {
  const { tr } = useI18n()
  const [isOpen, setIsOpen] = useState(false)
  // Empty until a save succeeds in this box, which also keeps the code's output hidden.
  const [shownCode, setShownCode] = useState('')
  const [typed, setTyped] = useState('')
  const [isBusy, setIsBusy] = useState(false)
  const [message, setMessage] = useState<LocalizedString | null>(null)

  async function run(action: () => Promise<LocalizedString>) {
    // The buttons are only `aria-disabled` and still react to presses, so this check is what stops
    // a second action.
    if (isBusy) return
    setIsBusy(true)
    // Removing the old message also removes its element. The result then mounts a new one, which
    // scrolls into view even if the text is the same as before.
    setMessage(null)
    // The `catch` covers everything an action throws, so the box can't stay busy after a failure.
    setMessage(await action().catch(() => (navigator.onLine ? texts.failed : texts.offline)))
    setIsBusy(false)
  }
  async function save(): Promise<LocalizedString> {
    // The identity is stored when it is first created, so another try after a failed save uses the
    // same code.
    const identity = getBackupIdentity()
    const response = await saveBackup(identity, collectBackupPayload())
    if (!response.ok) return response.reason === 'owner' ? texts.otherDevice : texts.refused
    // Show the code only once the server has accepted the backup, and before copying, so that the
    // player can still write it down if the clipboard refuses.
    setShownCode(identity.code)
    return (await copyText(identity.code)) ? texts.copied : texts.saved
  }
  async function restore(code: string): Promise<LocalizedString> {
    const { payload } = await restoreBackup(code)
    if (!payload) return texts.unknown
    // The merge throws if the device can't store the result. Without this check, `run` would catch
    // that error and blame the server or the connection.
    if (!succeeds(() => mergeBackupPayload(payload))) return storageFullText
    onRestored?.()
    return texts.restored
  }
  function pressRestore() {
    // `run` has the same check, but the message about a malformed code doesn't pass through it and
    // would appear in the middle of a running action.
    if (isBusy) return
    // The field only looks uppercase, while `typed` holds what was entered. For example, "abcd
    // efgh jkmn" becomes "ABCD-EFGH-JKMN" here and passes the pattern.
    const code = normalizeBackupCode(typed)
    if (BACKUP_CODE_PATTERN.test(code)) void run(() => restore(code))
    else setMessage(texts.malformed)
  }
  return (
    <div className="rounded-2xl border">
      <button
        type="button"
        aria-expanded={isOpen}
        className="flex min-h-11 w-full items-center gap-2 px-3 text-sm font-semibold"
        onClick={() => {
          setIsOpen(!isOpen)
          // An old result shouldn't reappear when the box is opened again. The shown code and the
          // typed text stay, because their state lives outside the collapsed part.
          setMessage(null)
        }}
      >
        <KeyRound aria-hidden size={17} />
        {tr(texts.title)}
        <ChevronDown aria-hidden size={17} className={`ml-auto transition ${isOpen ? 'rotate-180' : ''}`} />
      </button>
      {isOpen && (
        <div className="grid gap-2 px-3 pb-3 text-sm">
          {/* `aria-disabled`, because a disabled button would lose the focus. */}
          <button
            type="button"
            className="zorbo-settings-button"
            aria-disabled={isBusy}
            onClick={() => run(save)}
          >
            {tr(texts.save)}
          </button>
          {shownCode && (
            <output className="text-center font-mono text-lg font-bold select-all">{shownCode}</output>
          )}
          <form
            className="flex gap-2"
            onSubmit={(event) => {
              // Without this, the browser would submit the form itself and reload the page.
              // Handling the submit event instead of a click lets the Enter key restore, too.
              event.preventDefault()
              pressRestore()
            }}
          >
            <input
              aria-label={tr(texts.field)}
              placeholder="ABCD-EFGH-JKLM"
              maxLength={16}
              autoComplete="off"
              className="min-h-11 min-w-0 flex-1 rounded-xl border bg-card px-3 font-mono uppercase"
              value={typed}
              onChange={(event) => setTyped(event.target.value)}
            />
            <button
              type="submit"
              title={tr(texts.restore)}
              aria-label={tr(texts.restore)}
              className="zorbo-settings-button w-auto!"
              aria-disabled={isBusy}
            >
              <RotateCcw aria-hidden size={17} />
            </button>
          </form>
          <p className="text-muted">{tr(texts.note)}</p>
          <p role="status" className="font-semibold text-balance empty:hidden">
            {message && <span ref={scrollToElement}>{tr(message)}</span>}
          </p>
        </div>
      )}
    </div>
  )
}
