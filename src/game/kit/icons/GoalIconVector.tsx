/*
 * Draws an icon as an SVG with a gradient, choosing its drawing by `kind` from the `drawings`
 * table. `GoalIconVector` defines one gradient per icon, then hands the drawing a `url(#…)`
 * reference to it and the darkest colour. The drawing returns only shapes; the surrounding `svg`
 * sets no fill and round line ends, which the shapes inherit. Shapes are painted in source order,
 * so parts meant to lie behind others have to come first.
 */
import { type ReactNode, useId } from 'react'
import { type GoalIconKind, ICON_STAR_PATH } from './goalIcons.data.ts'
import { iconPalette, metalOf } from './iconPalette.ts'

/** An icon with soft colours, in a box of 24 units. */
export function GoalIconVector({ kind, size }: { kind: GoalIconKind; size: number }) {
  // Gradient ids are shared by the whole page. Without `useId`, two icons of one kind would have
  // the same id, and both would use the first one's gradient.
  const id = `ai-${kind}-${useId()}`
  // `metalOf` runs only for drawings without `colours`, such as `star` or `gold`.
  const { colours = metalOf(kind), draw } = drawings[kind]
  // Because of `fill="none"`, a shape without its own fill shows only its stroke. The gradient is
  // stretched over each shape's own bounding box, so two shapes with the same paint both run from
  // light to dark.
  return (
    <svg
      aria-hidden="true"
      viewBox="0 0 24 24"
      width={size}
      height={size}
      fill="none"
      strokeLinecap="round"
      strokeLinejoin="round"
      className="inline-block shrink-0 align-[-0.15em]"
    >
      {kind === 'target' ? (
        <radialGradient id={id} cx="35%" cy="30%">
          <GradientStops colours={colours} />
        </radialGradient>
      ) : (
        <linearGradient id={id} x1="0" y1="0" x2="1" y2="1">
          <GradientStops colours={colours} />
        </linearGradient>
      )}
      {draw(`url(#${id})`, colours.at(-1)!, kind)}
    </svg>
  )
}

/**
 * Expects two or three colours. Two go to the ends, while with three the middle one sits at 0.55,
 * just past the centre. A fourth would get no offset.
 */
function GradientStops({ colours }: { colours: readonly string[] }) {
  const offsets = colours.length === 2 ? [0, 1] : [0, 0.55, 1]
  return colours.map((colour, index) => <stop key={index} offset={offsets[index]} stopColor={colour} />)
}

interface Drawing {
  /** From light to dark. Defaults to the colours of a medal's metal, or to gold for other icons. */
  colours?: readonly string[]
  /**
   * `paint` refers to the gradient, and `dark` is its last colour. This is called as a plain
   * function and not rendered as a component, so it must not use hooks: their order would change
   * with `kind`.
   */
  draw: (paint: string, dark: string, kind: GoalIconKind) => ReactNode
}

/** A highlight on an icon. */
function Shine({ d }: { d: string }) {
  return <path d={d} stroke="#ffffff" strokeOpacity="0.75" strokeWidth="1.3" />
}

/**
 * Shared by four kinds, which is why `draw` looks up its colours by `kind`. It must be defined
 * before `drawings`, which reads it while the module loads.
 */
const medal: Drawing = {
  draw: (paint, dark, kind) => {
    // The ribbon uses the same letters as the ribbon cells of the medal bitmap.
    const { R, r } = iconPalette(kind)
    const [light] = metalOf(kind)
    // The ribbons reach down to y = 11.4 and the disc starts at 7.5, so the disc hides their ends.
    // The star is scaled before it is moved: its middle (12, 12) becomes (4.8, 4.8), then (12,
    // 15), the centre of the disc.
    return (
      <>
        <path d="M4.6 1h5.2l3.4 8.2-4.6 2.2Z" fill={R} />
        <path d="M19.4 1h-5.2l-3.4 8.2 4.6 2.2Z" fill={R} />
        <path d="m7.2 1 3.7 9M16.8 1l-3.7 9" stroke={r} strokeWidth="1.3" strokeLinecap="butt" />
        <circle cx="12" cy="15" r="7.5" fill={paint} stroke={dark} />
        <circle cx="12" cy="15" r="5.2" stroke={light} strokeOpacity="0.8" strokeWidth="0.9" />
        <path d={ICON_STAR_PATH} fill={dark} transform="translate(7.2 10.2) scale(0.4)" />
      </>
    )
  },
}

const drawings: Readonly<Record<GoalIconKind, Drawing>> = {
  gold: medal,
  silver: medal,
  bronze: medal,
  medal,
  visual: {
    colours: ['#a6ffe5', '#2bb5a0', '#176757'],
    // The translucent strip ends at x = 16.9, just inside the body's right edge at 17.2, so the
    // shade stays off the background.
    draw: (paint, dark) => (
      <>
        <path
          d="M8 2.4c1.4 2.2 6.6 2.2 8 0l6.2 3.4-2.3 5.6-2.7-1.1v10.2c0 .7-.4 1.1-1.1 1.1H7.9c-.7 0-1.1-.4-1.1-1.1V10.3l-2.7 1.1-2.3-5.6Z"
          fill={paint}
          stroke={dark}
          strokeWidth="0.9"
        />
        <path d="M14.4 9.6h2.5v11.5h-2.5Z" fill={dark} fillOpacity="0.35" />
        <Shine d="M3.9 6.9 7 5.2M8.8 10.4v7.2" />
      </>
    ),
  },
  target: {
    colours: ['#ff7a86', '#b31f31'],
    // The circles go from the largest to the smallest, since each covers the middle of the one
    // before. The highlight's radius of 9.2 keeps it on the outer ring, between 7.6 and 11.
    draw: (paint) => (
      <>
        <circle cx="12" cy="12" r="11" fill={paint} />
        <circle cx="12" cy="12" r="7.6" fill="#fff6f0" />
        <circle cx="12" cy="12" r="4.6" fill={paint} />
        <circle cx="12" cy="12" r="1.8" fill="#141a3a" />
        <path d="M3.1 9.6a9.2 9.2 0 0 1 6.5-6.5" stroke="#ffffff" strokeOpacity="0.7" strokeWidth="1.4" />
      </>
    ),
  },
  carrots: {
    colours: ['#7dffa8', '#2fbf5a'],
    // The facets reuse the corners of the orange root, so a moved corner has to be changed in
    // several paths. The outline repeats the root's path at the end because the facets would cover
    // it.
    draw: () => (
      <>
        <path
          d="M12 8.4C8.6 7.6 6.4 5 6.9 1.6c2 .3 3.4 1.2 4.1 2.6.1-1.3.4-2.4 1-3.4.6 1 .9 2.1 1 3.4.7-1.4 2.1-2.3 4.1-2.6.5 3.4-1.7 6-5.1 6.8Z"
          fill="#2fbf5a"
          stroke="#14703a"
          strokeWidth="0.6"
        />
        <path d="M12 2.2c1.3 2 1.3 4 0 5.8-1.3-1.8-1.3-3.8 0-5.8Z" fill="#7dffa8" />
        <path d="M3.8 10.2 8.2 7h7.6l4.4 3.2L12 23.2Z" fill="#ff8a1f" />
        <path d="M3.8 10.2 8.2 7l1.3 4.4Z" fill="#9fecff" />
        <path d="M20.2 10.2 15.8 7l-1.3 4.4Z" fill="#e8264f" />
        <path d="M8.2 7h7.6l-1.3 4.4h-5Z" fill="#ffa64a" />
        <path d="m20.2 10.2-5.7 1.2L12 23.2Z" fill="#b8173a" fillOpacity="0.85" />
        <path
          d="M3.8 10.2 8.2 7h7.6l4.4 3.2L12 23.2Z"
          stroke="#5a2a10"
          strokeOpacity="0.55"
          strokeWidth="0.8"
        />
        <Shine d="m7.6 12.9 2.2 3.5" />
      </>
    ),
  },
  play: {
    draw: (paint, dark) => (
      <>
        <path
          d="M4.4 4.7c0-1.6 1.6-2.5 3-1.8l12.9 7.3c1.4.8 1.4 2.8 0 3.6L7.4 21.1c-1.4.7-3-.2-3-1.8Z"
          fill={paint}
          stroke={dark}
        />
        <path d="m7 19.5 12.3-6.9" stroke={dark} strokeOpacity="0.35" strokeWidth="1.6" />
        <Shine d="M6.6 6.2v7M8.9 5.6l3.2 1.8" />
      </>
    ),
  },
  star: {
    draw: (paint, dark) => (
      <>
        <path d={ICON_STAR_PATH} fill={paint} stroke={dark} strokeWidth="0.9" />
        <Shine d="m11.6 5.4-1.5 3.9-3.9.5" />
      </>
    ),
  },
  bolt: {
    draw: (paint, dark) => (
      <>
        <path d="M14.4 1.4 3.9 13.5h6.5L8.6 22.6 20.1 9.7h-7Z" fill={paint} stroke={dark} strokeWidth="0.9" />
        <Shine d="m12.1 5.8-5.1 6" />
      </>
    ),
  },
  shop: {
    colours: ['#ffc078', '#f07a1a', '#8a3c08'],
    // The handle's ends reach y = 9 and the bag starts at 7.6, so the bag has to be drawn later to
    // hide them.
    draw: (paint, dark) => (
      <>
        <path d="M7.9 9V6a4.1 4.1 0 0 1 8.2 0v3" stroke={dark} strokeWidth="1.8" />
        <path
          d="M4.4 7.6h15.2l1.4 12.8c.1 1-.5 1.6-1.4 1.6H4.4c-.9 0-1.5-.6-1.4-1.6Z"
          fill={paint}
          stroke={dark}
          strokeWidth="0.9"
        />
        <circle cx="12" cy="15" r="3.4" fill="#2bb5a0" stroke="#ffffff" strokeWidth="1.1" />
        <Shine d="m6.2 9.8-.8 7" />
      </>
    ),
  },
  book: {
    colours: ['#7fb3ff', '#3f8cff', '#1a3c80'],
    // The pages span x = 3.3 to 20.7 on a cover from 1.4 to 22.6, which leaves a rim of 1.9 on
    // both sides.
    draw: (paint, dark) => (
      <>
        <path
          d="M1.4 5.2h21.2v14.6h-8.7c-.8 0-1.1 1-1.9 1s-1.1-1-1.9-1H1.4Z"
          fill={paint}
          stroke={dark}
          strokeWidth="0.9"
        />
        <path
          d="M3.3 3.8c3.3-.9 6.5-.4 8.7 1.5 2.2-1.9 5.4-2.4 8.7-1.5v13.6c-3.3-.9-6.5-.4-8.7 1.4-2.2-1.8-5.4-2.3-8.7-1.4Z"
          fill="#fff8e8"
        />
        <path
          d="M12 5.6v12.8M5.4 7.3c1.7-.2 3.2.1 4.5.8m-4.5 2.6c1.7-.2 3.2.1 4.5.8m-4.5 2.6c1.7-.2 3.2.1 4.5.8m8.7-7.6c-1.7-.2-3.2.1-4.5.8m4.5 2.6c-1.7-.2-3.2.1-4.5.8m4.5 2.6c-1.7-.2-3.2.1-4.5.8"
          stroke="#c9b98f"
          strokeWidth="1.1"
        />
      </>
    ),
  },
  cards: {
    colours: ['#c9a8ff', '#7b4fd8', '#3a1f80'],
    // The front card's centre is (13.9, 12.4), and the diamond is built around that point. Moving
    // the card means moving both.
    draw: (paint, dark) => (
      <>
        <rect
          x="3.6"
          y="3"
          width="12.6"
          height="17.6"
          rx="2"
          fill={dark}
          fillOpacity="0.7"
          transform="rotate(-12 10 12)"
        />
        <rect x="7.4" y="3.4" width="13" height="18" rx="2" fill={paint} stroke={dark} strokeWidth="0.9" />
        <path d="m13.9 7.6 3.6 4.8-3.6 4.8-3.6-4.8Z" fill="#ffd23c" stroke="#ffffff" strokeWidth="0.9" />
      </>
    ),
  },
  crown: {
    draw: (paint, dark) => (
      <>
        <path
          d="m2 6.4 5 4.5 5-7.4 5 7.4 5-4.5-1.9 12.4c-.1.8-.6 1.2-1.3 1.2H5.2c-.7 0-1.2-.4-1.3-1.2Z"
          fill={paint}
          stroke={dark}
          strokeWidth="0.9"
        />
        <circle cx="12" cy="15.2" r="1.9" fill="#e23d4b" />
        <circle cx="7.3" cy="15.6" r="1.4" fill="#3f8cff" />
        <circle cx="16.7" cy="15.6" r="1.4" fill="#18c47e" />
      </>
    ),
  },
  platform: {
    colours: ['#9fe2ff', '#2b8fd6', '#164f80'],
    draw: (paint, dark) => (
      <>
        <rect x="2" y="9" width="20" height="6.5" rx="3.2" fill={paint} stroke={dark} strokeWidth="0.9" />
        <Shine d="M5.4 11h7.8" />
      </>
    ),
  },
  shield: {
    colours: ['#b5fff4', '#2bb5a0', '#0f5f55'],
    draw: (paint, dark) => (
      <>
        <path
          d="M12 1.6c2.7 1.9 5.6 2.8 8.8 2.9v6.7c0 5.3-3.1 9-8.8 11.2-5.7-2.2-8.8-5.9-8.8-11.2V4.5C6.4 4.4 9.3 3.5 12 1.6Z"
          fill={paint}
          stroke={dark}
          strokeWidth="0.9"
        />
        <Shine d="M11.4 4.4c-1.8 1-3.7 1.6-5.6 1.9v4.6" />
      </>
    ),
  },
  box: {
    colours: ['#f0c088', '#a8692e', '#5a3412'],
    // The lid ends at y = 9.2 and covers the body's top edge at 9, so it comes second.
    draw: (paint, dark) => (
      <>
        <path
          d="M3.4 9h17.2v10.8c0 .8-.5 1.3-1.3 1.3H4.7c-.8 0-1.3-.5-1.3-1.3Z"
          fill={paint}
          stroke={dark}
          strokeWidth="0.9"
        />
        <rect x="2" y="3.6" width="20" height="5.6" rx="1.4" fill={paint} stroke={dark} strokeWidth="0.9" />
        <rect x="8.8" y="12" width="6.4" height="2.4" rx="1.2" fill={dark} />
      </>
    ),
  },
  clock: {
    colours: ['#ffffff', '#dde3f2', '#8a95b4'],
    // The rim has a fixed colour, as the last gradient colour is a much paler grey.
    draw: (paint) => (
      <>
        <circle cx="12" cy="12" r="10" fill={paint} stroke="#3b4566" strokeWidth="1.2" />
        <path d="M12 6v6.5l4 2" stroke="#e23d4b" strokeWidth="1.8" />
      </>
    ),
  },
  trophy: {
    // The stem runs from y = 13 to 19. The cup ends at 14.4 and the foot starts at 18.4, so both
    // overlap the stem and no gap shows.
    draw: (paint, dark) => (
      <>
        <path
          d="M6.4 4.6H2.6c0 4.2 1.6 6.6 4.8 7M17.6 4.6h3.8c0 4.2-1.6 6.6-4.8 7"
          stroke={dark}
          strokeWidth="1.8"
        />
        <path d="M10.6 13h2.8v6h-2.8Z" fill={dark} />
        <path
          d="M5.8 1.8h12.4v5.6c0 4.3-2.3 7-6.2 7s-6.2-2.7-6.2-7Z"
          fill={paint}
          stroke={dark}
          strokeWidth="0.9"
        />
        <path d="M7.4 18.4h9.2l1.4 3.8H6Z" fill={paint} stroke={dark} strokeWidth="0.9" />
        <Shine d="M8.2 4.2v3.6c0 1.4.4 2.5 1.1 3.2" />
      </>
    ),
  },
}
