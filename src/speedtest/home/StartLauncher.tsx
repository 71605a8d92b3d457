import { Fragment, useEffect, useRef, useState } from 'react'
import { ZorboAvatar } from '#game/world/ZorboAvatar.tsx'

const launchMs = 380

/**
 * The large start button: Zorbo on his hill. He jumps off when the test starts. All sizes depend on `--spacing`, which
 * follows the window's height. (`zoom` wouldn't scale everything in Safari.) In short windows, the introduction is
 * beside the button instead of above it. `--least` is the largest spacing in short windows and the smallest in others,
 * so that the button's size doesn't jump between the layouts.
 */
export function StartLauncher({
  label,
  onLaunch,
  onStart,
  isNextFocus,
}: {
  label: string
  /** Called when Zorbo jumps, a moment before the test starts. */
  onLaunch?: () => void
  onStart: () => void
  /** Whether the button gets the focus after a test is cancelled or fails. */
  isNextFocus?: boolean
}) {
  const [launching, setLaunching] = useState(false)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])

  function launch() {
    if (timer.current) return
    if (matchMedia('(prefers-reduced-motion: reduce)').matches) return onStart()
    onLaunch?.()
    setLaunching(true)
    timer.current = setTimeout(() => {
      timer.current = undefined
      // If the test fails immediately, e.g. offline, this button stays on the page and must work again.
      setLaunching(false)
      onStart()
    }, launchMs)
  }

  return (
    <button
      type="button"
      disabled={launching}
      onClick={launch}
      data-next-focus={isNextFocus || undefined}
      data-launching={launching || undefined}
      className="group relative mx-auto flex [--least:0.14rem] [--spacing:clamp(var(--least),(100svh-6rem)/200,0.25rem)] short:[--spacing:clamp(0.1rem,(100svh-3.25rem)/140,var(--least))] beside:[--spacing:min((100svh-6rem)/170,0.25rem)] flex-col items-center rounded-[3rem] focus-visible:outline-offset-8 sm:[--least:0.2rem]"
    >
      <span className="relative grid size-60 place-items-center overflow-hidden rounded-full shadow-[0_24px_60px_-20px_rgb(14_116_144/0.7)] ring-[length:calc(var(--spacing)*2)] ring-(color:--glow) transition duration-300 group-hover:ring-primary/30 group-active:scale-[0.97] sm:size-68">
        <Meadow />
        <span className="relative mt-18">
          <ShadowAndDust />
          <span className="relative block transition-transform duration-[380ms] ease-in group-hover:-translate-y-1.5 group-data-launching:-translate-y-52 motion-reduce:transition-none *:size-[calc(var(--spacing)*37.5)]!">
            <ZorboAvatar size={150} />
          </span>
        </span>
      </span>
      <span className="relative -mt-7 rounded-full bg-primary px-8 py-4 font-display text-[length:max(var(--spacing)*4.5,0.875rem)]/7 font-bold tracking-wide text-on-primary shadow-soft transition group-hover:bg-primary-strong">
        {label.split(' ').map((word) => (
          <Fragment key={word}>
            <span className="inline-block">{word}</span>{' '}
          </Fragment>
        ))}
      </span>
    </button>
  )
}

function Meadow() {
  return (
    <svg viewBox="0 0 240 240" aria-hidden="true" className="absolute inset-0 size-full">
      <defs>
        <linearGradient id="launcher-sky" x1="0" y1="0" x2="0" y2="1">
          <stop offset="0" stopColor="#4fb6e6" />
          <stop offset="1" stopColor="#d9f3fd" />
        </linearGradient>
      </defs>
      <rect width={240} height={240} fill="url(#launcher-sky)" />
      <g fill="#fff" opacity={0.9} className="animate-drift">
        <path d="M28 74a13 13 0 0 1 13-13 17 17 0 0 1 32 3 11 11 0 0 1 3 21H39a11 11 0 0 1-11-11z" />
        <path d="M158 46a9 9 0 0 1 9-9 13 13 0 0 1 24 2 8 8 0 0 1 2 15h-27a8 8 0 0 1-8-8z" opacity={0.85} />
      </g>
      <path d="M-10 190c40-52 90-50 130-18 34 27 80 22 130-12v90H-10z" fill="#8fd18a" />
      <path d="M-10 206c60-30 120-26 160-10s70 6 100-10v64H-10z" fill="#5cb56a" />
      <g stroke="#3f9a52" strokeWidth={3} strokeLinecap="round">
        <path d="M34 212l-4-10M40 212l2-11M188 216l-3-10M195 216l4-9M206 214l6-7" />
      </g>
    </svg>
  )
}

/** Zorbo's shadow, and the dust that he leaves behind, both at his feet. */
function ShadowAndDust() {
  return (
    <svg viewBox="0 0 150 150" aria-hidden="true" className="absolute inset-0 size-full">
      <ellipse cx={75} cy={114} rx={26} ry={5} fill="#2f7f45" opacity={0.5} />
      <g fill="#fff" className="opacity-0 transition-opacity duration-200 group-data-launching:opacity-80">
        <circle cx={48} cy={112} r={7} />
        <circle cx={102} cy={112} r={7} />
        <circle cx={62} cy={117} r={5} />
        <circle cx={88} cy={117} r={5} />
      </g>
    </svg>
  )
}
