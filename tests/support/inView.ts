import type { Locator } from 'playwright-core'
import { expect } from 'vitest'

/** Resolves with whether all of an element is in the window, with nothing in front of it. */
export async function isInView(element: Locator): Promise<boolean> {
  await element.waitFor()
  return element.evaluate((shown) => {
    const { left, right, top, bottom } = shown.getBoundingClientRect()
    const middle = (left + right) / 2
    return [top + 2, (top + bottom) / 2, bottom - 2].every((y) =>
      shown.contains(document.elementFromPoint(middle, y)),
    )
  })
}

export async function expectInView(element: Locator): Promise<void> {
  await expect.poll(() => isInView(element), { message: String(element) }).toBe(true)
}
