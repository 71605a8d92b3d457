import { useEffect, useState } from 'react'

const delayMs = 350

/** Debounces a value, such as a search text: returns the latest one that has stayed the same for a moment. */
export function useDebounced<T>(value: T): T {
  const [debounced, setDebounced] = useState(value)
  useEffect(() => {
    const timer = setTimeout(() => setDebounced(() => value), delayMs)
    return () => clearTimeout(timer)
  }, [value])
  return debounced
}
