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
      <div className="mx-auto max-w-3xl gutter-5 py-10 small-phone:py-6 smallest-phone:py-5 low:py-6 lying-phone:py-3 small-lying-phone:py-1.5 sm:gutter-6 sm:py-11">
        {eyebrow && (
          <p className="mb-3 small-phone:mb-2 low:mb-1 lying-phone:hidden text-sm font-bold tracking-[0.14em] text-primary uppercase">
            {eyebrow}
          </p>
        )}
        <h1 className="text-3xl leading-tight small-phone:text-2xl low:text-3xl lying-phone:text-2xl small-lying-phone:text-xl sm:text-[2.6rem]">
          {title}
        </h1>
        {children && (
          <div className="mt-4 small-phone:mt-2 low:mt-1 small-lying-phone:mt-0 space-y-3 text-lg leading-relaxed small-phone:text-base low:text-base small-lying-phone:text-sm text-muted">
            {children}
          </div>
        )}
      </div>
    </header>
  )
}
