import { type RefObject, useEffect, useRef, useState } from 'react'

/** Returns a ref for an element, and whether that element has ever been in view or within `rootMargin` of it. */
export function useInView<T extends Element>(rootMargin = '0px'): [RefObject<T | null>, boolean] {
  const element = useRef<T>(null)
  const [isSeen, setIsSeen] = useState(false)
  useEffect(() => {
    const observer = new IntersectionObserver(
      (changes) => {
        // A busy device may report several changes in one call. The last one is current.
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
