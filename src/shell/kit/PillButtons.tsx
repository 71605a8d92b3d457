/*
 * Provides two pill-shaped styles as class strings, and buttons that use them.
 */
import type { ComponentProps } from 'react'

/** The style of the call-to-action button, also for links that look like one. */
export const primaryPill =
  'inline-flex min-h-12 items-center justify-center gap-2 rounded-full bg-primary px-7 py-2.5 font-display font-semibold text-on-primary shadow-soft transition hover:bg-primary-strong active:scale-[0.98] disabled:pointer-events-none disabled:opacity-50'

export const secondaryPill =
  'inline-flex min-h-11 items-center justify-center gap-2 rounded-full border bg-card px-5 py-2 font-semibold text-foreground transition hover:border-primary hover:text-primary active:scale-[0.98] disabled:pointer-events-none disabled:opacity-50'

/**
 * `type` comes before the spread attributes, so a caller can still pass `submit`. Without the
 * default, a press inside a form would submit it. `className` is taken out and appended, so that a
 * caller's classes extend the pill's style instead of replacing it.
 */
export function PrimaryButton({ className = '', ...attributes }: ComponentProps<'button'>) {
  return <button type="button" {...attributes} className={`${primaryPill} ${className}`} />
}

export function SecondaryButton({ className = '', ...attributes }: ComponentProps<'button'>) {
  return <button type="button" {...attributes} className={`${secondaryPill} ${className}`} />
}
