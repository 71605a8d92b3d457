import { HOLIDAY_ICONS } from './holidayIcons.data.ts'
import { PixelCells } from './PixelCells.tsx'

interface HolidayIconProps {
  /** The id of a calendar event. Any other value shows a birthday cake. */
  id?: string | null
  /** In CSS pixels. */
  size?: number
}

/** The small picture of a seasonal collection. It is pixel art in every graphic style. */
export function HolidayIcon({ id, size = 20 }: HolidayIconProps) {
  const { palette, rows } = HOLIDAY_ICONS[id && Object.hasOwn(HOLIDAY_ICONS, id) ? id : 'aniversario']!
  return (
    <PixelCells
      bitmap={rows}
      colourOf={(letter) => palette[letter]}
      size={size}
      cellSide={1.02}
      className="inline-block shrink-0 align-[-0.15em]"
    />
  )
}
