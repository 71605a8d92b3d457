/*
 * Pins down how many goals each kind of board can offer, what a run is worth to a goal, and how a
 * goal's text is filled in. The value tests change a few fields of one shared run and look the
 * goal up by id, so each case shows the effect of just those fields.
 */
import { expect, test } from 'vitest'
import { MISSION_TEMPLATES, type MissionRun } from './templates.ts'

// The four `seasonOnly` goals have only an `s` range, which leaves 34 of 38 for weekly boards.
// Eight more lack `d`, which leaves 26 for daily ones. Adding or removing a goal or a range means
// updating these counts.
test('offers 38 built-in goals: 26 on daily boards, 34 on weekly boards, all on season boards', () => {
  const having = (range: 'd' | 'w' | 's') => MISSION_TEMPLATES.filter((tpl) => tpl[range]).length
  expect([MISSION_TEMPLATES.length, having('d'), having('w'), having('s')]).toEqual([38, 26, 34, 38])
})

/**
 * Several values sit on or near a limit: 20 Perfects are exactly half of 40 jumps, and 520 m is
 * just past 500 m. `t150` and `h90` are left out so that cases can test the fallback to the whole
 * run.
 */
const run: MissionRun = {
  adventure: false,
  height: 520,
  perfects: 20,
  jumps: 40,
  platforms: 60,
  carrots: 30,
  gems: 2,
  stars: 0,
  fever: 1,
  streak: 4,
  hits: 0,
  seconds: 250,
  accessory: null,
}

// With 41 jumps, half is 20.5, so 20 Perfects fall short; 39 jumps fail however many are Perfect.
// A `t150` of 45.1 outweighs a run of 40 seconds. Without `h90`, `sprint` counts the full 520 m
// only if the run lasted no more than 90 seconds, so the shared run of 250 seconds gives 0.
test.each<[id: string, change: Partial<MissionRun>, value: number]>([
  ['clean', {}, 520],
  ['clean', { hits: 1 }, 0],
  ['clean', { height: 499 }, 0],
  ['space', {}, 20],
  ['space', { height: 400 }, 0],
  ['advPeak', {}, 0],
  ['advPeak', { adventure: true }, 520],
  // `pace` requires 150 m within 45 seconds. If `t150` is missing, the duration of the whole run counts.
  ['pace', { t150: 45 }, 1],
  ['pace', { t150: 45.1, seconds: 40 }, 0],
  ['pace', { seconds: 45 }, 1],
  ['pace', { seconds: 45, height: 149 }, 0],
  ['sprint', { h90: 310 }, 310],
  ['sprint', {}, 0],
  ['sprint', { seconds: 90 }, 520],
  ['precision', {}, 1],
  ['precision', { jumps: 41 }, 0],
  ['precision', { jumps: undefined }, 0],
  ['precision', { jumps: 39, perfects: 39 }, 0],
  ['bare', {}, 520],
  ['bare', { accessory: 'glasses' }, 0],
  ['bare', { accessory: 'cap' }, 0],
  ['bare', { accessory: 'bowtie_green' }, 520],
  ['trailRuns', { trail: 'trail_dust' }, 1],
  ['trailRuns', { trail: 'trail_dust', height: 99 }, 0],
])('%s counts %o as %d', (id, change, value) => {
  expect(template(id).value({ ...run, ...change })).toBe(value)
})

// One matching piece is enough, be it skin or colour, and then all 20 Perfects count. Without an
// event id nothing can match, so the value is 0.
test('counts a run if any piece worn belongs to the event', () => {
  const { value } = template('gearPerfects')
  expect(value({ ...run, skin: 'hr_elf' }, 'natal')).toBe(20)
  expect(value({ ...run, color: 'fur_h_elf' }, 'natal')).toBe(20)
  expect(value({ ...run, color: 'fur_h_elf' }, 'pascoa')).toBe(0)
  expect(value({ ...run, color: 'fur_h_elf' })).toBe(0)
  expect(value({ ...run, color: 'fur_caramel' }, 'natal')).toBe(0)
})

// 900 seconds become 15 minutes. If no event name is passed, a general word such as `temporada`
// fills the gap.
test('puts the target and the event into the text, with times in minutes', () => {
  expect(template('time').text(900).en).toBe('Play for 15 minutes')
  const name = { pt: 'Natal', en: 'Christmas', es: 'Navidad' }
  expect(template('gearClimb').text(3400, name).pt).toBe('Suba 3400 m usando uma peça de Natal')
  expect(template('gearClimb').text(3400).es).toBe('Sube 3400 m usando una pieza de temporada')
})

/**
 * The `!` only quiets the type checker: a mistyped id yields `undefined`, and the test fails when
 * it reads a property of it.
 */
function template(id: string) {
  return MISSION_TEMPLATES.find((tpl) => tpl.id === id)!
}
