import { useEffect, useState } from 'react'

/** Debounces a value, such as a search text: returns the latest one that has stayed the same for `ms`. */
export function useSettled<T>(value: T, ms = 350): T {
  const [settled, setSettled] = useState(value)
  useEffect(() => {
    const timer = setTimeout(() => setSettled(() => value), ms)
    return () => clearTimeout(timer)
  }, [value, ms])
  return settled
}
