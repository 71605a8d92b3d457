import { historyFigures } from '#engine/figures.ts'
import type { SpeedTestResult } from '#engine/runSpeedTest.ts'
import { localStore } from '#shell/storage.ts'

export type HistoryEntry = Omit<
  SpeedTestResult,
  'pingSamples' | 'downloadSamples' | 'uploadSamples' | 'uploadCurve'
>

type MetricKey = 'download' | 'upload' | 'ping' | 'jitter' | 'packetLoss' | 'stability' | 'score'

const historyKey = 'qx:history:v1'
const { maxTests, minForAverage } = historyFigures

/** Returns this device's finished tests, newest first. */
export function readHistory(): HistoryEntry[] {
  const stored = localStore.readJson(historyKey)
  return Array.isArray(stored) ? stored.filter(isEntry) : []
}

export function appendHistory(result: SpeedTestResult): void {
  const { pingSamples, downloadSamples, uploadSamples, uploadCurve, ...entry } = result
  localStore.writeJson(historyKey, [entry, ...readHistory()].slice(0, maxTests))
}

export function clearHistory(): void {
  localStore.remove(historyKey)
}

export function historyAverage(entries: readonly HistoryEntry[], metric: MetricKey): number | null {
  const values = entries.map((entry) => entry[metric]).filter((value) => typeof value === 'number')
  if (values.length < minForAverage) return null
  return values.reduce((sum, value) => sum + value, 0) / values.length
}

function isEntry(entry: unknown): entry is HistoryEntry {
  return typeof entry === 'object' && entry !== null
}
