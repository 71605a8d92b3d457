import { mkdirSync, mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

/** The address of a socket has at most 103 bytes, and 24 of them come after this. */
const maxPathLength = 79

/** Makes a folder for a socket, into which nobody but this user may look. */
export function makeSocketFolder(): string {
  try {
    if (Buffer.byteLength(tmpdir()) <= maxPathLength) return mkdtempSync(join(tmpdir(), 'zorbotest-'))
  } catch {
    // It may be missing, or closed to this user.
  }
  // In the project's own folder, where the path is short however deep that lies.
  try {
    mkdirSync('.cache', { recursive: true })
    return mkdtempSync(join('.cache', 'zorbotest-'))
  } catch {
    throw new Error(
      `Set TMPDIR to a folder that the host may write to, with a path of at most ${maxPathLength} bytes: neither ${tmpdir()} nor .cache in the project is one.`,
    )
  }
}
