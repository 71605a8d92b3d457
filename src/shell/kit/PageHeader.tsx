/*
 * Renders the band at the top of a page with its main heading. The line above the title and the
 * text below it are left out when they are empty, so that they take up no space.
 */
import type { ReactNode } from 'react'

export function PageHeader({
  eyebrow,
  title,
  children,
}: {
  eyebrow?: string
  title: string
  children?: ReactNode
}) {
  return (
    <header className="border-b bg-soft">
      <div className="mx-auto max-w-3xl gutter-5 py-air sm:gutter-6">
        {eyebrow && (
          <p className="mb-breath text-sm font-bold tracking-[0.14em] text-primary uppercase landscape-phone:hidden">
            {eyebrow}
          </p>
        )}
        <h1 className="text-title leading-tight">{title}</h1>
        {children && (
          <div className="mt-breath space-y-3 text-lead leading-relaxed text-muted">{children}</div>
        )}
      </div>
    </header>
  )
}
