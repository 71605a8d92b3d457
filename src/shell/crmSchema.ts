/**
 * Checks at runtime that an unknown value is a CRM event, and derives the payload's type from the
 * same table of checks. A new field therefore needs only one entry in `payloadChecks`.
 * `isCrmRecord` checks the envelope and passes the payload on to `isCrmPayload`; both reject
 * unknown fields.
 */
const maxAmount = 1_000_000_000

/**
 * `NaN` fails both comparisons and `Infinity` exceeds the maximum, so neither passes.
 */
function isAmount(value: unknown): value is number | null {
  return value === null || (typeof value === 'number' && value >= 0 && value <= maxAmount)
}

function isText(maxLength: number) {
  return (value: unknown): value is string => typeof value === 'string' && value.length <= maxLength
}

function isOneOf<Choice extends string>(...choices: Choice[]) {
  return (value: unknown): value is Choice => choices.includes(value as Choice)
}

/** What a CRM event may contain. Any other field makes the whole payload invalid. */
const payloadChecks = {
  download: isAmount,
  upload: isAmount,
  ping: isAmount,
  jitter: isAmount,
  packetLoss: isAmount,
  stability: isAmount,
  seconds: isAmount,
  height: isAmount,
  carrots: isAmount,
  ruby: isAmount,
  emerald: isAmount,
  diamond: isAmount,
  star: isAmount,
  coins: isAmount,
  day: isAmount,
  claims: isAmount,
  perfects: isAmount,
  action: isText(60),
  page: isText(200),
  cause: isText(40),
  product: isText(60),
  category: isText(30),
  server: isText(80),
  provider: isText(80),
  browser: isText(30),
  os: isText(30),
  mode: isOneOf('classic', 'adventure'),
  device: isOneOf('mobile', 'tablet', 'desktop'),
}

/**
 * Takes the type from a check's `value is …`: `isText(60)` gives `string`, and `isAmount` gives
 * `number | null`.
 */
type Checked<Check> = Check extends (value: unknown) => value is infer Value ? Value : never
export type CrmPayload = { [Name in keyof typeof payloadChecks]?: Checked<(typeof payloadChecks)[Name]> }

/** One queued event, as the page sends it. The host checks it again. */
export interface CrmRecord {
  id: string
  visitor: string
  session: string
  event: string
  payload: CrmPayload
}

/**
 * An empty object passes, since each field is optional. `Object.hasOwn` keeps inherited names such
 * as `toString` from counting as fields.
 */
export function isCrmPayload(value: unknown): value is CrmPayload {
  if (typeof value !== 'object' || value === null || Array.isArray(value)) return false
  return Object.entries(value).every(
    ([name, content]) =>
      Object.hasOwn(payloadChecks, name) &&
      (content === undefined || payloadChecks[name as keyof CrmPayload](content)),
  )
}

/**
 * `Object(value)` turns null and undefined into an empty object, so destructuring doesn't throw
 * and the missing `id` fails the check.
 */
export function isCrmRecord(value: unknown): value is CrmRecord {
  const { id, visitor, session, event, payload, ...others } = Object(value) as Partial<CrmRecord>
  return (
    isUuid(id) &&
    isVisitorId(visitor) &&
    isName(session) &&
    isName(event) &&
    isCrmPayload(payload) &&
    Object.keys(others).length === 0
  )
}

/**
 * Looser than `isUuid`: any 36 hexadecimal digits and hyphens pass, wherever the hyphens are.
 */
export function isVisitorId(value: unknown): value is string {
  return typeof value === 'string' && /^[0-9a-f-]{36}$/i.test(value)
}

function isUuid(value: unknown): boolean {
  return typeof value === 'string' && /^[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$/i.test(value)
}

function isName(value: unknown): boolean {
  return value !== '' && isText(60)(value)
}
