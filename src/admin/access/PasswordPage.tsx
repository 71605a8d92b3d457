import type { ComponentProps, FormEvent, ReactNode } from 'react'
import { useAdminThemeState } from '#admin/settings/useAdminThemeState.ts'
import { SiteLogo } from '#shell/chrome/SiteLogo.tsx'
import { Notice } from '#shell/kit/Notice.tsx'

/** The style of the link or button below the form. */
export const footerLinkClasses =
  'mt-4 inline-flex min-h-11 items-center font-semibold text-primary underline-offset-4 hover:underline'

/** The layout of the sign-in pages: one short form. */
export function PasswordPage({
  title,
  note,
  message,
  onSubmit,
  children,
  footer,
}: {
  title: string
  note?: string
  message: string
  onSubmit: () => Promise<void>
  children: ReactNode
  footer?: ReactNode
}) {
  useAdminThemeState()
  return (
    <div className="mx-auto grid min-h-[80vh] w-full max-w-sm content-center px-5 py-12">
      <SiteLogo />
      <div className="mt-6 rounded-3xl border bg-card p-6 shadow-soft">
        <h1 className="text-2xl">{title}</h1>
        {note && (
          <p role="alert" className="mt-3">
            {note}
          </p>
        )}
        <form className="mt-5 grid gap-3" onSubmit={asSubmitHandler(onSubmit)}>
          {children}
        </form>
        <FormMessage text={message} />
        {footer}
      </div>
    </div>
  )
}

export function asSubmitHandler(action: () => Promise<void>) {
  return (event: FormEvent) => {
    event.preventDefault()
    void action()
  }
}

export function FormField({ label, ...attributes }: ComponentProps<'input'> & { label: string }) {
  return (
    <input
      required
      aria-label={label}
      placeholder={label}
      {...attributes}
      className="min-h-12 w-full rounded-xl border bg-background px-4"
    />
  )
}

export function FormMessage({ text }: { text: string }) {
  return text && <Notice className="mt-3 scroll-mb-24 text-sm text-muted lg:scroll-mb-6">{text}</Notice>
}
