import { useSyncExternalStore } from 'react'

const query = '(min-width: 1024px)'

/** Whether the panel has room for two things side by side. */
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
