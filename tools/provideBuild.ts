import { spawn } from 'node:child_process'
import { createHash } from 'node:crypto'
import { once } from 'node:events'
import { existsSync, globSync, readFileSync } from 'node:fs'

export const fingerprintFile = 'dist/sources.txt'
const sources = ['src/**/*', 'public/**/*', 'tools/{build,writePages}.ts', 'vite.config.ts', 'package*.json']

/** Builds the site if it isn't up to date, in a separate process so that the memory is freed afterwards. */
export async function provideBuild(): Promise<void> {
  if (isBuilt()) return
  // The build exits on its own when its connection to this process closes.
  const build = spawn(process.execPath, ['tools/build.ts'], {
    stdio: ['ignore', 'inherit', 'inherit', 'ipc'],
  })
  const [status, signal] = await once(build, 'exit')
  // If a signal has ended the build, ends this process with the same signal, so that its parent process can report it.
  if (signal) process.kill(process.pid, signal)
  if (status !== 0) process.exit(status ?? 1)
}

/** Returns whether `dist` was built from the current sources and settings. */
export function isBuilt(): boolean {
  return existsSync(fingerprintFile) && readFileSync(fingerprintFile, 'utf8') === fingerprintSources()
}

export function fingerprintSources(): string {
  const hash = createHash('sha256')
  const files = sources.flatMap((pattern) => globSync(pattern, { withFileTypes: true }))
  const paths = files.filter((file) => file.isFile()).map(({ parentPath, name }) => `${parentPath}/${name}`)
  for (const path of paths.sort()) {
    hash.update(path)
    hash.update(readFileSync(path))
  }
  for (const [name, value] of Object.entries(process.env).sort()) {
    if (name.startsWith('ZORBO_')) hash.update(`${name}=${value}`)
  }
  return hash.digest('hex')
}
