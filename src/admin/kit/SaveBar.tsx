import { type ReactNode, useState } from 'react'

/** How to save what is edited below, and how that went: in sight wherever a long editor is scrolled to. */
export function SaveBar({ title, status, children }: { title: string; status: string; children: ReactNode }) {
  // Once there was something to say, its line stays. A field that is left by a press on a button counts in that moment
  // and clears the line, and the button must not move away from under the press.
  const [hasLine, setHasLine] = useState(false)
  if (status && !hasLine) setHasLine(true)
  return (
    // A field that the keyboard comes back to stops below it.
    <div className="sticky top-20 z-20 -mx-1 flex flex-wrap items-center gap-x-3 gap-y-1 rounded-2xl border bg-background/95 p-2.5 backdrop-blur-sm lying-phone:static [&~*_:is(button,input,select,textarea)]:scroll-mt-24">
      <h2 className="text-lg max-md:me-auto max-sm:sr-only">{title}</h2>
      <p
        role="status"
        className={`text-sm font-semibold max-md:order-last max-md:w-full md:min-w-0 md:flex-1 md:text-end ${hasLine ? '' : 'max-md:hidden'}`}
      >
        {status || '\u00a0'}
      </p>
      {children}
    </div>
  )
}
