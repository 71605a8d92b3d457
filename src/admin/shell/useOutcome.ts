import { useEffect } from 'react'
import { useKeptStore } from '#admin/shell/sectionMemory.ts'
import { useObservable } from '#shell/useObservable.ts'

/**
 * Like `useState`, for the outcome of a request. If the component is unmounted before the outcome arrives, the next
 * component with the same `name` shows it.
 */
export function useOutcome<T>(name: string, none: T): [outcome: T, setOutcome: (outcome: T) => void] {
  const store = useKeptStore(name, none)
  // Forget the outcome when the component that showed it unmounts.
  useEffect(() => () => store.set(none), [store, none])
  return [useObservable(store), store.set]
}
