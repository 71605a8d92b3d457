import { useState } from 'react'
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import '#shell/theme.css'
import { Dialog } from './Dialog.tsx'
import { FaqList } from './FaqList.tsx'

test('questions open and close independently', async () => {
  await render(
    <FaqList
      items={[
        { q: 'Um?', a: 'Sim' },
        { q: 'Dois?', a: 'Não' },
      ]}
    />,
  )
  const [first, second] = [
    page.getByRole('button', { name: 'Um?' }),
    page.getByRole('button', { name: 'Dois?' }),
  ]
  await first.click()
  await second.click()
  await expect.element(page.getByText('Sim')).toBeVisible()
  await expect.element(page.getByText('Não')).toBeVisible()
  await first.click()
  await expect.element(page.getByText('Sim')).not.toBeVisible()
  await expect.element(second).toHaveAttribute('aria-expanded', 'true')
})

test('a dialog takes the focus, has a name and a description, and closes on Escape', async () => {
  await render(<PageWithDialog />)
  await page.getByRole('button', { name: 'Abrir' }).click()
  const dialog = page.getByRole('dialog', { name: 'Apagar?' })
  await expect.element(dialog).toHaveAccessibleDescription('Não volta.')
  await expect.poll(() => dialog.element().contains(document.activeElement)).toBe(true)
  await userEvent.keyboard('{Escape}')
  await expect.element(dialog).not.toBeInTheDocument()
  await expect.element(page.getByRole('button', { name: 'Abrir' })).toHaveFocus()
})

function PageWithDialog() {
  const [open, setOpen] = useState(false)
  return (
    <>
      <button type="button" onClick={() => setOpen(true)}>
        Abrir
      </button>
      <Dialog open={open} onClose={() => setOpen(false)} title="Apagar?" description="Não volta.">
        <button type="button">Apagar</button>
      </Dialog>
    </>
  )
}
