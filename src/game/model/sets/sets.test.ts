/*
 * Checks the zodiac and holiday sets built from the data tables: their order and ranks, translated
 * names, bonus lines and piece lookups. Many expectations spell out real ids and texts, so edits
 * to the data or the wording can require changes here.
 */
import { expect, test } from 'vitest'
import { EVENT_CALENDAR } from '#game/model/calendar/events.ts'
import { languages } from '#shell/languages.ts'
import {
  HOLIDAY_SETS,
  holidayByItemId,
  holidayOutfitById,
  holidaySetById,
  holidayTrailById,
  isHolidayHeadItem,
} from './holidays.ts'
import {
  isZodiacHeadItem,
  ZODIAC_SETS,
  zodiacByItemId,
  zodiacOfMonth,
  zodiacOutfitById,
  zodiacPieceIds,
  zodiacTrailById,
} from './zodiac.ts'

const allSets = [...ZODIAC_SETS, ...HOLIDAY_SETS]

test('has three sets of rising rank for each event', () => {
  // The order matters too: within each event, the list must go from `style` through `epic` to
  // `legend`.
  for (const { id } of EVENT_CALENDAR) {
    const tiers = HOLIDAY_SETS.filter((set) => set.season === id).map((set) => set.tier)
    expect(tiers).toEqual(['style', 'epic', 'legend'])
  }
  // Pins ids at fixed positions, so that inserting or moving a set is noticed even if each event
  // still has its three ranks.
  expect([0, 23, 24, 35, 36, 47].map((at) => HOLIDAY_SETS[at]?.id)).toEqual([
    'pilgrim',
    'masquerade',
    'caipira',
    'emperor',
    'botanist',
    'jubilee',
  ])
})

test('gives every set and piece a unique name in every language', () => {
  for (const lang of languages) {
    const names = allSets.flatMap((set) => [set.setName, set.bonusName, ...Object.values(set.names)])
    const texts = names.map((name) => name[lang])
    // `indexOf` returns the first occurrence, so this keeps empty texts and repeats of earlier
    // ones. Comparing with an empty list makes a failure show the offending texts. Set, bonus and
    // piece names all share one pool.
    expect(texts.filter((text, at) => !text || texts.indexOf(text) !== at)).toEqual([])
  }
  for (const { names } of allSets) {
    // The joined string relies on the property order Portuguese, English, Spanish.
    expect(Object.values(names.color).join('|')).toMatch(/^Pelagem .+\|.+ Fur\|Pelaje .+$/)
    expect(Object.values(names.trail).join('|')).toMatch(/^Rastro de .+\|.+ Trail\|Estela de .+$/)
  }
})

test.each([
  ['capricorn', ['Empurrões de inimigos −80%', 'PERFECT 25% maior']],
  ['taurus', ['Cenouras em dobro', 'Começa com escudo']],
  ['midnight', ['Cenouras em dobro', 'Estrelas ×1,5', '+20% na pontuação']],
  ['fireworks', ['Pulo 12% mais alto', '+30% na pontuação', 'Ímã de cenouras']],
  ['countdown', ['FEVER com 4 PERFECTs', 'FEVER 30% mais longo', '+20% de pontos por Perfect']],
  ['arraia', ['Salva 1 queda', 'Controle no ar 20% maior', 'Ímã de cenouras forte']],
  ['warlock', ['FEVER com 3 Perfects a menos', 'FEVER rende 30% mais', 'Ímã de cenouras']],
])('describes the bonus of %s power by power', (id, lines) => {
  const set = allSets.find((candidate) => candidate.id === id)
  expect(set?.perks.map((perk) => perk.pt)).toEqual(lines)
})

test('changes the zodiac sign with the month in São Paulo, even during daylight saving time', () => {
  // With daylight saving time, São Paulo was two hours behind UTC, so the new month began at 02:00
  // UTC. The 2027 cases expect three hours, and thus 03:00 UTC.
  expect(zodiacOfMonth(new Date('2018-12-31T01:59:59Z')).id).toBe('sagittarius')
  expect(zodiacOfMonth(new Date('2019-01-01T02:00:00Z')).id).toBe('capricorn')
  expect(zodiacOfMonth(new Date('2027-01-01T02:59:59Z')).id).toBe('sagittarius')
  expect(zodiacOfMonth(new Date('2027-01-01T03:00:00Z')).id).toBe('capricorn')
})

test('finds a set by each of its pieces and by nothing else', () => {
  expect(zodiacPieceIds('leo')).toEqual(['fur_z_leo', 'trail_z_leo', 'z_leo', 'zr_leo'])
  const zodiacLookups = [zodiacTrailById, zodiacByItemId, zodiacOutfitById]
  const holidayLookups = [holidayTrailById, holidayByItemId, holidayOutfitById]
  // Gives one position per lookup, so the commas show which one matched: `,leo,,,,` means that
  // only the second, the zodiac accessory lookup, found a set.
  const found = (id: string | null) =>
    [...zodiacLookups, ...holidayLookups].map((lookUp) => lookUp(id)?.id ?? '').join(',')
  expect(['trail_z_leo', 'z_leo', 'zr_leo'].map(found)).toEqual(['leo,,,,,', ',leo,,,,', ',,leo,,,'])
  expect(['trail_h_elf', 'h_elf', 'hr_elf'].map(found)).toEqual([',,,elf,,', ',,,,elf,', ',,,,,elf'])
  // `fur_z_leo` is a real piece, but none of these six lookups covers furs. `z_elf` combines a
  // holiday set's id with the zodiac prefix.
  for (const id of ['z_Leo', 'z_elf', 'h_', 'fur_z_leo', 'leo', '', null]) expect(found(id)).toBe(',,,,,')
  expect(holidaySetById('constructor')).toBeUndefined()
})

test('knows which accessories are worn on the head', () => {
  const signs = ZODIAC_SETS.filter(({ id }) => isZodiacHeadItem(`z_${id}`)).map(({ id }) => id)
  expect(signs).toEqual(['capricorn', 'pisces', 'aries', 'taurus', 'leo', 'virgo', 'libra'])
  // `z_leo` is a head item, but a zodiac one, so the holiday check must reject it.
  expect([isHolidayHeadItem('h_elf'), isHolidayHeadItem('h_eagle'), isHolidayHeadItem('z_leo')]).toEqual([
    true,
    false,
    false,
  ])
})
