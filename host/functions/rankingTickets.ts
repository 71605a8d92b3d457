import { createHmac, randomBytes } from 'node:crypto'

/**
 * Every device has a stock of tickets, most of which nobody ever uses. So none is stored before it is spent: a ticket
 * tells itself when it was issued, and carries the host's signature. It has the form of a UUID.
 */
export function issueTicket(secret: Uint8Array): string {
  const seconds = Math.floor(Date.now() / 1000)
  const chance = randomBytes(5).toString('hex')
  const head = `${seconds.toString(16).padStart(8, '0')}-${chance.slice(0, 4)}-8${chance.slice(4, 7)}-8${chance.slice(7)}`
  return `${head}-${signatureOf(head, secret)}`
}

/** A ticket's age in seconds; undefined for one that this host didn't issue. */
export function ageOfTicket(ticket: string, secret: Uint8Array): number | undefined {
  const head = ticket.slice(0, -13)
  if (ticket !== `${head}-${signatureOf(head, secret)}`) return undefined
  return Date.now() / 1000 - Number.parseInt(head, 16)
}

function signatureOf(head: string, secret: Uint8Array): string {
  return createHmac('sha256', secret).update(`ranking ticket ${head}`).digest('hex').slice(0, 12)
}
