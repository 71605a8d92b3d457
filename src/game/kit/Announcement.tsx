import type { ReactNode } from 'react'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { BareGameDialog } from './GameDialog.tsx'
import './announcement.css'

const notNow = trilingual('Agora não', 'Not now', 'Ahora no')

interface AnnouncementProps {
  kicker: string
  icon: ReactNode
  title: string
  /** The large picture below the title. */
  picture: ReactNode
  /** The text of the button that calls `onOpen`. */
  openText: string
  /** The part that is fading out: `card` if another card follows, `all` if the whole pop-up closes. */
  leaving?: 'card' | 'all' | null
  onPutOff: () => void
  onOpen: () => void
  /** Lines of text below the picture. */
  children: ReactNode
}

/** News that pops up in the lobby. The player can open or postpone it. */
export function Announcement(props: AnnouncementProps) {
  const { tr } = useI18n()
  const { kicker, icon, title, picture, openText, leaving, onPutOff, onOpen, children } = props
  return (
    <BareGameDialog name={title} opensByItself className="zorbo-announcement" onClose={onPutOff}>
      <div data-leaving={leaving ?? undefined} className="zorbo-dialog-body">
        <p className="zorbo-announcement-kicker">{kicker}</p>
        <h2>
          {icon}
          {title}
        </h2>
        <div className="zorbo-announcement-picture">{picture}</div>
        <div className="zorbo-announcement-lines">{children}</div>
      </div>
      <footer>
        <button type="button" className="zorbo-settings-button" onClick={onPutOff}>
          {tr(notNow)}
        </button>
        <button type="button" className="zorbo-play-btn" onClick={onOpen}>
          {openText}
        </button>
      </footer>
    </BareGameDialog>
  )
}
