import { useSyncExternalStore } from 'react'
import type { Observable } from './observable.ts'

/** The present state. Whoever uses it draws again after every change. */
export function useObservable<T>({ view, subscribe }: Observable<T>): T {
  return useSyncExternalStore(subscribe, view, view)
}
