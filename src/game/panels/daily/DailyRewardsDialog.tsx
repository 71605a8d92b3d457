import { type MouseEvent, useCallback, useEffect, useRef, useState } from 'react'
import { afterCloudCheck } from '#game/account/cloud/afterCloudCheck.ts'
import { celebrate } from '#game/kit/celebrate.ts'
import { GameDialog } from '#game/kit/GameDialog.tsx'
import { UiIcon } from '#game/kit/icons/UiIcon.tsx'
import { notSavedText } from '#game/kit/notSaved.ts'
import { PlayButton } from '#game/kit/PlayButton.tsx'
import { PrizePreview } from '#game/kit/previews/PrizePreview.tsx'
import { RewardAmounts } from '#game/kit/RewardAmounts.tsx'
import { dailyOpenEvent } from '#game/model/announce.ts'
import { catalogItem } from '#game/model/catalog/catalog.ts'
import { skinCatalog } from '#game/model/catalog/skins.ts'
import type { DailyRewardConfig } from '#game/model/daily/dailyConfig.ts'
import {
  claimDailyReward,
  type DailyClaimResult,
  type DailyRewardStatus,
  dailyGrandPrize,
  dailyRewardStatus,
  ownedDailyPrizeCount,
} from '#game/model/daily/dailyRewards.ts'
import { zodiacOfMonth } from '#game/model/sets/zodiac.ts'
import { useI18n } from '#shell/i18n.tsx'
import { dailyTexts } from './dailyTexts.ts'
import { GiftIcon } from './GiftIcon.tsx'
import './daily.css'
import { useDailyStatus } from './useDailyStatus.ts'

interface Outcome {
  /** The reward just claimed, if any. Cleared when the player opens the dialog from the lobby. */
  result: DailyClaimResult | null
  hasFailed: boolean
}

const noOutcome: Outcome = { result: null, hasFailed: false }

interface DailyRewardsDialogProps {
  /** Whether the lobby allows the dialog to be shown now. */
  visible: boolean
  onReward: () => void
  /** Called when the dialog closes, or when it has no reason to open. */
  onClose?: () => void
}

/** The week's rewards. Opens by itself if today's reward can be claimed, or from its button in the lobby. */
export function DailyRewardsDialog({ visible, onReward, onClose }: DailyRewardsDialogProps) {
  const { config, status } = useDailyStatus()
  const [isOpen, setIsOpen] = useState(false)
  // Set to a new object after every claim, to render the component again with the current status.
  const [{ result, hasFailed }, setOutcome] = useState<Outcome>(noOutcome)
  const hasOpenedItself = useRef(false)

  const close = useCallback(() => {
    setIsOpen(false)
    onClose?.()
  }, [onClose])
  useEffect(() => {
    const open = () => {
      setOutcome(noOutcome)
      setIsOpen(true)
    }
    window.addEventListener(dailyOpenEvent, open)
    window.addEventListener('zorbo:close-panels', close)
    return () => {
      window.removeEventListener(dailyOpenEvent, open)
      window.removeEventListener('zorbo:close-panels', close)
    }
  }, [close])
  useEffect(() => {
    if (!visible || (isOpen && config.on)) return
    if (status.available && !hasOpenedItself.current) {
      hasOpenedItself.current = true
      setIsOpen(true)
    } else {
      // The dialog won't open, so report it as closed.
      onClose?.()
    }
  }, [visible, isOpen, config.on, status.available, onClose])

  if (!visible || !isOpen || !config.on) return null

  function claim() {
    const claimed = claimDailyReward()
    // Don't report a failure if another tab has already claimed the reward.
    setOutcome({ result: claimed, hasFailed: !claimed && dailyRewardStatus().available })
    if (!claimed) return
    onReward()
    celebrate('claim')
  }
  return (
    <WeekDialog
      config={config}
      status={status}
      result={result}
      hasFailed={hasFailed}
      // If the dialog closes during the check, the reward stays available, because the player wouldn't see it.
      onClaim={({ currentTarget: button }) => afterCloudCheck('day', () => button.isConnected && claim())}
      onClose={close}
    />
  )
}

interface WeekProps extends Pick<Outcome, 'result'> {
  config: DailyRewardConfig
  status: DailyRewardStatus
}

interface WeekDialogProps extends WeekProps, Outcome {
  onClaim: (press: MouseEvent) => void
  onClose: () => void
}

function WeekDialog({ hasFailed, onClaim, onClose, ...week }: WeekDialogProps) {
  const { tr } = useI18n()
  const { status, result } = week
  const { cycle, day, available } = status
  return (
    <GameDialog
      title={tr(dailyTexts.title)}
      icon={<GiftIcon size={22} />}
      className="zorbo-daily"
      opensByItself
      onClose={onClose}
      footer={
        <div aria-live="polite" className="zorbo-daily-footer">
          {result && <Claimed result={result} />}
          <PlayButton disabled={!result && !available} onClick={result ? onClose : onClaim}>
            {tr(result ? dailyTexts.next : available ? dailyTexts.claim : dailyTexts.comeBack)}
          </PlayButton>
          {hasFailed && <p className="text-sm">{tr(notSavedText)}</p>}
        </div>
      }
    >
      <p className="font-bold">
        {tr(dailyTexts.week)
          .replace('{c}', `${cycle + 1}`)
          .replace('{d}', `${day + 1}`)}
      </p>
      {isWeekDone(week) && (
        <p role="status" className="text-sm font-bold">
          {tr(dailyTexts.weekDone)}
        </p>
      )}
      <SetOfMonth />
      <Days {...week} />
      <GrandPrize {...week} />
    </GameDialog>
  )
}

function Claimed({ result: { amounts, duplicate } }: { result: DailyClaimResult }) {
  const { tr } = useI18n()
  return (
    <>
      <p className="font-bold">{tr(dailyTexts.claimed)}</p>
      <RewardAmounts amounts={amounts} />
      {duplicate && <p className="text-sm">{tr(dailyTexts.duplicate)}</p>}
    </>
  )
}

function SetOfMonth() {
  const { tr } = useI18n()
  const { glyph, name, setName } = zodiacOfMonth()
  const next = Math.min(4, ownedDailyPrizeCount() + 1)
  return (
    <p className="zorbo-daily-set">
      <b>
        {glyph} {tr(name)} · {tr(setName)}
      </b>
      {' — '}
      {tr(dailyTexts.piece).replace('{k}', `${next}`)}
    </p>
  )
}

/** Returns whether the seventh day's reward was claimed and the next week hasn't begun. */
function isWeekDone({ status, result }: WeekProps): boolean {
  return result !== null && status.day === 0
}

function Days(week: WeekProps) {
  const { tr } = useI18n()
  const { config, status, result } = week
  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: scrollable areas must be reachable by keyboard
    <ol tabIndex={0} aria-label={tr(dailyTexts.title)} className="zorbo-days">
      {config.days.slice(0, 6).map((amounts, index) => {
        const isClaimed = index < status.day || isWeekDone(week)
        const isNext = index === status.day && !isClaimed
        return (
          <li
            key={index}
            data-claimed={isClaimed}
            data-next={isNext}
            className={`zorbo-day ${isNext && !result ? 'zorbo-day-due' : ''}`}
          >
            <span className="zorbo-day-name">
              {tr(dailyTexts.day)} {index + 1}
              {isClaimed && <UiIcon kind="check" size={14} />}
              {!isClaimed && !isNext && <UiIcon kind="lock" size={12} />}
            </span>
            <GiftIcon size={14} />
            <RewardAmounts amounts={amounts} compact />
          </li>
        )
      })}
    </ol>
  )
}

function GrandPrize({ config, status, result }: WeekProps) {
  const { tr } = useI18n()
  const won = result?.prize
  const prize = won ?? dailyGrandPrize()
  const item = skinCatalog.find(({ id }) => id === prize) ?? catalogItem(prize)
  const isDue = status.day === 6 && !result
  const section = useRef<HTMLElement>(null)
  useEffect(() => {
    if (won) section.current?.scrollIntoView({ behavior: 'smooth', block: 'nearest' })
  }, [won])
  return (
    <section ref={section} className={`zorbo-day zorbo-day-grand ${isDue || won ? 'zorbo-day-due' : ''}`}>
      <PrizePreview id={prize} size={176} />
      <div className="grid justify-items-center gap-1">
        <p className="zorbo-day-name">{tr(dailyTexts.grandPrize)}</p>
        {item && <p className="font-bold">{tr(item.name)}</p>}
        <RewardAmounts amounts={config.days[6]!} />
      </div>
    </section>
  )
}
