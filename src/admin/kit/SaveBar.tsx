import type { ReactNode } from 'react'

/** How to save what is edited below, and how that went: in sight wherever a long editor is scrolled to. */
export function SaveBar({ title, status, children }: { title: string; status: string; children: ReactNode }) {
  return (
    // A field that the keyboard comes back to stops below it.
    <div className="sticky top-20 z-20 -mx-1 flex flex-wrap items-center gap-3 rounded-2xl border bg-background/95 p-2.5 backdrop-blur-sm lying:static [&~*_:is(button,input,select,textarea)]:scroll-mt-24">
      <h2 className="me-auto text-lg max-sm:sr-only">{title}</h2>
      {children}
      {status && (
        <p role="status" className="w-full text-sm font-semibold">
          {status}
        </p>
      )}
    </div>
  )
}
