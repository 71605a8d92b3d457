import { useEffect, useState } from 'react'
import { settingsEvents } from '#game/model/announce.ts'
import { onWindow } from '#shell/onWindow.ts'

/**
 * Returns the value that a setting's control shows, and a function to change it. The new value shows even if it can't
 * be stored, until another device, a backup or another tab stores a different one.
 */
export function useSetting<T>(read: () => T): [T, (value: T) => void] {
  const [value, setValue] = useState(read)
  useEffect(() => onWindow(settingsEvents, () => setValue(read())), [read])
  return [value, setValue]
}
