import { Refusal } from './responses.ts'

/** Maximum sizes of request bodies. Code that accepts more than `ordinary` bytes has to say so. */
export const maxBodyBytes = {
  ordinary: 64 * 1024,
  /**
   * A player's progress, or changes to it. With every item and a thousand gifts, the progress takes up 90 KB. A device
   * that restores progress which the host has lost sends two copies of it.
   */
  changes: 256 * 1024,
  /** A backup: everything that a device stores for its player. */
  backup: 512 * 1024,
  /** The live configuration, which only operators may send. */
  configuration: 16 * 1024 * 1024,
} as const

/** Reads a body. Check the caller's rights before you allow more than `ordinary` bytes. */
export async function readText(request: Request, maxBytes: number = maxBodyBytes.ordinary): Promise<string> {
  // Requests that don't come through the network may state no length.
  const size = announcedBytes(request) || maxBytes
  if (size > maxBytes) throw tooLarge()
  // Doesn't keep the pieces, not even as parts of a string: each takes up memory, and a body may arrive byte by byte.
  const body = Buffer.alloc(size)
  let end = 0
  const reader = request.body?.getReader()
  for (;;) {
    const piece = await reader?.read()
    if (!piece?.value) return body.toString('utf8', 0, end)
    if (end + piece.value.length > size) throw tooLarge()
    body.set(piece.value, end)
    end += piece.value.length
  }
}

/** Returns the length that a request states for its body, or the ordinary maximum if the body is sent in chunks. */
export function announcedBytes({ method, headers }: Request): number {
  if (method === 'GET' || method === 'HEAD') return 0
  if (headers.has('transfer-encoding')) return maxBodyBytes.ordinary
  return Number(headers.get('content-length') ?? 0)
}

function tooLarge(): Refusal {
  return new Refusal(413, { message: 'The body is too large' })
}
