import { Activity, type ReactNode, StrictMode, useState } from 'react'
import { expect, test } from 'vitest'
import { page, userEvent } from 'vitest/browser'
import { render } from 'vitest-browser-react'
import '#shell/theme.css'
import { Dialog } from './Dialog.tsx'

const button = (name: string) => page.getByRole('button', { name })
const dialog = (name: string) => page.getByRole('dialog', { name })

/** A button that opens a dialog with the same name. */
function Opener({ name, children }: { name: string; children?: ReactNode }) {
  const [isOpen, setIsOpen] = useState(false)
  return (
    <>
      <button type="button" onClick={() => setIsOpen(true)}>
        {name}
      </button>
      {isOpen && (
        <Dialog title={name} className="max-w-40" onClose={() => setIsOpen(false)}>
          {children}
        </Dialog>
      )}
    </>
  )
}

test('Escape or a click outside closes only the topmost dialog, and restores the focus', async () => {
  await render(
    // As in the app: during development, React then opens each dialog, closes it and opens it again.
    <StrictMode>
      <Opener name="Prêmio">
        <input aria-label="Buscar" />
        <Opener name="Zoom" />
      </Opener>
    </StrictMode>,
  )
  const search = page.getByRole('textbox', { name: 'Buscar' })
  for (const close of [
    () => userEvent.keyboard('{Escape}'),
    () => userEvent.click(document.documentElement, { position: { x: 5, y: 5 }, force: true }),
  ]) {
    await button('Prêmio').click()
    await expect.element(search).toHaveFocus()
    await button('Zoom').click()
    await expect.element(dialog('Zoom')).toBeVisible()
    await close()
    await expect.element(dialog('Zoom')).not.toBeInTheDocument()
    await expect.element(button('Zoom')).toHaveFocus()
    await close()
    await expect.element(dialog('Prêmio')).not.toBeInTheDocument()
    await expect.element(button('Prêmio')).toHaveFocus()
  }
})

test('a dialog that is hidden with the panel doesn’t block the page, and returns with the panel', async () => {
  const panel = (mode: 'visible' | 'hidden') => (
    <>
      <button type="button">Entrar</button>
      <Activity mode={mode}>
        <Opener name="Prêmio" />
      </Activity>
    </>
  )
  const screen = await render(panel('visible'))
  await button('Prêmio').click()
  await expect.element(dialog('Prêmio')).toBeVisible()
  await screen.rerender(panel('hidden'))
  await button('Entrar').click()
  await screen.rerender(panel('visible'))
  await expect.element(dialog('Prêmio')).toBeVisible()
})
