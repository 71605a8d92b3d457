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

export const localStore = createStore(() => heldBack ?? openLocalStorage())
export const sessionStore = createStore(() => sessionStorage)

/** Whether local storage can be read at all; some browsers refuse it. */
export function canUseLocalStore(): boolean {
  return succeeds(() => localStorage.getItem(''))
}

/** Texts by their keys; null for a key that is absent. */
export type StoredTexts = Readonly<Record<string, string | null>>

interface Change {
  before: StoredTexts
  after: StoredTexts
}

/** Holds a change that is being written. */
const changeKey = 'zq:change'

/**
 * Stores texts that belong together in local storage: all of them or none, also when the page dies in between.
 * Answers which. `confirm` runs once all is written; when it throws, all is put back.
 */
export function storeTogether(after: StoredTexts, confirm?: () => void): boolean {
  if (heldBack) return heldBack.change(after, confirm)
  const change = attempt(() => noteChange(after), null)
  if (!change) return false
  const isStored = putAll(after) && succeeds(() => confirm?.())
  if (!isStored) putAll(change.before)
  localStore.remove(changeKey)
  return isStored
}

/**
 * Holds back what is written to local storage while the action runs, and then stores it together. The action reads
 * what it wrote. A storage without room for both states at once still takes key by key what fits.
 */
export function storeAtOnce<T>(action: () => T): T {
  if (heldBack) return action()
  const held = new HeldBack()
  heldBack = held
  try {
    return action()
  } finally {
    heldBack = null
    const texts = Object.fromEntries(held.texts)
    if (!storeTogether(texts)) putAll(texts)
  }
}

let heldBack: HeldBack | null = null

/** Local storage with changes that nobody else sees yet. */
class HeldBack {
  readonly texts = new Map<string, string | null>()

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

  change(after: StoredTexts, confirm?: () => void): boolean {
    const before = new Map(this.texts)
    for (const [key, text] of Object.entries(after)) this.texts.set(key, text)
    if (succeeds(() => confirm?.())) return true
    this.texts.clear()
    for (const [key, text] of before) this.texts.set(key, text)
    return false
  }
}

function noteChange(after: StoredTexts): Change {
  const storage = openLocalStorage()
  const before = Object.fromEntries(Object.keys(after).map((key) => [key, storage.getItem(key)]))
  storage.setItem(changeKey, JSON.stringify({ before, after }))
  return { before, after }
}

let isChangeFinished = false

/** Whoever comes first after a start finishes what the page before was writing. */
function openLocalStorage(): Storage {
  if (!isChangeFinished) isChangeFinished = attempt(finishChange, true)
  return localStorage
}

/** Answers false while storage refuses both to finish the change and to undo it. */
function finishChange(): boolean {
  const note = localStorage.getItem(changeKey)
  if (!note) return true
  const { before, after }: Change = JSON.parse(note)
  // A key that holds neither text was written since: the change was over, and only its note stayed.
  const isOpen = Object.keys(after).every((key) => {
    const text = localStorage.getItem(key)
    return text === after[key] || text === before[key]
  })
  return (!isOpen || putAll(after) || putAll(before)) && succeeds(() => localStorage.removeItem(changeKey))
}

/** Answers whether every key holds its text now. */
function putAll(texts: StoredTexts): boolean {
  const refused = Object.entries(texts).filter((entry) => !put(entry))
  // In a full storage a text may only fit once the others have shrunk.
  return refused.filter((entry) => !put(entry)).length === 0
}

function put([key, text]: [string, string | null]): boolean {
  return succeeds(() => {
    if (text === localStorage.getItem(key)) return
    if (text === null) localStorage.removeItem(key)
    else setText(localStorage, key, text)
  })
}

/** What this page has written under a key since it last saw another tab's text there. */
interface OwnWrites {
  last: string
  /** The texts in whose place it wrote. */
  over: (string | null)[]
}

/** By the keys that are followed; null before the first write. */
const ownWrites = new Map<string, OwnWrites | null>()
const mostFollowed = 20

/**
 * A page sees what other tabs write a moment late, and what it stores meanwhile takes the place of theirs. Answers how
 * to find that out under these keys when the browser tells of another tab's write: with the text from which both tabs
 * went on, or with undefined when nothing was overwritten.
 */
export function followWrites(keys: readonly string[]) {
  for (const key of keys) ownWrites.set(key, null)
  return ({ key, oldValue, newValue }: MissedWrite): string | null | undefined => {
    const own = ownWrites.get(key ?? '')
    if (!own?.over.includes(oldValue) || localStorage.getItem(key!) !== own.last) return undefined
    // Both may have stored the same change.
    if (newValue === own.last) return undefined
    // The other tab may have gone on from there, unseen as well.
    own.over.push(newValue)
    return oldValue
  }
}

export type MissedWrite = Pick<StorageEvent, 'key' | 'oldValue' | 'newValue'>

function setText(storage: Storage | HeldBack, key: string, text: string): void {
  const isFollowed = ownWrites.has(key) && storage === localStorage
  const before = isFollowed ? storage.getItem(key) : null
  storage.setItem(key, text)
  if (!isFollowed) return
  const own = ownWrites.get(key)
  const over = own?.last === before ? own.over : []
  ownWrites.set(key, { last: text, over: [...over, before].slice(-mostFollowed) })
}

function createStore(area: () => Storage | HeldBack): Store {
  const read = (key: string) => attempt(() => area().getItem(key), null)
  const write = (key: string, text: string) => succeeds(() => setText(area(), key, text))
  return {
    read,
    write,
    remove: (key) => succeeds(() => area().removeItem(key)),
    readJson: (key) => attempt<unknown>(() => JSON.parse(read(key) ?? 'null'), null),
    writeJson: (key, value) => attempt(() => write(key, JSON.stringify(value)), false),
    keys() {
      return attempt(() => {
        const storage = area()
        return storage instanceof HeldBack ? storage.keys() : Object.keys(storage)
      }, null)
    },
  }
}

function succeeds(action: () => void): boolean {
  return attempt(() => {
    action()
    return true
  }, false)
}

function attempt<T>(action: () => T, fallback: T): T {
  try {
    return action()
  } catch {
    return fallback
  }
}
