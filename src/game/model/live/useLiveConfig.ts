import { useEffect, useSyncExternalStore } from 'react'
import { liveConfigEvent } from './apply.ts'
import { loadLiveConfig } from './load.ts'
import { currentLiveConfig, type LiveConfig } from './state.ts'

/** The applied configuration. Whoever uses it draws again whenever one is applied, and starts the loading. */
export function useLiveConfig(): LiveConfig {
  useEffect(loadLiveConfig, [])
  return useSyncExternalStore(subscribe, currentLiveConfig, currentLiveConfig)
}

function subscribe(listener: () => void): () => void {
  window.addEventListener(liveConfigEvent, listener)
  return () => window.removeEventListener(liveConfigEvent, listener)
}
