import { createContext, useContext, useState } from 'react'
import { createObservable, type ObservableState } from '#shell/observable.ts'

/** What sections leave for the next time they are opened. It lasts as long as the panel's frame. */
export const SectionMemory = createContext(new Map<string, unknown>())

/** As `useState`, for what is still there when the operator comes back from another section. */
export function useKeptState<T>(name: string, initial: T): [T, (value: T) => void] {
  const memory = useContext(SectionMemory)
  const [value, setValue] = useState(() => (memory.has(name) ? (memory.get(name) as T) : initial))
  function keep(next: T) {
    memory.set(name, next)
    setValue(next)
  }
  return [value, keep]
}

/** The same as a store, for what may also change while another section is open, as when an answer arrives. */
export function useKeptStore<T>(name: string, initial: T): ObservableState<T> {
  const memory = useContext(SectionMemory)
  const [store] = useState(() => {
    const kept = (memory.get(name) as ObservableState<T> | undefined) ?? createObservable(initial)
    memory.set(name, kept)
    return kept
  })
  return store
}
