import { farmColours, farmFlowers } from './palette.data.ts'

export type FarmColour = keyof typeof farmColours
export type FarmPalette = Record<FarmColour, string> & { flowers: readonly string[] }
/** Colours set by operators, which replace the built-in daytime colours. */
export type FarmOverrides = Readonly<Partial<Record<FarmColour, string>>>

/** Farm colours for a limited time. Only the first event in the list that hasn't ended is active. */
export interface FarmEvent {
  id: string
  /** Only shown to operators. */
  name: string
  /** When the event ends, as an ISO time. */
  endsAt: string
  colors: FarmOverrides
}

export const FARM_DAY_DEFAULTS: Readonly<FarmPalette> = { ...coloursOf(0), flowers: farmFlowers.day }
/** The night colours. Operators can't change them. */
export const FARM_NIGHT_PALETTE: Readonly<FarmPalette> = { ...coloursOf(1), flowers: farmFlowers.night }

/** The current daytime colours, including operators' changes. */
export let farmDayPalette: Readonly<FarmPalette> = FARM_DAY_DEFAULTS

let permanentColours: FarmOverrides | undefined
let farmEvents: readonly FarmEvent[] | undefined
let lastRefreshSecond = -1

export function setFarmPalette(
  permanent?: FarmOverrides,
  events?: readonly FarmEvent[],
  nowMs = Date.now(),
): void {
  permanentColours = permanent
  farmEvents = events
  lastRefreshSecond = -1
  refreshDayPalette(nowMs)
}

/**
 * Returns the palette for drawing a scene: `preview` if given, otherwise the night or daytime colours. Refreshes the
 * daytime colours once a second, so that event colours expire without a timer.
 */
export function farmScenePalette(
  night: boolean,
  preview?: FarmOverrides,
  nowMs = Date.now(),
): Readonly<FarmPalette> {
  if (preview) return resolveFarmPalette(preview)
  const second = Math.floor(nowMs / 1000)
  if (second !== lastRefreshSecond) {
    lastRefreshSecond = second
    refreshDayPalette(nowMs)
  }
  return night ? FARM_NIGHT_PALETTE : farmDayPalette
}

/**
 * Returns the built-in daytime palette with these overrides. Trees use the colours of bushes, and fences those of wood.
 */
export function resolveFarmPalette(overrides: FarmOverrides = {}): FarmPalette {
  const palette: FarmPalette = { ...FARM_DAY_DEFAULTS, ...overrides }
  for (const [colour, source] of derivedColours) {
    palette[colour] = overrides[colour] || overrides[source] || FARM_DAY_DEFAULTS[source]
  }
  return palette
}

const derivedColours: readonly (readonly [FarmColour, source: FarmColour])[] = [
  ['treeLeaf', 'bush'],
  ['treeLeafHi', 'bushHi'],
  ['treeLeafLo', 'bushLo'],
  ['treeTrunk', 'wood'],
  ['treeTrunkHi', 'woodHi'],
  ['treeTrunkLo', 'woodLo'],
  ['fence', 'wood'],
  ['fenceLo', 'woodLo'],
]

/** Returns the permanent colours, overridden by those of the active event. */
export function activeFarmColors(
  permanent?: FarmOverrides,
  events?: readonly FarmEvent[],
  nowMs = Date.now(),
): FarmOverrides {
  return { ...permanent, ...currentFarmEvent(events, nowMs)?.colors }
}

export function currentFarmEvent(
  events: readonly FarmEvent[] | undefined,
  nowMs = Date.now(),
): FarmEvent | undefined {
  return events?.find((event) => Date.parse(event.endsAt) > nowMs)
}

function refreshDayPalette(nowMs: number) {
  farmDayPalette = resolveFarmPalette(activeFarmColors(permanentColours, farmEvents, nowMs))
}

function coloursOf(time: 0 | 1): Record<FarmColour, string> {
  const entries = Object.entries(farmColours).map(([colour, byTime]) => [colour, byTime[time]])
  return Object.fromEntries(entries)
}
