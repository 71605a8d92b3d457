import { createHmac, randomBytes } from 'node:crypto'

/**
 * Issues a ticket in the form of a UUID. Devices never use most of their tickets, so the host only stores used ones.
 * Each ticket contains its time of issue and the host's signature.
 */
export function issueTicket(secret: Uint8Array): string {
  const seconds = Math.floor(Date.now() / 1000)
  const chance = randomBytes(5).toString('hex')
  const head = `${seconds.toString(16).padStart(8, '0')}-${chance.slice(0, 4)}-8${chance.slice(4, 7)}-8${chance.slice(7)}`
  return `${head}-${signatureOf(head, secret)}`
}

/** Returns a ticket's age in seconds; undefined if its signature is wrong. */
export function ageOfTicket(ticket: string, secret: Uint8Array): number | undefined {
  const head = ticket.slice(0, -13)
  if (ticket !== `${head}-${signatureOf(head, secret)}`) return undefined
  return Date.now() / 1000 - Number.parseInt(head, 16)
}

function signatureOf(head: string, secret: Uint8Array): string {
  return createHmac('sha256', secret).update(`ranking ticket ${head}`).digest('hex').slice(0, 12)
}
