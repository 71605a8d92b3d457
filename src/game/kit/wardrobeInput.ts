/** When the wardrobe was last scrolled or pressed. The hero behind it is not redrawn meanwhile. */
export const lastWardrobeInput = { at: Number.NEGATIVE_INFINITY }
