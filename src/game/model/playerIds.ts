/**
 * Accounts and devices are identified by a UUID. Players and operators see a short id made of its first eight digits:
 * `G-1A2B-3C4D` for an account, `D-1A2B-3C4D` for a device.
 */

export function formatPlayerId(id: string, prefix: 'G' | 'D'): string {
  const digits = id.replaceAll('-', '').slice(0, 8).toUpperCase()
  return `${prefix}-${digits.slice(0, 4)}-${digits.slice(4)}`
}

/** Matches a device's short id, in capitals or not. */
export const shortDeviceId = /^D-[0-9a-f]{4}-[0-9a-f]{4}$/i

/**
 * Returns the digits with which the UUID begins, given a short id or the beginning of one. Null for any other text.
 */
export function digitsOfPlayerId(text: string): string | null {
  const [, digits] = /^[gd]-([0-9a-f-]{1,9})$/i.exec(text) ?? []
  return digits?.replaceAll('-', '').toLowerCase() ?? null
}

/** The id that devices without storage send, because they can't keep one of their own. */
export const unknownDevice = '00000000-0000-0000-0000-000000000000'
