import { loadAchievements } from '#game/model/achievements/record.ts'
import { adventureBest } from '#game/model/progress/bestRuns.ts'
import { getBestHeight, getBestStreak, getStars } from '#game/model/progress/records.ts'
import { readWardrobe } from '#game/model/progress/wardrobe.ts'
import { gameFunctionIds } from '#game/model/requests/functionIds.ts'
import type { PlayerReport } from '#game/model/requests/playerReportSchema.ts'
import { readGemWallet, wornSkin } from '#game/model/wallet/gemWallet.ts'
import { channel } from '#shell/channel.ts'
import { parseUserAgent } from '#shell/reporting/clientInfo.ts'
import { isTrackable } from '#shell/reporting/trackable.ts'
import { callServerFunction } from '#shell/serverFunctions.ts'
import { isStandalone } from '#shell/standalone.ts'
import { whenNoTestRuns } from '#shell/testRunning.ts'
import { progressOwner } from './cloud/syncState.ts'
import { getDeviceId } from './ownPlayerId.ts'
import { restoreSession } from './session/restoreSession.ts'
import { expectedSession, sessionUser } from './session/signedIn.ts'
import { countRun, readUsage } from './usage.ts'

const minPauseMs = 60_000
let lastReport = Number.NEGATIVE_INFINITY
/** The user who owned the device's progress at the last report. */
let lastOwner: string | null = null

/** Counts a finished run, and reports it to the operators' registry. */
export function recordUsage(adventure: boolean, seconds: number): void {
  countRun(adventure, seconds)
  void reportPlayerStats(true)
}

/**
 * Reports the player's statistics to the operators' registry, at most once a minute unless `force` is set or an account
 * has just received the progress. Until that report, the device is listed as a guest's.
 */
export async function reportPlayerStats(force = false): Promise<void> {
  if (typeof window === 'undefined' || !isTrackable()) return
  const now = performance.now()
  const isNewOwner = progressOwner() !== lastOwner
  if (!force && !isNewOwner && now - lastReport < minPauseMs) return
  lastReport = now
  lastOwner = progressOwner()
  try {
    await whenNoTestRuns()
    // After a sign-in, the session isn't stored yet, and the device would be listed as a guest's.
    if (expectedSession() && (await restoreSession()) === 'unknown') return
    const user = await sessionUser()
    const owner = progressOwner()
    // Skips the report if the progress's owner isn't signed in. Otherwise, the progress would be listed as a guest's,
    // and an operator could merge it into the account a second time.
    if (owner && owner !== user?.id) return
    await callServerFunction(gameFunctionIds.reportPlayer, describePlayer(force), { session: user ?? false })
  } catch {
    // Ignored: the next report replaces this one.
  }
}

export function describePlayer(ran: boolean): PlayerReport {
  const { coins, owned, equipped, trail } = readWardrobe()
  const { ruby, emerald, diamond, skins, relics } = readGemWallet()
  const { lang } = document.documentElement
  return {
    channel: channel(),
    device: getDeviceId(),
    ...(lang && { lang }),
    installed: isStandalone(),
    ran,
    stats: {
      ...readUsage(),
      ...parseUserAgent(navigator.userAgent),
      bestH: getBestHeight(),
      bestAdv: adventureBest().height,
      bestStreak: getBestStreak(),
      coins,
      ruby,
      emerald,
      diamond,
      stars: getStars(),
      skins: skins.length,
      items: owned.length,
      relics: relics.length,
      ach: Object.keys(loadAchievements().unlocked).length,
      ownedSkins: skins.slice(0, 200),
      ownedItems: owned.slice(0, 300),
      ownedRelics: relics.slice(0, 50),
      equipped: { skin: wornSkin(), acc: equipped, trail: trail ?? null },
    },
  }
}
