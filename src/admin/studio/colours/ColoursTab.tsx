/*
 * Lets operators override card and outfit colours, and places the farm's palette editor below
 * them. Each field shows the override from `content` over a built-in base, and `setColour` writes
 * a change back through `updateBuilder`. Only the choice of outfit is local state.
 */
import { useState } from 'react'
import { SelectField } from '#admin/kit/SelectField.tsx'
import type { BuilderEditorProps } from '#admin/studio/builder.ts'
import { cardCategories } from '#game/model/cards/cards.ts'
import { skinCatalog } from '#game/model/catalog/skins.ts'
import { baseCatalogValues } from '#game/model/live/baseValues.ts'
import { keysOf } from '#shell/keysOf.ts'
import { ColourOverrideField } from './ColourOverrideField.tsx'
import { FarmPaletteEditor } from './FarmPaletteEditor.tsx'

/**
 * The first item of each pair is the property name in both the base colours and the overrides. `as
 * const` keeps these names as literal types, so they can index both.
 */
const cardShades = [
  ['L', 'Clara'],
  ['M', 'Média'],
  ['D', 'Escura'],
] as const
const furShades = [
  ['H', 'Brilho'],
  ['L', 'Luz'],
  ['T', 'Tom'],
  ['D', 'Sombra'],
  ['K', 'Sombra profunda'],
] as const

/** Edits the colours of cards, the fur colours stored with outfits, and the colours of the lobby's farm. */
export function ColoursTab({ content, updateBuilder }: BuilderEditorProps) {
  // The catalogue must have at least one outfit, or reading its id fails here.
  const [skinId, setSkinId] = useState(skinCatalog[0]!.id)
  // The id comes from the catalogue's first entry or from the select's options, which are built
  // from the same catalogue, so the lookup finds an outfit.
  const skin = skinCatalog.find(({ id }) => id === skinId)!
  // Spread last, the values from `baseCatalogValues` win over the outfit's own, so a field without
  // an override shows the base colour.
  const baseSkin = { ...skin, ...baseCatalogValues(skin) }

  // Sets one override, or removes it when `colour` is undefined.
  function setColour(area: 'cards' | 'skins', id: string, key: string, colour: string | undefined) {
    updateBuilder((builder) => {
      // Takes the key out first. With overrides for L and M, restoring L leaves only M; restoring
      // M as well leaves an empty object under the id.
      const { [key]: _, ...others } = builder[area]?.[id] ?? {}
      builder[area] = { ...builder[area], [id]: colour ? { ...others, [key]: colour } : others }
    })
  }
  return (
    <div className="grid grid-cols-1 items-start gap-4 lg:grid-cols-2">
      <section className="rounded-2xl border bg-card p-4">
        <h3 className="text-base">Cartas da Aventura</h3>
        <p className="mt-1 text-sm text-muted">Clara, média e escura de cada categoria.</p>
        {keysOf(cardCategories).map((category) => {
          // Same layering as `baseSkin`: the base values replace the category's own.
          const base = { ...cardCategories[category], ...baseCatalogValues(cardCategories[category]) }
          return (
            <div key={category} className="mt-3">
              <b className="text-sm">{base.name.pt}</b>
              <div className="grid gap-x-3 sm:grid-cols-3">
                {cardShades.map(([key, label]) => (
                  <ColourOverrideField
                    key={key}
                    label={label}
                    value={content.cards?.[category]?.[key]}
                    base={base[key]}
                    onChange={(colour) => setColour('cards', category, key, colour)}
                  />
                ))}
              </div>
            </div>
          )
        })}
      </section>
      <section className="rounded-2xl border bg-card p-4">
        <h3 className="text-base">Pelagem das roupas</h3>
        <p className="mt-1 text-sm text-muted">
          Estas cores ficam guardadas com a roupa; no jogo, o Zorbo aparece com a pelagem que o jogador
          escolheu.
        </p>
        <SelectField
          label="Roupa"
          className="my-3"
          value={skinId}
          options={skinCatalog.map(({ id, name }) => ({ value: id, label: name.pt }))}
          onChange={setSkinId}
        />
        {furShades.map(([key, label]) => (
          <ColourOverrideField
            key={key}
            label={label}
            value={content.skins?.[skinId]?.[key]}
            base={baseSkin[key]}
            onChange={(colour) => setColour('skins', skinId, key, colour)}
          />
        ))}
      </section>
      <div className="lg:col-span-2">
        <FarmPaletteEditor content={content} updateBuilder={updateBuilder} />
      </div>
    </div>
  )
}
