import { expect, test, vi } from 'vitest'
import { render } from 'vitest-browser-react'
import { StartLauncher } from './StartLauncher.tsx'

test('two quick presses start one test, and one that fails immediately can be started again', async () => {
  const onStart = vi.fn()
  const screen = await render(<StartLauncher label="START TEST" onStart={onStart} />)
  const button = screen.getByRole('button', { name: 'START TEST' }).element() as HTMLButtonElement
  button.click()
  button.click()
  await expect.poll(() => onStart.mock.calls.length).toBe(1)
  await expect.poll(() => button.disabled).toBe(false)
  button.click()
  await expect.poll(() => onStart.mock.calls.length).toBe(2)
})
