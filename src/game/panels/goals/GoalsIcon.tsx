import { useId } from 'react'
import { PixelCells } from '#game/kit/icons/PixelCells.tsx'
import { usePixelArtMode } from '#game/model/settings/usePixelArtMode.ts'

/** A clipboard with check marks and a flag. */
export function GoalsIcon({ size = 20 }: { size?: number }) {
  const isPixelArt = usePixelArtMode()
  const paper = useId()
  if (isPixelArt) {
    return (
      <PixelCells bitmap={bitmap} colourOf={(letter) => colours[letter]} size={size} className="shrink-0" />
    )
  }
  return (
    <svg aria-hidden="true" viewBox="0 0 24 24" width={size} height={size} fill="none" className="shrink-0">
      <linearGradient id={paper} x1="0" y1="0" x2="0" y2="1">
        <stop stopColor="#fffaf0" />
        <stop offset="1" stopColor="#f1dfb8" />
      </linearGradient>
      <rect x="3.5" y="4" width="14" height="17.5" rx="2.4" fill="#8a5a2c" stroke="#4a2e14" />
      <rect x="5" y="5.6" width="11" height="14.4" rx="1" fill={`url(#${paper})`} />
      <rect x="7.2" y="2.4" width="6.6" height="3.4" rx="1.2" fill="#c7d2e0" stroke="#6f7d92" />
      <g strokeLinecap="round" strokeLinejoin="round">
        <path d="m6.6 9.4 1.1 1.1 1.9-2.1M6.6 13.4l1.1 1.1 1.9-2.1" stroke="#17a496" strokeWidth="1.5" />
        <path d="M11.4 9.8h2.8M11.4 13.8h2.8M6.8 17.4h7.4" stroke="#a98a5c" strokeWidth="1.2" />
      </g>
      <path d="M19 9v12.5" stroke="#3a2a1a" strokeWidth="1.4" strokeLinecap="round" />
      <path d="M19 9.2l4.2 1.9-4.2 2.1Z" fill="#ff8a1f" stroke="#b8500c" strokeWidth="0.8" />
      <circle cx="19" cy="8.2" r="1.1" fill="#ffd23c" />
    </svg>
  )
}

const colours: Readonly<Record<string, string>> = {
  a: '#5a3a1e',
  b: '#fff4dc',
  c: '#e0cfa8',
  d: '#a8b4c4',
  e: '#e6edf5',
  f: '#2cbfb0',
  g: '#8a6a4a',
  h: '#c9b48c',
  i: '#3a2a1a',
  j: '#ff8a1f',
  k: '#ffc27a',
}

const bitmap = [
  '............',
  '....eeee....',
  '..aaddddaa..',
  '..abbbbbba..',
  '..abfbggbikj',
  '..abbbbbbij.',
  '..abfbggbi..',
  '..abbbbbbi..',
  '..abcbhhbi..',
  '..acccccci..',
  '..aaaaaaai..',
  '............',
]
