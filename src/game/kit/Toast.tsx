import { type ComponentProps, type ReactNode, useLayoutEffect } from 'react'
import { createObservable } from '#shell/observable.ts'
import './toast.css'

/**
 * The number of long toasts on screen or about to appear. Badge toasts and the lobby's pop-ups wait until it is 0,
 * because a long toast would cover their titles and controls.
 */
export const longToastCount = createObservable(0)

/** Counts a long toast in `longToastCount` while `isDue` is true. */
export function useLongToast(isDue: boolean): void {
  // An ordinary effect could run too late on a slow device, after a pop-up has opened.
  useLayoutEffect(() => {
    if (!isDue) return
    longToastCount.set(longToastCount.view() + 1)
    return () => longToastCount.set(longToastCount.view() - 1)
  }, [isDue])
}

/**
 * The container for one kind of message. It stays on the page even when it is empty, so that screen readers announce
 * new messages.
 */
export function Toast({ children }: { children: ReactNode }) {
  return (
    <div role="status" aria-atomic="true" className="zorbo-toast">
      {children}
    </div>
  )
}

interface ToastCardProps extends ComponentProps<'div'> {
  icon: ReactNode
  title: string
}

export function ToastCard({ icon, title, children, ...attributes }: ToastCardProps) {
  return (
    <div {...attributes}>
      {icon}
      <p>
        <small>{title}</small>
        {children}
      </p>
    </div>
  )
}

/** A card for messages of a sentence or two. */
export function LongToastCard(props: ToastCardProps) {
  useLongToast(true)
  return <ToastCard {...props} />
}
