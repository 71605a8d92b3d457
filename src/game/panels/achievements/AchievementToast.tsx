import { useEffect, useState } from 'react'
import { BadgeCanvas } from '#game/kit/badges/BadgeCanvas.tsx'
import { longToastCount, Toast, ToastCard } from '#game/kit/Toast.tsx'
import type { AchievementProgress } from '#game/model/achievements/progressDiff.ts'
import { achievementsEvent, loadAchievements } from '#game/model/achievements/record.ts'
import { activeAchievements } from '#game/model/achievements/table.ts'
import { usePixelArtMode } from '#game/model/settings/usePixelArtMode.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { useObservable } from '#shell/useObservable.ts'

const shownMs = 5000

const unlocked = trilingual('Conquista desbloqueada', 'Achievement unlocked', 'Logro desbloqueado')

interface AchievementToastProps {
  /** Whether the toasts must wait until the player has closed all dialogs about the last run. */
  isWaiting?: boolean
  /** Badges in the open dialog about the last run, which need no toast. */
  alreadyShown?: readonly AchievementProgress[] | null
}

/** Shows a toast for each newly earned badge, one after another. */
export function AchievementToast({ isWaiting = false, alreadyShown }: AchievementToastProps) {
  const { tr } = useI18n()
  const pixel = usePixelArtMode()
  const [queue, setQueue] = useState<readonly string[]>([])
  const canShow = useObservable(longToastCount) === 0 && !isWaiting
  const head = canShow ? queue[0] : undefined

  useEffect(() => {
    // Badges that couldn't be stored because storage is full. Every update of the counters earns them again, but each
    // one is shown only once.
    const notStored = new Set<string>()
    const isNews = (id: string) => {
      if (!activeAchievements.some((entry) => entry.id === id) || notStored.has(id)) return false
      if (!(id in loadAchievements().unlocked)) notStored.add(id)
      return true
    }
    const onAchievements = ({ detail }: WindowEventMap[typeof achievementsEvent]) => {
      const news = (detail?.newlyUnlocked ?? []).filter(isNews)
      setQueue((before) => [...new Set([...before, ...news])])
    }
    window.addEventListener(achievementsEvent, onAchievements)
    return () => window.removeEventListener(achievementsEvent, onAchievements)
  }, [])

  useEffect(() => {
    if (alreadyShown)
      setQueue((before) => before.filter((id) => !alreadyShown.some(({ a, done }) => done && a.id === id)))
  }, [alreadyShown])

  useEffect(() => {
    if (!head) return
    const timer = setTimeout(() => setQueue((before) => before.filter((id) => id !== head)), shownMs)
    return () => clearTimeout(timer)
  }, [head])

  const entry = activeAchievements.find(({ id }) => id === head)
  return (
    <Toast>
      {entry && (
        <ToastCard
          key={entry.id}
          data-achievement-toast={entry.id}
          icon={<BadgeCanvas art={entry.art} pixel={pixel} unlocked size={42} />}
          title={tr(unlocked)}
        >
          {tr(entry.name)}
        </ToastCard>
      )}
    </Toast>
  )
}
