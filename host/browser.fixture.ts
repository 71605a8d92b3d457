import { AsyncLocalStorage } from 'node:async_hooks'
import { vi } from 'vitest'
import type { StorageChange } from '#shell/storageOverwrites.ts'
import { handleSafely } from './handleSafely.ts'

/** A simulated page with a separate copy of the code. The page may die at any write. */
export interface Tab<Code> {
  code: Code
  /** The tab's `sessionStorage`. */
  texts: Map<string, string>
  isDead: boolean
  writesLeft: number
  events: EventTarget
  /** Set while the page is in the back/forward cache. Resolves when the page is shown again. */
  isBack?: Promise<void>
}

interface Sent {
  tab: Tab<unknown>
  request: () => Request
  /** Set if the host has responded, but the response is still on its way. */
  answered?: Response
  resolve: (response: Response) => void
  reject: (reason: unknown) => void
}

const current = new AsyncLocalStorage<{ tab: Tab<unknown>; browser: SimulatedBrowser<unknown> }>()

/**
 * A simulated browser. Its tabs share one storage and one set of locks. Requests wait until the test delivers them:
 * once, twice or never. Responses may get lost.
 */
export class SimulatedBrowser<Code> {
  readonly texts = new Map<string, string>()
  tabs: Tab<Code>[] = []
  /** Pages in the back/forward cache, with functions that wake them. */
  kept: { tab: Tab<Code>; wake: () => void }[] = []
  requests: Sent[] = []
  /** How many characters fit into the storage. */
  capacity = Number.POSITIVE_INFINITY
  isOffline = false
  clockAheadMs = 0
  /** Whether all tabs die if one dies while writing, as when the whole browser is killed. */
  diesWhole = false
  /** Whether IndexedDB refuses to work. */
  isDatabaseBroken = false
  /** The tab that still reads an outdated copy of the storage, with the other tabs' writes that it has missed. */
  private late: { tab: Tab<unknown>; texts: Map<string, string>; missed: StorageChange[] } | null = null
  /** An action that another tab performs while a tab writes to `key`. Each tab only sees the other's write later. */
  meanwhile: { tab: Tab<Code>; key: string; isFirst: boolean; act: () => void } | null = null
  private readonly locks = new Map<
    string,
    { holder: { tab: Tab<unknown> } | null; waiting: (() => void)[] }
  >()
  private readonly loadCode: () => Promise<Code>
  private readonly respond: (request: Request) => Promise<Response>
  /** Tells a tab about another tab's write. */
  private readonly onStorageEvent: (tab: Tab<Code>, write: StorageChange) => void

  constructor(
    loadCode: () => Promise<Code>,
    respond: (request: Request) => Promise<Response>,
    onStorageEvent: (tab: Tab<Code>, write: StorageChange) => void = () => {},
  ) {
    this.loadCode = loadCode
    this.respond = respond
    this.onStorageEvent = onStorageEvent
  }

  async openTab(): Promise<Tab<Code>> {
    vi.resetModules()
    const tab: Tab<Code> = {
      code: undefined!,
      texts: new Map(),
      isDead: false,
      writesLeft: Number.POSITIVE_INFINITY,
      events: new EventTarget(),
    }
    tab.code = await this.in(tab, this.loadCode)
    this.tabs.push(tab)
    return tab
  }

  /** Runs a function as if the tab's code had called it. */
  in<Result>(tab: Tab<Code>, action: () => Result): Result {
    return current.run({ tab, browser: this as SimulatedBrowser<unknown> }, action)
  }

  /** Hides other tabs' writes from a tab until `catchUp`, unless the tab holds a lock. */
  fallBehind(tab: Tab<Code>): void {
    this.catchUp()
    if ([...this.locks.values()].some(({ holder }) => holder?.tab === tab)) return
    this.late = { tab, texts: new Map(this.texts), missed: [] }
  }

  get isAnyBehind(): boolean {
    return this.late !== null
  }

  isBehind(tab: Tab<unknown>): boolean {
    return this.late?.tab === tab
  }

  catchUp(): void {
    const { late } = this
    this.late = null
    for (const write of late?.missed ?? []) this.report(late!.tab, write)
  }

  private report(tab: Tab<unknown>, write: StorageChange): void {
    if (!tab.isDead) this.in(tab as Tab<Code>, () => this.onStorageEvent(tab as Tab<Code>, write))
  }

  /** Closes a page. Its `pagehide` listeners can still store something. */
  close(tab: Tab<Code>): void {
    this.dispatchPageTransition(tab, 'pagehide', false)
    this.kill(tab)
  }

  kill(tab: Tab<unknown>): void {
    tab.isDead = true
    if (this.isBehind(tab)) this.late = null
    this.tabs = this.tabs.filter((other) => other !== tab)
    this.requests = this.requests.filter((sent) => sent.tab !== tab)
    this.kept = this.kept.filter((page) => page.tab !== tab)
    this.loseLocks(tab)
  }

  /** Simulates a click on a link. The page enters the back/forward cache, and loses its requests and locks. */
  async leave(tab: Tab<Code>): Promise<void> {
    const isOwn = (sent: Sent) => sent.tab === tab
    for (const { reject } of this.requests.filter(isOwn)) reject(new TypeError('Load failed'))
    this.requests = this.requests.filter((sent) => !isOwn(sent))
    // Lets the page learn that its requests have failed before it freezes.
    await new Promise((resolve) => process.nextTick(resolve))
    this.dispatchPageTransition(tab, 'pagehide')
    await new Promise((resolve) => process.nextTick(resolve))
    this.loseLocks(tab)
    this.tabs = this.tabs.filter((other) => other !== tab)
    tab.isBack = new Promise((wake) => this.kept.push({ tab, wake }))
  }

  /** Restores the newest page from the back/forward cache. It replaces the first open tab. */
  restorePage(): Tab<Code> | undefined {
    const last = this.kept.pop()
    if (!last) return undefined
    const { tab, wake } = last
    if (this.tabs[0]) this.kill(this.tabs[0])
    this.tabs.unshift(tab)
    delete tab.isBack
    this.dispatchPageTransition(tab, 'pageshow')
    wake()
    return tab
  }

  private dispatchPageTransition(tab: Tab<Code>, type: 'pagehide' | 'pageshow', persisted = true): void {
    this.in(tab, () => tab.events.dispatchEvent(Object.assign(new Event(type), { persisted })))
  }

  private loseLocks(tab: Tab<unknown>): void {
    for (const [name, lock] of this.locks) if (lock.holder?.tab === tab) this.release(name)
  }

  /** Makes the storage full, by reducing its capacity to its current size. */
  fillStorage(): void {
    this.capacity = this.size()
  }

  private size(): number {
    return [...this.texts.values()].reduce((sum, text) => sum + text.length, 0)
  }

  loseNetwork(): void {
    this.isOffline = true
    for (const { reject } of this.requests.splice(0)) reject(new TypeError('Failed to fetch'))
  }

  /** Delivers a request. If `n` is 0.5 or more, the request or its response is lost, refused, repeated or delayed. */
  async deliver(sent: Sent, n = 0): Promise<void> {
    const { request, resolve, reject, answered } = sent
    if (answered) return resolve(answered)
    const deliver = () => current.exit(() => handleSafely(this.respond, request()))
    const lose = () => reject(new TypeError('Failed to fetch'))
    if (n >= 0.93) return n < 0.97 ? lose() : resolve(new Response(null, { status: 503 }))
    if (n >= 0.85) await deliver()
    const last = await deliver()
    if (n >= 0.7) lose()
    else if (n >= 0.5 && !sent.tab.isDead) this.requests.push({ ...sent, answered: last })
    else resolve(last)
  }

  async deliverAll(): Promise<void> {
    for (const sent of this.requests.splice(0)) await this.deliver(sent)
  }

  private write(tab: Tab<unknown>): void {
    this.assertAlive(tab)
    if (tab.writesLeft-- > 0) return
    for (const dying of this.diesWhole ? this.tabs : [tab]) this.kill(dying)
    this.assertAlive(tab)
  }

  private store(tab: Tab<unknown>, key: string, text: string): void {
    const { meanwhile } = this
    const isMet = meanwhile?.key === key && meanwhile.tab !== tab && !meanwhile.tab.isDead
    // Skips the simultaneous write if either tab is about to die: the code isn't expected to handle both problems
    // together.
    const mayDie = isMet && Math.min(tab.writesLeft, meanwhile.tab.writesLeft) < Number.POSITIVE_INFINITY
    const other = isMet && !mayDie ? meanwhile : null
    const before = this.texts.get(key)
    if (other) {
      this.meanwhile = null
      this.in(other.tab, other.act)
    }
    const theirs = this.texts.get(key)
    if (!other || theirs === before || other.isFirst) this.put(tab, key, text)
    // The other tab's value replaces this tab's, but the other tab is still notified of this write.
    else setImmediate(() => this.report(other.tab, { key, oldValue: before ?? null, newValue: text }))
  }

  /** Writes a key and notifies the other tabs. Like browsers, does nothing if the tab already sees that value. */
  private put(tab: Tab<unknown>, key: string, newValue: string | null): void {
    const seen = this.seenBy(tab)
    if ((seen.get(key) ?? null) === newValue) return
    const write = { key, oldValue: this.texts.get(key) ?? null, newValue }
    for (const texts of new Set([seen, this.texts])) {
      if (newValue === null) texts.delete(key)
      else texts.set(key, newValue)
    }
    for (const other of this.tabs) {
      if (other === tab) continue
      if (this.isBehind(other)) this.late!.missed.push(write)
      else setImmediate(() => this.report(other, write))
    }
  }

  /** Returns the storage as a tab sees it. */
  seenBy(tab: Tab<unknown>): Map<string, string> {
    return this.isBehind(tab) ? this.late!.texts : this.texts
  }

  /** Throws if the page is dead: its code may go on running in the test, but must have no effect. */
  private assertAlive(tab: Tab<unknown>): void {
    if (tab.isDead) throw new Error('The page is dead')
  }

  private release(name: string): void {
    const lock = this.locks.get(name)
    const next = lock?.waiting.shift()
    if (!lock || !next) return void this.locks.delete(name)
    lock.holder = null
    next()
  }

  /** The browser functions that pages call. */
  readonly surroundings = {
    getItem: (tab: Tab<unknown>, key: string) => {
      this.assertAlive(tab)
      return this.seenBy(tab).get(key) ?? null
    },
    setItem: (tab: Tab<unknown>, key: string, text: string) => {
      this.write(tab)
      const others = this.size() - (this.texts.get(key)?.length ?? 0)
      if (others + text.length > this.capacity) throw new Error('Quota exceeded')
      this.store(tab, key, text)
    },
    removeItem: (tab: Tab<unknown>, key: string) => {
      this.write(tab)
      this.put(tab, key, null)
    },
    fetch: (tab: Tab<unknown>, path: string, options?: RequestInit) => {
      if (tab.isDead) return new Promise(() => {})
      if (this.isOffline) return Promise.reject(new TypeError('Failed to fetch'))
      const { signal: _, ...init } = options ?? {}
      const request = () => new Request(`http://localhost${path}`, init)
      return new Promise((resolve, reject) => this.requests.push({ tab, request, resolve, reject }))
    },
    lock: async (tab: Tab<unknown>, name: string, ...rest: unknown[]) => {
      const action = rest.at(-1) as (lock: object | null) => unknown
      const { ifAvailable, signal } = (rest.length > 1 ? rest[0] : {}) as LockOptions
      const lock = this.locks.get(name)
      if (lock && ifAvailable) return action(null)
      if (lock) await new Promise<void>((resolve) => lock.waiting.push(resolve))
      // By the time a browser grants a lock, the tab has received the other tabs' writes.
      if (this.isBehind(tab)) this.catchUp()
      if (tab.isDead || signal?.aborted) {
        this.release(name)
        signal?.throwIfAborted()
        return new Promise(() => {})
      }
      const holder = { tab }
      this.locks.set(name, { holder, waiting: this.locks.get(name)?.waiting ?? [] })
      try {
        return await action({})
      } finally {
        if (this.locks.get(name)?.holder === holder) this.release(name)
      }
    },
  }
}

/** Resolves once the current page is out of the back/forward cache. Stand-ins for browser functions wait for this. */
export async function untilPageRestored(): Promise<void> {
  await current.getStore()?.tab.isBack
}

/** Returns whether IndexedDB refuses to work for the current page. */
export function isDatabaseBroken(): boolean {
  return current.getStore()!.browser.isDatabaseBroken
}

/** How much simulated time has passed, on all devices. */
export const passedTime = { ms: 0 }

const RealDate = Date

/** Replaces `Date` with the clock of the device on which the code runs. */
function stubClocks(): void {
  const now = () => RealDate.now() + passedTime.ms + (current.getStore()?.browser.clockAheadMs ?? 0)
  const construct = (_: unknown, args: [], newTarget: NewableFunction) =>
    Reflect.construct(RealDate, args.length > 0 ? args : [now()], newTarget)
  const get = (_: unknown, name: keyof DateConstructor) => (name === 'now' ? now : RealDate[name])
  vi.stubGlobal('Date', new Proxy(RealDate, { construct, get }))
}

/**
 * Replaces browser globals with those of the tab whose code is running. `onEvent` is called with each event that a page
 * dispatches, and the page's tab. A page that reloads dispatches `pagehide` first.
 */
export function stubBrowsers(onEvent: (event: Event, tab: Tab<unknown>) => void = () => {}): void {
  stubClocks()
  const here = () => current.getStore()!
  type BrowserFunctions = SimulatedBrowser<unknown>['surroundings']
  const inTab =
    <Name extends keyof BrowserFunctions>(name: Name) =>
    (...args: unknown[]) => {
      const { tab, browser } = here()
      return (browser.surroundings[name] as (...args: unknown[]) => unknown)(tab, ...args)
    }
  const storage = { getItem: inTab('getItem'), setItem: inTab('setItem'), removeItem: inTab('removeItem') }
  vi.stubGlobal(
    'localStorage',
    new Proxy(storage, {
      ownKeys: () => [...here().browser.seenBy(here().tab).keys()],
      getOwnPropertyDescriptor: () => ({ enumerable: true, configurable: true }),
    }),
  )
  vi.stubGlobal('sessionStorage', {
    getItem: (key: string) => here().tab.texts.get(key) ?? null,
    setItem: (key: string, text: string) => void here().tab.texts.set(key, text),
    removeItem: (key: string) => void here().tab.texts.delete(key),
  })
  vi.stubGlobal('navigator', {
    get onLine() {
      return !here().browser.isOffline
    },
    userAgent: '',
    locks: { request: inTab('lock') },
  })
  vi.stubGlobal('fetch', inTab('fetch'))
  vi.stubGlobal('addEventListener', (...listening: Parameters<EventTarget['addEventListener']>) =>
    current.getStore()?.tab.events.addEventListener(...listening),
  )
  const send = (event: Event) => here().tab.isDead || onEvent(event, here().tab)
  const reload = () => {
    send(new Event('pagehide'))
    here().browser.kill(here().tab)
  }
  vi.stubGlobal('location', Object.assign(new URL('http://localhost/jogo'), { reload }))
  vi.stubGlobal('window', { dispatchEvent: send })
}
