/**
 * The figures by which connections are measured and scored. The methodology page states the same ones, so they
 * change here and nowhere else. Times are in milliseconds unless a name says otherwise.
 */

/** A series of pings: what is sent before counting starts, then what counts. */
export const pingFigures = { warmUps: 3, count: 20, interval: 80, timeout: 2000 }

/** The short look at every server before one is chosen. */
export const probeFigures = { pings: 3, timeout: 2500 }

/**
 * After `normalSilence` a line is asked whether it still answers. That may have to wait for what a slow one still holds,
 * but no longer than `answerTimeout` once a measurement is over. A line that comes back from a `longPause` so many times
 * as fast or slow as before is another one, if it was heard for `minStretch` each time.
 */
export const lineFigures = {
  tick: 250,
  normalSilence: 500,
  betweenQuestions: 1000,
  answerTimeout: 8000,
  longPause: 1000,
  minStretch: 2000,
  maxChange: 3,
}

/** What is heard of a line while it is measured. An upload's smallest requests come first, one of each stream. */
export const expectedSigns = {
  pings: { maxSilence: 5000, heldBytes: 0 },
  download: { maxSilence: 3000, heldBytes: 65_536, isEven: true },
  upload: { maxSilence: 3000, heldBytes: 524_288 },
}

/**
 * A page that stood still for longer than `maxGap` was asleep, and what it measured meanwhile is false. In the
 * background it is woken once a minute, if not more often.
 */
export const standstillFigures = { maxGap: 4000, maxBackgroundGap: 65_000 }

/** How tabs that measure wait for each other. Without a sign of life for `maxSilence`, a tab loses its turn. */
export const turnFigures = { look: 500, settle: 50, signOfLife: 1000, maxSilence: 5000 }

/** Jitter leaves out samples above the median times `spikeFactor` plus `spikeMargin`. */
export const jitterFigures = { minSamples: 3, spikeFactor: 3, spikeMargin: 5 }

export const lossFigures = { minSent: 5 }

/** Stability starts at 100. Each kind of unrest costs points, up to its own limit. */
export const stabilityFigures = {
  minPings: 5,
  pings: { perVariation: 80, perDeviation: 1.5, limit: 45 },
  loss: { perPercent: 8, limit: 40 },
  throughput: { minSamples: 6, perVariation: 25, limit: 15, settlingSamples: 6 },
}

/** The live rate covers the last `liveSpan`; the final one leaves out `warmUp`. */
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
 * Each stream doubles its requests until one of them takes `longRequest`. A line too weak for `minBytes` may finish what it
 * has begun, in up to `weakLineFactor` times as long.
 */
export const uploadFigures = {
  streams: 4,
  duration: 9000,
  minBytes: 4_194_304,
  weakLineFactor: 2,
  tick: 500,
  firstRequestBytes: 131_072,
  maxRequestBytes: 8_388_608,
  longRequest: 800,
  giveUpAfter: 5000,
}

/** How often a worker tries whether what comes reaches it at once. */
export const askPageEvery = 50

export const retryPause = 300

/** The page measures by itself where a thread of its own for that takes longer to start. */
export const workerStartTimeoutMs = 4000

/** A test waits no longer than this for what its visitor opens between two measurements. */
export const maxPauseMs = 10_000

/** What each metric weighs in the score, and the values that earn nothing and everything of that weight. */
export const scoreFigures = {
  download: { weight: 25, worst: 1, best: 500, logarithmic: true },
  upload: { weight: 15, worst: 1, best: 200, logarithmic: true },
  ping: { weight: 20, worst: 150, best: 10, logarithmic: false },
  jitter: { weight: 12, worst: 40, best: 0, logarithmic: false },
  packetLoss: { weight: 13, worst: 5, best: 0, logarithmic: false },
  stability: { weight: 15, worst: 0, best: 100, logarithmic: false },
}
export const minScoredMetrics = 3

/** The pings of the tool pages. The stability test runs for as long as its visitor chooses, or little longer. */
export const pingTestRun = { count: 30, interval: 150 }
export const packetLossRun = { count: 100, interval: 60 }
export const stabilityRun = { interval: 200, timeoutFactor: 1.25 }
export const stabilityDurations = [30_000, 60_000, 180_000]

/** Where the verdicts of the tool pages change, from the best one down. */
export const verdictLimits = {
  pingMs: [20, 50, 100],
  /** With more pings unanswered, the quickest answer says nothing good. */
  unansweredPercent: 4,
  lossPercent: 1,
  stability: [85, 65],
} as const

/** What the diagnosis of a result finds fault with: rates and stability below these, the others above. */
export const diagnosisLimits = {
  download: 15,
  upload: 5,
  ping: 70,
  jitter: 20,
  packetLoss: 0.5,
  stability: 62,
}

/** What a browser keeps of its tests, and how many of them say what is usual. */
export const historyFigures = { maxTests: 50, minForAverage: 3 }
