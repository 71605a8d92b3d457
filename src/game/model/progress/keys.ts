/** Where the player's purses are kept: carrots and items, gems with relics and outfits, stars. */
export const wardrobeKey = 'zorboclimb.wardrobe.v1'
export const gemsKey = 'zorboclimb.gems.v1'
export const starsKey = 'zorboclimb.stars.v1'
