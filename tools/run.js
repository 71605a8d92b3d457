// Installs what is missing and runs one of the tools beside this file. It starts under whatever Node the
// machine has, so it is written as Node 12 reads it, and hands over to the project's own.
import { spawn } from 'node:child_process'
import * as fs from 'node:fs'
import { fileURLToPath } from 'node:url'

const root = fileURLToPath(new URL('..', import.meta.url))
const isWindows = process.platform === 'win32'
const lockFile = `${root}package-lock.json`
const installedLockFile = `${root}node_modules/.package-lock.json`
const ownNode = `${root}node_modules/node/bin/node${isWindows ? '.exe' : ''}`
const isRecent = Number.parseInt(process.versions.node, 10) >= 24

let program
let isLeft = false
// Whoever ends this process means what it runs.
const endings = ['SIGINT', 'SIGTERM', 'SIGHUP']
for (const signal of endings) process.on(signal, () => leave(signal))
// npm ends only the shell between itself and this process.
const shell = process.ppid
if (process.env.npm_lifecycle_event) setInterval(() => process.ppid === shell || leave('SIGTERM'), 500)

main()

async function main() {
  if (!isInstalled()) {
    console.log('Installing packages …')
    // What builds the site is needed on a server too, and its native parts are optional ones.
    const options = [
      'ci',
      '--include=dev',
      '--include=optional',
      '--no-audit',
      '--no-fund',
      '--loglevel=error',
    ]
    if (isWindows) moveNodeAway()
    const status = await run('npm', options, { env: installEnvironment(), shell: isWindows })
    if (status !== 0 || isLeft) process.exit(status || 1)
  }
  const node = await findNode()
  if (isLeft) process.exit(1)
  if (!node) {
    console.error(
      fs.existsSync(ownNode)
        ? "The project's own Node doesn't run here. Install Node 24 or later, and start again."
        : "The project's own Node could not be fetched. Start again, or install Node 24 or later first.",
    )
    process.exit(1)
  }
  const [tool, ...options] = process.argv.slice(2)
  // Optimising the embedded database would take half a gigabyte more, and all cores for seconds after a start.
  const flags = ['--liftoff-only']
  // Tests know nothing of the site that people use.
  if (fs.existsSync(`${root}.env`) && tool !== 'test.ts') flags.push('--env-file=.env')
  process.exit(await run(node, [...flags, `${root}tools/${tool}`, ...options]))
}

function isInstalled() {
  // npm hides that it could not fetch an optional part, as Node is one.
  if (!fs.existsSync(installedLockFile) || !(isRecent || fs.existsSync(ownNode))) return false
  if (fs.statSync(installedLockFile).mtimeMs < fs.statSync(lockFile).mtimeMs) return false
  // Installed by hand, for production or under an old Node, it lacks native parts that build the site.
  const [wanted, installed] = [lockFile, installedLockFile].map((file) => fs.readFileSync(file, 'utf8'))
  const isMissing = (name) => wanted.includes(name) && !installed.includes(name)
  return !['node_modules/@rolldown/binding-', 'node_modules/@tailwindcss/oxide-'].some(isMissing)
}

function installEnvironment() {
  // Some systems tie npm to their own Node, whichever runs this: the file sees for itself how old it is.
  const ownVersion = `${root}tools/ownVersion.cjs`.replace(/["\\]/g, '\\$&')
  const env = { ...process.env, NODE_OPTIONS: `${process.env.NODE_OPTIONS || ''} --require "${ownVersion}"` }
  const cache = process.env.npm_config_cache
  try {
    if (cache) {
      fs.mkdirSync(cache, { recursive: true })
      fs.accessSync(cache, fs.constants.W_OK)
    }
  } catch {
    // A service's user often has no home.
    env.npm_config_cache = `${root}.cache/npm`
  }
  return env
}

/** npm deletes all packages first, and Windows no program that runs, as the project's own Node may do right now. */
function moveNodeAway() {
  const formerOnes = `${root}.cache/former-node`
  attempt(() => fs.rmSync(formerOnes, { recursive: true }))
  const folder = `${formerOnes}/${Date.now()}`
  attempt(() => fs.mkdirSync(folder, { recursive: true }))
  // npm may be started by the Node that .bin leads to.
  for (const name of ['.bin', 'node'])
    attempt(() => fs.renameSync(`${root}node_modules/${name}`, `${folder}/${name}`))
}

/** Gives the project's own Node, or else the machine's if it is recent enough. */
async function findNode() {
  if (await answers(ownNode)) return ownNode
  if (isLeft) return undefined
  // npm would take it for the next start all the same.
  attempt(() => fs.unlinkSync(`${root}node_modules/.bin/node`))
  // After an update, this process may still run on the one that was there before.
  return isRecent && fs.existsSync(process.execPath) ? process.execPath : undefined
}

/** It may be missing, or want libraries that the system doesn't have. */
function answers(node) {
  return new Promise((resolve) => {
    const question = spawn(node, ['--version'], { stdio: 'ignore' })
    question.on('error', () => resolve(false))
    // Ctrl+C ends it too, and says nothing against it.
    question.on('close', (status, signal) => resolve(status === 0 || endings.includes(signal)))
  })
}

function attempt(action) {
  try {
    action()
  } catch {
    // What it is about isn't there, or is in use.
  }
}

/** Gives the status with which the program ends. */
function run(command, parameters, options) {
  return new Promise((resolve) => {
    program = spawn(command, parameters, { cwd: root, stdio: 'inherit', ...options })
    program.on('error', (error) => {
      console.error(error.message)
      resolve(1)
    })
    program.on('close', (status, signal) => {
      const reason = signal === 'SIGKILL' ? ', as happens when memory runs short' : ''
      if (signal && !isLeft) console.error(`Ended by ${signal}${reason}.`)
      resolve(status === null ? 1 : status)
    })
  })
}

function leave(signal) {
  isLeft = true
  // Ctrl+C reaches it by itself on Windows, where a signal would end it amid its work.
  if (program && !isWindows) program.kill(signal)
}
