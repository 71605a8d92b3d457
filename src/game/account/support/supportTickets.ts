import { gameFunctionIds } from '#game/account/functionIds.ts'
import { mayBeSignedIn } from '#game/account/session/signedIn.ts'
import { announce } from '#game/model/announce.ts'
import type { Lang } from '#shell/languages.ts'
import { callServerFunction } from '#shell/serverFunctions.ts'
import { localStore } from '#shell/storage.ts'
import { randomUuid } from '#shell/uuid.ts'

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

/** Opens the tickets of this device. It is kept before the first one leaves: an answer may get lost on its way. */
const tokenKey = 'zorboclimb.support-token'
/** Where storage refuses it, it lives as long as the page. */
let unkeptToken: string | undefined

export function getSupportToken(): string | undefined {
  return localStore.read(tokenKey) ?? unkeptToken
}

function keepToken(token: string): string {
  unkeptToken = localStore.write(tokenKey, token) ? undefined : token
  return token
}

/** Whether the host may know a ticket of this device, or of the account that is signed in. */
export function mayHaveTicket(): boolean {
  return getSupportToken() !== undefined || mayBeSignedIn()
}

/** Calls in the name of the device, and of the account: its tickets are found on every device. */
function call<Answer>(
  name: 'supportLastTicket' | 'openSupportTicket' | 'markSupportReplySeen',
  data: object,
) {
  const session = mayBeSignedIn()
  return callServerFunction<Answer>(gameFunctionIds[name], data, { session, isUrgent: true })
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

/** Answers false while the last one is still open. */
export async function openSupportTicket(ticket: NewTicket): Promise<boolean> {
  const token = getSupportToken() ?? keepToken(randomUuid())
  const answer = await call<{ ok: boolean; token: string }>('openSupportTicket', { ...ticket, token })
  if (answer.ok && answer.token !== token) keepToken(answer.token)
  return answer.ok
}

export async function markSupportReplySeen(id: string): Promise<void> {
  await call('markSupportReplySeen', { id, token: getSupportToken() })
  announce('zorbo:support-reply')
}
