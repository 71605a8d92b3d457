import { announce } from '#game/model/announce.ts'
import { clamp } from '#game/model/numbers.ts'
import { asRecord } from '#game/model/rawData.ts'
import { localStore } from '#shell/storage.ts'

/** How the game is drawn: smooth, as pixel art, as pixel art on an old screen, or smooth on an old screen. */
export type FxMode = 'off' | 'pixel' | 'crt' | 'vcrt'
/** A prism's coloured fringes over the game, or nothing. */
export type ScreenFx = 'prisma' | 'none'
/** Whether the game is shown in grey or in colour. */
export type ScreenColor = 'cinza' | 'cores'
/** Strengths of the old screen's lines and of the prism, in percent. */
interface FxLevels {
  crt: number
  prisma: number
}

/** Sent on the window when the graphic style has changed. */
export const fxEvent = 'zorbofx'
/** Sent on the window when the screen's effect, colour or strengths have changed. */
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
  // Grey used to be one of the screen effects.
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
