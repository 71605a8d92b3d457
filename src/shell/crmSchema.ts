import * as z from 'zod/mini'

const amount = z.optional(z.nullable(z.number().check(z.minimum(0), z.maximum(1_000_000_000))))
const text = (maxLength: number) => z.optional(z.string().check(z.maxLength(maxLength)))

/** What a CRM event may tell. A member that isn't listed makes the whole payload invalid. */
export const CrmPayload = z.strictObject({
  download: amount,
  upload: amount,
  ping: amount,
  jitter: amount,
  packetLoss: amount,
  stability: amount,
  seconds: amount,
  height: amount,
  carrots: amount,
  ruby: amount,
  emerald: amount,
  diamond: amount,
  star: amount,
  coins: amount,
  day: amount,
  claims: amount,
  perfects: amount,
  action: text(60),
  page: text(200),
  cause: text(40),
  product: text(60),
  category: text(30),
  server: text(80),
  provider: text(80),
  browser: text(30),
  os: text(30),
  mode: z.optional(z.enum(['classic', 'adventure'])),
  device: z.optional(z.enum(['mobile', 'tablet', 'desktop'])),
})
export type CrmPayload = z.infer<typeof CrmPayload>

/** One queued event as the page sends it and the host checks it again. */
export const CrmRecord = z.strictObject({
  id: z.uuid(),
  visitor: z.string().check(z.regex(/^[0-9a-f-]{36}$/i)),
  session: z.string().check(z.minLength(1), z.maxLength(60)),
  event: z.string().check(z.minLength(1), z.maxLength(60)),
  payload: CrmPayload,
})
export type CrmRecord = z.infer<typeof CrmRecord>
