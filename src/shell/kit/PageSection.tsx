import type { ReactNode } from 'react'

export function PageSection({ children, className = '' }: { children: ReactNode; className?: string }) {
  return (
    <section
      className={`mx-auto w-full max-w-3xl gutter-5 py-8 small-phone:py-5 lying-phone:py-4 small-lying-phone:py-3 [header+&]:low:pt-6 [header+&]:lying-phone:pt-3 [header+&]:small-lying-phone:pt-2 sm:gutter-6 ${className}`}
    >
      {children}
    </section>
  )
}
