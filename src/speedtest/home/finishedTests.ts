import { type ParsedLocation, useRouter } from '@tanstack/react-router'
import { useEffect, useState } from 'react'
import type { TestTab } from './RunBlock.tsx'
import type { createTestController } from './testController.ts'

/** A finished test that is shown again when the visitor returns with the browser's Back button, e.g. from a guide. */
interface FinishedTest {
  controller: ReturnType<typeof createTestController>
  tab: TestTab
}

/** Finished tests on pages that the visitor has left, keyed by browser history entry. */
const storedTests = new Map<string, FinishedTest | undefined>()

const entryOf = ({ state, href }: ParsedLocation) => state.__TSR_key ?? href

/** Returns this page's finished test if the visitor has come back to it. */
export function useRestoredTest(): FinishedTest | undefined {
  const router = useRouter()
  const [test] = useState(() => storedTests.get(entryOf(router.latestLocation)))
  return test
}

export function useStoreTestOnLeave(test: FinishedTest | undefined): void {
  const router = useRouter()
  useEffect(
    () =>
      router.subscribe('onBeforeNavigate', ({ fromLocation, pathChanged }) => {
        if (fromLocation && pathChanged) storedTests.set(entryOf(fromLocation), test)
      }),
    [router, test],
  )
}
