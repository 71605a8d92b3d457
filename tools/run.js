// Installs what is missing and runs one of the tools beside this file. It starts under whatever Node the
// machine has, and hands over to the project's own.
import { spawn } from 'node:child_process'
import { existsSync, statSync } from 'node:fs'
import { fileURLToPath } from 'node:url'

const root = fileURLToPath(new URL('..', import.meta.url))
const lockFile = `${root}package-lock.json`
const installedLockFile = `${root}node_modules/.package-lock.json`
const ownNode = `${root}node_modules/node/bin/node${process.platform === 'win32' ? '.exe' : ''}`

let program
let isLeft = false
// Whoever ends this process means what it runs.
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, () => leave(signal))
// npm ends only the shell between itself and this process.
const shell = process.ppid
if (process.env.npm_lifecycle_event) setInterval(() => process.ppid === shell || leave('SIGTERM'), 500)

if (!existsSync(installedLockFile) || statSync(installedLockFile).mtimeMs < statSync(lockFile).mtimeMs) {
  console.log('Installing packages …')
  const options = ['ci', '--no-audit', '--no-fund', '--loglevel=error']
  const status = await run('npm', options, process.platform === 'win32')
  if (status !== 0 || isLeft) process.exit(status || 1)
}
const [tool, ...options] = process.argv.slice(2)
// Optimising the embedded database would take half a gigabyte more, and all cores for seconds after a start.
const flags = ['--liftoff-only']
// Tests know nothing of the site that people use.
if (existsSync(`${root}.env`) && tool !== 'test.ts') flags.push('--env-file=.env')
process.exit(await run(ownNode, [...flags, `${root}tools/${tool}`, ...options]))

/** Gives the status with which the program ends. */
function run(command, parameters, shell = false) {
  return new Promise((resolve) => {
    program = spawn(command, parameters, { cwd: root, stdio: 'inherit', shell })
    program.on('error', (error) => {
      console.error(error.message)
      resolve(1)
    })
    program.on('close', (status, signal) => {
      const reason = signal === 'SIGKILL' ? ', as happens when memory runs short' : ''
      if (signal && !isLeft) console.error(`Ended by ${signal}${reason}.`)
      resolve(status ?? 1)
    })
  })
}

function leave(signal) {
  isLeft = true
  program?.kill(signal)
}
