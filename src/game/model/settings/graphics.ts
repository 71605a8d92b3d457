import { announce } from '#game/model/announce.ts'
import { clamp } from '#game/model/numbers.ts'
import { asRecord } from '#game/model/rawData.ts'
import { localStore } from '#shell/storage.ts'

/**
 * The graphic style: smooth (`off`), pixel art, pixel art with scanlines (`crt`), or smooth with scanlines (`vcrt`).
 */
export type FxMode = 'off' | 'pixel' | 'crt' | 'vcrt'
/** An optional effect over the game: coloured fringes, as seen through a prism. */
export type ScreenFx = 'prisma' | 'none'
/** Whether the game is shown in greyscale or in colour. */
export type ScreenColor = 'cinza' | 'cores'
/** The strength of the scanlines and of the prism effect, in percent. */
interface FxLevels {
  crt: number
  prisma: number
}

/** Dispatched on the window when the graphic style changes. */
export const fxEvent = 'zorbofx'
/** Dispatched on the window when the screen effect, the colour mode or the strength of an effect changes. */
export const screenFxEvent = 'zorboscreenfx'

const fxKey = 'zorboclimb.fx.v1'
const screenFxKey = 'zorboclimb.screenfx.v1'
const screenColorKey = 'zorboclimb.screencolor.v1'
const fxLevelsKey = 'zorboclimb.fxlevels.v1'

export function getFxMode(): FxMode {
  return readFxMode(localStore.read(fxKey))
}

export function readFxMode(stored: unknown): FxMode {
  return stored === 'pixel' || stored === 'crt' || stored === 'vcrt' ? stored : 'off'
}

export function setFxMode(mode: FxMode): void {
  if (localStore.write(fxKey, mode)) announce(fxEvent)
}

export function isPixelFx(mode: FxMode): boolean {
  return mode === 'pixel' || mode === 'crt'
}

export function isScanlineFx(mode: FxMode): boolean {
  return mode === 'crt' || mode === 'vcrt'
}

export function getScreenFx(): ScreenFx {
  return localStore.read(screenFxKey) === 'prisma' ? 'prisma' : 'none'
}

export function setScreenFx(effect: ScreenFx): void {
  if (localStore.write(screenFxKey, effect)) announce(screenFxEvent)
}

export function getScreenColor(): ScreenColor {
  const stored = localStore.read(screenColorKey)
  if (stored === 'cinza' || stored === 'cores') return stored
  // Earlier versions stored greyscale as a screen effect.
  return localStore.read(screenFxKey) === 'cinza' ? 'cinza' : 'cores'
}

export function setScreenColor(color: ScreenColor): void {
  if (localStore.write(screenColorKey, color)) announce(screenFxEvent)
}

export function getFxLevels(): FxLevels {
  return limitLevels(localStore.readJson(fxLevelsKey))
}

export function setFxLevels(levels: FxLevels): void {
  if (localStore.writeJson(fxLevelsKey, limitLevels(levels))) announce(screenFxEvent)
}

function limitLevels(raw: unknown): FxLevels {
  const { crt, prisma } = asRecord(raw)
  return { crt: limitLevel(crt, 100), prisma: limitLevel(prisma, 70) }
}

function limitLevel(value: unknown, fallback: number): number {
  const level = typeof value === 'object' && value ? Number.NaN : Number(value)
  return Number.isFinite(level) ? clamp(Math.round(level), 10, 100) : fallback
}
