import { useEffect } from 'react'
import { createObservable } from '#shell/observable.ts'
import { onWindow } from '#shell/onWindow.ts'
import { localStore } from '#shell/storage.ts'
import { whenNoTestRuns } from '#shell/testRunning.ts'
import { useObservable } from '#shell/useObservable.ts'
import { cachePageHtml } from '#shell/worker/pageCaches.ts'
import { crawlAssets } from './crawlAssets.ts'
import { buildTagOf, crawlSeeds, listPageAssets } from './pageAssets.ts'

/** The versions that the host reports, each with three numbers, such as `1.0.1`. */
export interface ServerVersions {
  panel: string | null
  game: string | null
}

export interface UpdateState {
  phase: 'idle' | 'checking' | 'current' | 'available' | 'offline' | 'error' | 'downloading' | 'ready'
  /** Progress of the download, in percent. */
  pct: number | null
  next: ServerVersions | null
  /** Whether the whole running build is stored for offline use, or the progress in percent while it is being stored. */
  saved: boolean | number
}

/** Local storage key for the tag of the last build that was stored completely. */
export const SAVED_BUILD_KEY = 'zq-app-saved'
const workerLimitMs = 2500
/** The timeout for an update check, during which the update button is disabled. */
const checkTimeoutMs = 20_000
const downloadTimeoutMs = 120_000

const state = createObservable<UpdateState>({ phase: 'idle', pct: null, next: null, saved: false })

/** The newer page's HTML, or null if no update has been found. */
let pendingHtml: string | null = null
/**
 * Whether the host no longer has a file that the newer page needs. Such a page must not be cached, since it would never
 * start.
 */
let isPendingIncomplete = false
let checking: Promise<void> | null = null
let isSaving = false

export function useUpdateState(): UpdateState {
  return useObservable(state)
}

export function hasPendingUpdate(): boolean {
  return pendingHtml !== null
}

export function currentBuildTag(): string | null {
  return typeof document === 'undefined' ? null : buildTagOf(runningAssets())
}

/** Checks for a newer build of this page. With `save`, a page that is up to date is stored for offline use. */
export function checkForUpdate({ save = false } = {}): Promise<void> {
  if (isBusy()) return Promise.resolve()
  checking ??= check(save).finally(() => {
    checking = null
  })
  return checking
}

/** Downloads the whole newer build, so that switching to it needs no network. */
export async function downloadUpdate(): Promise<void> {
  if (isBusy()) return
  if (!pendingHtml || checking) await checkForUpdate()
  const html = pendingHtml
  // Stop if another download has begun during the check.
  if (!html || isBusy()) return
  state.change({ phase: 'downloading', pct: 0 })
  try {
    const missing = new Set<string>()
    await crawlAssets(
      crawlSeeds(html),
      async (path) => {
        const file = await fetchAsset(path)
        if (!file) missing.add(path)
        return file?.text
      },
      (percent) => state.change({ pct: Math.min(percent, 99) }),
    )
    if (pagePath() === '/adm') await fetchText('/adm')
    isPendingIncomplete = listPageAssets(html).some((path) => missing.has(path))
    rememberSaved(html)
    await updateWorkers()
    state.change({ phase: 'ready', pct: 100 })
  } catch {
    state.change({ phase: 'error', pct: null })
  }
}

/** Switches to the newer build. */
export async function applyUpdate(): Promise<void> {
  try {
    if (pendingHtml && !isPendingIncomplete) await cachePageHtml(pagePath(), pendingHtml)
    await Promise.race([updateWorkers(), new Promise((resolve) => setTimeout(resolve, workerLimitMs))])
  } catch {
    // Ignored: the reload may still get the new page from the network.
  }
  // If the visitor would lose unsaved work, the browser asks before reloading.
  location.reload()
}

/** Handles a press on the update button, which all update panels share. */
export function handleUpdateButtonPress(): void {
  const { phase } = state.view()
  if (phase === 'ready') void applyUpdate()
  else if (phase === 'available' || (phase === 'error' && pendingHtml)) void downloadUpdate()
  else void checkForUpdate({ save: true })
}

/** Looks for a newer build when the page opens, and whenever the network returns. */
export function useUpdateWatch({ enabled = true, save = false } = {}): void {
  useEffect(() => {
    if (!enabled) return
    let isUnmounted = false
    const checkWhenFree = async () => {
      await whenNoTestRuns()
      if (!isUnmounted) await checkForUpdate({ save })
    }
    void checkWhenFree()
    const stop = onWindow(['online'], checkWhenFree)
    return () => {
      isUnmounted = true
      stop()
    }
  }, [enabled, save])
}

export async function fetchServerVersions(): Promise<ServerVersions | null> {
  try {
    const response = await fetch('/api/public/version', {
      cache: 'no-store',
      signal: AbortSignal.timeout(checkTimeoutMs),
    })
    const versions = response.ok ? await response.json() : null
    return versions && { panel: readVersion(versions.panel), game: readVersion(versions.game) }
  } catch {
    return null
  }
}

function readVersion(text: unknown): string | null {
  return typeof text === 'string' && /^\d+\.\d+\.\d+$/.test(text) ? text : null
}

function isBusy(): boolean {
  const { phase } = state.view()
  return phase === 'downloading' || phase === 'ready'
}

async function check(save: boolean): Promise<void> {
  if (!navigator.onLine) return state.change({ phase: pendingHtml ? 'available' : 'offline' })
  state.change({ phase: 'checking' })
  try {
    const html = await fetchText(`${pagePath()}?probe=1`, { cache: 'no-store' })
    const assets = listPageAssets(html)
    const running = runningAssets()
    if (assets.every((path) => running.includes(path))) {
      pendingHtml = null
      state.change({ phase: 'current', next: null })
      if (save) void saveForOffline(html)
      else if (isSaved(html)) state.change({ saved: true })
    } else {
      pendingHtml = html
      isPendingIncomplete = false
      state.change({ next: await fetchServerVersions(), phase: 'available' })
    }
  } catch {
    state.change({ phase: navigator.onLine ? 'error' : 'offline' })
  }
}

/**
 * Stores the running build for offline use, by fetching all its files through the service worker, which caches them.
 */
async function saveForOffline(html: string): Promise<void> {
  if (isSaving || !buildTagOf(listPageAssets(html))) return
  if (isSaved(html)) return state.change({ saved: true })
  if (!navigator.serviceWorker?.controller) return
  isSaving = true
  try {
    const report = (percent: number) => state.change({ saved: percent < 100 ? percent : true })
    // Fetch fewer files at a time than for an update, because the visitor is using the page.
    await crawlAssets(crawlSeeds(html), async (path) => (await fetchAsset(path))?.text, report, 3)
    rememberSaved(html)
  } catch {
    state.change({ saved: false })
  }
  isSaving = false
}

function isSaved(html: string): boolean {
  const tag = buildTagOf(listPageAssets(html))
  return tag !== null && tag === localStore.read(SAVED_BUILD_KEY)
}

function rememberSaved(html: string): void {
  const tag = buildTagOf(listPageAssets(html))
  if (tag) localStore.write(SAVED_BUILD_KEY, tag)
}

/**
 * Fetches a file. Resolves with null if the host no longer has it. Includes the text only of scripts and stylesheets,
 * which may refer to more files.
 */
async function fetchAsset(path: string): Promise<{ text?: string } | null> {
  const response = await fetch(path, {
    credentials: 'same-origin',
    signal: AbortSignal.timeout(downloadTimeoutMs),
  })
  if (response.status === 404) return null
  if (!response.ok) throw new Error(`http_${response.status}`)
  if (/\.(js|css)$/.test(path)) return { text: await response.text() }
  await response.body?.pipeTo(new WritableStream())
  return {}
}

async function fetchText(path: string, options?: RequestInit): Promise<string> {
  const signal = AbortSignal.timeout(checkTimeoutMs)
  const response = await fetch(path, { credentials: 'same-origin', signal, ...options })
  if (!response.ok) throw new Error(`http_${response.status}`)
  return response.text()
}

async function updateWorkers(): Promise<void> {
  const registrations = (await navigator.serviceWorker?.getRegistrations()) ?? []
  await Promise.allSettled(registrations.map((registration) => registration.update()))
}

/** Returns the path under which the page is cached. All pages of the panel count as one. */
function pagePath(): string {
  return location.pathname.startsWith('/adm') ? '/adm' : location.pathname
}

function runningAssets(): string[] {
  const paths = (selector: string, attribute: string) =>
    [...document.querySelectorAll(selector)].map((element) => element.getAttribute(attribute)!)
  return [
    ...paths('script[type="module"][src^="/assets/"]', 'src'),
    ...paths('link[rel="stylesheet"][href^="/assets/"]', 'href'),
  ]
}
