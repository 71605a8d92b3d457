import { createObservable } from './observable.ts'
import { localStore } from './storage.ts'

const decidedKey = 'qx:consent'
const analyticsKey = 'qx:consent:analytics'
const adsKey = 'qx:consent:ads'

export interface Consent {
  analytics: boolean
  ads: boolean
}

/** The choice that the cookie policy page shows: the stored one, until the visitor changes it there. */
export const shownConsent = createObservable<Consent>({ analytics: false, ads: false })
// Shows choices from other tabs too.
globalThis.addEventListener?.('storage', ({ key }) => {
  if (key?.startsWith(decidedKey)) shownConsent.set(readConsent())
})

/** Returns the visitor's choice. Anything they haven't agreed to is off. */
export function readConsent(): Consent {
  return { analytics: localStore.read(analyticsKey) === '1', ads: localStore.read(adsKey) === '1' }
}

export function isConsentDecided(): boolean {
  return Boolean(localStore.read(decidedKey))
}

/** Stores the choice. Returns false if storage refuses it. */
export function writeConsent({ analytics, ads }: Consent): boolean {
  const isStored =
    localStore.write(decidedKey, '1') &&
    localStore.write(analyticsKey, analytics ? '1' : '0') &&
    localStore.write(adsKey, ads ? '1' : '0')
  if (isStored) shownConsent.set({ analytics, ads })
  return isStored
}
