/*
 * Defines the built-in goals twice over under the same ids: once as the numbers that boards are
 * drawn from, once as the texts that players read in three languages. A goal without `d` or `w` is
 * passed over when daily or weekly goals are picked. `best` decides how progress grows: with it
 * the best run counts, without it runs are summed and synced as increases. Write `best` only as
 * `true` or leave it out, because `record.ts` looks just for the key's presence. Conditions such
 * as 150 m within 45 s are fixed words in the texts, so changing one means rewording all three
 * languages.
 */
import { type LocalizedString, trilingual } from '#shell/languages.ts'
import type { MissionRules } from './templates.ts'

/** The built-in goals. Don't change the numbers or the order: every player's boards depend on them. */
export const missionRules = {
  perfects: { icon: 'target', step: 5, d: [25, 45], w: [150, 250], s: [500, 800] },
  carrots: { icon: 'carrot', step: 10, d: [40, 70], w: [250, 400], s: [900, 1400] },
  climb: { icon: 'platform', step: 50, d: [400, 700], w: [2500, 4000], s: [8000, 12000] },
  peak: { icon: 'trophy', step: 10, d: [150, 230], w: [350, 480], s: [650, 900], best: true },
  streak: { icon: 'bolt', step: 1, d: [6, 10], w: [12, 18], s: [20, 30], best: true },
  fever: { icon: 'medal', step: 1, d: [2, 4], w: [10, 16], s: [30, 45] },
  stars: { icon: 'star', step: 2, w: [3, 6], s: [10, 18] },
  gems: { icon: 'gem', step: 1, d: [2, 4], w: [10, 16], s: [30, 45] },
  runs: { icon: 'clock', step: 1, d: [4, 6], w: [20, 30], s: [50, 80] },
  adv: { icon: 'cards', step: 1, d: [2, 3], w: [8, 12], s: [25, 35] },
  tough: { icon: 'crown', step: 1, d: [2, 3], w: [8, 12], s: [20, 30] },
  clean: { icon: 'shield', step: 10, w: [560, 680], s: [750, 950], best: true, k: 1.3 },
  time: { icon: 'clock', step: 60, d: [600, 900], w: [1500, 2100], s: [5400, 9000] },
  platforms: { icon: 'platform', step: 10, d: [120, 200], w: [800, 1200], s: [2500, 4000] },
  gearClimb: { icon: 'visual', step: 50, s: [1200, 2000], seasonOnly: true },
  gearRuns: { icon: 'visual', step: 1, s: [10, 15], seasonOnly: true },
  classicPeak: { icon: 'trophy', step: 10, d: [150, 230], w: [300, 450], s: [500, 750], best: true, k: 1.1 },
  advPeak: { icon: 'cards', step: 10, d: [120, 200], w: [250, 380], s: [450, 650], best: true, k: 1.15 },
  perfectRun: { icon: 'target', step: 5, d: [15, 25], w: [35, 55], s: [70, 100], best: true, k: 1.2 },
  carrotRun: { icon: 'carrot', step: 5, d: [25, 40], w: [55, 80], s: [100, 140], best: true, k: 1.1 },
  cleanRuns: { icon: 'shield', step: 1, w: [2, 3], s: [5, 8], k: 1.3 },
  danger: { icon: 'crown', step: 1, w: [3, 5], s: [8, 12], k: 1.15 },
  space: { icon: 'star', step: 25, w: [250, 450], s: [900, 1500], k: 1.2 },
  pace: { icon: 'bolt', step: 1, d: [1, 2], w: [3, 5], s: [8, 12], k: 1.25 },
  feverRun: { icon: 'medal', step: 1, d: [2, 3], w: [4, 6], s: [7, 10], best: true, k: 1.25 },
  bare: { icon: 'visual', step: 50, d: [250, 400], w: [1200, 1800], s: [3500, 5000], k: 1.1 },
  furClimb: { icon: 'visual', step: 50, d: [300, 500], w: [1500, 2400], s: [4000, 6000], k: 0.9 },
  trailRuns: { icon: 'visual', step: 1, d: [2, 3], w: [6, 10], s: [15, 22], k: 0.95 },
  outfitPerfects: { icon: 'visual', step: 5, d: [20, 35], w: [120, 200], s: [400, 600] },
  sprint: { icon: 'bolt', step: 10, w: [300, 360], s: [400, 480], best: true, k: 1.35 },
  marathon: { icon: 'clock', step: 1, w: [2, 4], s: [6, 10], k: 1.2 },
  gemRun: { icon: 'gem', step: 1, d: [2, 3], w: [4, 5], s: [6, 8], best: true, k: 1.3 },
  starRuns: { icon: 'star', step: 1, w: [2, 4], s: [6, 10], k: 1.2 },
  precision: { icon: 'target', step: 1, d: [1, 2], w: [3, 5], s: [8, 12], k: 1.35 },
  advPerfects: { icon: 'cards', step: 5, d: [20, 35], w: [100, 160], s: [300, 450] },
  classicCarrots: { icon: 'carrot', step: 10, d: [40, 60], w: [200, 320], s: [700, 1000], k: 0.95 },
  gearPerfects: { icon: 'visual', step: 10, s: [250, 400], seasonOnly: true, k: 1.1 },
  gearCarrots: { icon: 'visual', step: 10, s: [400, 650], seasonOnly: true },
} as const satisfies Record<string, MissionRules>

/**
 * The ids come straight from the keys of `missionRules`, which `as const satisfies` checks against
 * `MissionRules` without widening them to `string`. As `missionTexts` is a `Record` over this
 * type, a rule without a text, or a text without a rule, fails the type check. The ids are also
 * the keys of saved progress and claims: after renaming `runs`, for example, a stored `p.runs` of
 * 3 would still be kept by the normalising step, but the renamed goal would find nothing under its
 * own id and start again from 0.
 */
export type BuiltInMissionId = keyof typeof missionRules

/**
 * `{n}` is replaced with the target, `{min}` with the target in whole minutes, and `{season}` with the name of the
 * board's event.
 */
export const missionTexts: Readonly<Record<BuiltInMissionId, LocalizedString>> = {
  perfects: trilingual('Faça {n} Perfects', 'Land {n} Perfects', 'Haz {n} Perfects'),
  carrots: trilingual('Colete {n} cenouras', 'Collect {n} carrots', 'Recoge {n} zanahorias'),
  climb: trilingual('Suba {n} m somando partidas', 'Climb {n} m across runs', 'Sube {n} m sumando partidas'),
  peak: trilingual(
    'Alcance {n} m numa só partida',
    'Reach {n} m in a single run',
    'Alcanza {n} m en una partida',
  ),
  streak: trilingual(
    'Encadeie {n} Perfects seguidos',
    'Chain {n} Perfects in a row',
    'Encadena {n} Perfects seguidos',
  ),
  fever: trilingual('Ative o Fever {n} vezes', 'Trigger Fever {n} times', 'Activa el Fever {n} veces'),
  stars: trilingual('Pegue {n} estrelas', 'Grab {n} stars', 'Atrapa {n} estrellas'),
  gems: trilingual('Encontre {n} cenouras raras', 'Find {n} rare carrots', 'Encuentra {n} zanahorias raras'),
  runs: trilingual('Jogue {n} partidas', 'Play {n} runs', 'Juega {n} partidas'),
  adv: trilingual(
    'Termine {n} partidas no Roguelike',
    'Finish {n} Roguelike runs',
    'Termina {n} partidas en Roguelike',
  ),
  tough: trilingual(
    'Passe de 150 m em {n} partidas',
    'Pass 150 m in {n} runs',
    'Supera 150 m en {n} partidas',
  ),
  clean: trilingual(
    'Chegue a {n} m sem levar dano',
    'Reach {n} m without taking a hit',
    'Llega a {n} m sin recibir daño',
  ),
  time: trilingual('Jogue {min} minutos', 'Play for {min} minutes', 'Juega {min} minutos'),
  platforms: trilingual('Pise em {n} plataformas', 'Land on {n} platforms', 'Pisa {n} plataformas'),
  gearClimb: trilingual(
    'Suba {n} m usando uma peça de {season}',
    'Climb {n} m wearing a {season} piece',
    'Sube {n} m usando una pieza de {season}',
  ),
  gearRuns: trilingual(
    '{n} partidas de 100 m+ vestindo {season}',
    '{n} runs of 100 m+ wearing {season}',
    '{n} partidas de 100 m+ vistiendo {season}',
  ),
  classicPeak: trilingual(
    'Alcance {n} m numa partida do Clássico',
    'Reach {n} m in one Classic run',
    'Alcanza {n} m en una partida Clásica',
  ),
  advPeak: trilingual(
    'Alcance {n} m numa partida Roguelike',
    'Reach {n} m in one Roguelike run',
    'Alcanza {n} m en una partida Roguelike',
  ),
  perfectRun: trilingual(
    'Faça {n} Perfects numa só partida',
    'Land {n} Perfects in one run',
    'Haz {n} Perfects en una partida',
  ),
  carrotRun: trilingual(
    'Pegue {n} cenouras numa só partida',
    'Grab {n} carrots in one run',
    'Atrapa {n} zanahorias en una partida',
  ),
  cleanRuns: trilingual(
    '{n} partidas passando de 550 m sem levar dano',
    '{n} runs past 550 m without a hit',
    '{n} partidas pasando 550 m sin daño',
  ),
  danger: trilingual(
    'Entre na zona dos inimigos (500 m) em {n} partidas',
    'Reach the enemy zone (500 m) in {n} runs',
    'Entra en la zona de enemigos (500 m) en {n} partidas',
  ),
  space: trilingual(
    'Suba {n} m acima dos 500 m, somando partidas',
    'Climb {n} m above 500 m across runs',
    'Sube {n} m por encima de 500 m sumando partidas',
  ),
  pace: trilingual(
    'Chegue a 150 m em até 45 s em {n} partidas',
    'Reach 150 m within 45 s in {n} runs',
    'Llega a 150 m en 45 s o menos en {n} partidas',
  ),
  feverRun: trilingual(
    'Ative o Fever {n} vezes numa só partida',
    'Trigger Fever {n} times in one run',
    'Activa el Fever {n} veces en una partida',
  ),
  bare: trilingual(
    'Suba {n} m sem nenhum item na cabeça',
    'Climb {n} m with nothing on your head',
    'Sube {n} m sin nada en la cabeza',
  ),
  furClimb: trilingual(
    'Suba {n} m com uma pelagem colorida',
    'Climb {n} m wearing a fur color',
    'Sube {n} m con un pelaje de color',
  ),
  trailRuns: trilingual(
    '{n} partidas de 100 m+ com um rastro',
    '{n} runs of 100 m+ with a trail',
    '{n} partidas de 100 m+ con una estela',
  ),
  outfitPerfects: trilingual(
    'Faça {n} Perfects vestindo uma roupa',
    'Land {n} Perfects wearing an outfit',
    'Haz {n} Perfects vistiendo un traje',
  ),
  sprint: trilingual(
    'Alcance {n} m em até 90 s numa partida',
    'Reach {n} m within 90 s in one run',
    'Alcanza {n} m en 90 s o menos en una partida',
  ),
  marathon: trilingual(
    'Sobreviva 4 minutos passando de 500 m em {n} partidas',
    'Survive 4 minutes past 500 m in {n} runs',
    'Sobrevive 4 minutos pasando 500 m en {n} partidas',
  ),
  gemRun: trilingual(
    'Ache {n} cenouras raras numa só partida',
    'Find {n} rare carrots in one run',
    'Encuentra {n} zanahorias raras en una partida',
  ),
  starRuns: trilingual(
    'Pegue estrela em {n} partidas diferentes',
    'Grab a star in {n} different runs',
    'Atrapa una estrella en {n} partidas distintas',
  ),
  precision: trilingual(
    '{n} partidas com 40+ pulos e metade em Perfect',
    '{n} runs of 40+ jumps, half of them Perfect',
    '{n} partidas de 40+ saltos, la mitad Perfect',
  ),
  advPerfects: trilingual(
    'Faça {n} Perfects no Roguelike',
    'Land {n} Perfects in Roguelike',
    'Haz {n} Perfects en Roguelike',
  ),
  classicCarrots: trilingual(
    'Colete {n} cenouras no Clássico',
    'Collect {n} carrots in Classic',
    'Recoge {n} zanahorias en Clásico',
  ),
  gearPerfects: trilingual(
    'Faça {n} Perfects vestindo {season}',
    'Land {n} Perfects wearing {season}',
    'Haz {n} Perfects vistiendo {season}',
  ),
  gearCarrots: trilingual(
    'Colete {n} cenouras vestindo {season}',
    'Collect {n} carrots wearing {season}',
    'Recoge {n} zanahorias vistiendo {season}',
  ),
}
