/*
 * Renders the wardrobe dialog, in which a tab list picks one category and a single row shows its
 * pieces. The selected category is the panel's own state and feeds the set offer, the tab list and
 * the row alike. The buttons for enlarging the hero and storing everything are siblings of the
 * dialog's section, outside its DOM subtree. Actions that change the whole look report back
 * through `focusPanel`, so that the keyboard focus isn't lost with the pressed button.
 */
import { useId, useState } from 'react'
import { audioEngine } from '#game/audio/audioEngine.ts'
import { UiIcon } from '#game/kit/icons/UiIcon.tsx'
import type { UiIconKind } from '#game/kit/icons/uiIcons.data.ts'
import { EnlargedPreview } from '#game/kit/previews/EnlargedPreview.tsx'
import { TabList, tabPanelProps } from '#game/kit/TabList.tsx'
import { useModal } from '#game/kit/useModal.ts'
import { isWearingPieces, storeAllPieces, type WardrobeCategory } from '#game/model/look/wardrobeItems.ts'
import { wornLook } from '#game/model/look/wornLook.ts'
import { useStored } from '#game/model/progress/useStored.ts'
import { useI18n } from '#shell/i18n.tsx'
import { type LocalizedString, trilingual } from '#shell/languages.ts'
import { SetOffer } from './SetOffer.tsx'
import { WardrobeRow } from './WardrobeRow.tsx'
import './wardrobe.css'

const texts = {
  title: trilingual('Visual', 'Look', 'Aspecto'),
  close: trilingual('Fechar Visual', 'Close look', 'Cerrar aspecto'),
  store: trilingual('Guardar tudo', 'Store all', 'Guardar todo'),
  enlarge: trilingual('Ver coelho ampliado', 'Enlarge zorbo', 'Ampliar conejo'),
}

/**
 * The order here is the order of the tabs. Each `WardrobeCategory` needs an entry, because the
 * panel looks up the selected one with a non-null assertion, and the type of this array doesn't
 * enforce it.
 */
const tabs: readonly { id: WardrobeCategory; icon: UiIconKind; label: LocalizedString }[] = [
  { id: 'skins', icon: 'outfit', label: trilingual('Roupas', 'Outfits', 'Trajes') },
  { id: 'colors', icon: 'fur', label: trilingual('Cor', 'Color', 'Color') },
  { id: 'accessories', icon: 'accessory', label: trilingual('Itens', 'Items', 'Ítems') },
  { id: 'trails', icon: 'trail', label: trilingual('Rastros', 'Trails', 'Estelas') },
  { id: 'relics', icon: 'relic', label: trilingual('Relíquias', 'Relics', 'Reliquias') },
]

/** Lets the player dress the hero, who stays visible below or beside the panel. */
export function WardrobePanel({ onClose }: { onClose: () => void }) {
  const { tr } = useI18n()
  // The category is also the row's `key`, so a change of tab discards the old row and mounts a new
  // one. Refs, scroll position and listeners of one category therefore don't carry over to the
  // next.
  const [category, setCategory] = useState<WardrobeCategory>('skins')
  const panel = useModal<HTMLElement>(onClose, { keepsFocus: false })
  // Shared by the tab list and the tab panel, so both must receive the same value.
  const id = useId()
  const { label } = tabs.find((tab) => tab.id === category)!
  /** Buttons that change the whole look disappear when they are pressed, so the panel takes the focus. */
  const focusPanel = () => panel.current?.focus({ preventScroll: true })
  return (
    <>
      <section
        ref={panel}
        role="dialog"
        aria-label={tr(texts.title)}
        tabIndex={-1}
        className="zorbo-visual-panel"
      >
        <SetOffer category={category} onWorn={focusPanel} />
        <div className="zorbo-visual-top">
          <TabList
            label={tr(texts.title)}
            tabs={tabs.map((tab) => ({
              id: tab.id,
              label: (
                <>
                  <UiIcon kind={tab.icon} size={18} />
                  <span className="zorbo-visual-tab">{tr(tab.label)}</span>
                </>
              ),
            }))}
            selected={category}
            onSelect={setCategory}
            controls={id}
          />
          <button type="button" aria-label={tr(texts.close)} className="zorbo-visual-close" onClick={onClose}>
            <UiIcon kind="close" size={18} />
          </button>
        </div>
        <div {...tabPanelProps(id, category)}>
          <WardrobeRow key={category} category={category} label={tr(label)} />
        </div>
      </section>
      <EnlargeHeroButton />
      <StoreAllButton onStored={focusPanel} />
    </>
  )
}

/** An invisible button over the hero, which shows him enlarged. */
function EnlargeHeroButton() {
  const { tr } = useI18n()
  // The look calls the fur `color`, whereas the preview expects it as `fur`, hence the renaming
  // below.
  const { skin, color, acc } = useStored(wornLook)
  const [isLarge, setIsLarge] = useState(false)
  return (
    <>
      <button
        type="button"
        aria-label={tr(texts.enlarge)}
        className="zorbo-visual-zoom"
        onClick={() => setIsLarge(true)}
      />
      {isLarge && <EnlargedPreview look={{ skin, fur: color, acc }} onClose={() => setIsLarge(false)} />}
    </>
  )
}

/**
 * Pressing this makes its own condition for being shown false, so the button vanishes together
 * with the focus. `onStored` lets the panel take the focus instead.
 */
function StoreAllButton({ onStored }: { onStored: () => void }) {
  const { tr } = useI18n()
  // Hooks must run in the same order on each render, so this early return comes after both of
  // them.
  if (!useStored(isWearingPieces)) return null

  function store() {
    // If nothing was stored, there is neither a sound nor a move of the focus.
    if (!storeAllPieces()) return
    audioEngine.sfx('ui')
    onStored()
  }
  return (
    <button type="button" className="zorbo-visual-store" onClick={store}>
      <UiIcon kind="close" size={14} />
      {tr(texts.store)}
    </button>
  )
}
