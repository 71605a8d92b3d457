import { useEffect, useState } from 'react'

/** Returns the latest value that has stayed the same for `ms`, for instance a search text once the typing stops. */
export function useSettled<T>(value: T, ms = 350): T {
  const [settled, setSettled] = useState(value)
  useEffect(() => {
    const timer = setTimeout(() => setSettled(() => value), ms)
    return () => clearTimeout(timer)
  }, [value, ms])
  return settled
}
