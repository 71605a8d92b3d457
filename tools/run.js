// Installs what is missing and runs one of the tools beside this file. It starts under whatever Node the
// machine has, and hands over to the project's own.
import { spawn, spawnSync } from 'node:child_process'
import { existsSync, statSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

const root = fileURLToPath(new URL('..', import.meta.url))
const lockFile = `${root}package-lock.json`
const installedLockFile = `${root}node_modules/.package-lock.json`
const ownNode = `${root}node_modules/node/bin/node${process.platform === 'win32' ? '.exe' : ''}`

if (!existsSync(installedLockFile) || statSync(installedLockFile).mtimeMs < statSync(lockFile).mtimeMs) {
  console.log('Installing packages …')
  run('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'], process.platform === 'win32')
}
const [tool, ...options] = process.argv.slice(2)
// Optimising the embedded database would take half a gigabyte more, and all cores for seconds after a start.
const flags = ['--liftoff-only']
// Tests know nothing of the site that people use.
if (existsSync(`${root}.env`) && tool !== 'test.ts') flags.push('--env-file=.env')
const program = spawn(ownNode, [...flags, `${root}tools/${tool}`, ...options], {
  cwd: root,
  stdio: 'inherit',
})
program.on('error', (error) => console.error(error.message))
program.on('close', (status) => process.exit(status ?? 1))
// Whoever ends this process means the tool.
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => program.kill(signal))
// npm ends only the shell between itself and this process.
const shell = process.ppid
if (process.env.npm_lifecycle_event) setInterval(() => process.ppid === shell || program.kill(), 500)

function run(command, parameters, shell = false) {
  const { status, error } = spawnSync(command, parameters, { cwd: root, stdio: 'inherit', shell })
  if (error) console.error(error.message)
  if (status !== 0) process.exit(status ?? 1)
}
