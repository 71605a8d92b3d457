/** Where the player's purses are stored: carrots and items; gems, relics and outfits; stars. */
export const wardrobeKey = 'zorboclimb.wardrobe.v1'
export const gemsKey = 'zorboclimb.gems.v1'
export const starsKey = 'zorboclimb.stars.v1'

/** Holds the id of the account that the progress on this device belongs to. */
export const ownerKey = 'zorboclimb.owner'
/** Holds payments for things that an account gets only once, made since device and cloud last agreed. */
export const oncePaymentsKey = 'zorboclimb.once-paid.v1'
/** Holds the progress that was on this device when somebody signed in, until their cloud copy has loaded. */
export const signInKey = 'zorboclimb.signed-in.v1'
/** Holds "1" while the player is deleting everything in the settings. Until that ends, no tab uses the cloud save. */
export const resetPendingKey = 'zorboclimb.reset-pending'

/**
 * Holds when a sign-in for the Android app began, in milliseconds since 1970. Set in the app, and in the browser where
 * the player signs in.
 */
export const apkLoginKey = 'zorboclimb.apkLogin'
