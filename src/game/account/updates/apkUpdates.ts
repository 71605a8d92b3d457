import { announce } from '#game/model/announce.ts'
import { asRecord } from '#game/model/rawData.ts'
import { GAME_VERSION } from '#game/model/releases/newestRelease.data.ts'
import { fetchFromHost } from '#shell/network.ts'
import { apkPackage } from './apkPackage.ts'

/** What the site reports about the newest Android app. */
export interface ApkInfo {
  versionCode?: number
  versionName?: string
  /** The package's URL. Only its path is used: the package always comes from this site. */
  url: string
  /** The newest game version that can be downloaded without updating the app. */
  screenVersion?: string
}

export interface ScreenUpdateStatus {
  state: 'checking' | 'downloading' | 'ready' | 'latest' | 'error' | 'cancelled'
  downloaded?: number
  total?: number
}

declare global {
  interface Window {
    // Functions of the Android app. Older versions of the app lack some of them.
    ZorboScreenUpdate?: { checkUpdates?: () => void; checkAutomatically?: () => void; cancel?: () => void }
    ZorboApkInstall?: { installApk?: (path: string) => unknown; cancelApk?: () => void }
    /** "ready" if a newer version of the game will be used after the next reload. */
    __zorboUpdate?: string
    __zorboScreenStatus?: ScreenUpdateStatus
    __zorboApkPct?: number
  }
  interface WindowEventMap {
    'zorbo:screenstatus': CustomEvent<ScreenUpdateStatus>
    /** The download's progress in whole percent, -2 if it failed, or -3 if it was cancelled. */
    'zorbo:apkprogress': CustomEvent<number>
  }
}

const infoPath = '/apk-web.json'
const checkTimeoutMs = 300_000
/** The assumed number of files in an update, for apps that don't report it. */
const defaultTotal = 91

// Remembers the download's progress for update cards that open later.
if (typeof window !== 'undefined') {
  window.addEventListener('zorbo:apkprogress', ({ detail }) => {
    window.__zorboApkPct = detail
  })
}

export function readApkPct(): number | undefined {
  return window.__zorboApkPct
}

export function normalizeApkInfo(raw: unknown): ApkInfo | null {
  const info = asRecord(raw) as Partial<ApkInfo>
  return raw ? { ...info, url: info.url || apkPackage } : null
}

export function isApkOffered(info: ApkInfo | null, installedCode: number): info is ApkInfo {
  return (
    info !== null && Number.isFinite(info.versionCode) && info.versionCode! > installedCode && info.url !== ''
  )
}

/** Returns the app's version code from its user agent, or 0 if there is none. */
export function wrapperVersionCode(userAgent = navigator.userAgent): number {
  return Number(/ZorboClimbWebApk\/(\d+)/.exec(userAgent)?.[1] ?? 0)
}

/** Formats a version code: 12203 becomes 1.22.3. */
export function formatVersionCode(code: number): string {
  const [, major, minor, patch] = /^(\d)(\d\d)(\d\d)$/.exec(`${code}`) ?? []
  return major ? `${major}.${Number(minor)}.${Number(patch)}` : `${code}`
}

export function screenProgressPct(status: ScreenUpdateStatus | undefined): number {
  if (!status) return 0
  if (status.state === 'ready') return 100
  const { downloaded = 0, total = defaultTotal } = status
  return Math.min(99, Math.floor((Math.max(0, downloaded) * 100) / Math.max(1, total)))
}

export function isNewerVersion(a: string | undefined, b: string): boolean {
  if (!a || !/^\d+\.\d+\.\d+$/.test(a)) return false
  const others = b.split('.').map(Number)
  const differences = a.split('.').map((part, i) => Number(part) - (others[i] || 0))
  return (differences.find((difference) => difference !== 0) ?? 0) > 0
}

/** `legacy`: there is a newer game, but the app is too old to check for it on request. */
type ScreenCheck = 'found' | 'latest' | 'error' | 'cancelled' | 'legacy'

let checking: Promise<ScreenCheck> | null = null

/** Makes the app check for a newer version of the game. `expectNewer`: whether the site has announced one. */
export function checkScreenUpdate(expectNewer: boolean): Promise<ScreenCheck> {
  const updater = window.ZorboScreenUpdate
  if (!updater?.checkUpdates) return Promise.resolve(expectNewer ? 'legacy' : 'latest')
  checking ??= runScreenCheck(() => updater.checkUpdates!(), expectNewer).finally(() => {
    checking = null
  })
  return checking
}

function runScreenCheck(ask: () => void, expectNewer: boolean): Promise<ScreenCheck> {
  const listening = new AbortController()
  const outcomes = {
    ready: 'found',
    latest: expectNewer ? 'error' : 'latest',
    error: 'error',
    cancelled: 'cancelled',
    checking: null,
    downloading: null,
  } as const
  return new Promise<ScreenCheck>((resolve) => {
    const timer = setTimeout(() => end('error'), checkTimeoutMs)
    const end = (outcome: ScreenCheck) => {
      listening.abort()
      clearTimeout(timer)
      resolve(outcome)
    }
    const onStatus = ({ detail }: CustomEvent<ScreenUpdateStatus>) => {
      const outcome = outcomes[detail?.state]
      if (outcome) end(outcome)
    }
    window.addEventListener('zorbo:screenstatus', onStatus, { signal: listening.signal })
    try {
      ask()
    } catch {
      end('error')
    }
  })
}

export function cancelScreenUpdate(): boolean {
  try {
    window.ZorboScreenUpdate!.cancel!()
    return true
  } catch {
    return false
  }
}

/**
 * Resolves with what the site reports about the newest app. `offered` is null unless that app is newer than the running
 * one. Rejects if the request fails.
 */
export async function fetchOfferedApk(
  now = Date.now(),
): Promise<{ info: ApkInfo | null; offered: ApkInfo | null }> {
  const response = await fetchFromHost(`${infoPath}?t=${now}`, { cache: 'no-store' })
  if (!response.ok) throw new Error(`http_${response.status}`)
  const info = normalizeApkInfo(await response.json())
  return { info, offered: isApkOffered(info, wrapperVersionCode()) ? info : null }
}

/** Checks for newer versions of the app and the game, at the player's request. */
export async function checkApkUpdate(): Promise<ScreenCheck | 'offline'> {
  if (!navigator.onLine) return 'offline'
  try {
    const { info, offered } = await fetchOfferedApk()
    announce('zorbo:apkinfo', offered)
    if (window.__zorboUpdate === 'ready') return 'found'
    const found = await checkScreenUpdate(isNewerVersion(info?.screenVersion, GAME_VERSION))
    return offered ? 'found' : found
  } catch {
    return 'error'
  }
}
