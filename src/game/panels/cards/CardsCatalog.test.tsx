import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import { loadCustomCards, newCustomCard } from '#game/model/cards/customCards.ts'
import '#shell/theme.css'
import '#game/kit/dialog.css'
import { CardsCatalog } from './CardsCatalog.tsx'

beforeEach(() => page.viewport(390, 700))
afterEach(() => {
  loadCustomCards([])
  vi.restoreAllMocks()
})

const names = () => [...document.querySelectorAll('h3')].map(({ textContent }) => textContent)
const category = (name: string) => page.getByRole('button', { name, exact: true })
/** Returns the card in the middle of the wheel. */
function front(): string | null | undefined {
  const { left, top, width, height } = document.querySelector('ul')!.getBoundingClientRect()
  const card = document.elementFromPoint(left + width / 2, top + height / 2)?.closest('article')
  return card?.querySelector('h3')?.textContent
}
const show = (catalog: React.ReactNode) => render(<div style={{ height: 600 }}>{catalog}</div>)

test('brings a category to the front of the wheel, with its custom cards at the end', async () => {
  loadCustomCards([{ ...newCustomCard('c_operator'), enabled: true }])
  await show(<CardsCatalog />)
  await expect.element(page.getByRole('dialog', { name: 'Cartas' })).toBeVisible()
  expect(document.querySelector('[aria-modal]')).toBeNull()
  await expect.poll(front).toBe('Super Mola')
  // Only cards near the middle are tilted, because a compositing layer for every card would slow down phones.
  expect(document.querySelectorAll('[style*="perspective"]').length).toBeLessThan(8)
  const list = names()
  const defense = list.indexOf('Nova carta') + 1
  expect(defense).toBeGreaterThan(1)

  await category('Defesa').click()
  // The category is marked as selected while the wheel is still turning.
  await expect.element(category('Defesa')).toHaveAttribute('aria-pressed', 'true')
  await expect.poll(front).toBe(list[defense])
  const wheel = document.querySelector('ul')!
  await expect.poll(() => wheel.style.scrollSnapType).toBe('')
  wheel.scrollTo({ top: 0, behavior: 'instant' })
  await expect.element(category('Mobilidade')).toHaveAttribute('aria-pressed', 'true')
  expect(category('Defesa').element().ariaPressed).toBe('false')
})

test("shows a run's cards at the levels they reached", async () => {
  const onClose = vi.fn()
  const screen = await show(
    <CardsCatalog
      levels={{ spring: 2, magnet: 0, unknown: 1 }}
      title="CARTAS DESTA PARTIDA"
      onClose={onClose}
    />,
  )
  expect(names()).toEqual(['Super Mola'])
  expect(document.querySelector('[role="dialog"]')?.ariaModal).toBe('true')
  await expect.element(page.getByRole('img', { name: '2/3' })).toBeVisible()
  await expect.element(page.getByText('Nível 2 ·')).toBeVisible()
  expect(page.getByText(/Nível [13]/).elements()).toEqual([])
  expect(category('Coleta').element()).toBeDisabled()

  await page.getByRole('button', { name: 'Fechar cartas' }).click()
  expect(onClose).toHaveBeenCalledOnce()
  await screen.rerender(<CardsCatalog levels={{}} />)
  await expect.element(page.getByText('Nenhuma carta registrada nesta partida.')).toBeVisible()
  expect(page.getByRole('button', { disabled: true }).elements()).toHaveLength(4)
})
