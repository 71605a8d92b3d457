/*
 * Shows the season's levels as a row of cards that scrolls sideways, with an arrow at each end.
 * The parent owns the selected level: a press reports the new one through `onSelect` and scrolls
 * its card to the centre. The parent can also scroll the row itself through the ref. A new season
 * or card size brings the selected card back to the centre without animation.
 */
import { type Ref, useImperativeHandle, useLayoutEffect, useRef } from 'react'
import type { CarouselDepth } from '#game/kit/carousel/carouselDepth.ts'
import { useCarousel } from '#game/kit/carousel/useCarousel.ts'
import { currencyNames } from '#game/kit/currencyNames.ts'
import { GoalIcon } from '#game/kit/icons/GoalIcon.tsx'
import { UiIcon } from '#game/kit/icons/UiIcon.tsx'
import { currencies } from '#game/model/cost.ts'
import { maxPassLevel, type SeasonPassReward } from '#game/model/pass/levels.ts'
import type { SeasonPassStatus } from '#game/model/pass/seasonPass.ts'
import { useI18n } from '#shell/i18n.tsx'
import { PassRewardArt } from './PassRewardArt.tsx'
import { passTexts } from './passTexts.data.ts'

const depth: CarouselDepth = {
  turn: 22,
  push: 20,
  shrink: 0.12,
  maxShrink: 0.2,
  fade: 0.15,
  maxFade: 0.32,
  steps: 100,
}

/**
 * Lets the parent scroll to a level without selecting it.
 */
export interface PassTrackHandle {
  scrollToLevel: (level: number, smooth?: boolean) => void
}

interface PassLevelTrackProps {
  status: SeasonPassStatus
  selected: number
  onSelect: (level: number) => void
  compact?: boolean
  ref?: Ref<PassTrackHandle>
}

/** The season's rewards, level by level. */
export function PassLevelTrack({ status, selected, onSelect, compact = false, ref }: PassLevelTrackProps) {
  const { tr } = useI18n()
  const list = useRef<HTMLDivElement>(null)
  // The last argument is a key that changes with the season and the card size.
  const row = useCarousel(list, depth, `${status.id} ${compact}`)

  // Relies on the cards being the list's direct children in order of level, so that level 3 is
  // child 2. A level without a card is ignored, as is a call before the carousel is ready.
  function scrollToLevel(level: number, smooth = true) {
    const card = list.current?.children[level - 1]
    if (card instanceof HTMLElement) row.current?.centre(card, smooth)
  }
  // Arrows and cards both select through this function, so the selected card is also the one in
  // the centre.
  function show(level: number) {
    onSelect(level)
    scrollToLevel(level)
  }
  useImperativeHandle(ref, () => ({ scrollToLevel }))
  // biome-ignore lint/correctness/useExhaustiveDependencies: only a new season or size scrolls to the selected level
  useLayoutEffect(() => scrollToLevel(selected, false), [status.id, compact])

  // Callers limit `level` to the existing range. On level 1, the previous arrow gets max(1, 0) =
  // 1, so it stays usable and only centres the card again.
  const arrow = (label: string, icon: 'previous' | 'next', level: number) => (
    <button type="button" aria-label={label} className="zorbo-pass-arrow" onClick={() => show(level)}>
      <UiIcon kind={icon} size={18} />
    </button>
  )
  return (
    <div data-compact={compact} data-quick-presses="all" className="zorbo-pass-track">
      {arrow(tr(passTexts.previous), 'previous', Math.max(1, selected - 1))}
      {/* biome-ignore lint/a11y/useSemanticElements: a fieldset cannot scroll */}
      <div ref={list} role="group" aria-label={tr(passTexts.track)} className="zorbo-carousel">
        {status.rewards.map((reward) => (
          <LevelCard
            key={reward.level}
            reward={reward}
            status={status}
            isSelected={reward.level === selected}
            artSize={compact ? 44 : 52}
            onPress={() => show(reward.level)}
          />
        ))}
      </div>
      {arrow(tr(passTexts.next), 'next', Math.min(maxPassLevel, selected + 1))}
    </div>
  )
}

interface LevelCardProps {
  reward: SeasonPassReward
  status: SeasonPassStatus
  isSelected: boolean
  artSize: number
  onPress: () => void
}

/**
 * The label replaces the button's content for screen readers, which is why the amounts are
 * repeated in its description.
 */
function LevelCard({ reward, status, isSelected, artSize, onPress }: LevelCardProps) {
  const { tr } = useI18n()
  const { level, name, piece, amounts } = reward
  const isClaimed = status.claimed.includes(level)
  // If the player is on level 4, card 5 is locked, while card 4 is either claimed or available.
  const isLocked = level > status.level
  return (
    <button
      type="button"
      aria-label={`${tr(passTexts.level)} ${level}: ${tr(name)}`}
      aria-description={currencies
        .filter((currency) => amounts[currency])
        .map((currency) => `+${amounts[currency]} (${tr(currencyNames[currency])})`)
        .join(' · ')}
      aria-pressed={isSelected}
      data-claimed={isClaimed}
      data-available={!isLocked && !isClaimed}
      data-special={piece !== undefined}
      className="zorbo-pass-card"
      onClick={onPress}
    >
      <span className="zorbo-pass-level">
        {level}
        {isClaimed && <GoalIcon kind="crown" size={12} />}
        {isLocked && <GoalIcon kind="box" size={11} />}
      </span>{' '}
      <span className="zorbo-pass-name">{tr(name)}</span>{' '}
      <PassRewardArt reward={reward} size={artSize} lazy />
    </button>
  )
}
