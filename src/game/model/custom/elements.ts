import { type Tier, tiers } from '#game/model/catalog/prices.ts'
import type { FurPalette } from '#game/model/furs/furPalette.ts'
import { asList, asRecord, clampOr, isHexColour, isOneOf } from '#game/model/rawData.ts'
import { type PixelSprite, spriteHeight, spriteWidth } from '#game/model/sprites/pixelSprite.ts'
import { cutText } from '#shell/cutText.ts'

/**
 * The kinds of content that operators can create in the game builder. Relics, platforms and cards can only be
 * previewed: the game doesn't use them yet.
 */
export const contentKinds = [
  'skin',
  'item',
  'relic',
  'enemy',
  'platform',
  'collectible',
  'card',
  'fur',
] as const
export type ContentKind = (typeof contentKinds)[number]

export const contentKindLabels: Readonly<Record<ContentKind, string>> = {
  skin: 'Skin',
  item: 'Item',
  relic: 'Relíquia',
  enemy: 'Inimigo',
  platform: 'Plataforma',
  collectible: 'Coletável',
  card: 'Carta',
  fur: 'Pelagem',
}

/**
 * The templates of each kind of element, such as an enemy's behaviour or a collectible's look. The first is the
 * default.
 */
export const contentTemplates: Readonly<Record<ContentKind, readonly [string, ...string[]]>> = {
  skin: ['costume'],
  item: ['accessory'],
  relic: ['orbit'],
  enemy: ['fall', 'zigzag', 'patrol', 'follow', 'orbit'],
  platform: ['normal', 'moving', 'double', 'boost', 'orbit'],
  collectible: ['carrot', 'ruby', 'emerald', 'diamond', 'star'],
  card: ['move', 'defense', 'loot', 'cosmic'],
  fur: ['palette'],
}

export const animationPresets = ['none', 'float', 'pulse', 'sway', 'spin', 'frames'] as const
type AnimationPreset = (typeof animationPresets)[number]

export const furKeys = ['L', 'T', 'D', 'K', 'H', 'O', 'o'] as const

export const defaultFur: Readonly<FurPalette> = {
  L: '#fff6ea',
  T: '#f3e3cc',
  D: '#d9c3a3',
  K: '#3a2a22',
  H: '#ffffff',
  O: '#f6b8c4',
  o: '#c98894',
}

/** An element made by operators, drawn in a frame of 34 by 50 units. */
export interface BuilderElement {
  id: string
  kind: ContentKind
  enabled: boolean
  name: string
  template: string
  /**
   * The range of altitudes where the element appears. In metres, unlike the quarter metres that the game's rules use.
   */
  minAltitude: number
  maxAltitude: number
  /** Seconds between appearances. */
  interval: number
  /** World units per second. */
  speed: number
  /** The maximum sideways movement in world units. */
  amplitude: number
  /** The width in world units, for drawing and for collisions. */
  width: number
  /** Carrots gained by touching a collectible. */
  value: number
  power: string
  drawback: number
  forSale?: boolean
  /** Set once the element has been on sale, because players may own it. */
  wasSold?: boolean
  /** Deleted by operators, but kept for its owners. */
  isGone?: boolean
  price?: number
  tier?: Tier
  fur?: FurPalette
  animation?: ElementAnimation
  shapes: readonly ElementShape[]
  pixel?: PixelSprite
}

export interface ElementAnimation {
  preset: AnimationPreset
  /** Seconds per animation cycle. */
  duration: number
  strength: number
  frames?: readonly PixelSprite[]
}

export interface ElementShape {
  kind: 'rect' | 'ellipse' | 'path'
  fill: string
  x: number
  y: number
  w: number
  h: number
  /** The line width of an open path. */
  stroke?: number
  points?: readonly Point[]
  closed?: boolean
}

export interface Point {
  x: number
  y: number
}

export const maxElements = 20

/** Enemies and collectibles that can appear in runs. */
export let customElements: readonly BuilderElement[] = []

/** Replaces the elements that can appear in runs. Skips invalid entries. */
export function loadCustomContent(list: unknown): void {
  customElements = asList(list)
    .filter((raw) => {
      const { enabled, kind } = asRecord(raw)
      return enabled && (kind === 'enemy' || kind === 'collectible')
    })
    .flatMap((raw) => {
      try {
        return [normalizeCustomContent(raw)]
      } catch {
        return []
      }
    })
    .slice(0, maxElements)
}

/** Limits every field to its range. Throws if the kind is unknown, or if the name or the list of shapes is missing. */
export function normalizeCustomContent(raw: unknown): BuilderElement {
  const element = asRecord(raw)
  const { kind, name, template, tier } = element
  if (!isOneOf(contentKinds, kind)) throw new Error(`Unknown kind of element: ${kind}`)
  if (typeof name !== 'string') throw new Error('An element has no name')
  if (!Array.isArray(element.shapes)) throw new Error(`${name} has no list of shapes`)
  const minAltitude = clampOr(element.minAltitude, 0, 100_000, 0)
  return {
    ...(element as unknown as BuilderElement),
    kind,
    name: cutText(name, 80),
    template: isOneOf(contentTemplates[kind], template) ? template : contentTemplates[kind][0],
    minAltitude,
    maxAltitude: clampOr(element.maxAltitude, minAltitude, 100_000, minAltitude),
    interval: clampOr(element.interval, 0.5, 120, 4),
    speed: clampOr(element.speed, 0, 500, 60),
    amplitude: clampOr(element.amplitude, 0, 150, 40),
    width: clampOr(element.width, 10, 150, 60),
    value: clampOr(element.value, 0, 1000, 1),
    drawback: clampOr(element.drawback, 0, 100, 0),
    forSale: Boolean(element.forSale),
    price: clampOr(element.price, 0, 100_000, 500),
    tier: isOneOf(tiers, tier) ? tier : 'basic',
    fur: kind === 'fur' ? normalizeElementFur(element.fur) : undefined,
    animation: element.animation ? normalizeAnimation(element.animation) : undefined,
    shapes: element.shapes.slice(0, 100).flatMap(normalizeShape),
  }
}

/** Returns a new element with default values for the builder. */
export function newContentEntry(kind: ContentKind, id: string): BuilderElement {
  return {
    id,
    kind,
    name: `Novo ${contentKindLabels[kind].toLowerCase()}`,
    enabled: true,
    template: contentTemplates[kind][0],
    minAltitude: 0,
    maxAltitude: 10_000,
    interval: 4,
    speed: 60,
    amplitude: 40,
    width: 60,
    value: 1,
    power: 'jump',
    drawback: 0,
    shapes: [],
    ...(kind === 'fur' && { fur: { ...defaultFur } }),
  }
}

/** Returns a complete palette. Missing or invalid colours come from the default fur. */
export function normalizeElementFur(raw: unknown): FurPalette {
  const colours = asRecord(raw)
  const fur: FurPalette = { ...defaultFur }
  for (const key of furKeys) {
    const colour = colours[key]
    if (isHexColour(colour)) fur[key] = colour
  }
  const grad = asList(colours.grad).filter(isHexColour).slice(0, 4)
  return grad.length >= 2 ? { ...fur, grad } : fur
}

function normalizeAnimation(raw: unknown): ElementAnimation {
  const { preset, duration, strength, frames } = asRecord(raw)
  return {
    preset: isOneOf(animationPresets, preset) ? preset : 'none',
    duration: clampOr(duration, 0.2, 20, 2),
    strength: clampOr(strength, 0, 20, 3),
    frames: asList(frames).slice(0, 12).filter(isAnimationFrame),
  }
}

function isAnimationFrame(raw: unknown): raw is PixelSprite {
  const { w, h, data, palette } = asRecord(raw)
  return (
    w === spriteWidth &&
    h === spriteHeight &&
    typeof data === 'string' &&
    data.length === spriteWidth * spriteHeight &&
    Array.isArray(palette) &&
    palette.every(isHexColour)
  )
}

/** Limits a shape to the frame. Returns an empty list if its kind or its colour is invalid. */
function normalizeShape(raw: unknown): ElementShape[] {
  const shape = asRecord(raw)
  const { kind, fill } = shape
  if (!isOneOf(['rect', 'ellipse', 'path'] as const, kind) || !isHexColour(fill)) return []
  return [
    {
      ...shape,
      kind,
      fill,
      x: clampOr(shape.x, 0, spriteWidth, 0),
      y: clampOr(shape.y, 0, spriteHeight, 0),
      w: clampOr(shape.w, 1, spriteWidth, 10),
      h: clampOr(shape.h, 1, spriteHeight, 10),
      stroke: clampOr(shape.stroke, 0.2, 8, 1),
      points: asList(shape.points).slice(0, 200).map(normalizePoint),
    },
  ]
}

function normalizePoint(raw: unknown): Point {
  const { x, y } = asRecord(raw)
  return { x: clampOr(x, 0, spriteWidth, 0), y: clampOr(y, 0, spriteHeight, 0) }
}
