/*
 * Shows the season's level and remaining time on a button in the lobby, and marks it as available
 * while at least one reward can be claimed. The days and the badge are calculated from the same
 * `now`, so both describe the same moment.
 */
import { formatTimeLeft } from '#game/kit/formatTimeLeft.ts'
import { LobbyPill } from '#game/kit/LobbyPill.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { PassThemeIcon } from './PassThemeIcon.tsx'
import { passTexts } from './passTexts.data.ts'
import { passDaysLeft, usePassStatus } from './usePassStatus.ts'

/** The lobby's button for the season pass. */
export function PassHudButton({ onOpen }: { onOpen: () => void }) {
  const { tr } = useI18n()
  const { status, now } = usePassStatus()
  return (
    <LobbyPill
      label={tr(passTexts.season)}
      detail={`${tr(passTexts.level)} ${status.level} · ${passDaysLeft(now, status)}d`}
      badge={formatTimeLeft(Number(status.end) - Number(now))}
      available={status.claimable.length > 0}
      onClick={onOpen}
    >
      <PassThemeIcon theme={status.theme.id} size={28} />
    </LobbyPill>
  )
}
