/*
 * Renders a `div` styled as a card, with the caller's classes added.
 */
import type { ComponentProps } from 'react'

export function Card({ className = '', ...attributes }: ComponentProps<'div'>) {
  return <div {...attributes} className={`rounded-3xl border bg-card p-5 shadow-soft sm:p-6 ${className}`} />
}
