/** Copies the text. Resolves with whether that worked. */
export async function copyText(text: string): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text)
    return true
  } catch (error) {
    // Over plain HTTP, there is no `navigator.clipboard`, which causes a `TypeError`.
    return ['NotAllowedError', 'TypeError'].includes((error as Error).name) && copyByCommand(text)
  }
}

/** Copies with the old `execCommand`, for web views that deny pages the clipboard API. */
function copyByCommand(text: string): boolean {
  const setText = (event: ClipboardEvent) => {
    event.clipboardData?.setData('text/plain', text)
    event.preventDefault()
  }
  // Setting the text in the `copy` event needs no selection, so the focus and the scroll position don't change.
  document.addEventListener('copy', setText)
  const isCopied = document.execCommand('copy')
  document.removeEventListener('copy', setText)
  return isCopied
}
