import { env } from '#shell/env.ts'

/**
 * Pages of the ad network and its industry association that the privacy policy links to. Build settings can replace
 * each URL.
 */
export const adPages = {
  /** Where visitors can turn off personalised ads. */
  settings: env.ZORBO_AD_SETTINGS_URL || 'https://adssettings.google.com',
  /** Where visitors can turn off personalised ads for many ad networks in one place. */
  optOut: env.ZORBO_AD_OPT_OUT_URL || 'https://www.aboutads.info',
  dataUse: env.ZORBO_AD_DATA_USE_URL || 'https://policies.google.com/technologies/partner-sites',
}
