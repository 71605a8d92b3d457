import { type ParsedLocation, useRouter } from '@tanstack/react-router'
import { useEffect, useState } from 'react'
import type { TestTab } from './RunBlock.tsx'
import type { createTestController } from './testController.ts'

/** What the browser's Back button restores, e.g. after reading a guide that the result recommends. */
interface FinishedTest {
  controller: ReturnType<typeof createTestController>
  tab: TestTab
}

/** Finished tests whose pages the visitor has left, by their entry in the browser's history. */
const left = new Map<string, FinishedTest | undefined>()

const entryOf = ({ state, href }: ParsedLocation) => state.__TSR_key ?? href

/** Returns the finished test if the visitor has come back to its page. */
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
