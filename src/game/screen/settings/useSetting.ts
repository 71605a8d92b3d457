import { useEffect, useState } from 'react'
import { settingsEvents } from '#game/model/announce.ts'
import { onWindow } from '#shell/onWindow.ts'

/**
 * Returns the value to show for a setting, and its setter. Shows the player's choice even if it can't be stored, until
 * another device, a backup or another tab changes the stored settings.
 */
export function useSetting<T>(read: () => T): [T, (value: T) => void] {
  const [value, setValue] = useState(read)
  useEffect(() => onWindow(settingsEvents, () => setValue(read())), [read])
  return [value, setValue]
}
