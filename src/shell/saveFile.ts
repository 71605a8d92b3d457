/** Saves a file to the visitor's downloads. */
export function saveFile(file: File): void {
  const link = document.createElement('a')
  link.href = URL.createObjectURL(file)
  link.download = file.name
  link.click()
  // Free the file's memory after 10 seconds, when the download has begun.
  setTimeout(() => URL.revokeObjectURL(link.href), 10_000)
}
