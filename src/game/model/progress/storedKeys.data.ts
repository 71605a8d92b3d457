/**
 * Every key that the game uses in local storage, and how resets, the cloud save and backups treat it. A test fails if
 * the code uses a key that isn't listed. Keys ending in a dot or a colon are prefixes.
 */
export const storedKeys: readonly StoredKey[] = [
  // The player's progress, in the order of the fields in the cloud save.
  { key: 'zorboclimb.reset-epoch', reset: 'keep', cloud: 'epoch', backup: 'skip' },
  { key: 'zorboclimb.wardrobe.v1', reset: 'wipe', cloud: 'wardrobe', backup: 'copy' },
  { key: 'zorboclimb.gems.v1', reset: 'wipe', cloud: 'gems', backup: 'copy' },
  { key: 'zorboclimb.best.v2', reset: 'wipe', cloud: 'best', backup: 'copy' },
  { key: 'zorboclimb.besth.v2', reset: 'wipe', cloud: 'besth', backup: 'copy' },
  { key: 'zorboclimb.beststreak.v1', reset: 'wipe', cloud: 'beststreak', backup: 'copy' },
  { key: 'zorboclimb.advBest', reset: 'wipe', cloud: 'adv', backup: 'copy' },
  { key: 'zorboclimb.achievements.v1', reset: 'wipe', cloud: 'achievements', backup: 'copy' },
  { key: 'zorboclimb.daily.v1', reset: 'wipe', cloud: 'daily', backup: 'copy' },
  { key: 'zorboclimb.season-pass.v1', reset: 'wipe', cloud: 'pass', backup: 'copy' },
  { key: 'zorboclimb.missions.v1', reset: 'wipe', cloud: 'missions', backup: 'copy' },
  { key: 'zorboclimb.missions.done.v1', reset: 'wipe', cloud: 'missionDone', backup: 'copy' },
  { key: 'zorboclimb.stars.v1', reset: 'wipe', cloud: 'stars', backup: 'copy' },
  { key: 'zorboclimb.grants.v1', reset: 'wipe', cloud: 'grants', backup: 'copy' },
  // Settings that are part of the cloud save, in the order they are stored there.
  { key: 'zorboclimb.audio.v1', reset: 'keep', cloud: 'pref', backup: 'copy' },
  { key: 'zorboclimb.res', reset: 'keep', cloud: 'pref', backup: 'copy' },
  { key: 'zorboclimb.perf', reset: 'keep', cloud: 'pref', backup: 'copy' },
  { key: 'zorboclimb.full', reset: 'wipe', cloud: 'pref', backup: 'copy' },
  { key: 'zorboclimb.edges', reset: 'keep', cloud: 'pref', backup: 'copy' },
  { key: 'zorboclimb.fps', reset: 'keep', cloud: 'pref', backup: 'copy' },
  { key: 'zorboclimb.screencolor.v1', reset: 'wipe', cloud: 'pref', backup: 'copy' },
  { key: 'zorboclimb.screenfx.v1', reset: 'wipe', cloud: 'pref', backup: 'copy' },
  { key: 'zorboclimb.fxlevels.v1', reset: 'wipe', cloud: 'pref', backup: 'copy' },
  { key: 'zorboclimb.fx.v1', reset: 'wipe', cloud: 'pref', backup: 'copy' },
  { key: 'zorboclimb.fx', reset: 'keep', cloud: 'pref', backup: 'copy' },
  { key: 'zorboclimb.vibe', reset: 'keep', cloud: 'pref', backup: 'copy' },
  { key: 'zorboclimb.mode', reset: 'keep', cloud: 'pref', backup: 'copy' },
  { key: 'zorboclimb.auto', reset: 'wipe', cloud: 'pref', backup: 'copy' },
  { key: 'zorboclimb.expanded-background', reset: 'keep', cloud: 'pref', backup: 'copy' },
  { key: 'zorboclimb.lobby-volume', reset: 'wipe', cloud: 'pref', backup: 'copy' },
  { key: 'zorboclimb.lobby-mute', reset: 'wipe', cloud: 'pref', backup: 'copy' },
  // Keys that aren't part of the cloud save.
  { key: 'zorboclimb.apkLogin', reset: 'wipe', cloud: null, backup: 'skip' },
  { key: 'zorboclimb.auth.keep.v1', reset: 'wipe', cloud: null, backup: 'skip' },
  { key: 'zorboclimb.backup-id.v1', reset: 'ask', cloud: null, backup: 'skip' },
  { key: 'zorboclimb.best.v1', reset: 'wipe', cloud: null, backup: 'copy' },
  { key: 'zorboclimb.besth.v1', reset: 'wipe', cloud: null, backup: 'copy' },
  { key: 'zorboclimb.device-id', reset: 'wipe', cloud: null, backup: 'copy' },
  { key: 'zorboclimb.fpsLimit', reset: 'wipe', cloud: null, backup: 'copy' },
  { key: 'zorboclimb.gifts-seen.', reset: 'wipe', cloud: null, backup: 'copy' },
  { key: 'zorboclimb.legacyRefund.seasonal.v1', reset: 'wipe', cloud: null, backup: 'copy' },
  { key: 'zorboclimb.legacyRefund.v2', reset: 'wipe', cloud: null, backup: 'copy' },
  { key: 'zorboclimb.live-config', reset: 'wipe', cloud: null, backup: 'skip' },
  { key: 'zorboclimb.live-config:', reset: 'wipe', cloud: null, backup: 'skip' },
  { key: 'zorboclimb.nick.v1', reset: 'wipe', cloud: null, backup: 'copy' },
  { key: 'zorboclimb.once-paid.v1', reset: 'wipe', cloud: null, backup: 'skip' },
  { key: 'zorboclimb.owner', reset: 'wipe', cloud: null, backup: 'skip' },
  { key: 'zorboclimb.passSeasonSeen.v1', reset: 'keep', cloud: null, backup: 'copy' },
  { key: 'zorboclimb.pending.v1', reset: 'wipe', cloud: null, backup: 'skip' },
  { key: 'zorboclimb.rank-ownership.v1', reset: 'keep', cloud: null, backup: 'skip' },
  // Each ticket can be used for only one result, so tickets from a backup would be useless.
  { key: 'zorboclimb.rankingTickets.v1', reset: 'wipe', cloud: null, backup: 'skip' },
  { key: 'zorboclimb.reset-pending', reset: 'wipe', cloud: null, backup: 'skip' },
  { key: 'zorboclimb.seasonSeen.v1', reset: 'keep', cloud: null, backup: 'copy' },
  { key: 'zorboclimb.seen-version', reset: 'keep', cloud: null, backup: 'skip' },
  { key: 'zorboclimb.signed-in.v1', reset: 'wipe', cloud: null, backup: 'skip' },
  { key: 'zorboclimb.studioTry.v1', reset: 'wipe', cloud: null, backup: 'copy' },
  { key: 'zorboclimb.support-notified', reset: 'wipe', cloud: null, backup: 'copy' },
  { key: 'zorboclimb.support-token', reset: 'wipe', cloud: null, backup: 'skip' },
  { key: 'zorboclimb.usage.v1', reset: 'wipe', cloud: null, backup: 'skip' },
]

/** Keys in session storage. They aren't affected by resets, the cloud save or backups. */
export const tabKeys: readonly string[] = ['zorboclimb.apkLoginTried', 'zorboclimb.splash']

export interface StoredKey {
  key: string
  /** Whether a reset of the player's progress removes the key. With `ask`, the caller decides. */
  reset: 'wipe' | 'keep' | 'ask'
  /** The field of the cloud save that holds the value. `pref` means a setting, saved as the unchanged string. */
  cloud: ProgressMember | 'pref' | null
  /** Whether backup codes include the value. */
  backup: 'copy' | 'skip'
}

export type ProgressMember =
  | 'epoch'
  | 'wardrobe'
  | 'gems'
  | 'best'
  | 'besth'
  | 'beststreak'
  | 'adv'
  | 'achievements'
  | 'daily'
  | 'pass'
  | 'missions'
  | 'missionDone'
  | 'stars'
  | 'grants'
