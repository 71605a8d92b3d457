/*
 * Renders the markup of the cooldown rings for both kinds of run, without holding any state or
 * measuring any time. Both exported components choose ids, colours and icons, then pass them to
 * one shared box that draws the ring, or bullets for the gun, and adds stars for the shield. The
 * boxes carry data-cd attributes, so that code outside React can find the parts and change them
 * between renders. What is rendered here is therefore just the starting state: coloured arcs begin
 * empty, and boxes marked idle begin hidden.
 */
import type { ReactNode } from 'react'
import { CardPixelIcon } from '#game/kit/icons/CardPixelIcon.tsx'
import { CardVectorIcon } from '#game/kit/icons/CardVectorIcon.tsx'
import { CurrencyIcon } from '#game/kit/icons/CurrencyIcon.tsx'
import { ItemArt } from '#game/kit/previews/ItemArt.tsx'
import { cardCategories, findCard } from '#game/model/cards/cards.ts'
import { preciousCarrots } from '#game/model/cards/preciousCarrots.ts'
import { relicTable } from '#game/model/wallet/relics.ts'
import { ringLength } from './cooldownRings.ts'
import { PowerUpIcon } from './PowerUpIcon.tsx'

/** The relics with an ability that recharges. */
export const COOLDOWN_RELICS: readonly string[] = ['relic_prism', 'relic_hourglass']

/** The power-ups of a Classic run in display order, with the colours of their rings. */
export const POWER_UP_RING_COLORS = {
  rocket: '#ff9a3c',
  magnet: '#e23d4b',
  gun: '#1fa3e0',
  shield: '#5fd4ff',
  chaos: '#8a55f0',
  life: '#ff6b6b',
} as const

/** Abilities that the hero has while wearing an accessory. */
export const ACCESSORY_ABILITIES = [
  { id: 'viking', color: '#f5a524', wearers: ['viking'], item: 'viking' },
  { id: 'aura', color: '#f5c22e', wearers: ['gold'], item: 'gold' },
  { id: 'revive', color: '#ffc93c', wearers: ['gold', 'halo'], item: null },
  { id: 'cyber', color: '#19e0b0', wearers: ['cyber'], item: 'cyber' },
] as const

/** Shows a ring for each ability of a Roguelike run: relics first, then cards. */
export function CardCooldownRings({
  ids,
  relics = [],
  pixel = true,
}: {
  /**
   * Cards appear in the order of this list. Each id also serves as a React key, so it must not
   * occur twice.
   */
  ids: readonly string[]
  /**
   * The relics of the run, in any order; those outside COOLDOWN_RELICS get no ring.
   */
  relics?: readonly string[]
  pixel?: boolean
}) {
  // Relic rings follow the order of COOLDOWN_RELICS, not that of the table or of the prop: with
  // both relics owned, the prism comes before the hourglass. The filter comes before the sort
  // because it returns a new array; sorting relicTable directly would reorder the shared table in
  // place. A relic without an icon of its own falls back to the icon of its gem, which also gives
  // the ring its colour.
  const CardIcon = pixel ? CardPixelIcon : CardVectorIcon
  return (
    <>
      {relicTable
        .filter(({ id }) => COOLDOWN_RELICS.includes(id) && relics.includes(id))
        .sort((a, b) => COOLDOWN_RELICS.indexOf(a.id) - COOLDOWN_RELICS.indexOf(b.id))
        .map(({ id, gem, icon = gem }) => (
          <RingBox key={id} id={id} color={preciousCarrots[gem].M} isIdle>
            <CurrencyIcon id={icon} size={22} />
          </RingBox>
        ))}
      {ids.map((id) => {
        // An id for which no card is found renders nothing, and the other rings are unaffected.
        const card = findCard(id)
        return (
          card && (
            <RingBox key={id} id={id} color={cardCategories[card.cat].L}>
              <CardIcon card={card} size={22} />
            </RingBox>
          )
        )
      })}
    </>
  )
}

/** Shows a ring for each power-up of a Classic run, and for each ability of the accessory. */
export function PowerUpCooldownRings({ pixel = true, acc = null }: { pixel?: boolean; acc?: string | null }) {
  // Object.entries keeps the order in which the colours are declared, so moving a line there moves
  // the ring on screen. An accessory can match several abilities: 'gold' adds aura and revive,
  // 'halo' adds revive alone, and null adds none. Revive has no item to draw, so it borrows the
  // icon of the life power-up.
  return (
    <>
      {Object.entries(POWER_UP_RING_COLORS).map(([id, color]) => (
        <RingBox key={id} id={id} color={color} isIdle pixel={pixel}>
          <PowerUpIcon id={id} pixel={pixel} />
        </RingBox>
      ))}
      {ACCESSORY_ABILITIES.filter(({ wearers }) => (wearers as readonly (string | null)[]).includes(acc)).map(
        ({ id, color, item }) => (
          <RingBox key={id} id={id} color={color} isIdle>
            {item ? <ItemArt id={item} size={24} pixel={pixel} /> : <PowerUpIcon id="life" pixel={pixel} />}
          </RingBox>
        ),
      )}
    </>
  )
}

/**
 * Builds the box for one ability. The circle's dash and its offset have the same length, so the
 * stroke starts in the gap and no arc shows until the offset is lowered. The svg is turned by -90
 * degrees because a circle's stroke starts at three o'clock, while the ring should start at the
 * top.
 */
function RingBox({
  id,
  color,
  isIdle = false,
  pixel = false,
  children,
}: {
  /**
   * Written to data-cdbox, and also decides the shape: 'gun' swaps the ring for bullets, and
   * 'shield' adds three stars.
   */
  id: string
  /**
   * Set as the CSS text colour, which the arc and the stars pick up through currentColor. The
   * bullets have fixed colours and ignore it.
   */
  color: string
  /** Whether the ring is hidden until the world first reports this ability. */
  isIdle?: boolean
  /**
   * Affects the bullets alone; the icon gets its own style from the caller.
   */
  pixel?: boolean
  children: ReactNode
}) {
  return (
    <div data-cdbox={id} hidden={isIdle} className="zorbo-ring" style={{ color }}>
      {id === 'gun' ? (
        <Bullets pixel={pixel} />
      ) : (
        <svg aria-hidden="true" viewBox="0 0 36 36" className="absolute inset-0 -rotate-90">
          <g fill="none" strokeWidth={3.5}>
            <circle cx={18} cy={18} r={16} stroke="#0b2a38" strokeOpacity={0.12} />
            <circle
              data-cd=""
              cx={18}
              cy={18}
              r={16}
              stroke="currentColor"
              strokeLinecap="round"
              strokeDasharray={ringLength}
              strokeDashoffset={ringLength}
            />
          </g>
        </svg>
      )}
      <span data-cdicon="" className="relative grid place-items-center">
        {children}
      </span>
      {id === 'shield' &&
        [-38, 0, 38].map((angle, index) => <Star key={angle} angle={angle} index={index} />)}
    </div>
  )
}

/** A star that stands for one of the shield's charges. */
function Star({ angle, index }: { angle: number; index: number }) {
  // The transform turns first and then moves 19px along the turned axis, so the angle picks a
  // place on the rim: -38 is left of the top, 0 is the top and 38 is right of it. Swapping the two
  // steps would spin the star without spreading the three apart.
  return (
    <svg
      data-cdstar={index}
      aria-hidden="true"
      viewBox="0 0 24 24"
      width={9}
      height={9}
      className="absolute"
      style={{ transform: `rotate(${angle}deg) translateY(-19px)` }}
    >
      <path
        d="M12 1.8l2.9 6.4 7 .7-5.3 4.7 1.6 6.9-6.2-3.6-6.2 3.6 1.6-6.9-5.3-4.7 7-.7z"
        fill="currentColor"
        stroke="#0b2a38"
        strokeWidth={2}
      />
    </svg>
  )
}

/** The gun's ammunition, which surrounds its icon in place of a ring. */
function Bullets({ pixel }: { pixel: boolean }) {
  // Ten bullets stand 36 degrees apart, clockwise from the top. Bullet 3, for example, turns by
  // 108 degrees, moves 15px outwards and turns back by 108, which keeps it upright and its
  // highlight on the same side as on the others.
  return Array.from({ length: 10 }, (_, index) => (
    <svg
      key={index}
      data-cdbullet={index}
      aria-hidden="true"
      viewBox="0 0 4 4"
      width={pixel ? 6 : 5}
      height={pixel ? 6 : 5}
      shapeRendering={pixel ? 'crispEdges' : undefined}
      className="absolute"
      style={{
        transform: `rotate(${index * 36}deg) translateY(-15px) rotate(${index * -36}deg)`,
      }}
    >
      {pixel ? (
        <>
          <path d="M1 0h2v1h1v2H3v1H1V3H0V1h1z" fill="#1fa3e0" />
          <path d="M1 1h1v1H1z" fill="#e0f7ff" />
          <path d="M2 1h1v1H2z" fill="#7fd8ff" />
          <path d="M3 1h1v2H3zM1 3h2v1H1z" fill="#0b5f8f" />
        </>
      ) : (
        <>
          <circle cx={2} cy={2} r={2} fill="#0b5f8f" />
          <circle cx={1.8} cy={1.8} r={1.6} fill="#1fa3e0" />
          <circle cx={1.4} cy={1.4} r={0.6} fill="#e0f7ff" />
        </>
      )}
    </svg>
  ))
}
