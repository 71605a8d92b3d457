/*
 * Lays out the top left corner of the game screen from the flags in shown, which decide what is
 * mounted. React renders the structure, while values that change during play bypass it: the
 * distance to the next card is reached through refs held by the hud, and the rings are updated by
 * a callback registered with hud.watch. The rings must be indexed again after renders, because a
 * render can add or remove their elements.
 */
import { useLayoutEffect, useRef } from 'react'
import { GoalIcon } from '#game/kit/icons/GoalIcon.tsx'
import { UiIcon } from '#game/kit/icons/UiIcon.tsx'
import { isPixelFx } from '#game/model/settings/graphics.ts'
import { RunSetBonusChip } from '#game/panels/wardrobe/RunSetBonusChip.tsx'
import { useClimbOverlay } from '#game/screen/control/useGame.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { CardCooldownRings, COOLDOWN_RELICS, PowerUpCooldownRings } from './CooldownRings.tsx'
import { indexCooldownRings, updateCooldownRings } from './cooldownRings.ts'

const texts = {
  pause: trilingual('Pausar', 'Pause', 'Pausar'),
  noPause: trilingual(
    'Pausa esgotada nesta partida',
    'No pause left this run',
    'Pausa agotada en esta partida',
  ),
  resume: trilingual('Continuar', 'Resume', 'Continuar'),
}

/**
 * The controls at the top left: the pause button, the cooldown rings, the set bonus, and the distance to the next card.
 */
export function LeftControls() {
  const { game, shown, isAhead } = useClimbOverlay()
  if (!shown.leftControls) return null
  // While isAhead is set the controls turn invisible but stay mounted, so the refs and the ring
  // subscription survive. The set bonus chip is unmounted instead.
  return (
    <div
      data-paused={shown.pause === 'card'}
      className={`zorbo-controls zorbo-controls-left ${isAhead ? 'invisible' : ''}`}
    >
      {shown.cooldownColumn && <CooldownColumn />}
      {shown.setBonusChip && !isAhead && <RunSetBonusChip />}
      {shown.nextCard && (
        <p className="zorbo-next-card">
          <GoalIcon kind="cards" size={16} />
          <span ref={game.hud.refs.nextCard} className="tabular-nums" />
          <span className="zorbo-next-card-bar">
            <span ref={game.hud.nextCardBar} />
          </span>
        </p>
      )}
    </div>
  )
}

function CooldownColumn() {
  const { game, state, shown } = useClimbOverlay()
  const { tr } = useI18n()
  const column = useRef<HTMLDivElement>(null)
  const pixel = isPixelFx(state.settings.style)
  // Without a run there are no relics, and the empty list keeps the checks below simple.
  const relics = state.run?.look.relics ?? []

  // Has no dependency list on purpose: it runs after every render of this column, before the
  // browser paints, so that rings just added are indexed too. Effects run in order, so on mounting
  // this comes before the subscription below.
  useLayoutEffect(() => indexCooldownRings(column.current))
  useLayoutEffect(() => {
    const { world, hud } = game
    // The value returned by watch becomes the effect's cleanup, so the subscription ends on
    // unmounting or when game changes. The column and the kind of run are read on each call, not
    // captured once.
    return hud.watch(() =>
      updateCooldownRings(column.current, world.adventure ? world.cooldowns() : world.classicCooldowns()),
    )
  }, [game])

  // Relics count here only if they recharge. With no cards and just other relics, the box would be
  // empty, so it is left out.
  const hasCardRings = state.cooldownIds.length > 0 || relics.some((id) => COOLDOWN_RELICS.includes(id))
  return (
    <div ref={column} className="zorbo-cooldowns">
      {shown.pauseButton && (
        <button
          type="button"
          className="zorbo-key"
          disabled={!shown.canPause}
          title={tr(shown.canPause ? texts.pause : texts.noPause)}
          aria-label={tr(texts.pause)}
          aria-keyshortcuts="Escape"
          onClick={game.pauses.request}
        >
          <UiIcon kind="pause" size={20} />
          <kbd>Esc</kbd>
        </button>
      )}
      {shown.resumeButton && (
        <button
          type="button"
          className="zorbo-key"
          title={tr(texts.resume)}
          aria-label={tr(texts.resume)}
          onClick={game.pressPlay}
        >
          <UiIcon kind="play" size={20} />
        </button>
      )}
      {shown.cardRings && hasCardRings && (
        <div aria-hidden="true" className={`zorbo-rings ${shown.ringsVisible ? '' : 'invisible'}`}>
          <CardCooldownRings ids={state.cooldownIds} relics={relics} pixel={pixel} />
        </div>
      )}
      {shown.powerUpRings && (
        <div aria-hidden="true" className={`zorbo-rings ${shown.ringsVisible ? '' : 'invisible'}`}>
          <PowerUpCooldownRings pixel={pixel} acc={game.world.accessory} />
        </div>
      )}
    </div>
  )
}
