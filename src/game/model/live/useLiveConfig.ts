import { useEffect, useSyncExternalStore } from 'react'
import { onWindow } from '#shell/onWindow.ts'
import { liveConfigEvent } from './apply.ts'
import { loadLiveConfig } from './load.ts'
import { currentLiveConfig, type LiveConfig } from './state.ts'

/** Returns the applied configuration, and re-renders whenever a new one is applied. The first use starts loading it. */
export function useLiveConfig(): LiveConfig {
  useEffect(loadLiveConfig, [])
  return useSyncExternalStore(onConfig, currentLiveConfig, currentLiveConfig)
}

const onConfig = (listener: () => void) => onWindow([liveConfigEvent], listener)
