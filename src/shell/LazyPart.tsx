import { type ComponentType, type ReactNode, useEffect, useState } from 'react'
import { handleLoadFailure } from './missingCode.ts'
import { createObservable, type Observable } from './observable.ts'
import { useObservable } from './useObservable.ts'

/** A component whose code isn't part of the first download. `view()` is null until `fetch()` has loaded it. */
interface LazyCode<Props> extends Observable<ComponentType<Props> | null> {
  fetch: () => Promise<void>
}

export function lazyCode<Props>(load: () => Promise<ComponentType<Props>>): LazyCode<Props> {
  const { view, subscribe, set } = createObservable<ComponentType<Props> | null>(null)
  return { view, subscribe, fetch: async () => set(await load()) }
}

/** Shows a component as soon as its code has been fetched. */
export function LazyPart<Props extends object>({
  code,
  props,
  placeholder,
  renderFailure,
}: {
  code: LazyCode<Props>
  props: Props
  placeholder?: ReactNode
  /**
   * Renders an error message if the code can't be loaded. By default, the error goes to the surrounding error boundary,
   * and the next mount tries again.
   */
  renderFailure?: (retry: () => void) => ReactNode
}) {
  const Part = useObservable(code)
  const [error, setError] = useState<unknown>(null)
  useEffect(() => {
    if (code.view() || error) return
    code.fetch().catch((failure) => {
      void handleLoadFailure(code, failure)
      setError(failure)
    })
  }, [code, error])
  if (Part) return <Part {...props} />
  if (!error) return placeholder
  if (!renderFailure) throw error
  return renderFailure(() => setError(null))
}
