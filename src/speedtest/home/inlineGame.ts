import { useSyncExternalStore } from 'react'
import { createObservable } from '#shell/observable.ts'
import { sessionStore } from '#shell/storage.ts'

const openKey = 'zq:inline-game'
const isOpen = createObservable(sessionStore.read(openKey) === '1')

/** Returns whether the game is open below the start button. This is remembered until the visitor closes the tab. */
export const loadInlineGameOpen = isOpen.view

export function saveInlineGameOpen(open: boolean): void {
  isOpen.set(open)
  sessionStore.write(openKey, open ? '1' : '0')
}

export function useInlineGameOpen(): boolean {
  // The prerendered page never contains the game.
  return useSyncExternalStore(isOpen.subscribe, loadInlineGameOpen, () => false)
}
