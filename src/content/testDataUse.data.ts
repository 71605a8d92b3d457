import { trilingual } from '#shell/languages.ts'

/**
 * How much data one speed test transfers at the listed speeds. Update these measured values when the durations in
 * `engine/figures.ts` change.
 */
export const testDataUse = trilingual(
  'são cerca de 93 MB a 50 Mbps, 540 MB a 300 Mbps e 900 MB a 480 Mbps',
  'about 93 MB at 50 Mbps, 540 MB at 300 Mbps and 900 MB at 480 Mbps',
  'son unos 93 MB a 50 Mbps, 540 MB a 300 Mbps y 900 MB a 480 Mbps',
)
