import { createHmac, randomBytes } from 'node:crypto'

/**
 * Issues a ticket in the form of a UUID. Devices never use most of their tickets, so the host only stores used ones.
 * Each ticket contains its time of issue and the host's signature.
 */
export function issueTicket(secret: Uint8Array): string {
  const seconds = Math.floor(Date.now() / 1000)
  const random = randomBytes(5).toString('hex')
  const unsigned = `${seconds.toString(16).padStart(8, '0')}-${random.slice(0, 4)}-8${random.slice(4, 7)}-8${random.slice(7)}`
  return `${unsigned}-${signatureOf(unsigned, secret)}`
}

/** Returns a ticket's age in seconds; undefined if its signature is wrong. */
export function ageOfTicket(ticket: string, secret: Uint8Array): number | undefined {
  const unsigned = ticket.slice(0, -13)
  if (ticket !== `${unsigned}-${signatureOf(unsigned, secret)}`) return undefined
  return Date.now() / 1000 - Number.parseInt(unsigned, 16)
}

function signatureOf(unsigned: string, secret: Uint8Array): string {
  return createHmac('sha256', secret).update(`ranking ticket ${unsigned}`).digest('hex').slice(0, 12)
}
