import { localStore } from './storage.ts'

const decidedKey = 'qx:consent'
const analyticsKey = 'qx:consent:analytics'
const adsKey = 'qx:consent:ads'

export interface Consent {
  analytics: boolean
  ads: boolean
}

/** Returns the visitor's choice. Anything they haven't agreed to is off. */
export function readConsent(): Consent {
  return { analytics: localStore.read(analyticsKey) === '1', ads: localStore.read(adsKey) === '1' }
}

export function isConsentDecided(): boolean {
  return Boolean(localStore.read(decidedKey))
}

/** Stores the choice. Returns false if storage refuses it. */
export function writeConsent({ analytics, ads }: Consent): boolean {
  return (
    localStore.write(decidedKey, '1') &&
    localStore.write(analyticsKey, analytics ? '1' : '0') &&
    localStore.write(adsKey, ads ? '1' : '0')
  )
}
