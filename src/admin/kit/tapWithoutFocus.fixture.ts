import { type Locator, userEvent } from 'vitest/browser'

/** As on phones whose browser leaves the focus in the field where somebody was typing. */
export async function tapWithoutFocus(button: Locator): Promise<void> {
  button.element().addEventListener('mousedown', (event) => event.preventDefault())
  await userEvent.click(button)
}
