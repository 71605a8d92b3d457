import { useI18n } from '#shell/i18n.tsx'
import { notSavedText } from './notSaved.ts'

/**
 * Explains why a reward still has to be claimed. The element stays on the page even when it is empty, so that screen
 * readers announce the text when it appears.
 */
export function NotSavedNote({ isRefused = false }: { isRefused?: boolean }) {
  const { tr } = useI18n()
  return (
    <p role="status" className="zorbo-not-saved">
      {isRefused && tr(notSavedText)}
    </p>
  )
}
