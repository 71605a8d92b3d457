import { setTable } from '#game/model/sets/equipmentSets.ts'
import { ZorboAvatar } from '#game/world/ZorboAvatar.tsx'

/** Shows the hero in each set of a collection, side by side. */
export function SeasonLineup({ season, size }: { season: string; size: number }) {
  return (
    <div className="flex flex-wrap items-end justify-center">
      {setsOfSeason(season).map(({ id, pieces }) => (
        <ZorboAvatar key={id} size={size} skin={pieces.skin} accessory={pieces.acc} fur={pieces.color} />
      ))}
    </div>
  )
}

export function setsOfSeason(season: string) {
  return setTable.filter((set) => set.season === season)
}
