import { useSyncExternalStore } from 'react'
import type { Observable } from './observable.ts'

/** Returns the current state, and renders the component again after every change. */
export function useObservable<T>({ view, subscribe }: Observable<T>): T {
  return useSyncExternalStore(subscribe, view, view)
}
