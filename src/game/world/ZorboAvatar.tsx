const ink = '#16303a'
const fur = '#fff7ea'
const pink = '#f6a3ad'

/** The hero in a small square. Large, he has air around him; small, he fills it. */
export function ZorboAvatar({
  size = 40,
}: {
  accessory?: string | null
  size?: number
  still?: boolean
  style?: string | null
}) {
  const large = size > 80
  return (
    <svg viewBox={large ? '0 0 100 100' : '0 0 58 58'} width={size} height={size} aria-hidden="true">
      {/* The origin is the ground between his feet. */}
      <g transform={large ? 'translate(50 76)' : 'translate(29 54)'} strokeLinejoin="round">
        <g stroke={ink} strokeWidth={2} fill={fur}>
          <circle cx={-10} cy={-6} r={4} fill="#fff" />
          <g fill={pink}>
            <ellipse cx={-5.5} cy={-1.5} rx={4.6} ry={3} />
            <ellipse cx={5.5} cy={-1.5} rx={4.6} ry={3} />
          </g>
          <g transform="translate(-5.5 -29) rotate(-20)">
            <ellipse cy={-10} rx={4.6} ry={11} />
            <ellipse cy={-9} rx={2.1} ry={7.5} fill={pink} stroke="none" />
          </g>
          <g transform="translate(5.5 -29) rotate(20)">
            <path d="M-4.4 0C-5.4-9-4.5-17.5 0-17.5 4.5-17.5 8-15 7.4-11 6.8-8.5 4.8-9 4.5-10 4.2-7 4.4-3 4.6 0Z" />
            <path d="M-1.9-2C-2.4-9-1.8-14.5.4-14.5 2.4-13.5 2-7 1.9-2Z" fill={pink} stroke="none" />
          </g>
          <ellipse cy={-8} rx={10} ry={8.5} />
          <ellipse cy={-6.5} rx={5.5} ry={5} fill="#fff" stroke="none" />
          <circle cy={-21} r={12.5} />
        </g>
        <ellipse cy={-16.5} rx={7} ry={4.6} fill="#fff" />
        <g fill="#ff8fa0" opacity={0.6}>
          <circle cx={-8.5} cy={-17} r={1.8} />
          <circle cx={8.5} cy={-17} r={1.8} />
        </g>
        <g fill={ink}>
          <ellipse cx={-5} cy={-22} rx={3} ry={3.6} />
          <ellipse cx={5} cy={-22} rx={3} ry={3.6} />
        </g>
        <g fill="#fff">
          <circle cx={-4} cy={-23.4} r={1.2} />
          <circle cx={6} cy={-23.4} r={1.2} />
          <circle cx={-6.1} cy={-20.6} r={0.6} />
          <circle cx={3.9} cy={-20.6} r={0.6} />
        </g>
        <path d="M-1.6-18.6h3.200L0-17Z" fill={pink} stroke={pink} strokeWidth={0.6} />
        <path d="M-2.2-15.8A2.2 2.2 0 0 0 2.2-15.8" fill="none" stroke={ink} strokeLinecap="round" />
      </g>
    </svg>
  )
}
