import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { followWrites, localStore, storeAtOnce, storeTogether } from './storage.ts'

const before = { purse: '10', goods: '["cap"]', claim: null }
const after = { purse: '3', goods: '["cap","bow"]', claim: '1' }
const keys = Object.keys(before)
const stored = () => Object.fromEntries(keys.map((key) => [key, localStorage.getItem(key)]))

const failed = () => {
  throw new Error('no')
}

beforeEach(() => {
  localStorage.clear()
  storeTogether(before)
})
afterEach(() => vi.restoreAllMocks())

test('stores texts that belong together, and can take keys away', () => {
  expect([storeTogether(after), stored()]).toEqual([true, after])
  expect([storeTogether(before), stored()]).toEqual([true, before])
  expect(Object.keys(localStorage).sort()).toEqual(['goods', 'purse'])
})

test('puts everything back when a key is refused or the last word is no', () => {
  const write = Storage.prototype.setItem
  for (const refused of [...keys, 'zq:change']) {
    vi.spyOn(Storage.prototype, 'setItem').mockImplementation(function (this: Storage, key, text) {
      if (key === refused) throw new Error('quota')
      write.call(this, key, text)
    })
    expect([storeTogether(after), stored()], refused).toEqual([false, before])
    vi.restoreAllMocks()
  }
  const refuse = () => {
    expect(stored()).toEqual(after)
    throw new Error('no')
  }
  expect([storeTogether(after, refuse), stored()]).toEqual([false, before])
})

test('holds back what an action writes, and stores it together', () => {
  const writes = vi.spyOn(Storage.prototype, 'setItem')
  const seen = storeAtOnce(() => {
    localStore.write('purse', '3')
    localStore.remove('goods')
    expect(storeTogether({ claim: '1', purse: '9' })).toBe(true)
    expect(storeTogether({ claim: null, purse: '0' }, failed)).toBe(false)
    expect([writes.mock.calls, stored()]).toEqual([[], before])
    return [localStore.read('purse'), localStore.read('claim'), localStore.keys()]
  })
  expect(seen).toEqual(['9', '1', ['purse', 'claim']])
  expect(stored()).toEqual({ purse: '9', goods: null, claim: '1' })
  expect(writes.mock.calls[0]![0]).toBe('zq:change')
})

test('tells what took the place of another tab’s text from what was built on it', () => {
  const findCommonText = followWrites(['purse'])
  const hear = (oldValue: string, newValue: string) => findCommonText({ key: 'purse', oldValue, newValue })
  localStore.write('purse', '11')
  storeTogether({ purse: '12' })
  expect([hear('10', '15'), hear('15', '16')]).toEqual(['10', '15'])
  localStorage.setItem('purse', '20')
  expect(hear('12', '20')).toBeUndefined()
  localStore.write('purse', '21')
  expect(hear('12', '20')).toBeUndefined()
})

test('fits a text in once another has shrunk', () => {
  const long = 'x'.repeat(5 * 1024 * 1024 * 0.3)
  localStorage.setItem('shrinks', long)
  const change = { grows: long, shrinks: null }
  expect(storeTogether(change, () => expect(localStorage.getItem('grows')).toBe(long))).toBe(true)
  expect(Object.keys(localStorage)).not.toContain('shrinks')
})

test('changes nothing when storage cannot be read first', () => {
  vi.spyOn(Storage.prototype, 'getItem').mockImplementation(() => {
    throw new Error('denied')
  })
  expect(storeTogether(after)).toBe(false)
  vi.restoreAllMocks()
  expect(stored()).toEqual(before)
})

test.each([
  ['finishes what the page before was writing', { purse: '3' }, after],
  ['leaves alone what was written since', { purse: '4' }, { ...before, purse: '4' }],
])('%s', async (_, written, expected) => {
  const note = JSON.stringify({ before, after })
  for (const [key, text] of Object.entries({ ...written, 'zq:change': note })) localStorage.setItem(key, text)
  const page = `./storage.ts?${written.purse}`
  const { localStore: nextStore }: { localStore: typeof localStore } = await import(/* @vite-ignore */ page)
  expect(nextStore.read('purse')).toBe(expected.purse)
  expect(stored()).toEqual(expected)
  expect(localStorage.getItem('zq:change')).toBeNull()
})
