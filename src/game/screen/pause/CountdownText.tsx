/*
 * Shows the word for the current countdown phase, and nothing without a countdown. The phase is
 * also the React key, so a new phase mounts a fresh element instead of changing the old one's
 * text.
 */
import { useGame } from '#game/screen/control/useGame.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'

const texts = {
  ready: trilingual('Pronto?', 'Ready?', '¿Listo?'),
  go: trilingual('Vai!', 'Go!', '¡Ya!'),
}

/** The countdown before a climb starts or resumes. */
export function CountdownText() {
  const { countdown } = useGame().state
  const { tr } = useI18n()
  if (!countdown) return null
  return (
    <p role="alert" key={countdown} className="zorbo-countdown">
      {tr(texts[countdown])}
    </p>
  )
}
