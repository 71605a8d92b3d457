import { createHash } from 'node:crypto'

/** Returns the hash of a secret. The database stores only the hash. */
export function hashOf(secret: string): string {
  return createHash('sha256').update(secret).digest('hex')
}
