import { type RefObject, useLayoutEffect, useRef } from 'react'
import { CarouselRow } from './CarouselRow.ts'
import type { CarouselDepth } from './carouselDepth.ts'
import './carousel.css'

/**
 * Turns a `zorbo-carousel` element that contains buttons into a carousel. Measures the buttons again when `tiles`
 * changes.
 */
export function useCarousel(
  list: RefObject<HTMLElement | null>,
  depth: CarouselDepth,
  tiles: string,
): RefObject<CarouselRow | null> {
  const row = useRef<CarouselRow>(null)
  useLayoutEffect(() => {
    const carousel = new CarouselRow(list.current!, depth)
    row.current = carousel
    return () => carousel.close()
  }, [list, depth])
  // biome-ignore lint/correctness/useExhaustiveDependencies: `measure` reads the tiles from the page
  useLayoutEffect(() => row.current?.measure(), [tiles])
  return row
}
