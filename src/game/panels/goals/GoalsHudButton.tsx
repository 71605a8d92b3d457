import { audioEngine } from '#game/audio/audioEngine.ts'
import { haptic } from '#game/kit/haptics.ts'
import { LobbyPill } from '#game/kit/LobbyPill.tsx'
import { missionSummary } from '#game/model/missions/progress.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { GoalsIcon } from './GoalsIcon.tsx'
import { goalsTitle } from './goalsTexts.ts'
import { openGoalsPanel } from './openGoalsPanel.ts'
import { useMissionsTick } from './useMissionsTick.ts'

const toClaim = trilingual('para pegar', 'to claim', 'por tomar')

/** The lobby's button for the goals. Shows whether any reward can be claimed. */
export function GoalsHudButton() {
  const { tr } = useI18n()
  useMissionsTick()
  const { ready, done, total } = missionSummary()
  return (
    <LobbyPill
      label={tr(goalsTitle)}
      detail={`${done}/${total} · ${ready} ${tr(toClaim)}`}
      badge={ready > 0 ? `!${ready}` : `${done}/${total}`}
      available={ready > 0}
      onClick={() => {
        audioEngine.sfx('ui')
        haptic('ui')
        openGoalsPanel()
      }}
    >
      <GoalsIcon size={20} />
    </LobbyPill>
  )
}
