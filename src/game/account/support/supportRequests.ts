import { hasLocalSession } from '#game/account/session/signedIn.ts'
import { announce } from '#game/model/announce.ts'
import { gameFunctionIds } from '#game/model/requests/functionIds.ts'
import type { Lang } from '#shell/languages.ts'
import { callServerFunction } from '#shell/serverFunctions.ts'
import { localStore } from '#shell/storage.ts'
import { randomUuid } from '#shell/uuid.ts'

/** A player's message to the operators, with their reply. */
export interface SupportTicket {
  id: string
  /** "open" while the ticket waits for a reply. */
  status: string
  message: string
  reply: string | null
  reply_seen: boolean
  created_at: string
  replied_at: string | null
}

/**
 * Local storage key for the token that gives access to this device's tickets. The token is stored before the first
 * ticket is sent, because the host's response may get lost.
 */
const tokenKey = 'zorboclimb.support-token'
/** The token, if it couldn't be stored. It is lost when the page closes. */
let unstoredToken: string | undefined

export function getSupportToken(): string | undefined {
  return localStore.read(tokenKey) ?? unstoredToken
}

function storeToken(token: string): string {
  unstoredToken = localStore.write(tokenKey, token) ? undefined : token
  return token
}

/** Returns whether the host may have a ticket from this device or from the signed-in account. */
export function mayHaveTicket(): boolean {
  return getSupportToken() !== undefined || hasLocalSession()
}

/**
 * Calls a server function. If the player is signed in, sends their session too, so that they can read their tickets on
 * every device.
 */
function call<Result>(
  name: 'supportLastTicket' | 'openSupportTicket' | 'markSupportReplySeen',
  data: object,
) {
  const session = hasLocalSession()
  return callServerFunction<Result>(gameFunctionIds[name], data, { session, isUrgent: true })
}

export async function fetchLastSupportTicket(): Promise<SupportTicket | null> {
  const token = getSupportToken()
  const { ticket } = await call<{ ticket: SupportTicket | null }>('supportLastTicket', { token })
  return ticket
}

interface NewTicket {
  message: string
  email: string
  whatsapp?: string
  lang: Lang
  playerId: string
}

/** Sends a new ticket. Resolves with false if the last one is still open. */
export async function openSupportTicket(ticket: NewTicket): Promise<boolean> {
  const token = getSupportToken() ?? storeToken(randomUuid())
  const response = await call<{ ok: boolean; token: string }>('openSupportTicket', { ...ticket, token })
  if (response.ok && response.token !== token) storeToken(response.token)
  return response.ok
}

export async function markSupportReplySeen(id: string): Promise<void> {
  await call('markSupportReplySeen', { id, token: getSupportToken() })
  announce('zorbo:support-reply')
}
