/*
 * Checks that a part whose code fails to load closes itself, and loads again when it is next
 * mounted.
 */
import { expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { laterPart } from './panelSlots.tsx'

test('closes a panel whose code cannot be had, and tries again the next time', async () => {
  const load = vi.fn(async () => () => <p>Loja</p>)
  load.mockRejectedValueOnce(new Error('offline'))
  const Shop = laterPart<{ onClose: () => void }>(load)
  const onClose = vi.fn()
  const failed = await render(<Shop onClose={onClose} />)
  await expect.poll(() => onClose.mock.calls.length).toBe(1)
  await failed.unmount()

  const opened = await render(<Shop onClose={onClose} />)
  await expect.element(opened.getByText('Loja')).toBeVisible()
  await render(<Shop onClose={onClose} />)
  // Two loads: the failed one and the retry. The third mount reuses the code, and `onClose` keeps
  // its single call.
  expect([load.mock.calls.length, onClose.mock.calls.length]).toEqual([2, 1])
})
