/*
 * Checks how lazy panels load, fail and retry in a browser, with one mocked loader shared by both
 * tests.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { markTestRunning } from '#shell/testRunning.ts'
import { lazyPanel, prefetchPanels } from './lazyPanel.tsx'

/**
 * Nothing can abort this signal, since its controller isn't kept.
 */
const { signal } = new AbortController()
const load = vi.fn(async () => () => <p>A loja</p>)
// Clears the recorded calls but keeps the implementation, so each test counts from zero.
afterEach(() => load.mockClear())

test('says when the code of a dialog cannot be loaded, and tries again', async () => {
  const Shop = lazyPanel<{ onClose: () => void }>(load)
  load.mockRejectedValueOnce(new Error('offline'))
  const onClose = vi.fn()
  await render(<Shop onClose={onClose} />)
  await expect.element(page.getByRole('dialog', { name: 'Não foi possível abrir' })).toBeVisible()
  await page.getByRole('button', { name: 'Tentar de novo' }).click()
  await expect.element(page.getByText('A loja')).toBeVisible()
  expect([load.mock.calls.length, onClose.mock.calls.length]).toEqual([2, 0])
})

test('prefetches, but not during a speed test, and shows a panel once its code has loaded', async () => {
  const Pill = lazyPanel<object>(load)
  load.mockRejectedValueOnce(new Error('offline'))
  await render(<Pill />)
  await expect.poll(() => load.mock.calls.length).toBe(1)
  // `Pill` gets no `onClose`, so its failure stays silent.
  expect(document.querySelector('[role="dialog"]')).toBeNull()

  const endTest = markTestRunning()
  const fetching = prefetchPanels(signal)
  // Gives an unwanted fetch time to start; the one call so far is the failed one.
  await new Promise((resolve) => setTimeout(resolve))
  expect(load).toHaveBeenCalledOnce()
  endTest()
  await fetching
  await expect.element(page.getByText('A loja')).toBeVisible()
  // The code is there by now, so this adds no third call.
  await prefetchPanels(signal)
  expect(load).toHaveBeenCalledTimes(2)
})
