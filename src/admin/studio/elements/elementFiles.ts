import { z } from 'zod/mini'
import { elementSchema } from '#admin/config/configBackupSchema.ts'
import { jsonFile } from '#admin/kit/jsonFile.ts'
import {
  type BuilderElement,
  contentKinds,
  newContentEntry,
  normalizeCustomContent,
} from '#game/model/custom/elements.ts'
import { asRecord, isHexColour, isOneOf } from '#game/model/rawData.ts'
import { decodeSprite, encodeSprite, type PixelSprite } from '#game/model/sprites/pixelSprite.ts'
import { cutText } from '#shell/cutText.ts'
import { randomUuid } from '#shell/uuid.ts'

/** More than enough for a drawing with all its frames and curves. */
const maxFileBytes = 1_000_000
const maxTextLength = 200

export function newElementId(): string {
  return `custom_${randomUuid().replaceAll('-', '')}`
}

/** Creates a file with the element and its drawing. */
export function elementFile(element: BuilderElement, art: PixelSprite | undefined): File {
  const { pixel: _, shapes, ...fields } = element
  const content = { ...fields, shapes: roundNumbers(shapes), ...(art && { pixel: art }) }
  return jsonFile(`${element.id}.json`, content, maxFileBytes)
}

/** Rounds all numbers to hundredths. Finer differences are invisible, and there may be thousands of points. */
function roundNumbers(shapes: BuilderElement['shapes']): BuilderElement['shapes'] {
  const round = (_name: string, value: unknown) =>
    typeof value === 'number' ? Math.round(value * 100) / 100 : value
  return JSON.parse(JSON.stringify(shapes, round))
}

/** Reads the file as a new element. Rejects if it isn't a valid element, or is too large. */
export async function readElementFile(file: File): Promise<BuilderElement> {
  if (file.size > maxFileBytes) throw new Error('The file is too large')
  const raw = asRecord(JSON.parse(await file.text()))
  const { kind, name } = raw
  if (!isOneOf(contentKinds, kind)) throw new Error('Unknown kind of element')
  if (typeof name !== 'string' || !Array.isArray(raw.shapes)) throw new Error('Not an element')
  const defaults = newContentEntry(kind, newElementId())
  // Keep only properties that an element has, and only values of the right type.
  const known = Object.entries(raw).filter(([key, value]) => {
    if (key === 'id') return false
    return Object.hasOwn(defaults, key)
      ? typeof value === typeof defaults[key as keyof BuilderElement]
      : optionalKeys.has(key) && value !== null
  })
  const texts = known.map(([key, value]) => [
    key,
    typeof value === 'string' ? cutText(value, maxTextLength) : value,
  ])
  const { pixel, animation, shapes, ...element } = normalizeCustomContent({
    ...defaults,
    ...Object.fromEntries(texts),
  })
  // Validate the element against the backup's schema: an invalid one would make every backup that contains it
  // impossible to restore.
  return z.parse(elementSchema, {
    ...omitUndefined(element),
    shapes: shapes.map((shape) => ({ ...shape, closed: Boolean(shape.closed) })),
    ...(animation && { animation: { ...animation, frames: animation.frames?.map(sanitizeSprite) } }),
    ...(pixel && { pixel: sanitizeSprite(pixel) }),
  }) as BuilderElement
}

const optionalKeys: ReadonlySet<string> = new Set(['pixel', 'animation', 'forSale', 'price', 'tier', 'fur'])

/**
 * Rebuilds a drawing from its valid colours and properties. Keeps up to 12 frames after the first. Throws if the size
 * is invalid.
 */
function sanitizeSprite(raw: PixelSprite): PixelSprite {
  const { w, h, ox, oy, fps, back, frames } = raw
  if (![w, h].every((side) => Number.isInteger(side) && side >= 1 && side <= 128))
    throw new Error('Not a valid drawing')
  const cells = decodeSprite(raw, w, h).map((colour) => (isHexColour(colour) ? colour : ''))
  return {
    ...encodeSprite(cells, w, h),
    ...(Number.isFinite(ox) && { ox }),
    ...(Number.isFinite(oy) && { oy }),
    ...(Number(fps) > 0 && { fps: Math.min(Number(fps), 60) }),
    ...(back && { back: sanitizeSprite(back) }),
    ...(Array.isArray(frames) && { frames: frames.slice(0, 12).map(sanitizeSprite) }),
  }
}

function omitUndefined<T extends object>(record: T): T {
  return Object.fromEntries(Object.entries(record).filter(([, value]) => value !== undefined)) as T
}
