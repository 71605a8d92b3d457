import { mkdirSync, mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

/**
 * The maximum length of the temporary folder's path, in bytes. A socket's path can be up to 103 bytes long, and the
 * names of the socket and its folder take up 24 of them.
 */
const maxPathLength = 79

/** Creates a folder for a socket, which only this user can open. */
export function makeSocketFolder(): string {
  try {
    if (Buffer.byteLength(tmpdir()) <= maxPathLength) return mkdtempSync(join(tmpdir(), 'zorbotest-'))
  } catch {
    // Tries the next folder, since the system's temporary folder may be missing or inaccessible.
  }
  // The system's temporary folder can't be used, so try one in the project. Its relative path is short enough for a
  // socket.
  try {
    mkdirSync('.cache', { recursive: true })
    return mkdtempSync(join('.cache', 'zorbotest-'))
  } catch {
    throw new Error(
      `The host can't use ${tmpdir()} or the project's .cache folder for a socket. Set TMPDIR to a folder that it can write to, with a path of at most ${maxPathLength} bytes.`,
    )
  }
}
