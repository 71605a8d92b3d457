import type { ReactNode } from 'react'

export function Card({ children, className = '' }: { children: ReactNode; className?: string }) {
  return <div className={`rounded-3xl border bg-card p-5 shadow-soft sm:p-6 ${className}`}>{children}</div>
}
