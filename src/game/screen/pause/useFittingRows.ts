import { type RefObject, useLayoutEffect, useState } from 'react'
import { clamp } from '#game/model/numbers.ts'

const rowHeight = 44
const defaultRows = 4
const maxRows = 12

/** Returns how many goals fit on the pause screen next to its other contents. */
export function useFittingRows(panel: RefObject<HTMLElement | null>): number {
  const [rows, setRows] = useState(defaultRows)
  useLayoutEffect(() => {
    const element = panel.current
    const screen = element?.parentElement?.closest<HTMLElement>('.zorbo-pause-screen')
    if (!element || !screen) return
    const siblings = [...element.parentElement!.children].filter((child) => child !== element)
    const [run, goals, achievements] = element.children
    const measured = [...siblings, run!, achievements!]

    const count = () => {
      const { paddingTop, paddingBottom } = getComputedStyle(screen)
      const available = screen.clientHeight - Number.parseFloat(paddingTop) - Number.parseFloat(paddingBottom)
      const heights = [...measured, goals!.firstElementChild!].map(
        (part) => part.getBoundingClientRect().height,
      )
      // The gaps between the panel's sections, and those between the panel and its siblings.
      const gaps = 16 + 6 + 16 + 8 * siblings.length
      const used = heights.reduce((sum, height) => sum + height, gaps)
      setRows(clamp(Math.floor((available - used) / rowHeight), 1, maxRows))
    }
    count()
    const observer = new ResizeObserver(count)
    for (const part of [screen, ...measured]) observer.observe(part)
    return () => observer.disconnect()
    // Runs after every render, because another element may have replaced one beside the panel.
  })
  return rows
}
