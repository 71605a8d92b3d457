import type { ComponentProps } from 'react'
import { Button } from '#shell/kit/Button.tsx'

/** A button for one of several options, or for switching something on or off. */
export function ChoiceButton({
  chosen,
  ...attributes
}: Omit<ComponentProps<typeof Button>, 'variant'> & { chosen: boolean }) {
  return <Button size="sm" {...attributes} variant={chosen ? 'default' : 'outline'} aria-pressed={chosen} />
}
