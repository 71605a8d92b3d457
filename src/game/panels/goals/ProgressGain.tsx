/** The current progress, and what the run added to it. */
export function ProgressGain({ progress, gain }: { progress: string; gain?: string }) {
  return (
    <span className="zorbo-row-end font-display tabular-nums">
      {progress}
      {gain && <b className="zorbo-gain">{gain}</b>}
    </span>
  )
}
