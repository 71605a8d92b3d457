/**
 * When the wardrobe was last scrolled or pressed. For a moment afterwards, the hero behind it isn't redrawn, to keep
 * the wardrobe smooth.
 */
export const lastWardrobeInput = { at: Number.NEGATIVE_INFINITY }
