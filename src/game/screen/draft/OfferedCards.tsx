import { isPixelFx } from '#game/model/settings/graphics.ts'
import { useGame } from '#game/screen/control/useGame.ts'
import { CardDraftDialog } from './CardDraftDialog.tsx'

const draftSeconds = 20

/** Shows the current card offer. Before the climb there is no time limit, and rerolls are free. */
export function OfferedCards() {
  const { game, state } = useGame()
  const { offer, cards, settings } = state
  if (!offer) return null
  return (
    <CardDraftDialog
      grimoire={offer.isGrimoire}
      offer={offer.cards}
      levels={cards}
      rerolls={offer.rerolls}
      rerollCost={offer.rerollCost}
      coins={offer.coins}
      onPick={game.cards.pick}
      onReroll={game.cards.reroll}
      pixel={isPixelFx(settings.style)}
      locked={offer.locked}
      onLock={offer.canLock ? game.cards.lock : undefined}
      timeLimit={offer.opening ? 0 : draftSeconds}
      opening={offer.opening}
    />
  )
}
