/*
 * Renders the studio's form for operator-made cards: a list of the creations and, beside it, the
 * fields of the selected one in six numbered steps. A field reports the properties it changed to
 * `change` from `useCreations`, and `edit` carries a function over the card list to `editContent`.
 * Nothing here keeps a copy of a card, so the fields show a change once the new `content` arrives
 * as props.
 */
import { ChoiceButton } from '#admin/kit/ChoiceButton.tsx'
import { CheckField, SliderInput } from '#admin/kit/fields.tsx'
import { SelectField } from '#admin/kit/SelectField.tsx'
import { type BuilderEditorProps, editContent } from '#admin/studio/builder.ts'
import { CreationList } from '#admin/studio/CreationList.tsx'
import { LocalizedInputs } from '#admin/studio/LocalizedInputs.tsx'
import { Step } from '#admin/studio/Step.tsx'
import { useCreations } from '#admin/studio/useCreations.ts'
import { cardCategories, cardTable } from '#game/model/cards/cards.ts'
import {
  type CustomCardDef,
  customCardPowers,
  maxCustomCards,
  newCustomCard,
  normalizeCustomCard,
} from '#game/model/cards/customCards.ts'
import { customEntryIdPrefix } from '#game/model/custom/customEntryIds.ts'
import { keysOf } from '#shell/keysOf.ts'
import { Button } from '#shell/kit/Button.tsx'

const powers = keysOf(customCardPowers)
/**
 * The percentage per level given to a drawback when the card had none. Switching an existing
 * drawback of 12% to another power keeps 12; picking one after "Sem ônus" starts at 5.
 */
const defaultDrawback = 5
/**
 * Applies separately to the name, the description and the drawback text.
 */
const maxTextLength = 60

/** Edits the cards that operators add to Roguelike runs. */
export function CustomCardsEditor({ content, updateBuilder }: BuilderEditorProps) {
  // Content without a `customCards` property counts as an empty list, both here for display and in
  // `edit` below.
  const cards = content.customCards ?? []
  // Works on the latest list instead of `cards`, so a change made since the last render isn't
  // overwritten. Only `customCards` is returned, and `editContent` assigns just the returned
  // properties, so the rest of the content stays as it is.
  const edit = (changed: (list: readonly CustomCardDef[]) => CustomCardDef[]) =>
    editContent(updateBuilder, (latest) => ({ customCards: changed(latest.customCards ?? []) }))
  const { selected, select, add, change, remove } = useCreations(cards, edit, {
    make: newCustomCard,
    normalize: normalizeCustomCard,
  })
  // Disabled cards stay in the list with a suffix, so they can still be selected and enabled
  // again. The key on `CardFields` mounts fresh fields for each card, so no input state carries
  // over from the card selected before.
  return (
    <CreationList
      entries={cards.map(({ id, name, enabled }) => ({
        id,
        label: name.pt + (enabled ? '' : ' (desligada)'),
      }))}
      selected={selected?.id}
      onSelect={select}
      addLabel="Nova carta"
      onAdd={add}
      emptyText="Nenhuma carta criada. As 36 cartas do jogo continuam iguais."
      limit={maxCustomCards}
    >
      {selected && <CardFields key={selected.id} card={selected} onChange={change} onRemove={remove} />}
    </CreationList>
  )
}

/**
 * Edits one card. `good` and `bad` are replaced whole, so each handler spreads the old object to
 * keep the other half: with a strength of 20, choosing another power sends that power together
 * with `pct: 20`.
 */
function CardFields({
  card,
  onChange,
  onRemove,
}: {
  card: CustomCardDef
  /**
   * An explicit undefined has a meaning: "Sem ônus" sends `{ bad: undefined }` to clear the
   * drawback, which isn't the same as leaving `bad` out.
   */
  onChange: (changes: Partial<CustomCardDef>) => void
  onRemove: () => void
}) {
  // Without `bad` there is no drawback and its slider is hidden. The drawback's text fields depend
  // on `badText` instead.
  const { cat, good, bad, max, iconFrom, name, desc, badText } = card
  // The drawback buttons skip the power already chosen as the benefit. The drawings on offer skip
  // ids that start with `customEntryIdPrefix`, so a custom card can't borrow its drawing from
  // another custom card.
  return (
    <div className="grid grid-cols-1 gap-3">
      <Step title="1. Categoria">
        {keysOf(cardCategories).map((key) => (
          <ChoiceButton key={key} chosen={key === cat} onClick={() => onChange({ cat: key })}>
            {cardCategories[key].name.pt}
          </ChoiceButton>
        ))}
      </Step>
      <Step title="2. Poder (por nível)">
        {powers.map((power) => (
          <ChoiceButton
            key={power}
            chosen={power === good.power}
            onClick={() => onChange({ good: { ...good, power } })}
          >
            {customCardPowers[power].label}
          </ChoiceButton>
        ))}
        <PercentSlider
          label="Força"
          value={good.pct}
          onChange={(pct) => onChange({ good: { ...good, pct } })}
        />
      </Step>
      <Step
        title="3. Ônus (o lado ruim)"
        hint="Toda carta do jogo tem um lado ruim curto; manter um ônus deixa a escolha equilibrada."
      >
        <ChoiceButton chosen={!bad} onClick={() => onChange({ bad: undefined })}>
          Sem ônus
        </ChoiceButton>
        {powers
          .filter((power) => power !== good.power)
          .map((power) => (
            <ChoiceButton
              key={power}
              chosen={power === bad?.power}
              onClick={() => onChange({ bad: { power, pct: bad?.pct ?? defaultDrawback } })}
            >
              Menos: {customCardPowers[power].label.toLowerCase()}
            </ChoiceButton>
          ))}
        {bad && (
          <PercentSlider
            label="Peso do ônus"
            value={bad.pct}
            onChange={(pct) => onChange({ bad: { ...bad, pct } })}
          />
        )}
      </Step>
      <Step title="4. Níveis">
        {[1, 2, 3].map((level) => (
          <ChoiceButton key={level} chosen={level === max} onClick={() => onChange({ max: level })}>
            Até nível {level}
          </ChoiceButton>
        ))}
      </Step>
      <Step title="5. Desenho">
        <SelectField
          label="Desenho da carta"
          value={iconFrom}
          options={cardTable
            .filter(({ id }) => !id.startsWith(customEntryIdPrefix))
            .map(({ id, name: text }) => ({ value: id, label: `Mesmo desenho de: ${text.pt}` }))}
          onChange={(id) => onChange({ iconFrom: id })}
        />
      </Step>
      <Step title="6. Textos">
        <LocalizedInputs
          label="Nome"
          maxLength={maxTextLength}
          value={name}
          onChange={(texts) => onChange({ name: texts })}
        />
        <LocalizedInputs
          label="O que faz"
          maxLength={maxTextLength}
          value={desc}
          onChange={(texts) => onChange({ desc: texts })}
        />
        {badText && (
          <LocalizedInputs
            label="Ônus"
            maxLength={maxTextLength}
            value={badText}
            onChange={(texts) => onChange({ badText: texts })}
          />
        )}
      </Step>
      <div className="flex flex-wrap items-center justify-between gap-3">
        <CheckField checked={card.enabled} onChange={(enabled) => onChange({ enabled })}>
          No sorteio do Aventura após publicar
        </CheckField>
        <Button variant="outline" onClick={onRemove}>
          Excluir
        </Button>
      </div>
      <p className="text-sm text-muted">
        Partidas em que o jogador escolhe uma carta criada aqui ficam fora do ranking.
      </p>
    </div>
  )
}

/**
 * Shared by the benefit and the drawback. The range starts at 1, so a drawback can't be slid down
 * to nothing; "Sem ônus" removes it.
 */
function PercentSlider({
  label,
  value,
  onChange,
}: {
  label: string
  value: number
  onChange: (value: number) => void
}) {
  return (
    <label className="mt-1 grid w-full max-w-sm gap-1">
      {label}: {value}% por nível
      <SliderInput min={1} max={50} value={value} onChange={onChange} />
    </label>
  )
}
