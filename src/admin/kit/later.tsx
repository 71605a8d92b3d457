import type { ComponentType } from 'react'
import { LaterPart, laterCode } from '#shell/LaterPart.tsx'

/** A part of the panel whose code is fetched when it is first opened. */
export function later<Props extends object>(load: () => Promise<ComponentType<Props>>): ComponentType<Props> {
  const code = laterCode(load)
  // biome-ignore lint/correctness/noComponentHookFactories: one component a part, made where it is named
  return function LaterPanelPart(props: Props) {
    return <LaterPart code={code} props={props} placeholder={<div className="min-h-[50vh]" />} />
  }
}
