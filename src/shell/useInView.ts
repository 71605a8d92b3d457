import { type RefObject, useEffect, useRef, useState } from 'react'

/** Becomes true when the element first comes into view, or as near to it as the margin says. */
export function useInView<T extends Element>(rootMargin = '0px'): [RefObject<T | null>, boolean] {
  const element = useRef<T>(null)
  const [isSeen, setIsSeen] = useState(false)
  useEffect(() => {
    const observer = new IntersectionObserver(
      (changes) => {
        // A busy device tells of several changes at once.
        if (!changes.at(-1)!.isIntersecting) return
        observer.disconnect()
        setIsSeen(true)
      },
      { rootMargin },
    )
    observer.observe(element.current!)
    return () => observer.disconnect()
  }, [rootMargin])
  return [element, isSeen]
}
