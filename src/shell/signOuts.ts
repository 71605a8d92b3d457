import { backendKey, backendUrl } from './settings.ts'
import { localStore } from './storage.ts'
import { whenNoTestRuns } from './testRunning.ts'

/** Holds the access tokens of sessions that are over on this device, of which the backend has yet to be told. */
const pendingKey = 'zq:sign-outs'
const requestTimeoutMs = 8_000

/** Ends a session at the backend: now, or as soon as there is a network. Never rejects. */
export async function endSession(accessToken: string): Promise<void> {
  localStore.writeJson(pendingKey, [...pendingSignOuts(), accessToken])
  await tell(accessToken)
}

/** Tells of the sign-outs that were made without a network, now and whenever there is one again. */
export function watchSignOuts(): void {
  const tellAll = async () => {
    if (pendingSignOuts().length === 0) return
    await whenNoTestRuns()
    await reportSignOuts()
  }
  void tellAll()
  window.addEventListener('online', tellAll)
}

export async function reportSignOuts(): Promise<void> {
  for (const token of pendingSignOuts()) await tell(token)
}

async function tell(accessToken: string): Promise<void> {
  try {
    const { status } = await fetch(`${backendUrl}/auth/v1/logout?scope=local`, {
      method: 'POST',
      headers: { apikey: backendKey, Authorization: `Bearer ${accessToken}` },
      signal: AbortSignal.timeout(requestTimeoutMs),
    })
    // A session that the backend refuses to end is over already.
    if (status >= 500 || status === 429) return
    const others = pendingSignOuts().filter((token) => token !== accessToken)
    if (others.length > 0) localStore.writeJson(pendingKey, others)
    else localStore.remove(pendingKey)
  } catch {
    // Without a network the next one is waited for.
  }
}

function pendingSignOuts(): string[] {
  const tokens = localStore.readJson(pendingKey)
  return Array.isArray(tokens) ? tokens.filter((token) => typeof token === 'string') : []
}
