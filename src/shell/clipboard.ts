/** Answers whether the text is on the clipboard now. Browsers refuse it on pages without https, and to those who say no. */
export async function copyText(text: string): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text)
    return true
  } catch {
    return false
  }
}
