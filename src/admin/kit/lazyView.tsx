import type { ComponentType } from 'react'
import { LazyPart, lazyCode } from '#shell/LazyPart.tsx'

/** A part of the panel whose code is fetched when it is first opened. */
export function lazyView<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
): ComponentType<Props> {
  const code = lazyCode(load)
  // biome-ignore lint/correctness/noComponentHookFactories: one component a part, made where it is named
  return function LazyView(props: Props) {
    return <LazyPart code={code} props={props} placeholder={<div className="min-h-[50vh]" />} />
  }
}
