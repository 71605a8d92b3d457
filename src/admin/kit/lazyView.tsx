import type { ComponentType } from 'react'
import { LazyPart, lazyCode } from '#shell/LazyPart.tsx'

/** Creates a component whose code is fetched when it is first shown. */
export function lazyView<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
): ComponentType<Props> {
  const code = lazyCode(load)
  // biome-ignore lint/correctness/noComponentHookFactories: called once per component, at module level
  return function LazyView(props: Props) {
    return <LazyPart code={code} props={props} placeholder={<div className="min-h-[50vh]" />} />
  }
}
