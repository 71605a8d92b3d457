/*
 * Draws the logo as an SVG of `size` pixels from `googleLogo`, whose colours also serve as React
 * keys.
 */
import { googleLogo } from '#shell/googleLogo.ts'

/** Google's G logo, for sign-in buttons. */
export function GoogleLogo({ size }: { size: number }) {
  return (
    <svg aria-hidden="true" width={size} height={size} viewBox="0 0 18 18" className="shrink-0">
      {googleLogo.map(([colour, outline]) => (
        <path key={colour} fill={colour} d={outline} />
      ))}
    </svg>
  )
}
