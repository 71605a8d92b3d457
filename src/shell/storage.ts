import { attempt, succeeds } from './attempt.ts'
import { openLocalStorage, storeAtomically } from './storageJournal.ts'
import { writeValue } from './storageOverwrites.ts'

/** Browser storage that never throws. A failed read returns null, and a failed write returns false. */
interface Store {
  read(key: string): string | null
  write(key: string, text: string): boolean
  remove(key: string): boolean
  /** Returns the parsed value, or null if the key is absent, unreadable or not JSON. */
  readJson(key: string): unknown
  writeJson(key: string, value: unknown): boolean
  /** Returns all keys, or null if they can't be read. */
  keys(): string[] | null
}

export const localStore = createStore(() => current ?? openLocalStorage())
export const sessionStore = createStore(() => sessionStorage)

/** Returns whether local storage can be read. Some browsers refuse it. */
export function canUseLocalStore(): boolean {
  return succeeds(() => localStorage.getItem(''))
}

/**
 * Resolves once this page sees what other tabs have stored. If the page stood still, for example during a `confirm`,
 * local storage returns outdated values for up to two tasks.
 */
export function waitForOtherTabsWrites(): Promise<void> {
  return new Promise((resolve) => setTimeout(() => setTimeout(resolve)))
}

let current: Transaction | null = null

/**
 * Stores everything that the action writes to local storage, or nothing, even if the page dies. Returns whether it was
 * stored. The action can read what it has written. If it throws, its writes are dropped, but a surrounding transaction
 * can continue.
 */
export function transaction(action: () => void): boolean {
  const outer = current
  const inner = new Transaction(outer)
  current = inner
  try {
    action()
  } finally {
    current = outer
  }
  if (outer) {
    Object.assign(outer, inner)
    return true
  }
  const isStored = storeAtomically(Object.fromEntries(inner.texts))
  if (isStored) for (const callback of inner.callbacks) callback()
  return isStored
}

/**
 * Calls `callback` once the current transaction is stored, or never if that fails. Without a transaction, calls it
 * immediately.
 */
export function afterCommit(callback: () => void): void {
  if (current) current.callbacks.push(callback)
  else callback()
}

/** Local storage plus the transaction's uncommitted changes. */
class Transaction {
  readonly texts: Map<string, string | null>
  readonly callbacks: (() => void)[]

  constructor(outer: Transaction | null) {
    this.texts = new Map(outer?.texts)
    this.callbacks = [...(outer?.callbacks ?? [])]
  }

  getItem(key: string): string | null {
    const text = this.texts.get(key)
    return text === undefined ? openLocalStorage().getItem(key) : text
  }

  setItem(key: string, text: string): void {
    this.texts.set(key, text)
  }

  /**
   * Records the removal at the end of the map, so that other tabs see keys disappear in the order in which they were
   * removed.
   */
  removeItem(key: string): void {
    this.texts.delete(key)
    this.texts.set(key, null)
  }

  keys(): string[] {
    const all = new Set([...Object.keys(openLocalStorage()), ...this.texts.keys()])
    return [...all].filter((key) => this.getItem(key) !== null)
  }
}

function createStore(area: () => Storage | Transaction): Store {
  const read = (key: string) => attempt(() => area().getItem(key), null)
  const write = (key: string, text: string) => succeeds(() => writeValue(area(), key, text))
  return {
    read,
    write,
    remove: (key) => succeeds(() => area().removeItem(key)),
    readJson: (key) => attempt<unknown>(() => JSON.parse(read(key) ?? 'null'), null),
    writeJson: (key, value) => attempt(() => write(key, JSON.stringify(value)), false),
    keys() {
      return attempt(() => {
        const storage = area()
        return storage instanceof Transaction ? storage.keys() : Object.keys(storage)
      }, null)
    },
  }
}
