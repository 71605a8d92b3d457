import { adminCacheOwner, readAdminCache, writeAdminCache } from '#admin/cache/adminCache.ts'
import { readNewest } from '#admin/cache/readRows.ts'
import { cacheUpdatedEvent } from '#admin/cache/refresh.ts'
import { sendWithTimeout } from '#admin/cache/requestTimeouts.ts'
import { backend } from '#shell/backend.ts'
import { chatShareUrl } from '#shell/settings.ts'

export interface SupportTicket {
  id: string
  user_id: string | null
  message: string
  email: string | null
  whatsapp: string | null
  lang: string
  status: string
  reply: string | null
  replied_at: string | null
  reply_seen: boolean
  created_at: string
  player_id: string | null
}

/** The cache key of the list of tickets. */
export const ticketsKey = 'support-tickets'
const table = 'support_tickets'
const columns =
  'id,user_id,message,email,whatsapp,lang,status,reply,replied_at,reply_seen,created_at,player_id'
const maxAnswered = 500

type Change = (tickets: SupportTicket[]) => SupportTicket[]
/** Replies and deletions made in this tab. */
const changes: Change[] = []

/** Resolves with all open tickets and the most recent answered ones, newest first. */
export async function loadTickets(_copy: unknown, signal?: AbortSignal): Promise<SupportTicket[]> {
  const changesBefore = changes.length
  const [open, answered] = await Promise.all([
    readNewest<SupportTicket>(table, columns, Infinity, {
      addFilters: (query) => query.eq('status', 'open'),
      signal,
    }),
    readNewest<SupportTicket>(table, columns, maxAnswered, {
      addFilters: (query) => query.neq('status', 'open'),
      signal,
    }),
  ])
  // Remove duplicates: a ticket that was answered between the two requests is in both lists.
  const tickets = new Map([...open, ...answered].map((ticket) => [ticket.id, ticket]))
  const list = [...tickets.values()].sort((a, b) => b.created_at.localeCompare(a.created_at))
  // Apply the changes made during the request: the response may lack them, and answered tickets would look open again.
  return changes.slice(changesBefore).reduce((changed, change) => change(changed), list)
}

export type ReplyOutcome = 'sent' | 'answered by another' | 'deleted' | 'failed'

/**
 * Sends a reply, unless the ticket has been answered or deleted in the meantime. Rejects if it is unknown whether the
 * reply was stored.
 */
export async function replyToTicket(id: string, reply: string): Promise<ReplyOutcome> {
  const update = {
    reply: reply.trim(),
    status: 'answered',
    replied_at: new Date().toISOString(),
    reply_seen: false,
  }
  const owner = adminCacheOwner()
  const client = await backend()
  const { data, error } = await sendWithTimeout(
    client.from(table).update(update).eq('id', id).eq('status', 'open').select('id'),
  ).catch(asErrorResult)
  if (error || data?.length === 0) {
    // Check whether the reply was stored after all: perhaps only the response was lost.
    const found = await readReply(id)
    if (found?.reply !== update.reply) {
      if (error) return 'failed'
      return found ? 'answered by another' : 'deleted'
    }
  }
  void updateCachedTickets(owner, (tickets) =>
    tickets.map((each) => (each.id === id ? { ...each, ...update } : each)),
  )
  return 'sent'
}

/** Deletes a ticket. Resolves with whether it no longer exists. Rejects if that is unknown. */
export async function deleteTicket(id: string): Promise<boolean> {
  const owner = adminCacheOwner()
  const client = await backend()
  const { error } = await sendWithTimeout(client.from(table).delete().eq('id', id)).catch(asErrorResult)
  if (error && (await readReply(id))) return false
  void updateCachedTickets(owner, (tickets) => tickets.filter((each) => each.id !== id))
  return true
}

function asErrorResult(error: unknown) {
  return { data: null, error }
}

/** Resolves with undefined if there is no such ticket. */
async function readReply(id: string): Promise<{ reply: string | null } | undefined> {
  const client = await backend()
  const { data, error } = await sendWithTimeout(client.from(table).select('reply').eq('id', id).retry(false))
  if (error) throw error
  return data[0]
}

/** Applies a stored change to the cached list too, so that it is visible even if the list can't be reloaded. */
async function updateCachedTickets(owner: string, change: Change): Promise<void> {
  changes.push(change)
  const copy = await readAdminCache(ticketsKey)
  if (!copy) return
  void writeAdminCache(ticketsKey, change(copy.data as SupportTicket[]), copy.at, owner)
  window.dispatchEvent(new Event(cacheUpdatedEvent))
}

/** Returns a link to a chat with this phone number, in whatever format it was typed. */
export function ticketChatLink(number: string): string {
  return `${chatShareUrl}${number.replace(/\D/g, '')}`
}

export function mailLink(email: string): string {
  return `mailto:${encodeURIComponent(email).replace('%40', '@')}`
}
