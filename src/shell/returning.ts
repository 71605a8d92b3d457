import { type ParsedLocation, useRouter } from '@tanstack/react-router'
import { useEffect, useState } from 'react'

/** What pages held when they were left, by the entry of the browser's history that they stood in. */
const kept = new Map<string, unknown>()

const entryOf = ({ state, href }: ParsedLocation) => state.__TSR_key ?? href

/** What the page kept when it was left, for a visitor who comes back to it by the browser's Back. */
export function useReturned<T>(): T | undefined {
  const router = useRouter()
  const [returned] = useState(() => kept.get(entryOf(router.latestLocation)) as T | undefined)
  return returned
}

/** Keeps a result while other pages are shown. Nothing is kept of `undefined`. */
export function useKeepForReturn(result: unknown): void {
  const router = useRouter()
  useEffect(
    () =>
      router.subscribe('onBeforeNavigate', ({ fromLocation, pathChanged }) => {
        if (fromLocation && pathChanged) kept.set(entryOf(fromLocation), result)
      }),
    [router, result],
  )
}
