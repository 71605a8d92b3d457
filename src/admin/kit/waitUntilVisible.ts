/**
 * Waits until the tab is in front. In a background tab, Chromium doesn't show the question of `confirm`, and returns
 * false immediately.
 */
export async function waitUntilVisible(): Promise<void> {
  if (!document.hidden) return
  await new Promise((shown) => document.addEventListener('visibilitychange', shown, { once: true }))
}
