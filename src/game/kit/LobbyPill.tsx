import { type PointerEvent, type ReactNode, useEffect, useRef, useState } from 'react'
import './lobbyPill.css'

interface LobbyPillProps {
  /** The name of what the button opens, such as the season pass. */
  label: string
  /** The current state, in a few words. */
  detail: string
  /** The current state in a few characters: a count, or the time left. */
  badge: string
  /** Whether to highlight the button, for example because a reward can be claimed. */
  available: boolean
  onClick: () => void
  className?: string
  /** An icon of about 20 pixels. */
  children: ReactNode
}

const longPressMs = 350
const captionMs = 5000

/** A small button in the lobby. Hovering or a long press shows its caption. */
export function LobbyPill({
  label,
  detail,
  badge,
  available,
  onClick,
  className = '',
  children,
}: LobbyPillProps) {
  const [isOpen, setIsOpen] = useState(false)
  const wasHeld = useRef(false)
  const press = useRef<ReturnType<typeof setTimeout>>(undefined)
  const caption = useRef<ReturnType<typeof setTimeout>>(undefined)
  const endPress = () => clearTimeout(press.current)
  useEffect(
    () => () => {
      clearTimeout(press.current)
      clearTimeout(caption.current)
    },
    [],
  )

  function beginPress({ pointerType }: PointerEvent) {
    wasHeld.current = false
    if (pointerType === 'mouse') return
    endPress()
    press.current = setTimeout(() => {
      wasHeld.current = true
      setIsOpen(true)
      clearTimeout(caption.current)
      caption.current = setTimeout(() => setIsOpen(false), captionMs)
    }, longPressMs)
  }

  return (
    <button
      type="button"
      aria-label={`${label} · ${detail}`}
      data-available={available}
      data-open={isOpen}
      className={`zorbo-pill ${className}`}
      onPointerDown={beginPress}
      onPointerUp={endPress}
      onPointerCancel={endPress}
      onPointerLeave={({ pointerType }) => pointerType !== 'mouse' && endPress()}
      onContextMenu={(event) => event.preventDefault()}
      onClick={() => {
        if (wasHeld.current) wasHeld.current = false
        else onClick()
      }}
    >
      <span aria-hidden="true" className="zorbo-pill-caption">
        <b>{label}</b>
        {detail}
      </span>
      {children}
      <span aria-hidden="true" className="zorbo-pill-badge">
        {badge}
      </span>
    </button>
  )
}
