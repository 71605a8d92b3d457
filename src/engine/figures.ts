/**
 * The constants for measuring and rating connections. Change them only in this file: texts such as the methodology page
 * use the same values. Times are in milliseconds unless a name says otherwise.
 */

/** A series of pings: `warmUps` are sent before counting starts. */
export const pingFigures = { warmUps: 3, count: 20, interval: 80, timeout: 2000 }

/** How many times each server is pinged before one is chosen, and the timeout of each ping. */
export const probeFigures = { pings: 3, timeout: 2500 }

/**
 * How to detect that a connection has dropped or changed. After `normalSilence` without data, a ping checks whether the
 * connection still works. `responseTimeout` is long, because on a slow connection the response may have to wait for
 * other data. If the rates before and after a `longPause` differ by more than a factor of `maxChange`, the device has
 * changed networks. Periods shorter than `minStretch` aren't compared.
 */
export const connectionFigures = {
  tick: 250,
  normalSilence: 500,
  pingInterval: 1000,
  responseTimeout: 8000,
  longPause: 1000,
  minStretch: 2000,
  maxChange: 3,
}

/**
 * Limits for deciding that a connection has dropped: `maxSilence` is how long it may go without progress, and
 * `unreportedBytes` is how much data may be in transit before any progress is reported. Uploads report progress only
 * when a request completes, so their `unreportedBytes` covers the first request of every stream.
 */
export const connectionDropLimits = {
  pings: { maxSilence: 5000, unreportedBytes: 0 },
  download: { maxSilence: 3000, unreportedBytes: 65_536, isEven: true },
  upload: { maxSilence: 3000, unreportedBytes: 524_288 },
}

/**
 * If a page's timers pause for longer than `maxGap`, the page was asleep, which makes its measurements wrong.
 * `maxBackgroundGap` is the limit in the background, where browsers may run timers only once a minute.
 */
export const suspensionFigures = { maxGap: 4000, maxBackgroundGap: 65_000 }

/** How tabs take turns measuring. A tab that hasn't renewed its turn for `maxSilence` loses it. */
export const turnFigures = { checkInterval: 500, settle: 50, renewInterval: 1000, maxSilence: 5000 }

/** Jitter ignores samples above median × `spikeFactor` + `spikeMargin`. */
export const jitterFigures = { minSamples: 3, spikeFactor: 3, spikeMargin: 5 }

export const lossFigures = { minSent: 5 }

/** Stability starts at 100. Each kind of variation costs points, up to a limit. */
export const stabilityFigures = {
  minPings: 5,
  pings: { perVariation: 80, perDeviation: 1.5, limit: 45 },
  loss: { perPercent: 8, limit: 40 },
  throughput: { minSamples: 6, perVariation: 25, limit: 15, settlingSamples: 6 },
}

/** The live rate covers only the last `liveSpan`. The final rate leaves out the first `warmUp`. */
export const downloadFigures = {
  streams: 6,
  duration: 10_000,
  tick: 250,
  liveSpan: 1500,
  warmUp: 2000,
  requestBytes: 25_000_000,
  giveUpAfter: 4000,
}

/**
 * Each stream doubles the size of its requests until one takes `longRequest`. If the connection is too slow to transfer
 * `minBytes`, unfinished requests get up to `slowConnectionFactor` times the duration.
 */
export const uploadFigures = {
  streams: 4,
  duration: 9000,
  minBytes: 4_194_304,
  slowConnectionFactor: 2,
  tick: 500,
  firstRequestBytes: 131_072,
  maxRequestBytes: 8_388_608,
  longRequest: 800,
  giveUpAfter: 5000,
}

/** The interval at which a worker checks whether the main thread is delaying its data, in milliseconds. */
export const mainThreadCheckInterval = 50

export const retryPause = 300

/** If a worker takes longer than this to start, the page measures on its own thread. */
export const workerStartTimeoutMs = 4000

/**
 * The maximum pause between two measurements. During the pause, anything that the visitor has opened can finish
 * loading.
 */
export const maxPauseMs = 10_000

/** Each metric's weight in the score. A value of `worst` earns no points, and `best` earns the full weight. */
export const scoreFigures = {
  download: { weight: 25, worst: 1, best: 500, logarithmic: true },
  upload: { weight: 15, worst: 1, best: 200, logarithmic: true },
  ping: { weight: 20, worst: 150, best: 10, logarithmic: false },
  jitter: { weight: 12, worst: 40, best: 0, logarithmic: false },
  packetLoss: { weight: 13, worst: 5, best: 0, logarithmic: false },
  stability: { weight: 15, worst: 0, best: 100, logarithmic: false },
}
export const minScoredMetrics = 3

/**
 * The number and interval of pings on the tool pages. The stability test has no fixed number: it lasts as long as the
 * visitor chooses, or up to `timeoutFactor` times as long on a slow connection.
 */
export const pingTestRun = { count: 30, interval: 150 }
export const packetLossRun = { count: 100, interval: 60 }
export const stabilityRun = { interval: 200, timeoutFactor: 1.25 }
export const stabilityDurations = [30_000, 60_000, 180_000]

/** The thresholds between the tool pages' verdicts, from the best verdict to the worst. */
export const verdictLimits = {
  pingMs: [20, 50, 100],
  /** Above this percentage of unanswered pings, even a fast connection can't get a good verdict. */
  unansweredPercent: 4,
  lossPercent: 1,
  stability: [85, 65],
} as const

/** A result's diagnosis mentions rates and stability below these limits, and other metrics above them. */
export const diagnosisLimits = {
  download: 15,
  upload: 5,
  ping: 70,
  jitter: 20,
  packetLoss: 0.5,
  stability: 62,
}

/** The maximum number of tests that a browser stores, and the minimum number for showing an average. */
export const historyFigures = { maxTests: 50, minForAverage: 3 }
