import { audioEngine } from '#game/audio/audioEngine.ts'
import { LobbyPill } from '#game/kit/LobbyPill.tsx'
import { announce, dailyOpenEvent } from '#game/model/announce.ts'
import { useI18n } from '#shell/i18n.tsx'
import { dailyTexts } from './dailyTexts.ts'
import { GiftIcon } from './GiftIcon.tsx'
import { useDailyStatus } from './useDailyStatus.ts'

/** The lobby's button for the daily rewards. */
export function DailyRewardsPill() {
  const { tr } = useI18n()
  const { config, status } = useDailyStatus()
  if (!config.on) return null
  const { day, available } = status
  return (
    <LobbyPill
      label={tr(dailyTexts.title)}
      detail={`${day}/7 · ${tr(available ? dailyTexts.available : dailyTexts.tomorrow)}`}
      badge={available ? '!' : `${day}/7`}
      available={available}
      onClick={() => {
        audioEngine.sfx('ui')
        announce(dailyOpenEvent)
      }}
    >
      <GiftIcon size={20} />
    </LobbyPill>
  )
}
