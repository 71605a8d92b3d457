/** Lets a context run only while the visitor is here: the page visible and its window in front. */
export function watchVisibility(context: AudioContext, musicPlays: () => boolean) {
  let away = false
  const isHere = () => !away && !document.hidden
  const sleep = () => quietly(() => context.suspend())
  /** Wakes the context if the visitor is here. */
  const wake = () => {
    if (!isHere()) sleep()
    else if (context.state !== 'running') quietly(() => context.resume())
  }
  const leave = () => {
    away = true
    sleep()
  }
  const comeBack = () => {
    if (document.hidden) return
    away = false
    wake()
  }
  document.addEventListener('visibilitychange', () => (document.hidden ? leave() : comeBack()))
  for (const event of ['blur', 'pagehide']) window.addEventListener(event, leave)
  for (const event of ['focus', 'pageshow']) window.addEventListener(event, comeBack)

  setInterval(() => {
    const running = context.state === 'running'
    if (!isHere()) {
      if (running) sleep()
    } else if (!running && context.currentTime > 0 && musicPlays()) {
      // The sound device went away, and the browser put the context to sleep. Once a resume has failed,
      // browsers take no other before a suspend.
      quietly(async () => {
        await context.suspend()
        await context.resume()
      })
    }
  }, 500)

  return { wake, sleep }
}

/** Browsers may refuse to start or stop sound. There is always a next time. */
async function quietly(change: () => Promise<void>): Promise<void> {
  try {
    await change()
  } catch {}
}
