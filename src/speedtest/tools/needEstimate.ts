export interface HouseholdAnswers {
  people: number
  devices: number
  /** The number of screens on which videos are watched at the same time. */
  streams: number
  k4: boolean
  games: boolean
  office: boolean
  calls: boolean
  downloads: boolean
}

const planTiersMbps = [50, 100, 200, 300, 500, 700, 1000]
/** The assumed share of the household's devices and activities that are online at the same time. */
const simultaneity = 0.7
const margin = 1.3

/**
 * Returns the download and upload speeds that a household needs, in Mbps, and the smallest plan that is fast enough.
 */
export function estimateNeed(answers: HouseholdAnswers) {
  const { people, devices, streams } = answers
  const calls = answers.calls ? Math.max(1, Math.ceil(people / 2)) : 0
  const office = answers.office ? people : 0
  const downloadSum =
    devices +
    streams * (answers.k4 ? 16 : 5) +
    (answers.games ? 15 : 0) +
    office * 10 +
    calls * 4 +
    (answers.downloads ? 50 : 0)
  const uploadSum = devices * 0.3 + (answers.games ? 3 : 0) + office * 5 + calls * 3
  const download = downloadSum * simultaneity * margin
  return {
    down: Math.round(download),
    up: Math.round(uploadSum * simultaneity * margin),
    plan: planTiersMbps.find((tier) => tier >= download) ?? 1000,
  }
}
