/** Suspends the audio context while the page is hidden or its window doesn't have the focus. */
export function watchVisibility(context: AudioContext, isMusicPlaying: () => boolean) {
  let away = false
  const isHere = () => !away && !document.hidden
  const sleep = () => ignoreRejection(() => context.suspend())
  /** Resumes the context, or suspends it if the visitor is away. */
  const wake = () => {
    if (!isHere()) sleep()
    else if (context.state !== 'running') ignoreRejection(() => context.resume())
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
    } else if (!running && context.currentTime > 0 && isMusicPlaying()) {
      // The browser suspended the context, because the sound device was disconnected. Call `suspend` first: after a
      // failed `resume`, browsers ignore further calls to `resume` until `suspend` is called.
      ignoreRejection(async () => {
        await context.suspend()
        await context.resume()
      })
    }
  }, 500)

  return { wake, sleep }
}

/** Ignores a browser's refusal to resume or suspend the context: there will be another attempt. */
async function ignoreRejection(change: () => Promise<void>): Promise<void> {
  try {
    await change()
  } catch {}
}
