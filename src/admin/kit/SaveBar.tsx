import { type ReactNode, useState } from 'react'

/** How to save what is edited below, and how that went: in sight wherever a long editor is scrolled to. */
export function SaveBar({ title, status, children }: { title: string; status: string; children: ReactNode }) {
  // Its line stays when the next edit clears it. A field that is left by a press on a button counts in that moment, and
  // the button must not move away from under the press.
  const [hasLine, setHasLine] = useState(false)
  if (status && !hasLine) setHasLine(true)
  return (
    // A field that the keyboard comes back to stops below it.
    <div className="sticky top-20 z-20 -mx-1 flex flex-wrap items-center gap-3 rounded-2xl border bg-background/95 p-2.5 backdrop-blur-sm lying:static [&~*_:is(button,input,select,textarea)]:scroll-mt-24">
      <h2 className="me-auto text-lg max-sm:sr-only">{title}</h2>
      {children}
      {hasLine && (
        <p role="status" className="w-full text-sm font-semibold">
          {status || '\u00a0'}
        </p>
      )}
    </div>
  )
}
