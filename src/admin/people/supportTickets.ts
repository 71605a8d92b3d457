import { inTime } from '#admin/cache/inTime.ts'
import { readNewest } from '#admin/cache/readRows.ts'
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

const table = 'support_tickets'
const columns =
  'id,user_id,message,email,whatsapp,lang,status,reply,replied_at,reply_seen,created_at,player_id'
const maxAnswered = 500

/** Resolves with all open tickets and the newest answered ones, the latest first. */
export async function loadTickets(_copy: unknown, signal?: AbortSignal): Promise<SupportTicket[]> {
  const [open, answered] = await Promise.all([
    readNewest<SupportTicket>(table, columns, Infinity, {
      narrow: (query) => query.eq('status', 'open'),
      signal,
    }),
    readNewest<SupportTicket>(table, columns, maxAnswered, {
      narrow: (query) => query.neq('status', 'open'),
      signal,
    }),
  ])
  // A ticket that was answered between the two requests is in both lists.
  const tickets = new Map([...open, ...answered].map((ticket) => [ticket.id, ticket]))
  return [...tickets.values()].sort((a, b) => b.created_at.localeCompare(a.created_at))
}

export type ReplyAnswer = 'sent' | 'answered by another' | 'deleted'

/** Sends a reply, unless the ticket has been answered or deleted in the meantime. */
export async function replyToTicket(id: string, reply: string): Promise<ReplyAnswer> {
  const answer = {
    reply: reply.trim(),
    status: 'answered',
    replied_at: new Date().toISOString(),
    reply_seen: false,
  }
  const client = await backend()
  const { data, error } = await inTime(
    client.from(table).update(answer).eq('id', id).eq('status', 'open').select('id'),
  )
  if (error) throw error
  if (data?.length !== 0) return 'sent'
  // It may have been this very reply, sent before without an answer.
  const { data: found, error: unknown } = await inTime(client.from(table).select('reply').eq('id', id))
  if (unknown) throw unknown
  if (!found[0]) return 'deleted'
  return found[0].reply === answer.reply ? 'sent' : 'answered by another'
}

export async function deleteTicket(id: string): Promise<void> {
  const { error } = await inTime((await backend()).from(table).delete().eq('id', id))
  if (error) throw error
}

/** Returns a link to a chat with this phone number, however it was typed. */
export function ticketChatLink(number: string): string {
  return `${chatShareUrl}${number.replace(/\D/g, '')}`
}

export function mailLink(email: string): string {
  return `mailto:${encodeURIComponent(email).replace('%40', '@')}`
}
