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

/** Drawings with all their frames and curves fit well within it. */
const maxFileBytes = 1_000_000
const maxTextLength = 200

export function newElementId(): string {
  return `custom_${randomUuid().replaceAll('-', '')}`
}

/** The element as a file, with its drawing. */
export function elementFile(element: BuilderElement, art: PixelSprite | undefined): File {
  const { pixel: _, shapes, ...members } = element
  const content = { ...members, shapes: rounded(shapes), ...(art && { pixel: art }) }
  return jsonFile(`${element.id}.json`, content, maxFileBytes)
}

/** Nobody sees more of a curve than hundredths of a cell, and there may be thousands of points. */
function rounded(shapes: BuilderElement['shapes']): BuilderElement['shapes'] {
  const round = (_name: string, value: unknown) =>
    typeof value === 'number' ? Math.round(value * 100) / 100 : value
  return JSON.parse(JSON.stringify(shapes, round))
}

/** Reads such a file as a new element. Throws where it is none, or too large. */
export async function readElementFile(file: File): Promise<BuilderElement> {
  if (file.size > maxFileBytes) throw new Error('The file is too large')
  const raw = asRecord(JSON.parse(await file.text()))
  const { kind, name } = raw
  if (!isOneOf(contentKinds, kind)) throw new Error('No kind of element')
  if (typeof name !== 'string' || !Array.isArray(raw.shapes)) throw new Error('No element')
  const defaults = newContentEntry(kind, newElementId())
  // Only what an element has, and only what is of the right type.
  const known = Object.entries(raw).filter(([member, value]) => {
    if (member === 'id') return false
    return Object.hasOwn(defaults, member)
      ? typeof value === typeof defaults[member as keyof BuilderElement]
      : optionalMembers.has(member) && value !== null
  })
  const texts = known.map(([member, value]) => [
    member,
    typeof value === 'string' ? cutText(value, maxTextLength) : value,
  ])
  const { pixel, animation, shapes, ...element } = normalizeCustomContent({
    ...defaults,
    ...Object.fromEntries(texts),
  })
  // What a backup would not take back would keep the operators from ever restoring one.
  return z.parse(elementSchema, {
    ...withoutAbsent(element),
    shapes: shapes.map((shape) => ({ ...shape, closed: Boolean(shape.closed) })),
    ...(animation && { animation: { ...animation, frames: animation.frames?.map(rebuiltSprite) } }),
    ...(pixel && { pixel: rebuiltSprite(pixel) }),
  }) as BuilderElement
}

const optionalMembers: ReadonlySet<string> = new Set([
  'pixel',
  'animation',
  'forSale',
  'price',
  'tier',
  'fur',
])

/** The drawing written anew: known characters, colours and members, and no more of each than a drawing may have. */
function rebuiltSprite(raw: PixelSprite): PixelSprite {
  const { w, h, ox, oy, fps, back, frames } = raw
  if (![w, h].every((side) => Number.isInteger(side) && side >= 1 && side <= 128))
    throw new Error('No drawing')
  const cells = decodeSprite(raw, w, h).map((colour) => (isHexColour(colour) ? colour : ''))
  return {
    ...encodeSprite(cells, w, h),
    ...(Number.isFinite(ox) && { ox }),
    ...(Number.isFinite(oy) && { oy }),
    ...(Number(fps) > 0 && { fps: Math.min(Number(fps), 60) }),
    ...(back && { back: rebuiltSprite(back) }),
    ...(Array.isArray(frames) && { frames: frames.slice(0, 12).map(rebuiltSprite) }),
  }
}

function withoutAbsent<T extends object>(record: T): T {
  return Object.fromEntries(Object.entries(record).filter(([, value]) => value !== undefined)) as T
}
