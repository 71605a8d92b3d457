import type { Page } from 'playwright-core'
import { Fingers } from '#shell/fingers.fixture.ts'

export async function fingersOn(page: Page): Promise<Fingers> {
  const browser = await page.context().newCDPSession(page)
  return new Fingers((touch) => browser.send('Input.dispatchTouchEvent', touch))
}
