import { scanAssetUrls } from './pageAssets.ts'

/** Fetches one file. Gives its text when further files may be named in it. */
type FetchAsset = (path: string) => Promise<string | undefined>

/**
 * Fetches all files that the seeds lead to, some at once, and says how many there were. The first that fails ends it.
 * What is reported never falls, and is 100 only at the end.
 */
export async function crawlAssets(
  seeds: readonly string[],
  fetchAsset: FetchAsset,
  report: (percent: number) => void,
  batchSize = 6,
): Promise<number> {
  const known = new Set(seeds)
  let done = 0
  let shown = 0
  while (done < known.size) {
    // Files still on their way when another fails would report after the end.
    const fetched = await Promise.allSettled([...known].slice(done, done + batchSize).map(fetchOne))
    const failed = fetched.find((file) => file.status === 'rejected')
    if (failed) throw failed.reason
  }
  report(100)
  return done

  async function fetchOne(path: string) {
    const text = await fetchAsset(path)
    for (const found of text ? scanAssetUrls(path, text) : []) known.add(found)
    done += 1
    shown = Math.max(shown, Math.min(99, Math.floor((done * 100) / known.size)))
    report(shown)
  }
}
