/** Answers whether the text is on the clipboard now. Browsers refuse it on pages without https. */
export async function copyText(text: string): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text)
    return true
  } catch (error) {
    return (error as Error).name === 'NotAllowedError' && copyByCommand(text)
  }
}

/** The old way. Other apps' own views on Android refuse the new one to every page. */
function copyByCommand(text: string): boolean {
  const give = (event: ClipboardEvent) => {
    event.clipboardData?.setData('text/plain', text)
    event.preventDefault()
  }
  // Nothing has to be selected for it, so that the focus and the page stay where they are.
  document.addEventListener('copy', give)
  const isCopied = document.execCommand('copy')
  document.removeEventListener('copy', give)
  return isCopied
}
