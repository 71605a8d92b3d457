/** Waits until the page has shown the effect of the latest press, and then for longer than a double press lasts. */
export async function longerThanDoublePress(): Promise<void> {
  await new Promise(requestAnimationFrame)
  for (const ms of [0, 500]) await new Promise((resolve) => setTimeout(resolve, ms))
}
