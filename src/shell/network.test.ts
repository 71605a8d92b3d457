import { expect, test } from 'vitest'
import { isNetworkError, withTimeout } from './network.ts'

test.each([
  [new TypeError('x'), true],
  [{ status: 0 }, true],
  [new Error('Failed to FETCH'), true],
  [Object.assign(new Error('permission denied'), { status: 500 }), false],
  [undefined, false],
])('%o is a network failure: %s', (error, expected) => {
  expect(isNetworkError(error)).toBe(expected)
})

test('a timeout counts as a network failure', async () => {
  const error = await withTimeout(new Promise(() => {}), 1).catch((reason) => reason)
  expect(isNetworkError(error)).toBe(true)
  await expect(withTimeout(Promise.resolve(5), 50)).resolves.toBe(5)
})
