/** Excludes I, O, 0 and 1, which are easily confused. */
const alphabet = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789'
const group = `[${alphabet}]{4}`
export const BACKUP_CODE_PATTERN = new RegExp(`^${group}-${group}-${group}$`)

/** The maximum length of each stored string in a backup, in characters. */
export const maxBackupTextLength = 59_999

/** Converts a typed code to its standard form, with capitals and hyphens. */
export function normalizeBackupCode(text: string): string {
  const letters = text
    .toUpperCase()
    .replace(/[^A-Z0-9]/g, '')
    .replace(/[I1]/g, 'L')
  return letters.length === 12 ? letters.replace(/(.{4})(.{4})/, '$1-$2-') : letters
}

/** Returns random letters and digits, for a new code or secret. */
export function randomBackupText(length: number): string {
  const bytes = crypto.getRandomValues(new Uint8Array(length))
  return Array.from(bytes, (byte) => alphabet[byte % alphabet.length]).join('')
}
