import { useEffect, useState } from 'react'
import { settingsEvents } from '#game/model/announce.ts'
import { onWindow } from '#shell/onWindow.ts'

/**
 * A setting as its control shows it: what was chosen there, even where nothing can be stored, until another device, a
 * backup or another tab stores it anew.
 */
export function useSetting<T>(read: () => T): [T, (value: T) => void] {
  const [value, setValue] = useState(read)
  useEffect(() => onWindow(settingsEvents, () => setValue(read())), [read])
  return [value, setValue]
}
