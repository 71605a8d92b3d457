/*
 * Lays out the climb's numbers, but leaves their text to `game.hud`, which writes into the
 * elements through refs. React therefore only renders the frame, icons and units.
 */
import type { ReactNode } from 'react'
import { GameWordmark } from '#game/kit/GameWordmark.tsx'
import { CurrencyIcon } from '#game/kit/icons/CurrencyIcon.tsx'
import { GoalIcon } from '#game/kit/icons/GoalIcon.tsx'
import { gemKinds } from '#game/model/cost.ts'
import { useClimbOverlay } from '#game/screen/control/useGame.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import type { HudNumber } from './hudTexts.ts'

const titles = {
  time: trilingual('Duração da partida', 'Run duration', 'Duración de la partida'),
  stars: trilingual('Estrelas', 'Stars', 'Estrellas'),
}

/** The climb's statistics, in fixed positions: when a number gets longer, the others don't move. */
export function ScoreBar() {
  const { game, shown, isAhead } = useClimbOverlay()
  const { tr } = useI18n()
  // Removing the bar also unregisters its elements. When it returns, each ref fills in the last
  // known text at once.
  if (!shown.scoreBar) return null
  // The `<b>` must stay without children, since its text is written from outside React. The unit
  // stands next to it, so that writing a number doesn't replace it. The key is needed for the list
  // of gems.
  const number = (name: HudNumber, icon?: ReactNode, title?: string, unit?: string) => (
    <span key={name} data-number={name} title={title}>
      {icon}
      <b ref={game.hud.refs[name]} />
      {unit}
    </span>
  )
  return (
    <div className={`zorbo-score ${isAhead ? 'invisible' : ''}`}>
      <GameWordmark className="h-9 w-auto" />
      <div className="zorbo-score-main">
        {number('time', <GoalIcon kind="clock" size={14} />, tr(titles.time))}
        {number('height', undefined, undefined, ' m')}
        {number('score')}
      </div>
      <div className="zorbo-score-finds">
        {number('carrots', <CurrencyIcon id="carrot" size={16} still />)}
        {gemKinds.map((gem) => number(gem, <CurrencyIcon id={gem} size={16} still />))}
        {number('stars', <GoalIcon kind="star" size={14} />, tr(titles.stars))}
      </div>
    </div>
  )
}
