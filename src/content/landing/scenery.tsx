/** The scenery that a climber passes on the way up. It is only decoration, so it is hidden from screen readers. */

const nearStars =
  '18 40 1.3 90 12 .9 140 84 1.5 214 30 1 262 120 1.2 40 168 1 120 210 1.4 188 168 .8 290 232 1.5 70 262 1.1'
/**
 * Eight stars with radii from .6 to .8, mostly smaller than the near ones. Each must lie inside
 * its tile of 227 units, because a pattern cuts off whatever crosses its edge.
 */
const farStars = '30 20 .7 96 66 .8 170 18 .6 204 110 .8 58 132 .7 128 160 .6 190 190 .8 16 206 .6'

/** Keeps the area behind text free of stars, which could be mistaken for accents on letters. */
const starMaskClasses =
  'mask-[linear-gradient(#000_18%,#0000_26%_60%,#000_70%_80%,#0000)] lg:mask-[linear-gradient(#000_24%,#0000_46%),radial-gradient(ellipse_40%_55%_at_75%_45%,#000_50%,#0000)] short:mask-[linear-gradient(#0000_46%,#000_56%_80%,#0000)]'

/**
 * The far stars are painted first and dimmed, then the near ones pulse on top. The tile sizes 227
 * and 307 share no factor, so the combined picture repeats only after 227 × 307 = 69,689 pixels.
 * Without a `viewBox`, one unit is one pixel and the stars keep their size on any screen. The
 * fills find the patterns by id, which must match and be unique in the page.
 */
export function Stars() {
  return (
    <svg aria-hidden="true" className={`absolute inset-0 size-full ${starMaskClasses}`}>
      <StarPattern id="far-stars" size={227} stars={farStars} />
      <StarPattern id="near-stars" size={307} stars={nearStars} />
      <rect width="100%" height="100%" fill="url(#far-stars)" opacity={0.7} />
      <rect
        width="100%"
        height="100%"
        fill="url(#near-stars)"
        className="animate-pulse [animation-duration:5s]"
      />
    </svg>
  )
}

/**
 * A repeating tile of stars, each given as x, y and radius. Two tiles of different sizes are combined so that the
 * repetition isn't visible.
 */
function StarPattern({ id, size, stars }: { id: string; size: number; stars: string }) {
  // Every third entry starts a star: in `farStars`, index 3 gives x 96, y 66 and radius .8. The
  // other indexes yield `false`, which React doesn't render. Numbers must be separated by exactly
  // one space, since an empty entry would shift all that follow.
  const numbers = stars.split(' ')
  return (
    <pattern id={id} width={size} height={size} patternUnits="userSpaceOnUse">
      {numbers.map(
        (x, index) =>
          index % 3 === 0 && (
            <circle key={index} cx={x} cy={numbers[index + 1]} r={numbers[index + 2]} fill="#fff" />
          ),
      )}
    </pattern>
  )
}

/**
 * The order of drawing makes the ring go round the planet: the upper half of the ring comes first,
 * then the disc covers its middle, and the lower half is painted last, in front.
 */
export function Planet({ className }: { className: string }) {
  return (
    <svg viewBox="0 0 200 140" aria-hidden="true" className={className}>
      <defs>
        <linearGradient id="planet" x1="0" y1="0" x2="1" y2="1">
          <stop offset="0" stopColor="#ffcf8a" />
          <stop offset="0.55" stopColor="#e8836f" />
          <stop offset="1" stopColor="#7a3b78" />
        </linearGradient>
      </defs>
      <g transform="rotate(-18 100 70)" fill="none" strokeWidth={7}>
        <path d="M18 70a82 20 0 0 1 164 0" stroke="#8577ad" />
        <circle cx={100} cy={70} r={42} fill="url(#planet)" />
        <path d="M62 58q38 12 76-2M60 78q40 14 80 0" stroke="#fff" strokeWidth={4} opacity={0.16} />
        <path d="M18 70a82 20 0 0 0 164 0" stroke="#d9ccf7" />
      </g>
    </svg>
  )
}

/**
 * Shared so that both graphic styles come out equally wide. The height follows from each
 * `viewBox`: about 38 pixels for 180 × 46, and 40 for 30 × 8.
 */
const platformWidth = 150

/**
 * Painted from the soil up: the grass covers the upper edge of the soil, and the light line lies
 * on the grass.
 */
export function VectorPlatform() {
  return (
    <svg viewBox="0 0 180 46" width={platformWidth} aria-hidden="true">
      <path d="M12 12h156q-2 20-32 24-14 9-44 6-34 4-50-6-26-4-30-24z" fill="#8a5a35" />
      <path
        d="M30 26q18 10 44 9M104 34q26 0 42-10"
        stroke="#a87148"
        strokeWidth={4}
        fill="none"
        strokeLinecap="round"
      />
      <path
        d="M12 2h156a10 10 0 0 1 0 20q-8 0-10-5-4 10-14 10t-12-8q-5 6-12 6t-11-7q-5 12-15 12t-13-11q-6 7-13 7t-11-7q-5 8-13 8t-12-9q-4 5-10 4H12a10 10 0 0 1 0-20z"
        fill="#5fae3f"
      />
      <path d="M12 6h154" stroke="#8fd35a" strokeWidth={4} strokeLinecap="round" />
    </svg>
  )
}

/**
 * Each unit is a square of 150 ÷ 30 = 5 pixels. Coordinates must stay whole numbers to keep that
 * grid, and `crispEdges` asks for edges without smoothing.
 */
export function PixelPlatform() {
  return (
    <svg viewBox="0 0 30 8" width={platformWidth} shapeRendering="crispEdges" aria-hidden="true">
      <path d="M1 2h28v2h-1v1h-2v1h-4v1H8V6H4V5H2V4H1z" fill="#8a5a35" />
      <path d="M5 4h3v1H5zM13 5h4v1h-4zM22 4h3v1h-3z" fill="#a87148" />
      <path d="M1 0h28v1h1v2h-2v1h-2V3h-3v1h-1v1h-2V3h-4v1h-3V3h-3v2H8V4H7V3H4v1H2V3H0V1h1z" fill="#5fae3f" />
      <path d="M1 0h28v1H1z" fill="#8fd35a" />
    </svg>
  )
}

/** The path of a jump from one platform to the next, with collectibles along it. */
export function Leap({ className }: { className: string }) {
  // Dashes of 1 unit with round ends look like dots, one every 12 units. The carrots are placed by
  // hand on the curve: its midpoint is at (90, 24.5), close to the second one at (88, 24). A new
  // curve needs new places.
  return (
    <svg viewBox="0 0 220 130" width={220} aria-hidden="true" className={className}>
      <path
        d="M14 122Q70-44 206 64"
        stroke="#fff"
        strokeWidth={3}
        strokeDasharray="1 11"
        strokeLinecap="round"
        fill="none"
        opacity={0.5}
      />
      <Carrot place="translate(40 62) rotate(28) scale(.62)" />
      <Carrot place="translate(88 24) rotate(28) scale(.62)" />
      <Carrot place="translate(146 24) rotate(28) scale(.62)" />
    </svg>
  )
}

/**
 * Has no fill of its own, so it takes the colour of the `<svg>`. Its flat base is at y 60: moved
 * by 60 and scaled by 1.5, it ends up at 60 + 60 × 1.5 = 150.
 */
const cloud = 'M20 60a20 20 0 0 1 4-39.6A30 30 0 0 1 81 15a22 22 0 0 1 31 20 13 13 0 0 1-2 25z'

/** The layer of clouds between the high sky and the low sky. */
export function Clouds() {
  // Two groups drift at the same time, the faint one behind. The negative delay starts the front
  // group nine seconds into its movement.
  return (
    <svg
      viewBox="0 0 1440 200"
      preserveAspectRatio="xMidYMid slice"
      aria-hidden="true"
      className="h-36 w-full bg-linear-to-b from-[#4a4f8c] to-[#8fc8ee] fill-white sm:h-52 dark:from-[#1e2250] dark:to-[#0e2a4a] dark:fill-[#3a5a78]"
    >
      <g opacity={0.45} className="animate-drift">
        <path d={cloud} transform="translate(60 60) scale(1.5)" />
        <path d={cloud} transform="translate(480 20) scale(1.1)" />
        <path d={cloud} transform="translate(760 84) scale(1.4)" />
        <path d={cloud} transform="translate(1180 30) scale(1.7)" />
      </g>
      <g opacity={0.92} className="animate-drift [animation-delay:-9s] [animation-duration:20s]">
        <path d={cloud} transform="translate(250 96) scale(1.3)" />
        <path d={cloud} transform="translate(560 80) scale(1.6)" />
        <path d={cloud} transform="translate(980 104) scale(1.2)" />
        <path d={cloud} transform="translate(1310 100) scale(1.3)" />
      </g>
    </svg>
  )
}

/** The farm, where every climb begins. */
export function Farm() {
  // Painted from the mountains forward to the carrots, so moving an element changes what covers
  // it. Below about 953 pixels of width the minimum height of 176 takes over; `slice` then crops
  // the sides, and `YMax` keeps the ground at the bottom edge.
  return (
    <svg
      viewBox="0 34 1440 266"
      preserveAspectRatio="xMidYMax slice"
      aria-hidden="true"
      className="mt-6 block aspect-1440/266 min-h-44 w-full"
    >
      <g className="fill-[#a9bfdc] dark:fill-[#33476a]">
        <path d="M0 190 130 96l70 52 130-108 120 104 90-60 150 120 130-100 90 66 150-126 120 112 110-72 150 106v110H0z" />
      </g>
      <path
        d="M330 40l39 34-17-5-14 12-16-14-16 13-17-6zM540 84l28 22-14-2-14 8-13-8-20 2zM1060 44l36 34-16-5-14 11-16-13-14 12-17-5z"
        className="fill-[#f2f6fb] dark:fill-[#a9b9d6]"
      />
      <path
        d="M0 196q170-70 360-20t400-6 330 4 350-24v150H0z"
        className="fill-[#a8da8f] dark:fill-[#3c6f50]"
      />
      <path d="M0 226q220-50 460-14t460-10 520 0v98H0z" className="fill-[#6db457] dark:fill-[#2a5236]" />
      <g className="fill-[#b9814a] dark:fill-[#7a5634]">
        {fencePosts.map((x) => (
          <rect key={x} x={x} y={196} width={9} height={46} rx={3} />
        ))}
        <rect x={60} y={206} width={430} height={6} rx={3} />
        <rect x={60} y={223} width={430} height={6} rx={3} />
      </g>
      <path d="M1196 250v-70h22v70z" className="fill-[#7d5230] dark:fill-[#553a22]" />
      <path
        d="M1207 66a46 46 0 0 1 44 34 42 42 0 0 1 12 78 60 60 0 0 1-112 0 42 42 0 0 1 12-78 46 46 0 0 1 44-34z"
        className="fill-[#3f8f3c] dark:fill-[#244f2a]"
      />
      <path
        d="M1190 84a34 34 0 0 1 40 20 30 30 0 0 0-50 12 24 24 0 0 0-26 22 36 36 0 0 1 16-34 34 34 0 0 1 20-20z"
        className="fill-[#69b654] dark:fill-[#356b36]"
      />
      <path d="M0 240h1440v60H0z" className="fill-[#8a5a35] dark:fill-[#55381f]" />
      <path d="M0 236h1440v18H0z" className="fill-[#5fae3f] dark:fill-[#356b2c]" />
      <path d="M0 236h1440v5H0z" className="fill-[#8fd35a] dark:fill-[#4f8f3b]" />
      {carrots.map((x) => (
        <Carrot key={x} place={`translate(${x} 236)`} />
      ))}
    </svg>
  )
}

/**
 * Left edges of the posts, which must fit the rails from 60 to 490. The values are also React
 * keys, so they can't repeat. `Farm` reads them only when it renders, after the module has loaded.
 */
const fencePosts = [70, 140, 210, 280, 350, 420, 470]
const carrots = [600, 668, 736, 804, 872]

/**
 * The origin is where leaves and root meet, with the leaves above it and the tip 40 units below.
 * Placing it at y 236, the top of the grass, therefore plants it in the ground.
 */
function Carrot({ place }: { place: string }) {
  return (
    <g transform={place}>
      <path
        d="M0 0q-14-8-15-24 12 4 13 14-1-16 3-26 8 12 3 26 3-10 14-13-2 16-18 23z"
        className="fill-[#3f9a3a] dark:fill-[#2d6b2f]"
      />
      <path d="M-9-2q9-6 18 0-1 26-9 42-8-16-9-42z" className="fill-[#f28a2e] dark:fill-[#c96c22]" />
    </g>
  )
}
