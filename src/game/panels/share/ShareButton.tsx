import { useEffect, useState } from 'react'
import { UiIcon } from '#game/kit/icons/UiIcon.tsx'
import type { Appearance } from '#game/model/appearance.ts'
import type { RunStats } from '#game/world/sim/types.ts'
import { useI18n } from '#shell/i18n.tsx'
import { ShareMenu } from './ShareMenu.tsx'
import { shareWords } from './shareWords.data.ts'
import './share.css'

const leavingMs = 200

interface ShareButtonProps {
  stats: Readonly<RunStats>
  /** The run's position in the ranking. */
  pos?: number | null
  /** How the hero looked in the run. */
  appearance?: Appearance | null
  /** Whether the menu covers the game instead of opening below the button. */
  up?: boolean
}

/** The button that opens the menu for sharing a run as a picture. */
export function ShareButton({ stats, pos, appearance, up = false }: ShareButtonProps) {
  const { tr, lang } = useI18n()
  const [menu, setMenu] = useState<'closed' | 'open' | 'leaving'>('closed')
  const [isSharing, setIsSharing] = useState(false)

  useEffect(() => {
    if (menu !== 'leaving') return
    const timer = setTimeout(() => setMenu('closed'), leavingMs)
    return () => clearTimeout(timer)
  }, [menu])

  function close() {
    // Enables the button again, because some share sheets never report that they have closed.
    setIsSharing(false)
    setMenu((now) => (now === 'open' ? 'leaving' : now))
  }
  return (
    <span className="zorbo-share">
      <button
        type="button"
        className="zorbo-share-button"
        title={tr(shareWords.share)}
        aria-label={tr(shareWords.share)}
        aria-haspopup="dialog"
        aria-expanded={menu === 'open'}
        disabled={isSharing}
        onClick={() => (menu === 'open' ? close() : setMenu((now) => (now === 'closed' ? 'open' : now)))}
      >
        <UiIcon kind="share" size={18} />
      </button>
      {menu !== 'closed' && (
        <ShareMenu
          run={{ stats, lang, place: pos, appearance }}
          coversGame={up}
          isLeaving={menu === 'leaving'}
          isSharing={isSharing}
          onSharing={setIsSharing}
          onClose={close}
        />
      )}
    </span>
  )
}
