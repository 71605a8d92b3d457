import { type ComponentType, useEffect, useState } from 'react'
import { isStandalone } from '#shell/standalone.ts'

/** Gives the installed app, which has no reload button, a way to reload. A browser's tab has no need of the code. */
export function PullToRefresh() {
  const [Indicator, setIndicator] = useState<ComponentType | null>(null)
  useEffect(() => {
    if (!isStandalone()) return
    import('./PullIndicator.tsx').then(
      ({ PullIndicator }) => setIndicator(() => PullIndicator),
      () => {
        // The browser's own ways to reload are left.
      },
    )
  }, [])
  return Indicator && <Indicator />
}
