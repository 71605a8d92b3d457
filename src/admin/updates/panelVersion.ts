/** The panel's own version. */
export const PANEL_VERSION = '1.0.0'
