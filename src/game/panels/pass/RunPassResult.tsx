/*
 * Shows the result of a run in the season pass: the XP gained, the new levels one by one, and a
 * button that claims the open rewards. A timer moves the selection through the unlocked levels,
 * and the track scrolls to whatever is selected. Claiming steps through the rewards in the same
 * way and ends the reveal. The action button claims while there are rewards and no claim has
 * failed, and otherwise closes the dialog.
 */
import { useEffect, useRef, useState } from 'react'
import { afterCloudCheck } from '#game/account/cloud/afterCloudCheck.ts'
import { AfterRunDialog } from '#game/kit/AfterRunDialog.tsx'
import { celebrate } from '#game/kit/celebrate.ts'
import { haptic } from '#game/kit/haptics.ts'
import { useFocusRecovery } from '#game/kit/useFocusRecovery.ts'
import {
  claimSeasonPassLevel,
  type SeasonPassXpResult,
  seasonPassStatus,
} from '#game/model/pass/seasonPass.ts'
import { useI18n } from '#shell/i18n.tsx'
import { PassHero } from './PassHero.tsx'
import { PassLevelTrack, type PassTrackHandle } from './PassLevelTrack.tsx'
import { PassThemeIcon } from './PassThemeIcon.tsx'
import { PassXpBar } from './PassXpBar.tsx'
import { passTexts } from './passTexts.data.ts'
import { usePassStatus } from './usePassStatus.ts'
import './pass.css'

const revealMs = 620
const claimMs = 180

/** Shows how a run advanced the season pass, and the rewards that can be claimed. */
export function RunPassResult({ run, onClose }: { run: SeasonPassXpResult; onClose: () => void }) {
  const { tr } = useI18n()
  const { status } = usePassStatus()
  const { theme, claimable } = status
  const { unlocked } = run
  const track = useRef<PassTrackHandle>(null)
  // Level 0 has no reward to select, so a player without a level starts at 1.
  const [selected, setSelected] = useState(unlocked[0] ?? Math.max(1, status.level))
  // Counts the unlocked levels already revealed, and so is the index of the next one.
  const [revealed, setRevealed] = useState(0)
  const [claim, setClaim] = useState<'none' | 'running' | 'done' | 'failed'>('none')
  const isClaiming = claim === 'running'
  useFocusRecovery()

  useEffect(() => track.current?.scrollToLevel(selected), [selected])
  // Shows the new levels one after another, until the player selects one.
  useEffect(() => {
    // Past the last unlocked level this is undefined, which ends the chain of timers.
    const level = unlocked[revealed]
    if (!level) return
    const timer = setTimeout(() => {
      setSelected(level)
      setRevealed(revealed + 1)
    }, revealMs)
    return () => clearTimeout(timer)
  }, [unlocked, revealed])

  // Marking every level as revealed cancels the pending timer, which would otherwise move the
  // selection away again.
  function choose(level: number) {
    setRevealed(unlocked.length)
    setSelected(level)
  }

  // Works through the rewards that were claimable at the press, even though the status changes
  // with each claim.
  async function claimAll() {
    setClaim('running')
    let paid = 0
    // The track is gone once the player has closed the dialog.
    for (const { level } of claimable) {
      if (!track.current) return
      if (claimSeasonPassLevel(level)) paid += 1
      choose(level)
      // The pause lets the player see each level being claimed.
      await new Promise((resolve) => setTimeout(resolve, claimMs))
    }
    if (!track.current) return
    // Don't report a failure if no rewards are left to claim, because another tab has already claimed them.
    setClaim(paid > 0 || seasonPassStatus().claimable.length === 0 ? 'done' : 'failed')
    // Reached without a payment after a failure, or when another tab was first: no celebration
    // then.
    if (paid === 0) return
    haptic('reward')
    celebrate('claim')
  }

  // After a failure the button lets the player go on instead of trying again.
  const canClaim = claimable.length > 0 && claim !== 'failed'
  const claimText = `${tr(passTexts.claim)} ${claimable.length} ${tr(passTexts.rewards)}`
  return (
    <AfterRunDialog
      data-theme={theme.id}
      title={tr(unlocked.length > 0 ? passTexts.newPrize : passTexts.progress)}
      icon={<PassThemeIcon theme={theme.id} size={40} />}
      hero={<PassHero theme={theme} size={140} />}
      confetti={{ count: 20, front: 7 }}
      action={isClaiming ? tr(passTexts.claiming) : canClaim ? claimText : tr(passTexts.goOn)}
      isBusy={isClaiming}
      isRefused={claim === 'failed'}
      onAction={() => (canClaim ? afterCloudCheck('run levels', claimAll) : onClose())}
      onClose={onClose}
    >
      <p className="zorbo-pass-gain">
        {tr(theme.name)} <b>+{run.gained} m</b>
      </p>
      <PassXpBar status={status} fromXp={run.beforeXp} toXp={run.afterXp} />
      <PassLevelTrack ref={track} compact status={status} selected={selected} onSelect={choose} />
    </AfterRunDialog>
  )
}
