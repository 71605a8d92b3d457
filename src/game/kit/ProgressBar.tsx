import type { CSSProperties } from 'react'
import './progressBar.css'

interface ProgressBarProps {
  /** The name for screen readers. */
  label: string
  value: number
  target: number
  /** The value before the latest gain. The gain is animated, in another colour. */
  before?: number
}

/** A bar that shows the progress towards a target. */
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
