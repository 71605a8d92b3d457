/** The hero in a small square. */
export function ZorboAvatar({
  size = 40,
}: {
  accessory?: string | null
  size?: number
  still?: boolean
  style?: string | null
}) {
  return (
    <svg viewBox="0 0 58 58" width={size} height={size} aria-hidden="true">
      <g stroke="#5a4636" strokeWidth={1.5}>
        <ellipse cx={21} cy={14} rx={5} ry={12} fill="#fff8ee" />
        <ellipse cx={37} cy={14} rx={5} ry={12} fill="#fff8ee" />
        <ellipse cx={29} cy={46} rx={12} ry={10} fill="#fff8ee" />
        <circle cx={29} cy={31} r={14} fill="#fff8ee" />
      </g>
      <circle cx={24} cy={30} r={2} fill="#3a2a20" />
      <circle cx={34} cy={30} r={2} fill="#3a2a20" />
      <ellipse cx={29} cy={35} rx={2} ry={1.4} fill="#e88a9a" />
    </svg>
  )
}
