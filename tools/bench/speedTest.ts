import { fork } from 'node:child_process'
import { once } from 'node:events'
import { setTimeout as wait } from 'node:timers/promises'
import type { HistoryEntry } from '#speedtest/home/history.ts'
import type { openQuietBrowser } from './quietBrowser.ts'

type Browser = Awaited<ReturnType<typeof openQuietBrowser>>

interface Phone {
  /** How many times slower than this machine the phone is. */
  timesSlower: number
  /** Whether somebody plays the game during the test. */
  plays: boolean
}

/**
 * Runs the speed test on the home page as a visitor would. Resolves with the result that the page stores, and with
 * whether the game was played during the download.
 */
export async function runSpeedTest(
  browser: Browser,
  port: number,
  phone?: Phone,
): Promise<{ download: number; upload: number; wasPlayed: boolean }> {
  const page = await browser.open(`http://127.0.0.1:${port}/en`)
  try {
    // Waits for the page's own downloads to finish, because they would slow the test down.
    await wait(2000)
    if (phone) await page.emulatePhone(phone.timesSlower)
    await page.run(() => {
      localStorage.removeItem('qx:history:v1')
      const buttons = [...document.querySelectorAll('button')]
      buttons.find(({ textContent }) => /^\s*start\s*test\s*$/i.test(textContent))!.click()
    })
    let wasPlayed = false
    for (let seconds = 0; seconds < 60; seconds += 1) {
      await wait(1000)
      if (phone?.plays && (await page.run(advanceGame))) wasPlayed = true
      const [[result], problem] = await page.run((): [HistoryEntry[], string?] => [
        JSON.parse(localStorage.getItem('qx:history:v1') ?? '[]'),
        // Ignores alerts while a test runs, because they come from the game.
        document.querySelector('main:not(:has([data-testing])) [role=alert]')?.textContent,
      ])
      if (problem) throw new Error(problem)
      if (result) return { download: result.download ?? 0, upload: result.upload ?? 0, wasPlayed }
    }
    throw new Error('The speed test did not finish.')
  } finally {
    await page.close()
  }
}

/**
 * Clicks the button that opens or continues the game, if any, and presses a random arrow key. Returns whether a climb
 * is in progress during the download test.
 */
function advanceGame(): boolean {
  const wayOn = /While it measures|^(Climb!|Not now|Continue|Play again)$/
  const buttons = [...document.querySelectorAll('button')]
  buttons.findLast(({ textContent }) => wayOn.test(textContent.trim()))?.click()
  const key = Math.random() < 0.5 ? 'ArrowLeft' : 'ArrowRight'
  dispatchEvent(new KeyboardEvent('keydown', { key, code: key }))
  setTimeout(() => dispatchEvent(new KeyboardEvent('keyup', { key, code: key })), 300)
  const step = document.querySelector('[data-testing] [role=status]')?.textContent
  return step === 'Testing download' && buttons.some((button) => button.ariaLabel === 'Pause')
}

/** Simulates a slow connection in a separate process, so that this process can't slow it down further. */
export async function startLineProcess(port: number, mbps: number, uploadMbps: number) {
  const program = fork(new URL('slowLine.ts', import.meta.url), [port, mbps, uploadMbps].map(String))
  const [ownPort] = await once(program, 'message')
  return { port: ownPort as number, close: () => program.kill() }
}
