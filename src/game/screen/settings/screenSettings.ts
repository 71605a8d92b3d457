import { setPerformanceMode } from '#game/model/performance.ts'
import { isOneOf } from '#game/model/rawData.ts'
import { type FxMode, getFxMode, setFxMode } from '#game/model/settings/graphics.ts'
import { keysOf } from '#shell/keysOf.ts'
import { localStore } from '#shell/storage.ts'

export type ScreenFormat = 'vertical' | 'arcade' | 'wide'
export type Resolution = 'auto' | '480' | '1080'
/** Maximum frames per second; 0 for the display's refresh rate. */
export type FrameCap = 0 | 30 | 60 | 120

/** The player's display settings. */
export interface ScreenSettings {
  style: FxMode
  format: ScreenFormat
  resolution: Resolution
  /** Whether to show scenery beside the playfield in full screen. */
  edges: boolean
  /** Whether the player turned the scenery on despite the performance mode. */
  edgesForced: boolean
  performance: boolean
  /** Whether the format and performance mode adapt to the window and the device. */
  automatic: boolean
  frameCap: FrameCap
  /** Whether to show the frame rate during the climb. */
  showsFps: boolean
}

export function loadScreenSettings(): ScreenSettings {
  const settings = readScreenSettings()
  setPerformanceMode(settings.performance)
  return settings
}

/** Returns the settings of a running game after another device, a backup or another tab has stored new ones. */
export function reloadScreenSettings(current: ScreenSettings): ScreenSettings {
  const stored = readScreenSettings()
  const { format, performance, edgesForced } = current
  // Ignores automatic values from other devices. Otherwise, two devices could keep overwriting each other's.
  const automaticValues = stored.automatic ? { format, performance } : {}
  const settings = { ...stored, ...automaticValues, edgesForced: edgesForced && stored.edges }
  setPerformanceMode(settings.performance)
  return settings
}

function readScreenSettings(): ScreenSettings {
  const resolution = localStore.read('zorboclimb.res')
  const format = localStore.read('zorboclimb.expanded-background')
  const frameCap = Number(localStore.read('zorboclimb.fpsLimit'))
  return {
    style: getFxMode(),
    format: formats.find((known) => storedFormats[known] === format) ?? 'wide',
    resolution: isOneOf(resolutions, resolution) ? resolution : 'auto',
    edges: localStore.read('zorboclimb.edges') !== '0',
    edgesForced: false,
    performance: localStore.read('zorboclimb.perf') === '1',
    automatic: localStore.read('zorboclimb.auto') !== '0',
    frameCap: frameCaps.find((cap) => cap === frameCap) ?? 0,
    showsFps: localStore.read('zorboclimb.fps') === '1',
  }
}

const resolutions: readonly Resolution[] = ['auto', '480', '1080']
const frameCaps: readonly FrameCap[] = [0, 30, 60, 120]
const storedFormats: Readonly<Record<ScreenFormat, string>> = { vertical: '0', arcade: 'scenery', wide: '1' }
const formats = keysOf(storedFormats)

/**
 * Returns the settings with a choice applied. Changing the performance mode turns `edgesForced` off, unless the
 * choice also turns `edges` on.
 */
export function withChoice(settings: ScreenSettings, choice: Partial<ScreenSettings>): ScreenSettings {
  const next = { ...settings, ...choice }
  if (next.performance !== settings.performance) next.edgesForced = false
  if (choice.edges !== undefined) next.edgesForced = choice.edges
  return next
}

/** Stores what the player chose, and applies the graphic style and the performance mode. */
export function storeChoice(choice: Partial<ScreenSettings>): void {
  const { style, format, resolution, edges, performance, automatic, frameCap, showsFps } = choice
  if (style !== undefined) setFxMode(style)
  if (format !== undefined) localStore.write('zorboclimb.expanded-background', storedFormats[format])
  if (resolution !== undefined) localStore.write('zorboclimb.res', resolution)
  if (edges !== undefined) localStore.write('zorboclimb.edges', flag(edges))
  if (automatic !== undefined) localStore.write('zorboclimb.auto', flag(automatic))
  if (frameCap !== undefined) localStore.write('zorboclimb.fpsLimit', String(frameCap))
  if (showsFps !== undefined) localStore.write('zorboclimb.fps', flag(showsFps))
  if (performance !== undefined) {
    setPerformanceMode(performance)
    localStore.write('zorboclimb.perf', flag(performance))
  }
}

function flag(on: boolean): string {
  return on ? '1' : '0'
}

/** Returns the format that suits a window. */
export function formatFor(width: number, height: number): ScreenFormat {
  const aspect = width / Math.max(1, height)
  if (aspect < 0.9) return 'vertical'
  return aspect < 1.5 ? 'arcade' : 'wide'
}
