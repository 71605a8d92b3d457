import { useEffect, useRef } from 'react'
import { scrollToElement } from '#shell/kit/scrollToElement.ts'
import { useStageChange } from '#shell/kit/stages.ts'
import { afterLayout, isScrolledPast, keepInPlace } from '#speedtest/home/keepInPlace.ts'

/**
 * Scrolls to what a tool shows at each new `stage`. For visitors who have scrolled past the tool, keeps the text below it
 * in place instead. Returns the tool's ref.
 */
export function useOutcomeInView(stage: unknown, findOutcome: () => Element | null | undefined) {
  const tool = useRef<HTMLDivElement>(null)
  useEffect(() => keepInPlace(tool.current!), [])
  // Read before the page changes: a tool that gets shorter may disappear behind the header.
  const isReadingBelow = tool.current !== null && isScrolledPast(tool.current)
  useStageChange(stage, () => {
    if (!isReadingBelow) afterLayout(() => scrollToElement(findOutcome()))
  })
  return tool
}
