import { useEffect } from 'react'
import { createObservable } from '#shell/observable.ts'
import { onWindow } from '#shell/onWindow.ts'
import { localStore } from '#shell/storage.ts'
import { whenNoTestRuns } from '#shell/testRunning.ts'
import { useObservable } from '#shell/useObservable.ts'
import { cachePageHtml } from '#shell/worker/pageCaches.ts'
import { crawlAssets } from './crawlAssets.ts'
import { buildTagOf, crawlSeeds, listPageAssets } from './pageAssets.ts'

/** The versions that the host announces, each as three numbers. */
export interface ServerVersions {
  panel: string | null
  game: string | null
}

export interface UpdateState {
  phase: 'idle' | 'checking' | 'current' | 'available' | 'offline' | 'error' | 'downloading' | 'ready'
  /** Of the download, in percent. */
  pct: number | null
  next: ServerVersions | null
  /** Whether all of the running build opens without a network; a number while it is being saved, in percent. */
  saved: boolean | number
}

/** Holds the tag of the build that was last saved whole. */
export const SAVED_BUILD_KEY = 'zq-app-saved'
const workerLimitMs = 2500
/** The update button is disabled while the host is asked. */
const longestQuestionMs = 20_000
const longestFileMs = 120_000

const state = createObservable<UpdateState>({ phase: 'idle', pct: null, next: null, saved: false })

/** The newer page that was found. */
let pendingHtml: string | null = null
/** Whether one of its own files had gone again: kept, it would be a page that never starts. */
let isPendingTorn = false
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

/** Asks whether this page has been built anew. With `save`, a page that is current is kept whole for offline use. */
export function checkForUpdate({ save = false } = {}): Promise<void> {
  if (isBusy()) return Promise.resolve()
  checking ??= check(save).finally(() => {
    checking = null
  })
  return checking
}

/** Fetches all of the newer build, so that changing over to it needs no network. */
export async function downloadUpdate(): Promise<void> {
  if (isBusy()) return
  if (!pendingHtml || checking) await checkForUpdate()
  const html = pendingHtml
  // Somebody else may have begun meanwhile.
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
    isPendingTorn = listPageAssets(html).some((path) => missing.has(path))
    rememberSaved(html)
    await updateWorkers()
    state.change({ phase: 'ready', pct: 100 })
  } catch {
    state.change({ phase: 'error', pct: null })
  }
}

/** Changes over to the newer build. */
export async function applyUpdate(): Promise<void> {
  try {
    if (pendingHtml && !isPendingTorn) await cachePageHtml(pagePath(), pendingHtml)
    await Promise.race([updateWorkers(), new Promise((resolve) => setTimeout(resolve, workerLimitMs))])
  } catch {
    // The network may have the new page as well.
  }
  // The browser asks first where something would get lost.
  location.reload()
}

/** What the one button of every update panel does. */
export function pressUpdateButton(): void {
  const { phase } = state.view()
  if (phase === 'ready') void applyUpdate()
  else if (phase === 'available' || (phase === 'error' && pendingHtml)) void downloadUpdate()
  else void checkForUpdate({ save: true })
}

/** Looks for a newer build when the page opens, and whenever the network returns. */
export function useUpdateWatch({ enabled = true, save = false } = {}): void {
  useEffect(() => {
    if (!enabled) return
    let isGone = false
    const look = async () => {
      await whenNoTestRuns()
      if (!isGone) await checkForUpdate({ save })
    }
    void look()
    const stop = onWindow(['online'], look)
    return () => {
      isGone = true
      stop()
    }
  }, [enabled, save])
}

export async function fetchServerVersions(): Promise<ServerVersions | null> {
  try {
    const answer = await fetch('/api/public/version', {
      cache: 'no-store',
      signal: AbortSignal.timeout(longestQuestionMs),
    })
    const versions = answer.ok ? await answer.json() : null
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
      isPendingTorn = false
      state.change({ next: await fetchServerVersions(), phase: 'available' })
    }
  } catch {
    state.change({ phase: navigator.onLine ? 'error' : 'offline' })
  }
}

/** Every file passes through the page's worker, which keeps it. */
async function saveForOffline(html: string): Promise<void> {
  if (isSaving || !buildTagOf(listPageAssets(html))) return
  if (isSaved(html)) return state.change({ saved: true })
  if (!navigator.serviceWorker?.controller) return
  isSaving = true
  try {
    const report = (percent: number) => state.change({ saved: percent < 100 ? percent : true })
    // Fewer at once than in a download: the page is in use.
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

/** Nothing for a file that is gone. Only scripts and stylesheets have a text worth reading. */
async function fetchAsset(path: string): Promise<{ text?: string } | null> {
  const answer = await fetch(path, { credentials: 'same-origin', signal: AbortSignal.timeout(longestFileMs) })
  if (answer.status === 404) return null
  if (!answer.ok) throw new Error(`http_${answer.status}`)
  if (/\.(js|css)$/.test(path)) return { text: await answer.text() }
  await answer.body?.pipeTo(new WritableStream())
  return {}
}

async function fetchText(path: string, options?: RequestInit): Promise<string> {
  const signal = AbortSignal.timeout(longestQuestionMs)
  const answer = await fetch(path, { credentials: 'same-origin', signal, ...options })
  if (!answer.ok) throw new Error(`http_${answer.status}`)
  return answer.text()
}

async function updateWorkers(): Promise<void> {
  const registrations = (await navigator.serviceWorker?.getRegistrations()) ?? []
  await Promise.allSettled(registrations.map((registration) => registration.update()))
}

/** The panel counts as one page, wherever in it somebody is. */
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
