/*
 * Checks that the report schema accepts a payload with an amount for each entry of `currencies`.
 */
import { expect, test } from 'vitest'
import { isCrmPayload } from '#shell/crmSchema.ts'
import { currencies } from './cost.ts'

test('reports can contain amounts of every currency', () => {
  const amounts = Object.fromEntries(currencies.map((currency) => [currency, 1]))
  expect(isCrmPayload(amounts)).toBe(true)
})
