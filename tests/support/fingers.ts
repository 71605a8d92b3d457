import type { BrowserContextOptions, Page } from 'playwright-core'
import { Fingers } from '#shell/fingers.fixture.ts'

/** Returns the options for a visitor with a phone. On its pages, use `tap`, because `click` simulates a mouse. */
export function phone(width: number, height: number): BrowserContextOptions {
  return { viewport: { width, height }, isMobile: true, hasTouch: true }
}

export async function fingersOn(page: Page): Promise<Fingers> {
  const browser = await page.context().newCDPSession(page)
  return new Fingers((touch) => browser.send('Input.dispatchTouchEvent', touch))
}
