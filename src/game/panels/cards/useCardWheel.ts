import { type RefObject, useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react'
import type { CardCategory } from '#game/model/cards/cards.data.ts'
import type { CardDef } from '#game/model/cards/cards.ts'
import { clamp } from '#game/model/numbers.ts'

/** Browsers may stop a jump without firing `scrollend`. After this timeout, the jump counts as ended. */
const jumpTimeoutMs = 900

/**
 * Turns a scrolling list of cards into a wheel. Returns a ref for the list, the category at the front, and a function
 * that jumps to a category.
 */
export function useCardWheel(cards: readonly CardDef[]): {
  wheel: RefObject<HTMLUListElement | null>
  current: CardCategory | undefined
  jumpTo: (category: CardCategory) => void
} {
  const wheel = useRef<HTMLUListElement>(null)
  const [front, setFront] = useState(0)
  const [destination, setDestination] = useState<CardCategory | null>(null)
  const endJump = useRef(() => {})
  const count = cards.length
  const listed = useRef(cards)
  useLayoutEffect(() => {
    listed.current = cards
  })

  useLayoutEffect(() => {
    const list = wheel.current
    if (!list || count === 0) return
    const turn = () => {
      frame = 0
      const next = tiltCards(list)
      // Changes the state only if the category has changed, because every render draws all the cards.
      setFront((front) => (listed.current[front]?.cat === listed.current[next]?.cat ? front : next))
    }
    const schedule = () => {
      frame ||= requestAnimationFrame(turn)
    }
    let frame = 0
    list.scrollTop = offsetOf(list, 0)
    turn()
    list.addEventListener('scroll', schedule, { passive: true })
    const sizes = new ResizeObserver(schedule)
    sizes.observe(list)
    return () => {
      cancelAnimationFrame(frame)
      sizes.disconnect()
      list.removeEventListener('scroll', schedule)
    }
  }, [count])
  useEffect(() => () => endJump.current(), [])

  const jumpTo = useCallback(
    (category: CardCategory) => {
      const list = wheel.current
      const index = cards.findIndex(({ cat }) => cat === category)
      if (!list || index < 0) return
      endJump.current()
      setDestination(category)
      // Disable scroll snapping during the animation. Otherwise, it would pull the list back to the previous card.
      list.style.scrollSnapType = 'none'
      const isStill = matchMedia('(prefers-reduced-motion: reduce)').matches
      list.scrollTo({ top: offsetOf(list, index), behavior: isStill ? 'instant' : 'smooth' })

      const end = () => {
        clearTimeout(timer)
        list.removeEventListener('scrollend', end)
        list.style.scrollSnapType = ''
        endJump.current = () => {}
        setDestination(null)
      }
      const timer = setTimeout(end, jumpTimeoutMs)
      list.addEventListener('scrollend', end)
      endJump.current = end
    },
    [cards],
  )
  return { wheel, current: destination ?? cards[front]?.cat, jumpTo }
}

/** Returns the scroll position at which the card is in the middle. */
function offsetOf(list: HTMLElement, index: number): number {
  const { offsetTop, offsetHeight } = list.children[index] as HTMLElement
  return Math.max(0, offsetTop + offsetHeight / 2 - list.clientHeight / 2)
}

/** Tilts the cards by their distance from the middle. Returns the index of the closest one. */
function tiltCards(list: HTMLElement): number {
  const { clientHeight } = list
  const middle = list.scrollTop + clientHeight / 2
  const places = Array.from(list.children as HTMLCollectionOf<HTMLElement>, (item) => {
    const height = item.offsetHeight || 1
    return { item, height, distance: (item.offsetTop + item.offsetHeight / 2 - middle) / height }
  })
  let front = 0
  for (const [index, { item, height, distance }] of places.entries()) {
    if (Math.abs(distance) < Math.abs(places[front]!.distance)) front = index
    item.style.zIndex = String(100 - Math.round(10 * Math.abs(distance)))
    // Transforms the card instead of the list item, because a transform would move the item's snap position.
    const { style } = item.firstElementChild as HTMLElement
    // Doesn't tilt cards outside the view: each tilted card needs a compositing layer, and dozens slow down phones.
    if (Math.abs(distance) * height > clientHeight / 2 + height) {
      style.transform = 'scale(1)'
      continue
    }
    const degrees = clamp(22 * 1.6 * distance, -80, 80)
    const depth = Math.cos((degrees * Math.PI) / 180)
    style.transform = `perspective(800px) translateZ(${1.3 * height * (depth - 1)}px) rotateX(${-degrees}deg)`
    style.opacity = String(Math.max(0.15, 1.1 * depth - 0.1))
  }
  return front
}
