/** Listens to several events of the window. Answers how to stop. */
export function onWindow(events: readonly string[], listener: () => void): () => void {
  const listening = new AbortController()
  for (const event of events) window.addEventListener(event, listener, { signal: listening.signal })
  return () => listening.abort()
}
