import { gameFunctionIds } from '#game/account/functionIds.ts'
import { mayBeSignedIn } from '#game/account/session/keptSession.ts'
import { announce } from '#game/model/progress/announce.ts'
import type { Lang } from '#shell/languages.ts'
import { callServerFunction } from '#shell/serverFunctions.ts'
import { localStore } from '#shell/storage.ts'

/** What a player has written to the operators, and their answer. */
export interface SupportTicket {
  id: string
  /** "open" while it waits for an answer. */
  status: string
  message: string
  reply: string | null
  reply_seen: boolean
  created_at: string
  replied_at: string | null
}

/** The host gives it out with the device's first ticket. */
const tokenKey = 'zorboclimb.support-token'

export function getSupportToken(): string | undefined {
  return localStore.read(tokenKey) ?? undefined
}

export async function fetchLastSupportTicket(): Promise<SupportTicket | null> {
  const { ticket } = await callServerFunction<{ ticket: SupportTicket | null }>(
    gameFunctionIds.supportLastTicket,
    { token: getSupportToken() },
  )
  return ticket
}

interface NewTicket {
  message: string
  email: string
  whatsapp?: string
  lang: Lang
  playerId: string
}

/** Answers false while the last one is still open. */
export async function openSupportTicket(ticket: NewTicket): Promise<boolean> {
  const { ok, token } = await callServerFunction<{ ok: boolean; token: string }>(
    gameFunctionIds.openSupportTicket,
    { ...ticket, token: getSupportToken() },
    { session: mayBeSignedIn() },
  )
  if (ok) localStore.write(tokenKey, token)
  return ok
}

export async function markSupportReplySeen(id: string): Promise<void> {
  await callServerFunction(gameFunctionIds.markSupportReplySeen, { id, token: getSupportToken() })
  announce('zorbo:support-reply')
}
