/*
 * Checks `isAppleMobile` against stubbed browser identities. The two Macintosh rows share one user
 * agent and differ only in their touch points, 5 or 0, while the Android row shows that touch
 * points alone aren't enough.
 */
import { expect, test, vi } from 'vitest'
import { isAppleMobile } from './installPrompt.ts'

test.each([
  ['an iPhone', 'iPhone; CPU iPhone OS 18_5 like Mac OS X', 5, true],
  ['an iPad that says so', 'iPad; CPU OS 18_5 like Mac OS X', 5, true],
  ['an iPad that calls itself a Macintosh', 'Macintosh; Intel Mac OS X 10_15_7', 5, true],
  ['a Macintosh', 'Macintosh; Intel Mac OS X 10_15_7', 0, false],
  ['an Android phone', 'Linux; Android 10; K', 5, false],
])(
  'recognises iPhones and iPads, where apps are installed by hand: %s',
  (_, system, maxTouchPoints, byHand) => {
    vi.stubGlobal('navigator', { userAgent: `Mozilla/5.0 (${system}) AppleWebKit/605.1.15`, maxTouchPoints })
    expect(isAppleMobile()).toBe(byHand)
  },
)
