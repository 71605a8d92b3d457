/*
 * Renders a panel with two tabs, one for browsing badges and one for career statistics. The
 * achievement record is read once here and handed to whichever tab is open, so the header count
 * and the content agree. Filters and the selected badge are also kept here, because the badge tab
 * unmounts while the career tab is shown. After mounting, an effect credits badges for things the
 * player already owns, and the record read through `useStored` then picks them up.
 */
import { useEffect, useMemo, useState } from 'react'
import { GamePanel } from '#game/kit/GameDialog.tsx'
import { GoalIcon } from '#game/kit/icons/GoalIcon.tsx'
import { TabList, tabPanelProps } from '#game/kit/TabList.tsx'
import { fadeClass, useDelayedSwitch } from '#game/kit/useDelayedSwitch.ts'
import { achievementsEvent, loadAchievements } from '#game/model/achievements/record.ts'
import { recordOwnershipAchievements } from '#game/model/achievements/recorders.ts'
import { activeAchievements } from '#game/model/achievements/table.ts'
import { useLiveConfig } from '#game/model/live/useLiveConfig.ts'
import { useStored } from '#game/model/progress/useStored.ts'
import { usePixelArtMode } from '#game/model/settings/usePixelArtMode.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import './achievements.css'
import { BadgeBrowser } from './BadgeBrowser.tsx'
import { defaultBadgeFilters, earnedCount, percentOf, sortedBadges } from './badgeList.ts'
import { CareerStats } from './CareerStats.tsx'

const texts = {
  title: trilingual('Conquistas', 'Achievements', 'Logros'),
  close: trilingual('Fechar conquistas', 'Close achievements', 'Cerrar logros'),
  badges: trilingual('Selos', 'Badges', 'Insignias'),
  career: trilingual('Carreira', 'Career', 'Carrera'),
}

interface AchievementsDialogProps {
  onClose: () => void
  /** Whether the dialog blocks the rest of the page, for example during a paused climb. */
  isModal?: boolean
}

/** Shows all badges, and the player's statistics. */
export function AchievementsDialog({ onClose, isModal }: AchievementsDialogProps) {
  const { tr } = useI18n()
  const pixel = usePixelArtMode()
  const config = useLiveConfig()
  // Sorted again when `config` changes, because operators can edit badges.
  const badges = useMemo(() => config && sortedBadges(), [config])
  // `achievementsEvent` is the signal for reading the record again, so a badge earned while the
  // dialog is open appears without reopening it.
  const record = useStored(loadAchievements, achievementsEvent)
  const [filters, setFilters] = useState(defaultBadgeFilters)
  // Starts with the first entry of the table, which need not come first in the sorted list. With
  // an empty table the id matches no badge, and `BadgeBrowser` falls back by itself.
  const [selected, setSelected] = useState(activeAchievements[0]?.id ?? '')
  const [tab, setTab] = useState<'badges' | 'career'>('badges')
  // `tab` changes at once and marks the tab button, while `shownTab` follows later and decides the
  // content, so the old content can fade out first.
  const [shownTab, isSwitching] = useDelayedSwitch(tab)
  // `void` drops the result, since React would take a returned value for a cleanup function.
  useEffect(() => void recordOwnershipAchievements(), [])

  // Counts only unlocked ids that are still in the active table, so the count can't exceed
  // `total`.
  const earned = earnedCount(record)
  const total = activeAchievements.length
  return (
    <GamePanel
      title={tr(texts.title)}
      note={`${earned}/${total} · ${percentOf(earned, total)}%`}
      icon={<GoalIcon kind="trophy" size={20} />}
      closeLabel={tr(texts.close)}
      isModal={isModal}
      isFading={isSwitching}
      className="zorbo-achievements"
      onClose={onClose}
      top={
        <TabList
          label={tr(texts.title)}
          tabs={[
            { id: 'badges', label: tr(texts.badges) },
            { id: 'career', label: tr(texts.career) },
          ]}
          selected={tab}
          onSelect={setTab}
          controls="zorbo-achievements-tab"
        />
      }
    >
      <div {...tabPanelProps('zorbo-achievements-tab', tab)} className={`h-full ${fadeClass(isSwitching)}`}>
        {shownTab === 'badges' ? (
          <BadgeBrowser
            badges={badges}
            record={record}
            filters={filters}
            onFilter={(change) => setFilters({ ...filters, ...change })}
            selected={selected}
            onSelect={setSelected}
            pixel={pixel}
          />
        ) : (
          <CareerStats c={record.counters} pixel={pixel} earned={earned} />
        )}
      </div>
    </GamePanel>
  )
}
