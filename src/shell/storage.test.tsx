import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { fillStorage } from './fullStorage.fixture.ts'
import { afterCommit, localStore, transaction } from './storage.ts'
import { createOverwriteDetector } from './storageOverwrites.ts'

const before = { purse: '10', goods: '["cap"]', claim: null }
const after = { purse: '3', goods: '["cap","bow"]', claim: '1' }
const keys = Object.keys(before)
const stored = () => Object.fromEntries(keys.map((key) => [key, localStorage.getItem(key)]))

type Texts = Readonly<Record<string, string | null>>
const put = (texts: Texts) => {
  for (const [key, text] of Object.entries(texts)) {
    if (text === null) localStore.remove(key)
    else localStore.write(key, text)
  }
}
const store = (texts: Texts) => transaction(() => put(texts))
const refuse = (refused: string) => {
  const write = Storage.prototype.setItem
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(function (this: Storage, key, text) {
    if (key === refused) throw new Error('quota')
    write.call(this, key, text)
  })
}

beforeEach(() => {
  localStorage.clear()
  put(before)
})
afterEach(() => vi.restoreAllMocks())

test('stores several keys in one transaction, and can remove keys', () => {
  expect([store(after), stored()]).toEqual([true, after])
  expect([store(before), stored()]).toEqual([true, before])
  expect(Object.keys(localStorage).sort()).toEqual(['goods', 'purse'])
})

test('undoes a change if a key is refused, but not if only the journal is', () => {
  const acted = vi.fn()
  const change = () => {
    put(after)
    afterCommit(acted)
  }
  for (const refused of keys) {
    refuse(refused)
    expect([transaction(change), stored()], refused).toEqual([false, before])
    vi.restoreAllMocks()
  }
  expect(acted).not.toHaveBeenCalled()
  refuse('zq:change')
  expect([transaction(change), stored(), acted.mock.calls.length]).toEqual([true, after, 1])
})

test('writes nothing until the transaction ends, and drops its writes if it throws', () => {
  const writes = vi.spyOn(Storage.prototype, 'setItem')
  const announced: unknown[] = []
  const announce = (what: string) => afterCommit(() => announced.push([what, localStorage.getItem('purse')]))
  const fail = () => {
    put({ claim: null, purse: '0' })
    announce('lost')
    throw new Error('no')
  }
  transaction(() => {
    put({ purse: '3', goods: null })
    announce('outer')
    expect(store({ claim: '1', purse: '9' })).toBe(true)
    expect(() => transaction(fail)).toThrow('no')
    expect(localStore.keys()).toEqual(['purse', 'claim'])
    expect([localStore.read('purse'), writes.mock.calls, stored(), announced]).toEqual(['9', [], before, []])
  })
  expect([stored(), announced]).toEqual([{ purse: '9', goods: null, claim: '1' }, [['outer', '9']]])
  expect(writes.mock.calls[0]![0]).toBe('zq:change')
  expect(() => transaction(fail)).toThrow('no')
  expect(localStorage.getItem('purse')).toBe('9')
})

test('distinguishes between overwriting another tab’s value and building on it', () => {
  const findCommonText = createOverwriteDetector(['purse'])
  const findBase = (oldValue: string, newValue: string) =>
    findCommonText({ key: 'purse', oldValue, newValue })
  localStore.write('purse', '11')
  store({ purse: '12' })
  expect([findBase('10', '15'), findBase('15', '16')]).toEqual(['10', '15'])
  localStorage.setItem('purse', '20')
  expect(findBase('12', '20')).toBeUndefined()
  localStore.write('purse', '21')
  expect(findBase('12', '20')).toBeUndefined()
})

test('stores a value that fits only after another has shrunk', () => {
  const long = 'x'.repeat(5 * 1024 * 1024 * 0.3)
  localStorage.setItem('shrinks', long)
  expect(store({ grows: long, shrinks: null })).toBe(true)
  expect([localStorage.getItem('grows')?.length, localStorage.getItem('shrinks')]).toEqual([
    long.length,
    null,
  ])
})

test('stores a change even if there is no room for the journal, and removes keys early only if necessary', () => {
  const text = 'x'.repeat(1000)
  fillStorage(1500)
  expect(store({ purse: text, goods: 'none' })).toBe(true)
  fillStorage(3000)
  put({ useless: text, precious: text })
  fillStorage(0)
  const written: string[] = []
  const [write, remove] = [Storage.prototype.setItem, Storage.prototype.removeItem]
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(function (this: Storage, key, value) {
    write.call(this, key, value)
    written.push(key)
  })
  vi.spyOn(Storage.prototype, 'removeItem').mockImplementation(function (this: Storage, key) {
    remove.call(this, key)
    written.push(`no ${key}`)
  })
  expect(store({ useless: null, precious: null, unsent: 'x'.repeat(900) })).toBe(true)
  expect(written.filter((key) => !key.includes('zq:'))).toEqual(['no useless', 'unsent', 'no precious'])
  expect(store({ goods: null, claim: 'x'.repeat(3_000_000) })).toBe(false)
  expect(localStorage.getItem('goods')).toBe('none')
})

test('changes nothing if storage cannot be read', () => {
  vi.spyOn(Storage.prototype, 'getItem').mockImplementation(() => {
    throw new Error('denied')
  })
  expect(store(after)).toBe(false)
  vi.restoreAllMocks()
  expect(stored()).toEqual(before)
})

test.each<[name: string, written: Texts, expected: Texts, refused?: string]>([
  ['finishes what an earlier page was writing', { purse: '3' }, after],
  ['undoes what an earlier page was writing if storage refuses the rest', { purse: '3' }, before, 'goods'],
  ['keeps what was written later', { purse: '4' }, { ...before, purse: '4' }],
])('%s', async (name, written, expected, refused = '') => {
  const note = JSON.stringify({ before, after })
  for (const [key, text] of Object.entries({ ...written, 'zq:change': note }))
    localStorage.setItem(key, text!)
  refuse(refused)
  const page = `./storageJournal.ts?${name}`
  const { openLocalStorage }: { openLocalStorage: () => Storage } = await import(/* @vite-ignore */ page)
  expect(openLocalStorage().getItem('purse')).toBe(expected.purse)
  expect(stored()).toEqual(expected)
  expect(localStorage.getItem('zq:change')).toBeNull()
})
