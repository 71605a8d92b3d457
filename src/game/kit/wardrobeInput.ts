/** When the wardrobe was last scrolled or pressed. The hero behind it isn't drawn again until shortly afterwards. */
export const lastWardrobeInput = { at: Number.NEGATIVE_INFINITY }
