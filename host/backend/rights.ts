import type { Caller, Database } from './database.ts'

/** Who may do something that the database's permissions don't cover, such as calling a server function. */
export type Right = 'anybody' | 'signed-in' | 'administrators'

export async function hasRight({ admin }: Database, { userId }: Caller, right: Right): Promise<boolean> {
  if (right === 'anybody') return true
  if (!userId) return false
  if (right === 'signed-in') return true
  const { rows } = await admin.query<{ allowed: boolean }>(`select public.has_role($1, 'admin') as allowed`, [
    userId,
  ])
  return rows[0]?.allowed === true
}
