/** Browser storage that never throws: a failed read is null, a failed write is dropped and says false. */
interface Store {
  read(key: string): string | null
  write(key: string, text: string): boolean
  remove(key: string): boolean
  /** The parsed value, or null when the key is absent, unreadable or no JSON. */
  readJson(key: string): unknown
  writeJson(key: string, value: unknown): boolean
}

export const localStore = createStore(() => localStorage)
export const sessionStore = createStore(() => sessionStorage)

/** Whether local storage can be read at all; some browsers refuse it. */
export function canUseLocalStore(): boolean {
  return succeeds(() => localStorage.getItem(''))
}

function createStore(area: () => Storage): Store {
  const read = (key: string) => attempt(() => area().getItem(key), null)
  const write = (key: string, text: string) => succeeds(() => area().setItem(key, text))
  return {
    read,
    write,
    remove: (key) => succeeds(() => area().removeItem(key)),
    readJson: (key) => attempt<unknown>(() => JSON.parse(read(key) ?? 'null'), null),
    writeJson: (key, value) => attempt(() => write(key, JSON.stringify(value)), false),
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
