import { type ReactNode, useState } from 'react'

/** A sticky bar above a long editor, with its save button and the result of the last save. */
export function SaveBar({ title, status, children }: { title: string; status: string; children: ReactNode }) {
  // Once a status has been shown, keep its space free. Otherwise the bar's buttons could move while one is being
  // pressed: the press blurs a field, which may commit an edit and clear the status.
  const [hasShownStatus, setHasShownStatus] = useState(false)
  if (status && !hasShownStatus) setHasShownStatus(true)
  return (
    // The scroll margin keeps a focused field from ending up behind the bar.
    <div className="sticky top-20 z-20 -mx-1 flex flex-wrap items-center gap-x-3 gap-y-1 rounded-2xl border bg-background/95 p-2.5 backdrop-blur-sm landscape-phone:static [&~*_:is(button,input,select,textarea)]:scroll-mt-24">
      <h2 className="text-lg max-md:me-auto max-sm:sr-only">{title}</h2>
      <p
        role="status"
        className={`text-sm font-semibold max-md:order-last max-md:w-full md:min-w-0 md:flex-1 md:text-end ${hasShownStatus ? '' : 'max-md:hidden'}`}
      >
        {status || '\u00a0'}
      </p>
      {children}
    </div>
  )
}
