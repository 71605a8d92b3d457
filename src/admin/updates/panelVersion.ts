/** The panel's version, which is separate from the game's. */
export const PANEL_VERSION = '1.0.0'
