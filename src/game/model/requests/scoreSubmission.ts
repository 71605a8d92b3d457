import * as z from 'zod/mini'

const amount = z.number().check(z.minimum(0), z.maximum(1_000_000_000))
/** The id of a card or of something that Zorbo wears. */
const id = z.string().check(z.regex(/^[\w-]{1,80}$/))

/** A result as the page sends it to the ranking. The host checks it. */
export const ScoreSubmission = z.object({
  v: z.literal(2),
  /** Lets the device that sent the entry delete it later. */
  deletionToken: z.optional(z.string().check(z.regex(/^[0-9a-f]{64}$/))),
  /** The id of the run's ranking ticket, which is valid for one result. */
  session: z.optional(z.string()),
  name: z.string().check(z.maxLength(400)),
  height: amount,
  carrots: amount,
  gems: z.optional(amount),
  platforms: amount,
  perfects: amount,
  score: amount,
  /** In whole seconds. */
  time: amount,
  /** The number of steering inputs by the player (`real`) and by scripts (`fake`). */
  real: amount,
  fake: amount,
  accessory: z.optional(id),
  skin: z.optional(id),
  color: z.optional(id),
  trail: z.optional(id),
  /** True for Roguelike runs, absent for Classic runs. */
  adv: z.optional(z.literal(true)),
  cards: z.optional(z.record(id, amount)),
  relics: z.optional(z.array(id)),
  style: z.enum(['off', 'pixel', 'crt', 'vcrt']),
})
export type ScoreSubmission = z.infer<typeof ScoreSubmission>

/**
 * `db`: the result can't be stored now, so it has to be sent again later. All other errors are final. `relics`:
 * results with relics aren't accepted. `name`: the name isn't allowed. Anything else: the result can't be verified.
 */
export type SubmitResponse = { ok: true; id: string; position: number } | { ok: false; error: string }
