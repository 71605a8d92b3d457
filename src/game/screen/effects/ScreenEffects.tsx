import { type CSSProperties, useSyncExternalStore } from 'react'
import { useStored } from '#game/model/progress/useStored.ts'
import {
  getFxLevels,
  getScreenColor,
  getScreenFx,
  isScanlineFx,
  screenFxEvent,
} from '#game/model/settings/graphics.ts'
import { useGame } from '#game/screen/control/useGame.ts'
import { minWorldWidth } from '#game/world/sim/worldOps.ts'
import { onWindow } from '#shell/onWindow.ts'
import { CrtScanlines } from './CrtScanlines.tsx'

/** Returns the player's choice of screen effects, such as CRT or LCD. */
export function useScreenEffects() {
  const { style } = useGame().state.settings
  const levels = useStored(getFxLevels, screenFxEvent)
  const effect = useStored(getScreenFx, screenFxEvent)
  const colour = useStored(getScreenColor, screenFxEvent)
  const hasScanlines = isScanlineFx(style)
  return { hasScanlines, hasPrism: !hasScanlines && effect === 'prisma', levels, colour }
}

/** The layers that make the game look like a CRT or a small LCD screen. */
export function ScreenEffects() {
  const { game, elements, state, shown } = useGame()
  const { hasScanlines, hasPrism, levels } = useScreenEffects()
  if (hasScanlines) {
    return (
      <>
        <ChromaticAberration id="zorbo-crt-ab" pixels={0.08 + 0.17 * (levels.crt / 100)} />
        <div className="crt-screen crt-screen-soft" style={{ opacity: levels.crt / 100 }}>
          <CrtScanlines
            source={elements.canvas}
            revision={[state.isFullScreen, shown.format, state.settings.edges].join()}
            world={() => game.world.worldWidth / minWorldWidth}
          />
        </div>
      </>
    )
  }
  if (!hasPrism) return null
  return (
    <>
      <ChromaticAberration id="zorbo-prisma" pixels={0.15 + 0.35 * (levels.prisma / 100)} />
      <SubPixels strength={levels.prisma / 100} />
    </>
  )
}

/** Shifts red to the right and blue to the left, like the colour fringes of lenses and CRT screens. */
function ChromaticAberration({ id, pixels }: { id: string; pixels: number }) {
  const dx = pixels.toFixed(2)
  return (
    <svg aria-hidden="true" width={0} height={0} className="absolute">
      <filter id={id} colorInterpolationFilters="sRGB" x="0" y="0" width="100%" height="100%">
        <feColorMatrix in="SourceGraphic" values="1 0 0 0 0  0 0 0 0 0  0 0 0 0 0  0 0 0 1 0" />
        <feOffset dx={dx} result="red" />
        <feColorMatrix
          in="SourceGraphic"
          values="0 0 0 0 0  0 1 0 0 0  0 0 0 0 0  0 0 0 1 0"
          result="green"
        />
        <feColorMatrix in="SourceGraphic" values="0 0 0 0 0  0 0 0 0 0  0 0 1 0 0  0 0 0 1 0" />
        <feOffset dx={`-${dx}`} result="blue" />
        <feBlend in="red" in2="green" mode="screen" />
        <feBlend in2="blue" mode="screen" />
      </filter>
    </svg>
  )
}

/**
 * Overlays a repeating pattern of red, green and blue stripes with dark horizontal lines, like the subpixels of a
 * screen.
 */
function SubPixels({ strength }: { strength: number }) {
  const ratio = useSyncExternalStore(onResize, pixelRatio, () => 1)
  const stripe = Math.max(1, Math.round(1.2 * ratio))
  const side = 3 * stripe
  const line = Math.max(1, Math.round(0.14 * side))
  const style = {
    opacity: strength,
    '--stripe': `${stripe / ratio}px`,
    '--line': `${line / ratio}px`,
    backgroundSize: `${side / ratio}px ${side / ratio}px`,
  } as CSSProperties
  return <div aria-hidden="true" className="prisma-screen" style={style} />
}

const pixelRatio = () => devicePixelRatio || 1

/** `resize` also fires when the page is zoomed or moves to another display. */
const onResize = (listener: () => void) => onWindow(['resize'], listener)
