import { asList, asRecord, numberOf } from '#game/model/rawData.ts'
import type { ProgressRecord } from '#game/model/save/progressRecord.ts'
import type { Device } from './cloudWorld.fixture.ts'

export const trackedGoalId = 'platforms'

/** Returns a device's carrots, stars and other amounts, which must never be lost or counted twice. */
export function purseOf({ texts }: Device): Map<string, number> {
  const read = (key: string): unknown => JSON.parse(texts.get(`zorboclimb.${key}`) ?? 'null')
  return purseOfRecord({
    wardrobe: read('wardrobe.v1'),
    stars: read('stars.v1'),
    pass: read('season-pass.v1'),
    missions: read('missions.v1'),
  })
}

export function purseOfRecord({ wardrobe, stars, pass, missions }: ProgressRecord): Map<string, number> {
  const { coins, owned } = asRecord(wardrobe)
  const sumOf = (amounts: unknown[]) => amounts.reduce<number>((sum, amount) => sum + numberOf(amount), 0)
  const items = asList(owned).filter((id): id is string => String(id).startsWith('custom_'))
  return new Map<string, number>([
    ['carrots', numberOf(coins)],
    ['stars', numberOf(stars)],
    ['xp', sumOf(Object.values(asRecord(asRecord(pass).seasons)).map((season) => asRecord(season).xp))],
    [
      'goals',
      sumOf(Object.values(asRecord(missions)).map((board) => asRecord(asRecord(board).p)[trackedGoalId])),
    ],
    ...items.map((id) => [id, 1] as const),
  ])
}
