/*
 * Checks that writes to several keys either all stay or are all undone. `buy` changes two existing
 * keys and adds a third, and storage is made to refuse a write, run out of room or fail to be
 * read.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { mustWrite, mustWriteJson, withRollback } from './storage.ts'

beforeEach(() => {
  localStorage.clear()
  localStorage.setItem('purse', '10')
  localStorage.setItem('goods', '["cap"]')
})
afterEach(() => vi.restoreAllMocks())

const keys = ['purse', 'goods', 'claim']

function buy() {
  mustWrite('purse', '3')
  mustWriteJson('goods', ['cap', 'bow'])
  mustWrite('claim', '1')
  return 'bow'
}

test('keeps what a finished action wrote', () => {
  expect(withRollback(keys, buy)).toBe('bow')
  expect(keys.map((key) => localStorage.getItem(key))).toEqual(['3', '["cap","bow"]', '1'])
})

// Refusing `claim` is the hardest case, as two keys have already changed. `claim` had no text
// before, so it must end up absent, not empty.
test.each(keys)('puts every key back when storage refuses %s', (refused) => {
  refuseOnce(refused)
  expect(withRollback(keys, buy)).toBeNull()
  expect(keys.map((key) => localStorage.getItem(key))).toEqual(['10', '["cap"]', null])
})

// Two texts of 70% of the quota can't be stored together. The first attempt to restore `grows
// back` fails while the other text is there; removing that one makes room for the second attempt.
// The order of the keys matters: reversed, one pass would do.
test('puts back a text that fits only after another has shrunk', () => {
  const quota = 5 * 1024 * 1024
  localStorage.clear()
  localStorage.setItem('grows back', 'x'.repeat(quota * 0.7))
  const result = withRollback(['grows back', 'shrinks back'], () => {
    mustWrite('grows back', '')
    mustWrite('shrinks back', 'y'.repeat(quota * 0.7))
    throw new Error('too late')
  })
  expect(result).toBeNull()
  expect(localStorage.getItem('grows back')).toHaveLength(quota * 0.7)
  expect(localStorage.getItem('shrinks back')).toBeNull()
})

test('leaves storage alone when it cannot be read first', () => {
  vi.spyOn(Storage.prototype, 'getItem').mockImplementation(() => {
    throw new Error('denied')
  })
  const action = vi.fn()
  expect(withRollback(keys, action)).toBeNull()
  expect(action).not.toHaveBeenCalled()
})

/**
 * Refuses only the first write to the key, so that the rollback can write to it again. `this` is
 * passed on because the real `setItem` needs its storage object.
 */
function refuseOnce(refused: string) {
  const write = Storage.prototype.setItem
  let done = false
  vi.spyOn(Storage.prototype, 'setItem').mockImplementation(function (this: Storage, key, text) {
    if (key === refused && !done) {
      done = true
      throw new Error('quota')
    }
    write.call(this, key, text)
  })
}
