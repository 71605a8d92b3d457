import { type ComponentType, useEffect, useSyncExternalStore } from 'react'
import { createObservable } from '#shell/observable.ts'
import { whenNoTestRuns } from '#shell/testRunning.ts'

const ink = '#16303a'
const fur = '#fff7ea'
const pink = '#f6a3ad'

export interface ZorboAvatarProps {
  /** Side length of the square in CSS pixels. */
  size?: number
  skin?: string | null
  /** Defaults to the fur that the player has chosen. */
  fur?: string | null
  accessory?: string | null
  trail?: string | null
  relics?: readonly string[] | null
  /** "pixel" or "crt" for pixel art, anything else for smooth shapes. Defaults to the game's setting. */
  style?: string | null
  /** Whether the caller frames the picture. Small avatars then have more space around the hero. */
  framed?: boolean
  /** Whether to draw a single picture instead of an animation. */
  still?: boolean
  /** Whether to delay drawing a still picture until it scrolls into view. */
  lazy?: boolean
}

/** Shows the hero in a small square. A simple sketch stands in until the full drawing code has loaded. */
export function ZorboAvatar(props: ZorboAvatarProps) {
  const Canvas = useSyncExternalStore(canvas.subscribe, canvas.view, () => null)
  const isPlain = Object.keys(props).every((name) => name === 'size' || name === 'still')
  useEffect(() => {
    if (!Canvas) void loadCanvas(isPlain)
  }, [Canvas, isPlain])
  return Canvas ? <Canvas {...props} /> : <Sketch size={props.size} still={props.still} />
}

const canvas = createObservable<ComponentType<ZorboAvatarProps> | null>(null)

/** How long a large sketch takes to rise and land again. Must match the stylesheet's `animate-bob`. */
const bobMs = 1400

/**
 * Passes the drawing code to all avatars once the game has loaded it. Otherwise they wouldn't load it before the end of
 * a running speed test.
 */
export function provideAvatarCanvas(Canvas: ComponentType<ZorboAvatarProps>): void {
  canvas.set(Canvas)
}

/**
 * Loads the drawing code once no speed test is running. With `canWait`, first waits for the visitor's first click or
 * tap, which keeps the initial page load small.
 */
async function loadCanvas(canWait: boolean) {
  if (canWait && !navigator.userActivation?.hasBeenActive) {
    await new Promise((resolve) => addEventListener('pointerdown', resolve, { once: true }))
  }
  // The visitor's first click may have started a speed test. Wait until the test has begun, so that `whenNoTestRuns`
  // notices it.
  if (canWait) await new Promise((resolve) => setTimeout(resolve, 1000))
  await whenNoTestRuns()
  const module = await import('./hero/AvatarCanvas.tsx').catch(() => null)
  // The drawing's motion begins on the ground. Wait until the sketch lands, so that the hero doesn't jump.
  const time = canWait && document.querySelector('.animate-bob')?.getAnimations()[0]?.currentTime
  if (time) await new Promise((resolve) => setTimeout(resolve, bobMs - (Number(time) % bobMs)))
  if (module) canvas.set(module.AvatarCanvas)
}

function Sketch({ size = 40, still }: Pick<ZorboAvatarProps, 'size' | 'still'>) {
  const large = size > 80
  const motion = large ? 'animate-bob' : 'animate-bob [animation-duration:0.35s]'
  return (
    <svg
      viewBox={large ? '0 0 100 100' : '0 0 58 58'}
      width={size}
      height={size}
      aria-hidden="true"
      // Lets clicks through to the element behind. Otherwise, a click would be lost if the full drawing replaced this
      // sketch between press and release.
      className={`pointer-events-none ${still ? '' : motion}`}
    >
      {/* The origin is on the ground, between the hero's feet. */}
      <g transform={large ? 'translate(50 76)' : 'translate(29 54)'} strokeLinejoin="round">
        <g stroke={ink} strokeWidth={2} fill={fur}>
          <circle cx={-10} cy={-6} r={4} fill="#fff" />
          <g fill={pink}>
            <ellipse cx={-5.5} cy={-1.5} rx={4.6} ry={3} />
            <ellipse cx={5.5} cy={-1.5} rx={4.6} ry={3} />
          </g>
          <g transform="translate(-5.5 -29) rotate(-20)">
            <ellipse cy={-10} rx={4.6} ry={11} />
            <ellipse cy={-9} rx={2.1} ry={7.5} fill={pink} stroke="none" />
          </g>
          <g transform="translate(5.5 -29) rotate(20)">
            <path d="M-4.4 0C-5.4-9-4.5-17.5 0-17.5 4.5-17.5 8-15 7.4-11 6.8-8.5 4.8-9 4.5-10 4.2-7 4.4-3 4.6 0Z" />
            <path d="M-1.9-2C-2.4-9-1.8-14.5.4-14.5 2.4-13.5 2-7 1.9-2Z" fill={pink} stroke="none" />
          </g>
          <ellipse cy={-8} rx={10} ry={8.5} />
          <ellipse cy={-6.5} rx={5.5} ry={5} fill="#fff" stroke="none" />
          <circle cy={-21} r={12.5} />
        </g>
        <ellipse cy={-16.5} rx={7} ry={4.6} fill="#fff" />
        <g fill="#ff8fa0" opacity={0.6}>
          <circle cx={-8.5} cy={-17} r={1.8} />
          <circle cx={8.5} cy={-17} r={1.8} />
        </g>
        <g fill={ink}>
          <ellipse cx={-5} cy={-22} rx={3} ry={3.6} />
          <ellipse cx={5} cy={-22} rx={3} ry={3.6} />
        </g>
        <g fill="#fff">
          <circle cx={-4} cy={-23.4} r={1.2} />
          <circle cx={6} cy={-23.4} r={1.2} />
          <circle cx={-6.1} cy={-20.6} r={0.6} />
          <circle cx={3.9} cy={-20.6} r={0.6} />
        </g>
        <path d="M-1.6-18.6h3.200L0-17Z" fill={pink} stroke={pink} strokeWidth={0.6} />
        <path d="M-2.2-15.8A2.2 2.2 0 0 0 2.2-15.8" fill="none" stroke={ink} strokeLinecap="round" />
      </g>
    </svg>
  )
}
