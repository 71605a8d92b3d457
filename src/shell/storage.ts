import { attempt, succeeds } from './attempt.ts'
import { openLocalStorage, storeTogether } from './storageJournal.ts'
import { writeText } from './storageMissedWrites.ts'

/** Browser storage that never throws: a failed read is null, a failed write is dropped and says false. */
interface Store {
  read(key: string): string | null
  write(key: string, text: string): boolean
  remove(key: string): boolean
  /** The parsed value, or null when the key is absent, unreadable or no JSON. */
  readJson(key: string): unknown
  writeJson(key: string, value: unknown): boolean
  /** The names of all keys; null when they cannot be read. */
  keys(): string[] | null
}

export const localStore = createStore(() => running ?? openLocalStorage())
export const sessionStore = createStore(() => sessionStorage)

/** Whether local storage can be read at all; some browsers refuse it. */
export function canUseLocalStore(): boolean {
  return succeeds(() => localStorage.getItem(''))
}

let running: Transaction | null = null

/**
 * Stores what the action writes to local storage: all of it or nothing, also when the page dies. Answers which. The
 * action reads what it wrote; when it throws, its writes are dropped. One inside another can fail alone.
 */
export function transaction(action: () => void): boolean {
  const around = running
  const own = new Transaction(around)
  running = own
  try {
    action()
  } finally {
    running = around
  }
  if (around) {
    Object.assign(around, own)
    return true
  }
  const isStored = storeTogether(Object.fromEntries(own.texts))
  if (isStored) for (const act of own.afterwards) act()
  return isStored
}

/** Acts once the transaction that runs is stored, or never when it is dropped; at once where none runs. */
export function onceStored(act: () => void): void {
  if (running) running.afterwards.push(act)
  else act()
}

/** Local storage with changes that nobody else sees yet. */
class Transaction {
  readonly texts: Map<string, string | null>
  readonly afterwards: (() => void)[]

  constructor(around: Transaction | null) {
    this.texts = new Map(around?.texts)
    this.afterwards = [...(around?.afterwards ?? [])]
  }

  getItem(key: string): string | null {
    const text = this.texts.get(key)
    return text === undefined ? openLocalStorage().getItem(key) : text
  }

  setItem(key: string, text: string): void {
    this.texts.set(key, text)
  }

  removeItem(key: string): void {
    this.texts.set(key, null)
  }

  keys(): string[] {
    const all = new Set([...Object.keys(openLocalStorage()), ...this.texts.keys()])
    return [...all].filter((key) => this.getItem(key) !== null)
  }
}

function createStore(area: () => Storage | Transaction): Store {
  const read = (key: string) => attempt(() => area().getItem(key), null)
  const write = (key: string, text: string) => succeeds(() => writeText(area(), key, text))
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
