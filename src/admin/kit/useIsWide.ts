import { useSyncExternalStore } from 'react'

const query = '(min-width: 1024px)'

/** Returns whether the panel has room for two columns. */
export function useIsWide(): boolean {
  return useSyncExternalStore(watch, isWide, () => false)
}

function isWide(): boolean {
  return matchMedia(query).matches
}

function watch(onChange: () => void): () => void {
  const list = matchMedia(query)
  list.addEventListener('change', onChange)
  return () => list.removeEventListener('change', onChange)
}
