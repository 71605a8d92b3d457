/*
 * Defines the relics on sale and recognises their ids. The set of ids is built once from the table
 * when the module loads, and `sanitizeGemWallet` uses it through `isRelicId` to filter both the
 * owned and the stored relics. A row that is removed or renamed therefore disappears from players'
 * wallets on the next read, and from storage on the next save.
 */
import type { CostRecord, GemKind } from '#game/model/cost.ts'
import { type LocalizedString, trilingual } from '#shell/languages.ts'

/** A permanent bonus for Roguelike runs. Its effect is defined in the game world. */
export interface RelicDef {
  /**
   * Saved in players' wallets, so it must stay the same once a relic has been sold, and be unique
   * in the table.
   */
  id: string
  /**
   * Doesn't limit the price to this gem: `relic_amulet` has `emerald` here but costs 15 rubies as
   * well as 15 emeralds.
   */
  gem: GemKind
  /** The look of the carrot-shaped icon. Defaults to that of `gem`. */
  icon?: 'gold' | 'prism' | 'heart'
  /**
   * May mix coins, gems and stars. Currencies that aren't part of the price are left out, as
   * `relic_dice` does with emeralds.
   */
  cost: Readonly<CostRecord>
  name: LocalizedString
  /**
   * Plain text: numbers in it, such as the 25% of `relic_hourglass`, must be kept in step with the
   * effect by hand.
   */
  desc: LocalizedString
}

/** All relics. Operators' prices are written into these rows, so don't keep copies. */
export const relicTable: readonly RelicDef[] = [
  {
    id: 'relic_dice',
    gem: 'ruby',
    cost: { coins: 600, ruby: 25 },
    name: trilingual('Dado Encantado', 'Enchanted Die', 'Dado Encantado'),
    desc: trilingual(
      'Começa cada partida Roguelike com +1 troca de cartas',
      'Start every Roguelike run with +1 reroll',
      'Empieza cada partida Roguelike con +1 cambio de cartas',
    ),
  },
  {
    id: 'relic_amulet',
    gem: 'emerald',
    cost: { coins: 1000, ruby: 15, emerald: 15 },
    name: trilingual('Amuleto Guardião', 'Guardian Amulet', 'Amuleto Guardián'),
    desc: trilingual(
      'Começa cada partida Roguelike com um escudo',
      'Start every Roguelike run with a shield',
      'Empieza cada partida Roguelike con un escudo',
    ),
  },
  {
    id: 'relic_star',
    gem: 'diamond',
    cost: { coins: 1600, emerald: 18, diamond: 10, star: 8 },
    name: trilingual('Estrela Ancestral', 'Ancient Star', 'Estrella Ancestral'),
    desc: trilingual(
      'Começa cada partida Roguelike com uma carta de Mobilidade',
      'Start every Roguelike run with a Mobility card',
      'Empieza cada partida Roguelike con una carta de Movilidad',
    ),
  },
  {
    id: 'relic_hourglass',
    gem: 'emerald',
    icon: 'gold',
    cost: { coins: 3000, ruby: 35, emerald: 25, diamond: 15 },
    name: trilingual('Ampulheta Cósmica', 'Cosmic Hourglass', 'Reloj de Arena Cósmico'),
    desc: trilingual(
      'Fenda Temporal: rebobina 1 queda fatal por partida e recargas 25% mais rápidas',
      'Time Rift: rewinds 1 fatal fall per run and 25% faster recharges',
      'Grieta Temporal: rebobina 1 caída fatal por partida y recargas 25% más rápidas',
    ),
  },
  {
    id: 'relic_prism',
    gem: 'diamond',
    icon: 'prism',
    cost: { coins: 4500, ruby: 45, emerald: 32, diamond: 22 },
    name: trilingual('Prisma Sagrado', 'Sacred Prism', 'Prisma Sagrado'),
    desc: trilingual(
      'Mente Cósmica: 4 cartas por escolha, 8 s de invulnerabilidade ao sofrer dano e +1 escudo a cada 40 s (até 2 min)',
      'Cosmic Mind: 4 cards per pick, 8 s of invulnerability when hit and +1 shield every 40 s (up to 2 min)',
      'Mente Cósmica: 4 cartas por elección, 8 s de invulnerabilidad al recibir daño y +1 escudo cada 40 s (hasta 2 min)',
    ),
  },
  {
    id: 'relic_heart',
    gem: 'diamond',
    icon: 'heart',
    cost: { coins: 6000, ruby: 60, emerald: 45, diamond: 35, star: 15 },
    name: trilingual('Coração Cósmico', 'Cosmic Heart', 'Corazón Cósmico'),
    desc: trilingual(
      'Carta grátis ao iniciar · Ímã cósmico permanente · Escudo contra-ataca, elimina inimigos e gera cenouras',
      'Free card at start · Permanent cosmic magnet · Shield strikes back, wiping enemies into carrots',
      'Carta gratis al empezar · Imán cósmico permanente · El escudo contraataca, elimina enemigos y da zanahorias',
    ),
  },
]

/**
 * Typed as `unknown` so that `has` accepts unchecked values from storage without a cast. It copies
 * only ids, so prices changed later in the rows don't make it stale.
 */
const relicIds: ReadonlySet<unknown> = new Set(relicTable.map((relic) => relic.id))

/**
 * Matches the exact string, so null, a number or `Relic_star` gives false instead of throwing.
 */
export function isRelicId(id: unknown): id is string {
  return relicIds.has(id)
}
