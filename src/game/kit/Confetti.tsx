import { type CSSProperties, useMemo } from 'react'
import './confetti.css'

/** Confetti that falls behind a card and in front of it. */
export function Confetti({ count = 20, front = 14 }: { count?: number; front?: number }) {
  const layers = useMemo(
    () => [createConfettiBits(count), createConfettiBits(front)] as const,
    [count, front],
  )
  return (
    <>
      <ConfettiLayer bits={layers[0]} front={false} />
      <ConfettiLayer bits={layers[1]} front />
    </>
  )
}

interface ConfettiBit {
  /** Distance from the left, in percent. */
  x: number
  /** The duration of the fall, in seconds. */
  d: number
  /** Negative, so that the piece is already in mid-fall when it appears. */
  delay: number
  /** How far the piece sways, in pixels. */
  sway: number
  s: number
  /** Seconds per turn. */
  spin: number
}

export function ConfettiLayer({ bits, front }: { bits: readonly ConfettiBit[]; front: boolean }) {
  return (
    <div aria-hidden="true" className={`zorbo-rungoals-confetti ${front ? 'is-front' : ''}`}>
      {bits.map(({ x, d, delay, sway, s, spin }, index) => (
        <i
          key={index}
          style={
            {
              left: `${x}%`,
              animationDuration: `${d}s`,
              animationDelay: `${delay}s`,
              '--sway': `${sway}px`,
            } as CSSProperties
          }
        >
          <b style={{ animationDuration: `${spin}s`, scale: `${s}` }} />
        </i>
      ))}
    </div>
  )
}

function createConfettiBits(count: number): ConfettiBit[] {
  const between = (min: number, max: number) => min + Math.random() * (max - min)
  return Array.from({ length: count }, () => ({
    x: between(0, 100),
    d: between(5, 10),
    delay: between(-10, 0),
    sway: between(20, 70),
    s: between(0.6, 1.2),
    spin: between(0.9, 2.5),
  }))
}
