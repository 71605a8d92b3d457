import type * as z from 'zod/mini'
import { Refusal } from '../responses.ts'

/** Returns the payload of a request if it matches the function's schema. Otherwise throws a `Refusal`. */
export function checkPayload<Schema extends z.ZodMiniType>(
  schema: Schema,
  payload: unknown,
): z.output<Schema> {
  const { data, success } = schema.safeParse(payload)
  if (!success) throw new Refusal(400, { error: 'A field of the payload is missing or invalid' })
  return data as z.output<Schema>
}
