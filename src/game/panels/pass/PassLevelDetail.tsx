/*
 * Describes one level's reward and offers to claim it alone or together with all others that are
 * ready. It keeps no state: the parent chooses the level, performs the claim and passes the new
 * status back.
 */
import type { SeasonPassStatus } from '#game/model/pass/seasonPass.ts'
import { useI18n } from '#shell/i18n.tsx'
import { PassRewardArt } from './PassRewardArt.tsx'
import { passTexts } from './passTexts.data.ts'

interface PassLevelDetailProps {
  status: SeasonPassStatus
  selected: number
  onClaim: (levels: number[]) => void
  claiming?: boolean
}

/** Shows the rewards of the selected level, with buttons to claim them. */
export function PassLevelDetail({ status, selected, onClaim, claiming = false }: PassLevelDetailProps) {
  const { tr } = useI18n()
  const { rewards, claimable, claimed, level } = status
  // Levels start at 1 but the array at 0, so level 5 is at index 4. `selected` must be a level
  // that exists.
  const reward = rewards[selected - 1]!
  const isClaimed = claimed.includes(selected)
  const isReached = selected <= level
  const locked = `${tr(passTexts.locked)} ${selected}`
  // Both buttons report a list of levels and are disabled together, so a second claim can't be
  // started from here while one is running.
  const button = (text: string, levels: number[]) => (
    <button type="button" disabled={claiming} className="zorbo-claim" onClick={() => onClaim(levels)}>
      {text}
    </button>
  )
  return (
    <div aria-live="polite" className="zorbo-row zorbo-pass-detail">
      <PassRewardArt key={selected} reward={reward} size={72} />
      <div className="zorbo-row-body">
        <small>
          {tr(passTexts.level)} {selected}
          {reward.piece && ` · ${tr(passTexts.exclusive)}`}
        </small>
        <h3>{tr(reward.name)}</h3>
        <small>{isClaimed ? tr(passTexts.claimed) : isReached ? tr(passTexts.ready) : locked}</small>
      </div>
      <div className="zorbo-pass-claims">
        {claimable.length > 1 &&
          button(
            tr(passTexts.claimAll),
            claimable.map((row) => row.level),
          )}
        {isReached && !isClaimed && button(tr(passTexts.claim), [selected])}
      </div>
    </div>
  )
}
