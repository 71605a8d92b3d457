import { env } from '#shell/env.ts'

/** Pages of the ad network and of its industry that the privacy policy points to. Each may be set for a build. */
export const adPages = {
  /** Where a visitor turns personalised ads off. */
  settings: env.ZORBO_AD_SETTINGS_URL || 'https://adssettings.google.com',
  /** The same for many networks at once. */
  optOut: env.ZORBO_AD_OPT_OUT_URL || 'https://www.aboutads.info',
  dataUse: env.ZORBO_AD_DATA_USE_URL || 'https://policies.google.com/technologies/partner-sites',
}
