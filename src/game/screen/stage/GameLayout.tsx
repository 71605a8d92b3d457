/*
 * Draws the game's root section and the field inside it, from what `useGame` provides.
 * `GameLayout` turns state into data attributes and class names on the section, so that styles can
 * react to them, and attaches the refs that its effects then hand to code working on the DOM
 * directly. `Field` puts the canvas down first and adds the overlays around it, mostly by the
 * flags in `shown`. Page scrolling is locked only in full screen, while tracking of the visible
 * area runs only outside it, so the two effects are not active together.
 */
import { useEffect } from 'react'
import { GiftToast } from '#game/account/cloud/GiftToast.tsx'
import { SupportReplyToast } from '#game/account/support/SupportReplyToast.tsx'
import { InstallPrompt } from '#game/account/updates/InstallPrompt.tsx'
import { WhatsNewToast } from '#game/account/updates/WhatsNewToast.tsx'
import { GameBrand } from '#game/kit/GameWordmark.tsx'
import { isPixelFx } from '#game/model/settings/graphics.ts'
import { AchievementToast } from '#game/panels/achievements/AchievementToast.tsx'
import { useGame } from '#game/screen/control/useGame.ts'
import { OfferedCards } from '#game/screen/draft/OfferedCards.tsx'
import { CarrotCursor } from '#game/screen/effects/CarrotCursor.tsx'
import { CustomScrollbars } from '#game/screen/effects/CustomScrollbars.tsx'
import { watchGlitchExit } from '#game/screen/effects/glitchExit.ts'
import { ScreenEffects, useScreenEffects } from '#game/screen/effects/ScreenEffects.tsx'
import { CarrotSpendBadge, CurrencyGainBadge } from '#game/screen/hud/CurrencyBadges.tsx'
import { LeftControls } from '#game/screen/hud/LeftControls.tsx'
import { RightControls } from '#game/screen/hud/RightControls.tsx'
import { ScoreBar } from '#game/screen/hud/ScoreBar.tsx'
import { GameDock } from '#game/screen/lobby/GameDock.tsx'
import { LiveNotice } from '#game/screen/lobby/GlobalNotice.tsx'
import { ClimbSteeringHint, LobbyHome } from '#game/screen/lobby/LobbyHome.tsx'
import { CountdownText } from '#game/screen/pause/CountdownText.tsx'
import { PauseScreen } from '#game/screen/pause/PauseScreen.tsx'
import { ResultsCard } from '#game/screen/results/ResultsCard.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { followVisibleArea } from './followVisibleArea.ts'
import { GamePanels } from './GamePanels.tsx'
import { GamePopups, useAfterRunDialog } from './GamePopups.tsx'
import { WardrobePanel } from './lazyPanels.ts'
import './game.css'

/**
 * Gives the canvas a name for screen readers, which can't read what is drawn on it. `Field` passes
 * it through `tr` while rendering, so the name is in the player's language.
 */
const canvasName = trilingual(
  'Área do jogo: arraste para mover o Zorbo',
  'Game area: drag to move Zorbo',
  'Área del juego: arrastra para mover a Zorbo',
)

/** The game's whole visible interface. */
export function GameLayout() {
  const { elements, state, shown } = useGame()
  const { isFullScreen, isBesideTest, settings } = state
  // Of the `colour` values, only 'cinza' reaches the section below; for others the attribute is
  // left out.
  const { hasScanlines, hasPrism, colour } = useScreenEffects()
  const pixel = isPixelFx(settings.style)

  // React fills refs before it runs effects, so the section is already there on mount. What
  // `watchGlitchExit` returns goes to React as the cleanup.
  useEffect(
    () => (elements.section.current ? watchGlitchExit(elements.section.current) : undefined),
    [elements],
  )
  // The returned undo function is the effect's cleanup, so scrolling comes back both on leaving
  // full screen and when the game unmounts during it.
  useEffect(() => (isFullScreen ? lockPageScroll() : undefined), [isFullScreen])
  useEffect(() => {
    const { section, canvas } = elements
    // The canvas belongs to `Field`, but a child's refs are also set before this effect runs.
    // Example for a field 600px high with its top at -100, in a window 400px high without scroll
    // padding: 100px are hidden above and 500 - 400 = 100px below, so dialogs get the 400px
    // between.
    if (isFullScreen || !isBesideTest || !section.current || !canvas.current) return
    return followVisibleArea(section.current, canvas.current)
  }, [elements, isFullScreen, isBesideTest])

  // React writes `false` into a data attribute as the text "false", which a selector for the bare
  // attribute would still match; `|| undefined` removes the attribute instead. The splash stays
  // mounted while 'fading', and goes only at 'gone'. The install card is inert only if the game
  // covers the page and an overlay other than 'home' is up: 'pause' blocks it, 'home' or null
  // doesn't.
  return (
    <section
      ref={elements.section}
      aria-label="Zorbo Climb"
      className={`zorbo-game ${isFullScreen ? `zorbo-fullscreen zorbo-fmt-${shown.format}` : ''}`}
      data-control-style={pixel ? 'pixel' : 'vector'}
      data-screen-fx={hasPrism ? 'prisma' : undefined}
      data-crt-ab={hasScanlines || undefined}
      data-screen-color={colour === 'cinza' ? colour : undefined}
      data-ui-format={shown.format}
      data-ui-active={shown.isMenu || undefined}
      data-ui-lite={settings.performance || undefined}
      data-hide-cursor={shown.hidesCursor || undefined}
      data-beside={isBesideTest || undefined}
    >
      <ScreenEffects />
      {isFullScreen && (
        // biome-ignore lint/a11y/noAriaHiddenOnFocusable: a canvas can't take the focus
        <canvas
          ref={elements.backdrop}
          aria-hidden="true"
          data-zorbo-backdrop=""
          className="zorbo-backdrop"
        />
      )}
      <div className="zorbo-stage">
        <ScoreBar />
        <Field />
      </div>
      {state.splash !== 'gone' && (
        <div data-fading={state.splash === 'fading'} className="zorbo-splash">
          <img src="/jogo-icon-512.png" alt="" width={512} height={512} />
        </div>
      )}
      {shown.installCard && (
        // The install prompt, which is inert while the pause screen or the results may cover it.
        <div
          inert={shown.coversPage && shown.overlay !== null && shown.overlay !== 'home'}
          className="zorbo-install"
        >
          <InstallPrompt />
        </div>
      )}
      <CarrotCursor root={elements.section} hidden={shown.isPlayfieldActive} pixel={pixel} />
      <CustomScrollbars root={elements.section} />
    </section>
  )
}

/** The game's canvas, and everything over it. */
function Field() {
  const { game, elements, state, shown } = useGame()
  const { tr } = useI18n()
  const { style } = state.settings
  const pixel = isPixelFx(style)
  // Kept in a variable because it is used twice: it is rendered in its own layer, and while it
  // exists it keeps `hasFocus` from the results card beneath. As a hook, it has to be called on
  // every render, before any condition.
  const afterRunDialog = useAfterRunDialog()
  // The ids used as keys on the two currency badges make React mount a new badge for a new id,
  // even if the amount is the same as before. `alreadyShown` hands the toast the run's
  // achievements only while `afterRun` is 'journey', when the dialog lists them itself.
  return (
    <div className="zorbo-field">
      {shown.notice && <LiveNotice />}
      <div aria-hidden="true" data-on={shown.isCovered} className="zorbo-arcade-band" />
      <canvas
        ref={elements.canvas}
        role="img"
        aria-label={tr(canvasName)}
        data-fx={style}
        className="zorbo-canvas"
        style={{ touchAction: shown.touchAction }}
      />
      {shown.panel === 'wardrobe' && <WardrobePanel onClose={game.closePanel} />}
      {shown.fps && <p ref={game.hud.refs.fps} className="zorbo-fps" />}
      {shown.isMenu && (
        <header ref={elements.brand} data-docked="true" className="zorbo-opening-brand">
          <GameBrand />
        </header>
      )}
      <LeftControls />
      <RightControls />
      {(shown.draft || shown.openingPicks) && <OfferedCards />}
      {shown.spent && <CarrotSpendBadge key={shown.spent.id} n={shown.spent.amount} pixel={pixel} />}
      {shown.gained && <CurrencyGainBadge key={shown.gained.id} r={shown.gained.amount} pixel={pixel} />}
      {shown.overlay === 'home' && <LobbyHome />}
      {state.mode === 'playing' && <ClimbSteeringHint />}
      {shown.overlay === 'pause' && <PauseScreen />}
      {shown.results && (
        <ResultsCard results={shown.results} hasFocus={shown.resultsVisible && !afterRunDialog} />
      )}
      {shown.openingCountdown && (
        <div className={`zorbo-countdown-layer ${shown.coversPage ? 'fixed' : 'absolute'}`}>
          <CountdownText />
        </div>
      )}
      {shown.dock && <GameDock />}
      <GamePanels />
      {afterRunDialog && (
        <div className={`zorbo-after-run ${shown.coversPage ? 'fixed' : 'absolute'}`}>{afterRunDialog}</div>
      )}
      <GamePopups />
      <div className="zorbo-toasts">
        <AchievementToast
          isWaiting={!shown.badgeToast}
          alreadyShown={shown.afterRun === 'journey' ? state.results?.journey : null}
        />
        <GiftToast />
        <SupportReplyToast />
        <WhatsNewToast />
      </div>
    </div>
  )
}

/** Stops the page behind a full-screen game from scrolling. Returns a function that undoes this. */
function lockPageScroll(): () => void {
  const { style } = document.body
  // This is the inline value only, and is often empty. Writing an empty value back removes the
  // override, so the stylesheet's own rule applies again.
  const before = style.overflow
  style.overflow = 'hidden'
  return () => {
    style.overflow = before
  }
}
