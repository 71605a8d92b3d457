import { audioEngine } from '#game/audio/audioEngine.ts'
import { GoalIcon } from '#game/kit/icons/GoalIcon.tsx'
import { UiIcon } from '#game/kit/icons/UiIcon.tsx'
import { isPixelFx } from '#game/model/settings/graphics.ts'
import { DailyRewardsPill } from '#game/panels/daily/DailyRewardsPill.tsx'
import { GoalsHudButton } from '#game/panels/goals/GoalsHudButton.tsx'
import { PassHudButton } from '#game/panels/pass/PassHudButton.tsx'
import { SeasonHudButtons } from '#game/panels/seasons/SeasonHudButtons.tsx'
import { SetBonusButton } from '#game/panels/wardrobe/SetBonusButton.tsx'
import { storeAddress } from '#game/screen/control/browserPage.ts'
import { useGame } from '#game/screen/control/gameParts.ts'
import { GameSettings } from '#game/screen/settings/GameSettings.tsx'
import { HudVolumePopover } from '#game/screen/sound/HudVolumePopover.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { OwnedCardsStrip } from './OwnedCards.tsx'

const texts = {
  cards: trilingual('Cartas', 'Cards', 'Cartas'),
  close: trilingual('Fechar jogo', 'Close game', 'Cerrar juego'),
  playFullScreen: trilingual('Jogar em tela cheia', 'Play full screen', 'Jugar en pantalla completa'),
  fullScreen: trilingual('Tela cheia', 'Full screen', 'Pantalla completa'),
}

/** At the top right: sound, settings and the way to full screen, and below them what belongs to the moment. */
export function RightControls() {
  const { game, parts, state, shown } = useGame()
  const { tr } = useI18n()
  return (
    <aside
      ref={parts.rightControls}
      data-paused={shown.pause === 'card'}
      className={`zorbo-controls zorbo-controls-right ${shown.rightControlsVisible ? '' : 'invisible'}`}
    >
      <div className="flex gap-1.5">
        {shown.cardsButton && (
          <button
            type="button"
            className="zorbo-key"
            title={tr(texts.cards)}
            aria-label={tr(texts.cards)}
            onClick={() => {
              audioEngine.sfx('ui')
              game.openPanel('cards')
            }}
          >
            <GoalIcon kind="cards" size={22} />
          </button>
        )}
        {shown.volume && <HudVolumePopover />}
        <GameSettings />
        {shown.closeLink && (
          <a
            href={storeAddress() ?? undefined}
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
      {shown.lobbyPills && <LobbyPills />}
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

function LobbyPills() {
  const { game, shown } = useGame()
  return (
    <div className="zorbo-pills">
      <DailyRewardsPill />
      <PassHudButton onOpen={() => game.openPanel('pass')} />
      <GoalsHudButton />
      <SeasonHudButtons onOpen={(season) => game.openPanel('shop', season)} />
      {shown.setBonusButton && <SetBonusButton />}
    </div>
  )
}
