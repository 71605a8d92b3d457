/*
 * Centres page content in a column, whose top padding changes directly after a `header`.
 */
import type { ReactNode } from 'react'

export function PageSection({ children, className = '' }: { children: ReactNode; className?: string }) {
  return (
    <section className={`mx-auto w-full max-w-3xl gutter-5 py-8 [header+&]:pt-air sm:gutter-6 ${className}`}>
      {children}
    </section>
  )
}
