import { type Locator, userEvent } from 'vitest/browser'

/** Taps a button but leaves the focus in the current field, as some phone browsers do. */
export async function tapWithoutFocus(button: Locator): Promise<void> {
  button.element().addEventListener('mousedown', (event) => event.preventDefault())
  await userEvent.click(button)
}
