import type { ComponentProps, ReactNode } from 'react'
import './toast.css'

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
