import { useI18n } from '#shell/i18n.tsx'
import { notSavedText } from './notSaved.ts'

/** Says, where it is always in sight, why a reward stays to be claimed. Empty, it waits to be read out. */
export function NotSavedNote({ isRefused = false }: { isRefused?: boolean }) {
  const { tr } = useI18n()
  return (
    <p role="status" className="zorbo-not-saved">
      {isRefused && tr(notSavedText)}
    </p>
  )
}
