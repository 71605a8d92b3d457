/*
 * Checks the fallback of `copyText` in a real browser: with the permission denied, the text must
 * still arrive on the clipboard, which pasting it into a field proves.
 */
import { expect, onTestFinished, test } from 'vitest'
import { cdp, page, userEvent } from 'vitest/browser'
import { copyText } from './clipboard.ts'

test("copies even if pages are denied the clipboard, and doesn't move the focus", async () => {
  const { targetInfo } = await cdp().send('Target.getTargetInfo')
  const { browserContextId } = targetInfo
  // Registered before the denial, so that a failing test also restores the permissions for later
  // ones.
  onTestFinished(async () => {
    await cdp().send('Browser.resetPermissions', { browserContextId })
  })
  // An empty list denies all permissions, including access to the clipboard.
  await cdp().send('Browser.grantPermissions', { permissions: [], browserContextId })
  document.body.innerHTML = '<button>Copiar</button><textarea></textarea>'
  const button = page.getByRole('button')
  const field = page.getByRole('textbox')
  // Copies inside the click handler, because browsers tie `execCommand('copy')` to a user's
  // action.
  const copied = new Promise((resolve) => {
    button.element().addEventListener('click', () => resolve(copyText('Download: 90\nPing: 7')))
  })
  await button.click()
  expect(await copied).toBe(true)
  // Proves that the clipboard API was really denied, so the copy came from the fallback.
  await expect(navigator.clipboard.writeText('')).rejects.toThrow('permission')
  await expect.element(button).toHaveFocus()
  await field.click()
  await userEvent.paste()
  await expect.element(field).toHaveValue('Download: 90\nPing: 7')
})
