import { createContext, useContext, useState } from 'react'
import { createObservable, type ObservableState } from '#shell/observable.ts'

/** State that sections keep while another one is open. It is lost when the panel closes. */
export const SectionMemory = createContext(new Map<string, unknown>())

/** Like `useState`, but the value survives a visit to another section. */
export function useKeptState<T>(name: string, initial: T): [T, (value: T) => void] {
  const memory = useContext(SectionMemory)
  const [value, setValue] = useState(() => (memory.has(name) ? (memory.get(name) as T) : initial))
  function keep(next: T) {
    memory.set(name, next)
    setValue(next)
  }
  return [value, keep]
}

/** Like `useKeptState`, but as a store, which can also change while another section is open. */
export function useKeptStore<T>(name: string, initial: T): ObservableState<T> {
  const memory = useContext(SectionMemory)
  const [store] = useState(() => {
    const kept = (memory.get(name) as ObservableState<T> | undefined) ?? createObservable(initial)
    memory.set(name, kept)
    return kept
  })
  return store
}
