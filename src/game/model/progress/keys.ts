/** Where the player's purses are kept: carrots and items, gems with relics and outfits, stars. */
export const wardrobeKey = 'zorboclimb.wardrobe.v1'
export const gemsKey = 'zorboclimb.gems.v1'
export const starsKey = 'zorboclimb.stars.v1'

/** Holds the id of the account to which the progress on this device belongs. */
export const ownerKey = 'zorboclimb.owner'
/** Holds what was paid, since device and cloud last agreed, for things that an account gets once. */
export const oncePaymentsKey = 'zorboclimb.once-paid.v1'
/** Holds what was on this device when somebody signed in, until their cloud copy has been loaded. */
export const signInKey = 'zorboclimb.signed-in.v1'
/** Holds "1" while the settings delete everything: no tab loads or saves progress in the cloud then. */
export const resetPendingKey = 'zorboclimb.reset-pending'

/** Holds when a sign-out began, in milliseconds since 1970, while it lets other tabs pay their climbs. */
export const signingOutKey = 'zq:player-leaving'

/** Holds when a sign-in for the Android app began, in milliseconds since 1970: in the app, and in the browser that does it. */
export const apkLoginKey = 'zorboclimb.apkLogin'
