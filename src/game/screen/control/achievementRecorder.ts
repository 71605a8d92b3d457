import { loadAudioSettings } from '#game/audio/settings.ts'
import { type AchievementSetting, SETTING_HEIGHTS } from '#game/model/achievements/feats.data.ts'
import { recordGearAchievements, recordInRunAchievements } from '#game/model/achievements/runningRun.ts'
import { isWipedSince } from '#game/model/progress/reset.ts'
import type { Lang } from '#shell/languages.ts'
import { isDarkTheme } from '#shell/theme.ts'
import type { GameController } from './gameController.ts'
import { shownFormat } from './visibleParts.ts'

/** A language counts for its badge once the player has climbed this many metres since first using it in the run. */
const minMetresPerLanguage = 600

/**
 * Returns a function that records the achievements earned so far in a run. Call it every second: some badges require a
 * long climb during which a setting stays on.
 */
export function createAchievementRecorder({ view, world }: GameController): () => void {
  let run = view().run
  let since: Partial<Record<AchievementSetting, number>> = {}
  let languages: Partial<Record<Lang, number>> = {}

  return () => {
    const currentRun = view().run
    if (!currentRun || world.over || isWipedSince(currentRun.wipe)) return
    if (currentRun !== run) {
      run = currentRun
      since = {}
      languages = {}
    }
    const { height } = world.stats
    const met: Partial<Record<AchievementSetting, boolean>> = {}
    for (const [name, holds] of Object.entries(getActiveSettings()) as [AchievementSetting, boolean][]) {
      if (holds) since[name] ??= height
      else delete since[name]
      met[name] = holds && height - since[name]! >= SETTING_HEIGHTS[name]
    }
    // A language counts from the height at which it was first used, even if others were used in between.
    languages[world.language] ??= height
    const isLanguageMet = height - languages[world.language]! >= minMetresPerLanguage
    recordGearAchievements(currentRun.look, world.adventure, met, isLanguageMet ? world.language : '', height)
    recordInRunAchievements(world.ach, currentRun.countedInRun, height)
  }

  function getActiveSettings(): Record<AchievementSetting, boolean> {
    const format = shownFormat(view())
    const { showsFps, performance } = view().settings
    const { music, sfx, muted, musicMuted, sfxMuted } = loadAudioSettings()
    return {
      vertical: format === 'vertical',
      arcade: format === 'arcade',
      wide: format === 'wide',
      fps: showsFps,
      performance,
      dark: isDarkTheme(),
      en: world.language === 'en',
      es: world.language === 'es',
      maxVolume: !muted && !musicMuted && !sfxMuted && music === 1 && sfx === 1,
    }
  }
}
