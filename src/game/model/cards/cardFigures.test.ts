/*
 * Keeps the card texts in step with the figures that the game uses. The first test compares the
 * ids of the deck with those of `cardFigures`. `promises` then computes, for a card and a level,
 * the fragments that its description or drawback must contain, and the last test looks for them in
 * the text of that level. Only the Portuguese texts are compared, so the English and Spanish ones
 * have to be updated by hand along with them.
 */
import { expect, test } from 'vitest'
import { type BuiltInCardId, cardFigures as figures } from './cardFigures.data.ts'
import { builtInCards } from './cards.data.ts'

/** Formats a fraction as a percentage, without decimals from 10% up, as the card texts do. */
function percent(share: number): string {
  // The sign is dropped, so a loss and a gain look the same here. Rows whose text has a plus sign
  // add it themselves.
  const hundredths = Math.abs(100 * share)
  // Multipliers that compound over levels give uneven shares, which the texts round: two levels of
  // `emp` leave 0.85 × 0.85 = 0.7225 of the speed, so 27.75% becomes 28%. Small shares keep one
  // decimal, such as 3.5% for `gravity`. From 9.5 up, a share rounds to at least 10.
  const digits = hundredths < 9.5 ? 1 : 0
  // The Brazilian format writes a decimal comma, as in `3,5%`. The digits are a maximum, so whole
  // numbers get no `,0`.
  return `${hundredths.toLocaleString('pt-BR', { maximumFractionDigits: digits })}%`
}
/**
 * Gives `0,6 s` or `30 s`, with the comma and the space that the Portuguese texts use.
 */
const seconds = (number: number) => `${number.toLocaleString('pt-BR')} s`

test('every card with figures is in the deck', () => {
  // Sorting leaves the order out of the comparison, but a missing, additional or duplicate id
  // still fails. This is why `supernova` has an entry in `cardFigures` although it is empty.
  expect(builtInCards.map(({ id }) => id).sort()).toEqual(Object.keys(figures).sort())
})

/** The numbers that each level's text must contain. */
const promises: [BuiltInCardId, 'desc' | 'bad', (level: number) => string[]][] = [
  [
    'spring',
    'desc',
    (l) => [`+${percent(figures.spring.jumpPerLevel * l)}`, percent(figures.spring.springs[l]! - 1)],
  ],
  ['legs', 'desc', (l) => [percent(figures.legs.steeringPerLevel * l)]],
  ['legs', 'bad', (l) => [percent(figures.legs.pushPerLevel ** l - 1)]],
  ['feet', 'desc', (l) => [`+${figures.feet.widthPerLevel * l} px`]],
  ['emp', 'desc', (l) => [percent(1 - figures.emp.enemySpeedPerLevel ** l)]],
  ['emp', 'bad', (l) => [percent(figures.emp.platformSpeedPerLevel * l)]],
  ['harvest', 'bad', (l) => [percent(figures.harvest.enemySpeed[l]!)]],
  ['stars', 'desc', (l) => [percent(figures.stars.starsPerLevel * l)]],
  ['stars', 'bad', (l) => [percent(1 - figures.stars.fever[l]!)]],
  ['time', 'desc', (l) => [percent(1 - figures.time.fall[l]!)]],
  ['wings', 'desc', (l) => [seconds(figures.wings.seconds[l]!)]],
  ['blaster', 'desc', (l) => [seconds(figures.blaster.seconds[l]!)]],
  ['blaster', 'bad', (l) => [percent(figures.blaster.misses[l]!)]],
  ['cloak', 'bad', (l) => [percent(figures.cloak.enemySpeed[l]!)]],
  ['feast', 'desc', (l) => [`Até ${figures.feast.carrotLimit[l]} cenouras`]],
  ['feast', 'bad', (l) => [percent(figures.feast.enemySpeed[l]!)]],
  ['gravity', 'desc', (l) => [percent(figures.gravity.perfectJump[l]!)]],
  ['gravity', 'bad', (l) => [percent(figures.gravity.otherJumpLoss[l]!)]],
  ['phase', 'desc', (l) => [seconds(figures.phase.secondsUntouchable[l]!)]],
  ['charge', 'desc', (l) => [percent(figures.charge.jump[l]! - 1), seconds(figures.charge.seconds[l]!)]],
  ['charge', 'bad', (l) => [percent(figures.charge.fallAfterwards[l]! - 1)]],
  ['seismic', 'desc', (l) => [seconds(figures.seismic.seconds[l]!)]],
  ['seismic', 'bad', (l) => [percent(figures.seismic.enemySpeed[l]!)]],
  ['jammer', 'desc', (l) => [seconds(figures.jammer.secondsOfScent[l]!)]],
  [
    'siphon',
    'desc',
    (l) => [`${figures.siphon.every[l]} cenouras`, `-${seconds(figures.siphon.secondsCut[l]!)}`],
  ],
  ['siphon', 'bad', (l) => [`${figures.siphon.burns[l]}`, percent(1 - figures.siphon.stars[l]!)]],
  ['slingshot', 'desc', (l) => [percent(figures.slingshot.springs[l]! - 1)]],
  ['slingshot', 'bad', (l) => [percent(figures.slingshot.narrowerPerLevel * l)]],
  ['alchemy', 'desc', (l) => [`${figures.alchemy.gemEvery[l]! / 4} m`]],
  ['alchemy', 'bad', (l) => [percent(1 - figures.alchemy.carrotPoints[l]!)]],
]

// The title takes the id and the kind of text from the row. The third element is a function,
// called below for each level.
test.each(promises)('%s has the game’s figures in its %s', (id, kind, fragments) => {
  const card = builtInCards.find((other) => other.id === id)!
  // Level 0 stands for a run without the card and has no text, so the levels start at 1.
  for (let level = 1; level <= card.max; level += 1) {
    // The figures are indexed by level, but the texts start at level 1, hence `level - 1`. For
    // `spring` at level 2, the fragments are `+10%` (2 × 0.05) and `25%` (1.25 - 1), and both must
    // occur in `desc[1]`. A row for `bad` needs a card with one drawback per level, because the
    // fallback to the first text isn't applied here.
    for (const fragment of fragments(level)) expect(card[kind]![level - 1]!.pt).toContain(fragment)
  }
})
