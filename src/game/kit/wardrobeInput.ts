/** When the wardrobe was last scrolled or pressed. The hero behind it isn't redrawn for a moment afterwards. */
export const lastWardrobeInput = { at: Number.NEGATIVE_INFINITY }
