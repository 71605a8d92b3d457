import { Refusal } from './responses.ts'

/** The most bytes that a request's body may have. Whatever needs more than ordinary ones says so where it is answered. */
export const bodyBytes = {
  ordinary: 64 * 1024,
  /**
   * What a device has changed of a player's progress, and that itself. Who has everything, with a thousand gifts, comes to
   * 90 KB; a device that brings back what the host has forgotten sends it twice.
   */
  changes: 256 * 1024,
  /** A backup: all that a device keeps of a player. */
  backup: 512 * 1024,
  /** The live configuration. For operators only. */
  configuration: 16 * 1024 * 1024,
} as const

/** Reads a body. Whoever lets it be larger than an ordinary one has asked for the caller's rights before. */
export async function readText(request: Request, maxBytes: number = bodyBytes.ordinary): Promise<string> {
  const isOpenEnded = request.headers.has('transfer-encoding')
  let left = isOpenEnded ? bodyBytes.ordinary : maxBytes
  if (announcedBytes(request) > left) throw tooLarge()
  const pieces: Uint8Array[] = []
  const reader = request.body?.getReader()
  for (;;) {
    const piece = await reader?.read()
    if (!piece?.value) return Buffer.concat(pieces).toString()
    left -= piece.value.length
    if (left < 0) throw tooLarge()
    pieces.push(piece.value)
  }
}

/** How long the body is to be. One that doesn't say may be as long as an ordinary one. */
export function announcedBytes({ method, headers }: Request): number {
  if (method === 'GET' || method === 'HEAD') return 0
  if (headers.has('transfer-encoding')) return bodyBytes.ordinary
  return Number(headers.get('content-length') ?? 0)
}

function tooLarge(): Refusal {
  return new Refusal(413, { message: 'The body is too large' })
}
