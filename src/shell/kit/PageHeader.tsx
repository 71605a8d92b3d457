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
      <div className="mx-auto max-w-3xl gutter-5 py-10 low:py-6 lying:py-4! flat:py-2! sm:gutter-6 sm:py-11">
        {eyebrow && (
          <p className="mb-3 low:mb-2 lying:hidden text-sm font-bold tracking-[0.14em] text-primary uppercase">
            {eyebrow}
          </p>
        )}
        <h1 className="text-3xl leading-tight low:text-2xl lying:text-2xl! flat:text-xl! sm:text-[2.6rem]">
          {title}
        </h1>
        {children && (
          <div className="mt-4 low:mt-2 lying:mt-1! flat:mt-0! space-y-3 text-lg leading-relaxed low:text-base lying:text-base! flat:text-sm! text-muted">
            {children}
          </div>
        )}
      </div>
    </header>
  )
}
