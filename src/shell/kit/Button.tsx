import type { ComponentProps } from 'react'

const variants = {
  default: 'bg-primary text-on-primary not-aria-disabled:hover:bg-primary-strong',
  outline: 'border bg-card not-aria-disabled:hover:border-primary not-aria-disabled:hover:text-primary',
  ghost: 'not-aria-disabled:hover:bg-soft',
}
const sizes = {
  default: 'min-h-11 px-4',
  sm: 'min-h-9 px-3 text-sm',
  icon: 'size-11',
}

/**
 * The plain button of toolbars, panels and dialogs. While it is disabled, it ignores presses but keeps the focus.
 * Otherwise keyboard users would lose their place whenever a press disables the button.
 */
export function Button({
  variant = 'default',
  size = 'default',
  className = '',
  disabled = false,
  onClick,
  ...attributes
}: ComponentProps<'button'> & { variant?: keyof typeof variants; size?: keyof typeof sizes }) {
  return (
    <button
      type="button"
      {...attributes}
      aria-disabled={disabled || undefined}
      onClick={disabled ? (event) => event.preventDefault() : onClick}
      className={`inline-flex shrink-0 items-center justify-center gap-2 rounded-xl font-semibold transition aria-disabled:opacity-50 ${variants[variant]} ${sizes[size]} ${className}`}
    />
  )
}
