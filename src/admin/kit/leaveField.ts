/** Not every browser takes the focus out of a field when a button is tapped, and only then its text counts. */
export function leaveField(): void {
  const field = document.activeElement
  if (field instanceof HTMLInputElement) field.blur()
}
