import { createContext, useContext, useState } from 'react'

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
