import { sessionStore } from '#shell/storage.ts'

const openKey = 'zq:inline-game'

/** Whether the visitor has the game open on the home page in this browser session. */
export function loadInlineGameOpen(): boolean {
  return sessionStore.read(openKey) === '1'
}

export function saveInlineGameOpen(open: boolean): void {
  sessionStore.write(openKey, open ? '1' : '0')
}
