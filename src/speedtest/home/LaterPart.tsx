import { type ComponentType, lazy, type ReactNode, Suspense, useState } from 'react'

/** A component whose code is not in the first page. */
interface PartCode<Props> {
  /** Fetches the code before it is needed. */
  preload: () => Promise<void>
  isHere: () => boolean
  latest: () => ComponentType<Props>
}

export function partCode<Props>(
  load: () => Promise<ComponentType<Props>>,
  /** After a failure, settles once there is reason to try again. The part's placeholder shows until then. */
  untilRetry?: () => Promise<unknown>,
): PartCode<Props> {
  let part: ComponentType<Props> | null = null
  let attempt = nextAttempt()
  async function preload() {
    part = await load()
  }
  function nextAttempt(): ComponentType<Props> {
    return lazy(async () => {
      try {
        const first = preload()
        await (untilRetry ? first.catch(() => untilRetry().then(preload)) : first)
        return { default: part! }
      } catch (error) {
        // A lazy component keeps its failure for good: the next try needs a new one.
        attempt = nextAttempt()
        throw error
      }
    })
  }
  return { preload, isHere: () => part !== null, latest: () => part ?? attempt }
}

/**
 * Shows such a component, fetching its code if need be. When that fails the error boundary around it learns of
 * it, and the next mount tries again.
 */
export function LaterPart<Props extends object>({
  code,
  props,
  placeholder,
}: {
  code: PartCode<Props>
  props: Props
  placeholder?: ReactNode
}) {
  const [Part] = useState(code.latest)
  return (
    <Suspense fallback={placeholder}>
      <Part {...props} />
    </Suspense>
  )
}
