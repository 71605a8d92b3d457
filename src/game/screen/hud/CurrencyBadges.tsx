/*
 * Draws the short-lived pills that report a change in currency during a run: solid ones for gains
 * and a dashed one for carrots spent. Both badges share one container, whose status role lets
 * screen readers announce the change, and one pill that derives its whole look from a colour and a
 * few flags.
 */
import type { CSSProperties, ReactNode } from 'react'
import { CurrencyIcon } from '#game/kit/icons/CurrencyIcon.tsx'
import type { RunReward } from '#game/world/sim/types.ts'

/**
 * The order here is the order of the pills. The reward keeps its carrots under 'orange', so field
 * and icon id differ for them.
 */
const currencies = [
  { id: 'carrot', field: 'orange', color: '#ff8a1f' },
  { id: 'ruby', field: 'ruby', color: '#e8264f' },
  { id: 'emerald', field: 'emerald', color: '#16b37a' },
  { id: 'diamond', field: 'diamond', color: '#7fd8ff' },
] as const

/** Shows what a card has paid, with one pill per currency. */
export function CurrencyGainBadge({ r: reward, pixel }: { r: RunReward; pixel: boolean }) {
  // Filtering comes before numbering, so the delays leave no gaps: with carrots and emeralds but
  // no rubies, the pills start at 0 and 120 ms.
  const gained = currencies.filter(({ field }) => reward[field] > 0)
  if (gained.length === 0) return null
  return (
    <Badges top="28%">
      {gained.map(({ id, field, color }, index) => (
        <Pill key={id} color={color} pixel={pixel} delayMs={index * 120}>
          <CurrencyIcon id={id} size={30} />
          <b>+{reward[field]}</b>
        </Pill>
      ))}
    </Badges>
  )
}

/** Shows how many of the run's carrots were spent. */
export function CarrotSpendBadge({ n, pixel }: { n: number; pixel: boolean }) {
  return (
    <Badges top="20%">
      <Pill color="#ff8a1f" pixel={pixel} isSpent>
        <CurrencyIcon id="carrot" size={30} />
        <b>−{n}</b>
      </Pill>
    </Badges>
  )
}

function Badges({ top, children }: { top: string; children: ReactNode }) {
  return (
    <div role="status" className="zorbo-badges" style={{ top }}>
      {children}
    </div>
  )
}

function Pill({
  color,
  pixel,
  isSpent = false,
  delayMs = 0,
  children,
}: {
  color: string
  pixel: boolean
  isSpent?: boolean
  delayMs?: number
  children: ReactNode
}) {
  // The shadow appends two hex digits of opacity to the colour, as in '#ff8a1f55', so color must
  // be a six-digit hex value and not a name or rgb().
  const style: CSSProperties = {
    color,
    borderColor: color,
    borderStyle: isSpent ? 'dashed' : 'solid',
    borderRadius: pixel ? 3 : 14,
    boxShadow: `0 0 ${isSpent ? 8 : 20}px ${color}${isSpent ? '55' : '99'}`,
    filter: isSpent ? 'saturate(0.8)' : undefined,
    animationDelay: `${delayMs}ms`,
  }
  return (
    <span className="zorbo-reward-pop" style={style}>
      {children}
    </span>
  )
}
