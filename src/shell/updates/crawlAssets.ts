import { scanAssetUrls } from './pageAssets.ts'

/** Fetches one file. Resolves with its text if it may refer to more files. */
type FetchAsset = (path: string) => Promise<string | undefined>

/**
 * Fetches the given files and all files they refer to, several at a time. Resolves with the number of files, or rejects
 * if one fails. The reported percentage never falls, and reaches 100 only at the end.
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
    // Waits for the whole batch even if one file fails, so that no file reports progress after the rejection.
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
