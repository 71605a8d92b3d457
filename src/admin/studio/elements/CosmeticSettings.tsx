/*
 * Holds the shop and appearance settings of a creation: its price and rarity, the colours of a
 * fur, and the buttons to try it on. The settings are controlled by the parent, which receives
 * changes through `update`. What the operator is wearing lives outside React in the studio's
 * try-on store, so `useStudioTry` pairs that store with `tryOns` to render `TryOnButton` and
 * `LostCreation` again when it changes.
 */
import { CheckField, NumberInput } from '#admin/kit/fields.tsx'
import { SelectField } from '#admin/kit/SelectField.tsx'
import { type BuilderElement, defaultFur, furKeys } from '#game/model/custom/elements.ts'
import type { PixelSprite } from '#game/model/sprites/pixelSprite.ts'
import {
  getStudioTry,
  getStudioTryVersion,
  type StudioTry,
  setStudioTry,
} from '#game/world/hero/studioTry.ts'
import { ZorboAvatar } from '#game/world/ZorboAvatar.tsx'
import { keysOf } from '#shell/keysOf.ts'
import { Button } from '#shell/kit/Button.tsx'
import { createObservable } from '#shell/observable.ts'
import { useObservable } from '#shell/useObservable.ts'
import { registerFurPreview } from './furPreview.ts'

/**
 * The order of the keys is the order of the options in the select.
 */
const TIER_LABELS = { basic: 'Básico', style: 'Estiloso', epic: 'Épico', legend: 'Lendário' } as const
/**
 * The keys are case-sensitive: `O` and `o` are two different colours.
 */
const FUR_KEY_LABELS = {
  L: 'Luz',
  T: 'Tom',
  D: 'Sombra',
  K: 'Contorno',
  H: 'Brilho',
  O: 'Orelhas/patas',
  o: 'Sombra das orelhas',
} as const

interface ElementSettingsProps {
  element: BuilderElement
  update: (changes: Partial<BuilderElement>) => void
}

/** Edits the price and the rarity of a creation, and whether it is for sale. */
export function SaleSettings({ element: { kind, forSale, price, tier }, update }: ElementSettingsProps) {
  // Furs are listed under another shop tab and get no reminder about pixel art.
  const isFur = kind === 'fur'
  // The price of 500 and the basic rarity are only what the fields show while nothing is stored;
  // each is saved once the operator changes that field.
  return (
    <section className="grid gap-2 rounded-2xl border bg-card p-4">
      <CheckField checked={forSale === true} onChange={(sells) => update({ forSale: sells })}>
        À venda na loja depois de publicar ({isFur ? 'aba Cor' : 'aba Itens'})
      </CheckField>
      <div className="flex flex-wrap items-center gap-4 text-sm">
        <label className="flex items-center gap-2">
          Preço (cenouras)
          <NumberInput
            className="max-w-28"
            value={price ?? 500}
            // The shop charges whole carrots.
            onChange={(typed) => update({ price: Math.round(typed) })}
          />
        </label>
        <SelectField
          label="Raridade"
          value={tier ?? 'basic'}
          options={keysOf(TIER_LABELS).map((value) => ({
            value,
            label: TIER_LABELS[value],
          }))}
          onChange={(chosen) => update({ tier: chosen })}
        />
      </div>
      <p className="text-sm text-muted">
        Só visual: não dá poder nem conta nas conquistas de coleção.
        {!isFur && ' Precisa de desenho em Pixel Art para aparecer.'}
      </p>
    </section>
  )
}

/** Edits the colours of a fur, with a preview on Zorbo. */
export function FurColorSettings({ element: { id, fur = defaultFur }, update }: ElementSettingsProps) {
  // Undefined means that the head has no gradient.
  const { grad } = fur
  // Register the fur on every render, because publishing may remove it from the game's list of furs.
  const furId = registerFurPreview(id, fur)
  // Turning the gradient off removes the `grad` key altogether. Turning it on starts from three of
  // the fur's current colours, so switching off and on again discards edited stops.
  function toggleGradient(isOn: boolean) {
    const { grad: _, ...plain } = fur
    update({ fur: isOn ? { ...plain, grad: [fur.L, fur.T, fur.O] } : plain })
  }
  // The avatar's key contains the colours, so each change of colour mounts a new avatar that draws
  // the fur just registered. Editing one stop copies the gradient with `with`, which keeps the
  // others in place.
  return (
    <section className="grid gap-3 rounded-2xl border bg-card p-4">
      <div className="flex items-center gap-3">
        <ZorboAvatar key={JSON.stringify(fur)} skin={null} accessory={null} fur={furId} size={72} framed />
        <p className="text-sm text-muted">Escolha as cores da pelagem; a prévia ao lado mostra o coelho.</p>
      </div>
      <div className="flex flex-wrap gap-x-4 gap-y-2 max-sm:grid max-sm:grid-cols-2">
        {furKeys.map((key) => (
          <label key={key} className="flex items-center gap-2 text-sm">
            <input
              type="color"
              className="size-10 shrink-0 rounded-lg border bg-card p-1"
              value={fur[key]}
              onChange={(event) => update({ fur: { ...fur, [key]: event.target.value } })}
            />
            {FUR_KEY_LABELS[key]}
          </label>
        ))}
      </div>
      <CheckField checked={grad !== undefined} onChange={toggleGradient}>
        Degradê na cabeça (Vetor)
      </CheckField>
      {grad && (
        <div className="flex gap-2">
          {grad.map((colour, stop) => (
            <input
              key={stop}
              type="color"
              aria-label={`Cor ${stop + 1} do degradê`}
              className="size-10 shrink-0 rounded-lg border bg-card p-1"
              value={colour}
              onChange={(event) => update({ fur: { ...fur, grad: grad.with(stop, event.target.value) } })}
            />
          ))}
        </div>
      )}
    </section>
  )
}

/** Changes whenever the operator puts on or takes off a creation. */
const tryOns = createObservable(0)

/** Returns the creation that the operator is trying on, or null, and a function that replaces it. */
function useStudioTry() {
  // Only subscribes; the number itself isn't used. The creation is read from the store at the end
  // of the hook.
  useObservable(tryOns)
  function wear(creation: StudioTry | null) {
    // The store must change before `tryOns` does, because components that render in response read
    // the creation from the store.
    setStudioTry(creation)
    tryOns.set(getStudioTryVersion())
  }
  return [getStudioTry(), wear] as const
}

/** A button to try the creation on the operator's own Zorbo, on this device only. */
export function TryOnButton({ id, name, art }: { id: string; name: string; art?: PixelSprite }) {
  const [worn, wear] = useStudioTry()
  // Compared by id, so the button recognises its creation even after its name or drawing has been
  // edited.
  const isWorn = worn?.id === id
  // Takes the creation off if it is worn, and otherwise puts it on, replacing any other. Putting
  // it on needs a drawing, but taking it off doesn't, so the button stays enabled for a worn
  // creation whose `art` is missing.
  function toggleWorn() {
    if (isWorn) wear(null)
    else if (art) wear({ id, name, art })
  }
  return (
    <p className="flex flex-wrap items-center gap-3 text-sm text-muted">
      <Button variant={isWorn ? 'default' : 'outline'} disabled={!art && !isWorn} onClick={toggleWorn}>
        {isWorn ? 'Tirar do meu coelho' : 'Vestir no meu coelho'}
      </Button>
      {!art && 'Desenhe em Pixel Art primeiro.'}
      {worn && !isWorn && ' Outra criação já está vestida; esta a substitui.'}
    </p>
  )
}

/** Lets operators take off a creation that they are still trying on, but that isn't in this channel's list. */
export function LostCreation({ elements }: { elements: readonly BuilderElement[] }) {
  // The hook must run before the early return, since React needs the same hooks on each render.
  const [worn, wear] = useStudioTry()
  // A creation that is in the list is left to its own `TryOnButton`.
  if (!worn || elements.some(({ id }) => id === worn.id)) return null
  return (
    <p className="flex flex-wrap items-center gap-3 text-sm text-muted">
      <Button onClick={() => wear(null)}>Tirar do meu coelho</Button>“{worn.name}” não está neste canal.
    </p>
  )
}
