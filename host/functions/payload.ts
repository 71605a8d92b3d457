import { createHash } from 'node:crypto'
import type * as z from 'zod/mini'
import { Refusal } from '../responses.ts'

/** What a page sent, in the form that its function takes; anything else is refused. */
export function checkPayload<Schema extends z.ZodMiniType>(
  schema: Schema,
  payload: unknown,
): z.output<Schema> {
  const { data, success } = schema.safeParse(payload)
  if (!success) throw new Refusal(400, { error: 'The payload lacks a member, or one is not as it should be' })
  return data as z.output<Schema>
}

/** What the database keeps of a secret. */
export function hashOf(secret: string): string {
  return createHash('sha256').update(secret).digest('hex')
}
