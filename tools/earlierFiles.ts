import { globSync, mkdirSync, renameSync, rmSync, statSync, utimesSync } from 'node:fs'
import { basename, join } from 'node:path'

const retentionMs = 7 * 24 * 60 * 60 * 1000

/**
 * Sets a build's scripts and styles aside before the next build replaces them: pages that were open before an update
 * still request them.
 */
export function setFilesAside(buildFolder: string, now = new Date()): void {
  const earlier = join(buildFolder, 'earlier/assets')
  mkdirSync(earlier, { recursive: true })
  for (const file of globSync(join(buildFolder, 'client/assets/*'))) {
    const kept = join(earlier, basename(file))
    renameSync(file, kept)
    utimesSync(kept, now, now)
  }
  for (const file of globSync(join(earlier, '*'))) {
    if (statSync(file).mtimeMs < now.getTime() - retentionMs) rmSync(file)
  }
}
