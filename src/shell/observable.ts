/** A state that can be watched: a run, an update, what an editor holds. */
export interface Observable<T> {
  view(): T
  /** Calls the listener after every change. Answers how to stop that. */
  subscribe(listener: () => void): () => void
}

export interface ObservableState<T> extends Observable<T> {
  set(next: T): void
  /** Replaces some members of a record and keeps the others. */
  change(members: Partial<T>): void
}

/** Its functions need no `this`, so that a controller can hand out `view` and `subscribe` as its own. */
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
    change: (members) => set({ ...state, ...members }),
  }
}
