import { useEffect, useState } from 'react'

/** Debounces a value, such as a search text: returns the latest one that has stayed the same for `ms`. */
export function useDebounced<T>(value: T, ms = 350): T {
  const [debounced, setDebounced] = useState(value)
  useEffect(() => {
    const timer = setTimeout(() => setDebounced(() => value), ms)
    return () => clearTimeout(timer)
  }, [value, ms])
  return debounced
}
