import * as z from 'zod/mini'
import type { BuilderContent, LiveConfig } from '#game/model/live/state.ts'
import type { Lang } from '#shell/languages.ts'

/**
 * The schema of a backup file, with everything that a channel's configuration may contain. `strictObject` rejects
 * unknown properties; `looseObject` keeps them.
 */

const text = z.string()
const count = z.number()
const aboveZero = z.number().check(z.positive())
const notNegative = z.number().check(z.nonnegative())
const time = z.iso.datetime()
const localized = z.strictObject({
  pt: z.optional(text.check(z.maxLength(6000))),
  en: z.optional(text.check(z.maxLength(6000))),
  es: z.optional(text.check(z.maxLength(6000))),
} satisfies Record<Lang, z.ZodMiniType>)
const cost = z.strictObject({
  coins: z.optional(notNegative),
  ruby: z.optional(notNegative),
  emerald: z.optional(notNegative),
  diamond: z.optional(notNegative),
  star: z.optional(notNegative),
})
const texts = z.record(text, text)
const switches = z.record(text, z.boolean())

const side = z.int().check(z.minimum(1), z.maximum(128))
const paletteColour = text.check(z.regex(/^#[0-9a-f]{6}$/i))
/** A drawing may contain others: its back layer and its frames. */
const nestedSprite: z.ZodMiniType = z.lazy(() => pixelSprite)
const pixelSprite = z
  .looseObject({
    w: side,
    h: side,
    palette: z.array(paletteColour).check(z.maxLength(64)),
    data: text.check(z.maxLength(128 * 128)),
    ox: z.optional(count),
    oy: z.optional(count),
    back: z.optional(nestedSprite),
    frames: z.optional(z.array(nestedSprite).check(z.maxLength(12))),
    fps: z.optional(aboveZero.check(z.maximum(60))),
  })
  .check(z.refine(({ w, h, data }) => data.length === w * h, 'Desenho incompleto'))

const shape = z.looseObject({
  kind: z.enum(['rect', 'ellipse', 'path']),
  x: count,
  y: count,
  w: aboveZero,
  h: aboveZero,
  fill: text,
  points: z.optional(z.array(z.looseObject({ x: count, y: count })).check(z.maxLength(200))),
  stroke: z.optional(count),
  closed: z.optional(z.boolean()),
})
export const elementSchema = z.looseObject({
  id: text,
  name: text,
  kind: z.enum(['skin', 'item', 'relic', 'enemy', 'platform', 'collectible', 'card', 'fur']),
  enabled: z.boolean(),
  template: text,
  minAltitude: count,
  maxAltitude: count,
  interval: aboveZero,
  speed: count,
  amplitude: count,
  width: aboveZero,
  value: count,
  power: text,
  drawback: count,
  shapes: z.array(shape).check(z.maxLength(100)),
  pixel: z.optional(pixelSprite),
  animation: z.optional(
    z.looseObject({
      preset: z.enum(['none', 'float', 'pulse', 'sway', 'spin', 'frames']),
      duration: aboveZero,
      strength: count,
      frames: z.optional(z.array(pixelSprite).check(z.maxLength(12))),
    }),
  ),
  forSale: z.optional(z.boolean()),
  price: z.optional(notNegative),
  tier: z.optional(z.enum(['basic', 'style', 'epic', 'legend'])),
  fur: z.optional(
    z.looseObject({
      L: text,
      T: text,
      D: text,
      K: text,
      H: text,
      O: text,
      o: text,
      grad: z.optional(z.array(text)),
    }),
  ),
})
const targets = z.optional(z.tuple([aboveZero, aboveZero]))
const mission = z.looseObject({
  id: text,
  enabled: z.boolean(),
  metric: text,
  best: z.boolean(),
  conditions: z.array(text),
  daily: targets,
  weekly: targets,
  season: targets,
  text: localized,
  difficulty: aboveZero,
})
const cardEffect = z.looseObject({ power: text, pct: count.check(z.minimum(1), z.maximum(50)) })
const card = z.looseObject({
  id: text,
  enabled: z.boolean(),
  cat: z.enum(['move', 'defense', 'loot', 'cosmic']),
  max: z.int().check(z.minimum(1), z.maximum(3)),
  good: cardEffect,
  bad: z.optional(cardEffect),
  iconFrom: text,
  name: localized,
  desc: localized,
  badText: z.optional(localized),
})
const builderContent = z.strictObject({
  sprites: z.optional(z.record(text, pixelSprite)),
  cards: z.optional(z.record(text, texts)),
  skins: z.optional(z.record(text, texts)),
  farm: z.optional(texts),
  farmEvents: z.optional(z.array(z.looseObject({ id: text, name: text, endsAt: time, colors: texts }))),
  elements: z.optional(z.array(elementSchema).check(z.maxLength(1000))),
  missions: z.optional(z.array(mission)),
  customCards: z.optional(z.array(card)),
} satisfies Record<keyof BuilderContent, z.ZodMiniType>)

const achievement = z.strictObject({
  name: z.optional(localized),
  rule: z.optional(localized),
  off: z.optional(z.boolean()),
  target: z.optional(aboveZero),
})
const customAchievement = z.looseObject({
  id: text,
  category: count,
  metric: text,
  target: aboveZero,
  art: count,
  name: localized,
  rule: localized,
})
const liveConfig = z.strictObject({
  tabs: z.optional(switches),
  seasons: z.optional(switches),
  items: z.optional(
    z.record(
      text,
      z.strictObject({
        off: z.optional(z.boolean()),
        cost: z.optional(cost),
        price: z.optional(notNegative),
      }),
    ),
  ),
  daily: z.optional(
    z.strictObject({
      on: z.optional(z.boolean()),
      days: z.optional(z.array(cost)),
      rotation: z.optional(z.array(text)),
      duplicate: z.optional(cost),
    }),
  ),
  ach: z.optional(z.record(text, achievement)),
  achCustom: z.optional(z.array(customAchievement)),
  cards: z.optional(
    z.record(
      text,
      z.strictObject({
        name: z.optional(localized),
        desc: z.optional(localized),
        bad: z.optional(localized),
      }),
    ),
  ),
  builder: z.optional(builderContent),
  howto: z.optional(
    z.strictObject({
      edit: z.optional(
        z.record(
          text,
          z.looseObject({
            title: z.optional(localized),
            text: z.optional(localized),
            off: z.optional(z.boolean()),
          }),
        ),
      ),
      extra: z.optional(z.array(z.looseObject({ adv: z.boolean(), title: localized, text: localized }))),
    }),
  ),
  notice: z.optional(z.strictObject({ on: z.boolean(), text: localized, until: z.optional(time) })),
} satisfies Record<keyof LiveConfig, z.ZodMiniType>)

/** Matches the keys of rows that contain configurations. */
export const channelKeyPattern = /^live(?::[a-z0-9_]+)?$/

export const configBackupSchema = z.strictObject({
  format: z.literal('zorbo-adm-config'),
  version: z.literal(1),
  exportedAt: time,
  channels: z
    .array(z.looseObject({ key: text.check(z.regex(channelKeyPattern)), data: liveConfig }))
    .check(z.minLength(1), z.maxLength(20)),
})
