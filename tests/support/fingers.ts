import type { BrowserContextOptions, Page } from 'playwright-core'
import { Fingers } from '#shell/fingers.fixture.ts'

/** A visitor with a phone. He presses by `tap`: `click` is the mouse there, too. */
export function phone(width: number, height: number): BrowserContextOptions {
  return { viewport: { width, height }, isMobile: true, hasTouch: true }
}

export async function fingersOn(page: Page): Promise<Fingers> {
  const browser = await page.context().newCDPSession(page)
  return new Fingers((touch) => browser.send('Input.dispatchTouchEvent', touch))
}
