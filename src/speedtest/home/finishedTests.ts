import { type ParsedLocation, useRouter } from '@tanstack/react-router'
import { useEffect, useState } from 'react'
import type { TestTab } from './RunBlock.tsx'
import type { createTestController } from './testController.ts'

/** What comes back with the browser's Back, as from a guide that the result recommends. */
interface FinishedTest {
  controller: ReturnType<typeof createTestController>
  tab: TestTab
}

/** The tests whose pages were left, by the entry of the browser's history that each stands in. */
const left = new Map<string, FinishedTest | undefined>()

const entryOf = ({ state, href }: ParsedLocation) => state.__TSR_key ?? href

/** The finished test of a page that its visitor has come back to. */
export function useReturnedTest(): FinishedTest | undefined {
  const router = useRouter()
  const [test] = useState(() => left.get(entryOf(router.latestLocation)))
  return test
}

/** Keeps a finished test while other pages are shown. */
export function useKeptTest(test: FinishedTest | undefined): void {
  const router = useRouter()
  useEffect(
    () =>
      router.subscribe('onBeforeNavigate', ({ fromLocation, pathChanged }) => {
        if (fromLocation && pathChanged) left.set(entryOf(fromLocation), test)
      }),
    [router, test],
  )
}
