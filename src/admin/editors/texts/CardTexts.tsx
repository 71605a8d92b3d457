import type { DraftEditor } from '#admin/config/channelDraft.ts'
import { TrilingualFields } from '#admin/kit/fields.tsx'
import { CardPixelIcon } from '#game/kit/icons/CardPixelIcon.tsx'
import { type CardDef, cardTable } from '#game/model/cards/cards.ts'
import { baseCatalogValues } from '#game/model/live/baseValues.ts'
import type { LiveConfig } from '#game/model/live/state.ts'

type CardOverride = NonNullable<NonNullable<LiveConfig['cards']>[string]>

/** Edits the texts on the cards of Roguelike runs. */
export function CardTexts({ config, update }: { config: LiveConfig; update: DraftEditor['update'] }) {
  return (
    <ul className="grid grid-cols-1 max-h-[80vh] gap-3 overflow-y-auto pe-1">
      {cardTable.map((card) => (
        <CardTextRow
          key={card.id}
          card={card}
          value={config.cards?.[card.id] ?? {}}
          onChange={(value) =>
            update((next) => Object.assign(next, { cards: { ...next.cards, [card.id]: value } }))
          }
        />
      ))}
    </ul>
  )
}

export function CardTextRow({
  card,
  value,
  onChange,
}: {
  card: CardDef
  value: CardOverride
  onChange: (value: CardOverride) => void
}) {
  const { name, desc, bad } = { ...card, ...baseCatalogValues(card) }
  return (
    <li className="grid grid-cols-1 gap-3 rounded-2xl border bg-card p-3 [contain-intrinsic-size:auto_15rem] [content-visibility:auto]">
      <p className="flex items-center gap-3">
        <CardPixelIcon card={card} size={40} />
        <code className="text-sm">{card.id}</code>
      </p>
      <TrilingualFields
        base={name}
        value={value.name}
        onChange={(texts) => onChange({ ...value, name: texts })}
      />
      <TrilingualFields
        area
        base={desc}
        value={value.desc}
        onChange={(texts) => onChange({ ...value, desc: texts })}
      />
      {bad && (
        <TrilingualFields
          base={bad}
          value={value.bad}
          onChange={(texts) => onChange({ ...value, bad: texts })}
        />
      )}
    </li>
  )
}
