import { PixelCells } from '#game/kit/icons/PixelCells.tsx'
import { usePixelArtMode } from '#game/model/settings/usePixelArtMode.ts'

/** A present with a bow. */
export function GiftIcon({ size = 20 }: { size?: number }) {
  const isPixelArt = usePixelArtMode()
  if (isPixelArt) {
    return (
      <PixelCells bitmap={bitmap} colourOf={(letter) => colours[letter]} size={size} className="shrink-0" />
    )
  }
  return (
    <svg aria-hidden="true" viewBox="0 0 24 24" width={size} height={size} className="shrink-0">
      <g fill="#ff8a1f" stroke="#b8500c" strokeLinejoin="round">
        <path d="M12 7C9.5 2 5.5 1.8 5.2 4.3 5 6.3 8.5 7.2 12 7Z" />
        <path d="M12 7c2.5-5 6.5-5.2 6.8-2.7C19 6.3 15.5 7.2 12 7Z" />
      </g>
      <rect x="4" y="11" width="16" height="10" rx="2" fill="#2cbfb0" />
      <path d="M4 18h16v1a2 2 0 0 1-2 2H6a2 2 0 0 1-2-2Z" fill="#17867c" />
      <rect x="2.5" y="7.5" width="19" height="4.5" rx="1.6" fill="#7ce8dc" />
      <path d="M10.5 7.5h3V21h-3Z" fill="#ff8a1f" />
      <circle cx="12" cy="7.4" r="1.7" fill="#ffc27a" />
      <path d="M6 13.5v3" stroke="#e6fff9" strokeWidth="1.4" strokeLinecap="round" />
    </svg>
  )
}

const colours: Readonly<Record<string, string>> = {
  a: '#ff8a1f',
  b: '#ffc27a',
  c: '#7ce8dc',
  d: '#2cbfb0',
  e: '#17867c',
  f: '#e6fff9',
}

const bitmap = [
  '............',
  '..aaa..aaa..',
  '..aaabbaaa..',
  '.....bb.....',
  '.ccccaacccc.',
  '.ccccaacccc.',
  '..fddaaddd..',
  '..dddaaddd..',
  '..dddaaddd..',
  '..dddaaddd..',
  '..eeeaaeee..',
  '............',
]
