/*
 * Starts a headless Chromium with a temporary profile and controls it through the DevTools
 * protocol. `openQuietBrowser` first waits for the debugging port, and each `open` then creates a
 * tab over HTTP and connects to that tab's own WebSocket. There, `send` matches replies to
 * commands by number, and `run` uses it to evaluate functions in the page. No command here
 * subscribes to network events, so the page's traffic isn't reported to this process.
 */
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { mkdtemp, readFile, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { setTimeout as wait } from 'node:timers/promises'
import { findBrowser } from '../browser.ts'

interface QuietPage {
  /** Runs a function in the page, and resolves with its result. The function can only use its arguments. */
  run<Args extends unknown[], Result>(
    action: (...args: Args) => Result | Promise<Result>,
    ...args: Args
  ): Promise<Result>
  /** Simulates a phone whose processor is this many times slower than this machine's. */
  emulatePhone(timesSlower: number): Promise<unknown>
  close(): Promise<unknown>
}

/**
 * Starts a Chromium without a test driver. Drivers listen to all of a page's traffic, which halves the speed of a
 * gigabit connection.
 */
export async function openQuietBrowser() {
  const browser = findBrowser()
  if (!browser) throw new Error('No Chromium found. Set CHROMIUM to the path of one.')
  const profile = await mkdtemp(join(tmpdir(), 'zorbo-bench-'))
  const flags = [
    '--headless=new',
    '--no-sandbox',
    '--no-first-run',
    '--remote-debugging-port=0',
    '--window-size=1440,900',
    '--accept-lang=en',
    `--user-data-dir=${profile}`,
  ]
  const program = spawn(browser, [...flags, 'about:blank'], { stdio: 'ignore' })
  // Port 0 in the flags lets Chromium pick a free port, so the real number has to be read from the
  // profile. As the profile is new, the file can't be left over from an earlier run.
  const port = await debuggingPort(profile)

  return {
    /** Opens a page and waits until it has loaded. */
    async open(url: string): Promise<QuietPage> {
      const request = `http://127.0.0.1:${port}/json/new?${encodeURIComponent(url)}`
      const target = (await (await fetch(request, { method: 'PUT' })).json()) as {
        webSocketDebuggerUrl: string
      }
      const page = await connect(target.webSocketDebuggerUrl)
      // A new tab may still show `about:blank`, which already counts as complete, so the protocol
      // is checked too.
      const isLoaded = () => location.protocol !== 'about:' && document.readyState === 'complete'
      // Evaluating can fail while the tab is changing documents. Such a failure only means "not
      // loaded yet".
      while (!(await page.run(isLoaded).catch(() => false))) await wait(50)
      return page
    },
    async close() {
      program.kill()
      if (program.exitCode === null) await once(program, 'exit')
      await rm(profile, { recursive: true, force: true, maxRetries: 5 })
    },
  }
}

/** Reads the debugging port, which Chromium writes into its profile. */
async function debuggingPort(profile: string): Promise<string> {
  // Tries 200 times, 100 ms apart, so it gives up after about 20 seconds.
  for (let tries = 0; tries < 200; tries += 1) {
    const text = await readFile(join(profile, 'DevToolsActivePort'), 'utf8').catch(() => '')
    // The port is the number at the start of the file. A missing or still empty file doesn't match
    // and leads to another try.
    const port = /^\d+/.exec(text)?.[0]
    if (port) return port
    await wait(100)
  }
  throw new Error('Chromium did not start.')
}

/**
 * The outer `result` belongs to the protocol and the inner one to the evaluated expression.
 * `error` means that the command itself failed, while `exceptionDetails` describes an exception
 * thrown in the page.
 */
interface Reply {
  id: number
  result?: { result?: { value: unknown }; exceptionDetails?: { exception?: { description?: string } } }
  error?: { message: string }
}

async function connect(url: string): Promise<QuietPage> {
  const socket = new WebSocket(url)
  await once(socket, 'open')
  // Holds a resolver for each command without a reply yet. Messages with no matching id are
  // ignored.
  const waiting = new Map<number, (reply: Reply) => void>()
  let lastId = 0
  socket.addEventListener('message', ({ data }) => {
    const reply = JSON.parse(String(data)) as Reply
    waiting.get(reply.id)?.(reply)
    waiting.delete(reply.id)
  })

  function send(method: string, params: Record<string, unknown> = {}): Promise<Reply> {
    lastId += 1
    socket.send(JSON.stringify({ id: lastId, method, params }))
    // The callback runs immediately, so the resolver is stored under this command's number before
    // any reply or later command can be handled.
    return new Promise((resolve) => waiting.set(lastId, resolve))
  }

  return {
    async run<Result>(action: (...args: never[]) => unknown, ...args: unknown[]) {
      // The function travels as its source text and loses its closure. Arguments must survive
      // JSON: 2 and 'a' become `(…)(...[2,"a"])`.
      const expression = `(${action})(...${JSON.stringify(args)})`
      const { result, error } = await send('Runtime.evaluate', {
        expression,
        awaitPromise: true,
        returnByValue: true,
      })
      const problem = error?.message ?? result?.exceptionDetails?.exception?.description
      if (problem) throw new Error(problem)
      return result?.result?.value as Result
    },
    async emulatePhone(rate) {
      // In CSS pixels. With a scale factor of 2, the page draws 720 by 1280 device pixels.
      const size = { width: 360, height: 640, deviceScaleFactor: 2, mobile: true }
      await send('Emulation.setDeviceMetricsOverride', size)
      await send('Emulation.setTouchEmulationEnabled', { enabled: true })
      await send('Emulation.setCPUThrottlingRate', { rate })
    },
    async close() {
      // The tab may drop its socket before it answers, so either event counts as closed. Waiting
      // for the reply alone could hang.
      await Promise.race([send('Page.close'), once(socket, 'close')])
      socket.close()
    },
  }
}
