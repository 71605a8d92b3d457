/*
 * Turns the state of a run into a list of rings, each with a fill level from 0 to 1 and sometimes
 * a count. Recharging abilities fill up from the time stored in their mark, timed effects empty,
 * and abilities that can be used once show a full ring until then. Nothing in the world is
 * changed, so the lists can be rebuilt at any time. The order of the checks is the order of the
 * rings.
 */
import { type BuiltInCardId, cardFigures } from '#game/model/cards/cardFigures.data.ts'
import { clamp } from '#game/model/numbers.ts'
import {
  chargeEvery,
  hasRelic,
  lv,
  prismShieldInterval,
  type RechargingCard,
  rechargeOf,
  shieldCount,
} from './cardRules.ts'
import { COSMIC_CONFIG } from './cosmicEvents.ts'
import { chaosSeconds, maxGunShots } from './pickups.ts'
import type { CooldownEntry } from './types.ts'
import type { WorldSim } from './worldSim.ts'

/** Returns the cooldown rings of a Roguelike run. */
export function cooldowns(world: WorldSim): CooldownEntry[] {
  const { t, cosmic, shieldN, blastAmmo } = world
  const rings: CooldownEntry[] = []
  const show = (id: string, k: number, n?: number) => rings.push(ring(id, k, n))
  // Can go far above 1, for example with the mark of -999 that a new seismic card gets. `ring`
  // limits the result.
  const recharged = (card: RechargingCard, mark: number) => (t - mark) / rechargeOf(world, card)
  const has = (card: BuiltInCardId) => lv(world, card) > 0

  if (has('wings')) show('wings', recharged('wings', world.wingsMark))
  if (has('seismic')) show('seismic', recharged('seismic', world.seisMark))
  if (has('blaster')) {
    const isLoaded = blastAmmo > 0
    // While shots are left the ring stays full, whatever `gunMark` says.
    const k = isLoaded ? 1 : recharged('blaster', world.gunMark)
    show('blaster', k, isLoaded && lv(world, 'blaster') > 1 ? blastAmmo : undefined)
  }
  if (has('charge')) show('charge', recharged('charge', world.cjMark))
  if (has('bastion') && !world.bastionUsed) show('bastion', 1)
  // Unlike the Classic ring, this one needs `shieldN` above 0, so an active shield that is not
  // counted there gets no ring.
  if (has('shield') && cosmic.shield && shieldN > 0) show('shield', 1, shieldN)
  if (lv(world, 'thorns') >= 3)
    show('thorns', world.thornsAt > 0 ? 1 - (world.thornsAt - t) / cardFigures.thorns.secondsToReturn : 1)
  if (has('supernova') && !world.novaUsed) show('supernova', 1)
  if (has('rocket') && !world.revived) show('rocket', 1)
  if (world.grimoire) show('grimoire', 1)
  if (hasRelic(world, 'relic_prism')) {
    // With three shields the ring is simply full. Otherwise the wait grows with each shield made:
    // 40 seconds, then 52, then 67.6, up to 120.
    const isFull = cosmic.shield && shieldN >= 3
    show('relic_prism', isFull ? 1 : (t - world.prismMark) / prismShieldInterval(world.prismMarks))
  }
  if (hasRelic(world, 'relic_hourglass') && !world.hourUsed) show('relic_hourglass', 1)
  return rings
}

/** Returns the cooldown rings of a Classic run. The rings of timed effects empty as time runs out. */
export function classicCooldowns(world: WorldSim): CooldownEntry[] {
  const { P, cosmic, magnetT, chaosT, gunAmmo } = world
  const rings: CooldownEntry[] = []
  const show = (id: string, k: number, n?: number) => rings.push(ring(id, k, n))
  const rechargeSeconds = chargeEvery(world)

  if (cosmic.boost > 0) show('rocket', cosmic.boost / COSMIC_CONFIG.boostDuration)
  if (magnetT > 0) show('magnet', magnetT / world.magnetCap)
  if (chaosT > 0) show('chaos', chaosT / chaosSeconds)
  if (gunAmmo > 0) show('gun', gunAmmo / maxGunShots, gunAmmo)
  if (cosmic.shield) show('shield', 1, shieldCount(world))
  if (world.lifeline) show('life', 1)
  // 0 means that the hero has no guard. The check also keeps the division below from dividing by
  // 0.
  if (rechargeSeconds > 0)
    show(P.viking ? 'viking' : 'aura', world.charge ? 1 : (world.t - world.chargeMark) / rechargeSeconds)
  if (P.revive && !world.revived) show('revive', 1)
  if (world.cyberLeft) show('cyber', 1)
  return rings
}

function ring(id: string, k: number, n?: number): CooldownEntry {
  const entry = { id, k: clamp(k, 0, 1) }
  // Leaves `n` out altogether when there is no count to show.
  return n === undefined ? entry : { ...entry, n }
}
