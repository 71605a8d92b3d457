/*
 * Lays out the buttons at the top right and, depending on the game's state, the lobby's pills or
 * the strip of owned cards. The flags in `shown` decide what is visible, while clicks go to the
 * game controller. Panels opened from the cards button or from the pills that take `onOpen` go
 * through one shared `openPanel`, which later gives the focus back to the button that was used.
 */
import { useEffect, useRef } from 'react'
import { audioEngine } from '#game/audio/audioEngine.ts'
import { GoalIcon } from '#game/kit/icons/GoalIcon.tsx'
import { UiIcon } from '#game/kit/icons/UiIcon.tsx'
import { isPixelFx } from '#game/model/settings/graphics.ts'
import { DailyRewardsPill } from '#game/panels/daily/DailyRewardsPill.tsx'
import { GoalsHudButton } from '#game/panels/goals/GoalsHudButton.tsx'
import { PassHudButton } from '#game/panels/pass/PassHudButton.tsx'
import { SeasonHudButtons } from '#game/panels/seasons/SeasonHudButtons.tsx'
import { SetBonusButton } from '#game/panels/wardrobe/SetBonusButton.tsx'
import type { GameController } from '#game/screen/control/gameController.ts'
import { useGame } from '#game/screen/control/useGame.ts'
import { GameSettings } from '#game/screen/settings/GameSettings.tsx'
import { HudVolumePopover } from '#game/screen/sound/HudVolumePopover.tsx'
import { itchPageUrl } from '#shell/channel.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { OwnedCardsStrip } from './OwnedCards.tsx'

const texts = {
  cards: trilingual('Cartas', 'Cards', 'Cartas'),
  close: trilingual('Fechar jogo', 'Close game', 'Cerrar juego'),
  playFullScreen: trilingual('Jogar em tela cheia', 'Play full screen', 'Jugar en pantalla completa'),
  fullScreen: trilingual('Tela cheia', 'Full screen', 'Pantalla completa'),
}

/**
 * The controls at the top right: sound, settings and full screen. Below them are the lobby's pills or the run's
 * cards.
 */
export function RightControls() {
  const { game, elements, state, shown } = useGame()
  const { tr } = useI18n()
  // Created once here and handed down to the pills, so that they share one remembered opener with
  // the cards button.
  const openPanel = useOpenPanel()
  return (
    <aside
      ref={elements.rightControls}
      data-paused={shown.pause === 'card'}
      className={`zorbo-controls zorbo-controls-right ${shown.rightControlsVisible ? '' : 'invisible'}`}
    >
      <div className="flex gap-1.5">
        {shown.isMenu && state.adventure && (
          <button
            type="button"
            hidden={!shown.cardsButton}
            className="zorbo-key"
            title={tr(texts.cards)}
            aria-label={tr(texts.cards)}
            aria-haspopup="dialog"
            onClick={() => {
              audioEngine.sfx('ui')
              openPanel('cards')
            }}
          >
            <GoalIcon kind="cards" size={22} />
          </button>
        )}
        {shown.isMenu && <HudVolumePopover />}
        <GameSettings />
        {shown.closeLink && (
          <a
            href={itchPageUrl() ?? undefined}
            target="_top"
            className="zorbo-key"
            title={tr(texts.close)}
            aria-label={tr(texts.close)}
            onClick={game.leaveToStore}
          >
            <UiIcon kind="close" size={20} />
          </a>
        )}
        {shown.fullScreenButton && (
          <button
            type="button"
            className="zorbo-key"
            title={tr(texts.playFullScreen)}
            aria-label={tr(texts.fullScreen)}
            onClick={() => game.setFullScreen(true)}
          >
            <UiIcon kind="expand" size={20} />
          </button>
        )}
      </div>
      {state.mode === 'ready' && <LobbyPills onOpen={openPanel} />}
      {shown.ownedCards && (
        <OwnedCardsStrip
          levels={state.cards}
          order={state.cardOrder}
          pixel={isPixelFx(state.settings.style)}
        />
      )}
    </aside>
  )
}

/**
 * Returns an `openPanel` that remembers the pressed button, and focuses it again when the panel closes. While the panel
 * is open, the button must therefore be hidden, not removed.
 */
function useOpenPanel(): GameController['openPanel'] {
  const { game, state } = useGame()
  const opener = useRef<Element>(null)
  const isOpen = state.panel !== null
  // Runs on mount and whenever a panel opens or closes. Changing from one panel directly to
  // another keeps `isOpen` true, so the first opener stays remembered until everything is closed.
  useEffect(() => {
    if (isOpen) return
    // The focus falls back to the body when the focused element disappears. If something else has
    // taken the focus by now, it keeps it.
    const isFree = document.activeElement === document.body
    if (isFree && opener.current instanceof HTMLElement) opener.current.focus({ preventScroll: true })
    // Forgets the button, so that closing a panel that was opened in another way doesn't move the
    // focus here.
    opener.current = null
  }, [isOpen])
  return (...panel) => {
    // Has to be read before the panel opens, because the panel may take the focus.
    opener.current = document.activeElement
    game.openPanel(...panel)
  }
}

/**
 * Uses `hidden` for the container as a whole, so the pills stay mounted and the button that opened
 * a panel can get the focus back. The season buttons also pass on their season, as the second
 * argument of `openPanel`.
 */
function LobbyPills({ onOpen }: { onOpen: GameController['openPanel'] }) {
  const { shown } = useGame()
  return (
    <div hidden={!shown.lobbyPills} className="zorbo-pills">
      <DailyRewardsPill />
      <PassHudButton onOpen={() => onOpen('pass')} />
      <GoalsHudButton />
      <SeasonHudButtons onOpen={(season) => onOpen('shop', season)} />
      {shown.setBonusButton && <SetBonusButton />}
    </div>
  )
}
