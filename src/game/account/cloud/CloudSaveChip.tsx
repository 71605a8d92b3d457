/*
 * Renders the cloud save control: an account card while `cloudSave` holds an account, otherwise a
 * sign-in button. The chip mounts its own `CloudSyncDriver` beside either view, so syncing goes on
 * while the chip is mounted, and `onSynced` is handed through to it. Both views take their status
 * from the same `cloudSave` observable and pass clicks to `signIn` and `signOut`. They don't
 * change that state themselves, so what they show follows from what the sync reports.
 */
import { LogOut, User } from 'lucide-react'
import { useRerender } from '#game/kit/useRerender.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { useObservable } from '#shell/useObservable.ts'
import { CloudSyncDriver } from './CloudSyncDriver.tsx'
import { cloudSave, hasUnsentProgress, signIn, signOut } from './cloudWatch.ts'
import { GoogleLogo } from './GoogleLogo.tsx'

const saved = trilingual('Salvo na nuvem', 'Saved to cloud', 'Guardado en nube')
/**
 * The keys are the statuses of `cloudSave`. `idle` shares its text with `ok`, so a card whose
 * status is still `idle` already reads as saved.
 */
const statusTexts = {
  idle: saved,
  ok: saved,
  busy: trilingual('Sincronizando…', 'Syncing…', 'Sincronizando…'),
  local: trilingual('Salvo neste aparelho', 'Saved on this device', 'Guardado en este dispositivo'),
  err: trilingual('Falha ao salvar', 'Save failed', 'Error al guardar'),
}
const texts = {
  signOut: trilingual('Sair', 'Sign out', 'Salir'),
  signIn: trilingual('Salvar com Google', 'Save with Google', 'Guardar con Google'),
  signInLabel: trilingual(
    'Salvar progresso com Google',
    'Save progress with Google',
    'Guardar progreso con Google',
  ),
  failed: trilingual(
    'Não foi possível conectar. Tente de novo.',
    "Couldn't connect. Try again.",
    'No se pudo conectar. Inténtalo de nuevo.',
  ),
}

/** Shows the signed-in account with a sign-out button, or a sign-in button. */
export function CloudSaveChip({ onSynced = () => {} }: { onSynced?: () => void }) {
  const { account } = useObservable(cloudSave)
  return (
    <>
      <CloudSyncDriver onSynced={onSynced} />
      {account ? <Account {...account} /> : <SignIn />}
    </>
  )
}

function Account({ email, isGoogle }: { email: string; isGoogle: boolean }) {
  const { tr } = useI18n()
  const { status } = useObservable(cloudSave)
  // `hasUnsentProgress` is called while rendering, so its answer is only as recent as the last
  // render. If it finds unsent changes under the status `ok`, the card shows the text for `busy`,
  // but the shared status stays `ok`.
  useRerender(30_000)
  // Another tab may have changed the progress since the last sync.
  const isOutdated = status === 'ok' && hasUnsentProgress()
  return (
    <div className="flex items-center gap-3 rounded-2xl border p-2">
      <span className="grid size-10 shrink-0 place-items-center rounded-full bg-soft">
        {isGoogle ? <GoogleLogo size={20} /> : <User aria-hidden size={18} />}
      </span>
      <span className="min-w-0 flex-1 text-left text-sm leading-tight">
        <b role="status" className="block">
          {tr(statusTexts[isOutdated ? 'busy' : status])}
        </b>
        <span title={email} className="block truncate text-muted">
          {email}
        </span>
      </span>
      <button
        type="button"
        title={tr(texts.signOut)}
        aria-label={tr(texts.signOut)}
        className="grid size-11 shrink-0 place-items-center rounded-xl hover:bg-soft"
        onClick={signOut}
      >
        <LogOut aria-hidden size={18} />
      </button>
    </div>
  )
}

function SignIn() {
  const { tr } = useI18n()
  const { status } = useObservable(cloudSave)
  // The button is disabled during `busy`, so a second click can't start another sign-in. After
  // `err` it stays enabled for another try. Screen readers get the longer label instead of the
  // short visible one.
  return (
    <>
      <button type="button" className="zorbo-settings-button" disabled={status === 'busy'} onClick={signIn}>
        <GoogleLogo size={18} />
        <span aria-hidden>{tr(texts.signIn)}</span>
        <span className="sr-only">{tr(texts.signInLabel)}</span>
      </button>
      {status === 'err' && (
        <p role="alert" className="text-sm text-rating-1">
          {tr(texts.failed)}
        </p>
      )}
    </>
  )
}
