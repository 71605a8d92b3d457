import { afterEach, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { Switch } from '#admin/kit/Switch.tsx'
import { useTicketAlerts } from './useTicketAlerts.ts'

afterEach(() => {
  vi.restoreAllMocks()
  localStorage.clear()
})

function Alerts() {
  const { enabled, toggle } = useTicketAlerts()
  return <Switch label="Som" checked={enabled} onChange={toggle} />
}

test('beeps once for a new ticket, and for nothing else', async () => {
  let open = ['a']
  const fetchSpy = vi
    .spyOn(window, 'fetch')
    .mockImplementation(async () => Response.json(open.map((id) => ({ id }))))
  const beep = vi.spyOn(OscillatorNode.prototype, 'start')
  const screen = await render(<Alerts />)
  const press = () => userEvent.click(screen.getByRole('switch', { name: 'Som' }))
  /**
   * Sets the open tickets, and resolves with the total number of beeps once they have been checked. Waits for a second
   * check to start, because that happens only after the first has ended.
   */
  const beepsAfter = async (...ids: string[]) => {
    open = ids
    for (const _ of ['first', 'second']) {
      const before = fetchSpy.mock.calls.length
      const returnToPage = () => {
        document.dispatchEvent(new Event('visibilitychange'))
        return fetchSpy.mock.calls.length
      }
      await expect.poll(returnToPage).toBeGreaterThan(before)
    }
    return beep.mock.calls.length
  }
  await press()
  expect(await beepsAfter('a')).toBe(0)
  expect(await beepsAfter('a', 'b')).toBe(1)
  expect(await beepsAfter('b')).toBe(1)
  // Switch the alerts off and on again, after which all current tickets count as known.
  await press()
  open = ['b', 'c']
  await press()
  expect(await beepsAfter('b', 'c')).toBe(1)
  expect(await beepsAfter('d')).toBe(2)
})
