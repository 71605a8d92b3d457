import { type ComponentProps, type ReactNode, useEffect } from 'react'
import { createObservable } from '#shell/observable.ts'
import './toast.css'

/** How many longer pieces of news are told now. A badge waits for them: together they would cover titles and keys. */
export const longNews = createObservable(0)

/** Where one kind of news is told in passing, among the others in `zorbo-toasts`. Empty, it waits to be read out. */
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

/** For news of a sentence or two. */
export function LongToastCard(props: ToastCardProps) {
  useEffect(() => {
    longNews.set(longNews.view() + 1)
    return () => longNews.set(longNews.view() - 1)
  }, [])
  return <ToastCard {...props} />
}
