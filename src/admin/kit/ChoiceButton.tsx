import type { ComponentProps } from 'react'
import { Button } from '#shell/kit/Button.tsx'

/** One of several that can be chosen, or something that is on or off. */
export function ChoiceButton({
  chosen,
  ...attributes
}: Omit<ComponentProps<typeof Button>, 'variant'> & { chosen: boolean }) {
  return <Button size="sm" {...attributes} variant={chosen ? 'default' : 'outline'} aria-pressed={chosen} />
}
