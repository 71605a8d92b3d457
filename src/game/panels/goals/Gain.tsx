/** The current progress, and what the run added to it. */
export function Gain({ progress, gain }: { progress: string; gain?: string }) {
  return (
    <span className="zorbo-row-end font-display tabular-nums">
      {progress}
      {gain && <b className="zorbo-gain">{gain}</b>}
    </span>
  )
}
