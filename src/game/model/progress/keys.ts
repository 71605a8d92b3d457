/**
 * The storage key for the player's carrots and items. `gemsKey` is for gems, relics and outfits, `starsKey` for stars.
 */
export const wardrobeKey = 'zorboclimb.wardrobe.v1'
export const gemsKey = 'zorboclimb.gems.v1'
export const starsKey = 'zorboclimb.stars.v1'

/** Holds the id of the account that the progress on this device belongs to. */
export const ownerKey = 'zorboclimb.owner'
/** Holds one-time rewards and purchases made since the last sync with the cloud save. */
export const oncePaymentsKey = 'zorboclimb.once-paid.v1'
/** Holds the progress that was on this device when somebody signed in, until the account's cloud save has loaded. */
export const signInKey = 'zorboclimb.signed-in.v1'
/**
 * Holds "1" while the player is deleting all progress in the settings. No tab syncs with the cloud save until this is
 * finished.
 */
export const resetPendingKey = 'zorboclimb.reset-pending'

/**
 * Holds when a sign-in for the Android app began, as a Unix timestamp in milliseconds. Stored both in the app and in
 * the browser used to sign in.
 */
export const apkLoginKey = 'zorboclimb.apkLogin'
