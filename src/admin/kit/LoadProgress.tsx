import { useEffect, useState } from 'react'

const delayMs = 1000

/**
 * Shows how much of a long list has loaded, with `share` from 0 to 1. Appears after a second: most lists load faster.
 */
export function LoadProgress({ share }: { share: number }) {
  const [isLate, setIsLate] = useState(false)
  useEffect(() => {
    const timer = setTimeout(() => setIsLate(true), delayMs)
    return () => clearTimeout(timer)
  }, [])
  if (!isLate) return null
  const percent = Math.floor(100 * share)
  return (
    <div className="flex items-center gap-3 rounded-2xl border bg-card px-4 py-3 text-sm font-semibold tabular-nums">
      Carregando… {percent}%
      <div
        role="progressbar"
        aria-label="Carregando"
        aria-valuenow={percent}
        className="h-1.5 min-w-0 flex-1 overflow-hidden rounded-full bg-soft"
      >
        <div className="h-full rounded-full bg-primary" style={{ width: `${percent}%` }} />
      </div>
    </div>
  )
}
