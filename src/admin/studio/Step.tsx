import type { ComponentProps, ReactNode } from 'react'
import { Button } from '#shell/kit/Button.tsx'

/** A step of an editor: a heading and its controls. */
export function Step({ title, hint, children }: { title: string; hint?: string; children: ReactNode }) {
  return (
    <section className="rounded-2xl border bg-card p-4">
      <h3 className="text-base">{title}</h3>
      <div className="mt-3 flex flex-wrap items-center gap-2">{children}</div>
      {hint && <p className="mt-2 text-sm text-muted">{hint}</p>}
    </section>
  )
}

/** A button for an action within a step. */
export function StepButton(props: ComponentProps<typeof Button>) {
  return <Button size="sm" variant="outline" {...props} />
}
