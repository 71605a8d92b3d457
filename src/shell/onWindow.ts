/** Listens to several window events. Returns a function that stops listening. */
export function onWindow(events: readonly string[], listener: () => void): () => void {
  const listening = new AbortController()
  for (const event of events) window.addEventListener(event, listener, { signal: listening.signal })
  return () => listening.abort()
}
