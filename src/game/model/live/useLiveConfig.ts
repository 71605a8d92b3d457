import { useEffect, useSyncExternalStore } from 'react'
import { onWindow } from '#shell/onWindow.ts'
import { liveConfigEvent } from './apply.ts'
import { loadLiveConfig } from './load.ts'
import { currentLiveConfig, type LiveConfig } from './state.ts'

/** The applied configuration. Whoever uses it draws again whenever one is applied, and starts the loading. */
export function useLiveConfig(): LiveConfig {
  useEffect(loadLiveConfig, [])
  return useSyncExternalStore(onConfig, currentLiveConfig, currentLiveConfig)
}

const onConfig = (listener: () => void) => onWindow([liveConfigEvent], listener)
