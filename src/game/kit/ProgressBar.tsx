import type { CSSProperties } from 'react'
import './progressBar.css'

interface ProgressBarProps {
  /** What makes progress, for those who don't see it. */
  label: string
  value: number
  target: number
  /** What was there before. The rest is shown as new, and grows in. */
  before?: number
}

/** How far something is. */
export function ProgressBar({ label, value, target, before = value }: ProgressBarProps) {
  const share = (part: number) => `${Math.min(100, (100 * part) / target)}%`
  return (
    <span
      role="progressbar"
      aria-label={label}
      aria-valuenow={value}
      aria-valuemin={0}
      aria-valuemax={target}
      className="zorbo-progress"
      style={{ '--before': share(before), '--value': share(value) } as CSSProperties}
    />
  )
}
