/** A state that can be watched, such as a run, an update or an editor's content. */
export interface Observable<T> {
  view(): T
  /** Calls the listener after every change. Returns a function that stops this. */
  subscribe(listener: () => void): () => void
}

export interface ObservableState<T> extends Observable<T> {
  set(next: T): void
  /** Replaces the given properties of a record and keeps the others. */
  change(changes: Partial<T>): void
}

/** The returned functions don't use `this`, so a controller can include `view` and `subscribe` among its methods. */
export function createObservable<T>(initial: T): ObservableState<T> {
  let state = initial
  const listeners = new Set<() => void>()

  function set(next: T) {
    if (Object.is(next, state)) return
    state = next
    for (const listener of listeners) listener()
  }

  return {
    view: () => state,
    subscribe(listener) {
      listeners.add(listener)
      return () => void listeners.delete(listener)
    },
    set,
    change: (changes) => set({ ...state, ...changes }),
  }
}
