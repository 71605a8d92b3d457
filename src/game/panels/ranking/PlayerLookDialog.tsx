/*
 * Shows the look stored with a ranking entry, as an avatar and as a list of named pieces. The
 * entry holds only ids, which are first looked up in the catalogs. An id that can't be resolved
 * counts as nothing worn: the avatar gets null, and the list shows a default text such as the
 * original outfit. The relics are an exception, as the avatar gets their ids unfiltered.
 */
import type { ReactNode } from 'react'
import { GameDialog } from '#game/kit/GameDialog.tsx'
import { CurrencyIcon } from '#game/kit/icons/CurrencyIcon.tsx'
import { catalogItem } from '#game/model/catalog/catalog.ts'
import { isFurId, isTrailId } from '#game/model/catalog/itemIds.ts'
import { skinCatalog } from '#game/model/catalog/skins.ts'
import type { RankingRow } from '#game/model/requests/rankingRow.ts'
import { relicTable } from '#game/model/wallet/relics.ts'
import { ZorboAvatar } from '#game/world/ZorboAvatar.tsx'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'

/**
 * The player's name replaces {name} through a function. As a plain string, a name containing $&
 * would be read as a replacement pattern.
 */
const texts = {
  name: trilingual('Visual de {name}', "{name}'s look", 'Aspecto de {name}'),
  close: trilingual('Fechar visual', 'Close look', 'Cerrar aspecto'),
  outfit: trilingual('Roupa', 'Outfit', 'Traje'),
  original: trilingual('Original', 'Original', 'Original'),
  accessory: trilingual('Acessório', 'Accessory', 'Accesorio'),
  noAccessory: trilingual('Sem acessório', 'No accessory', 'Sin accesorio'),
  fur: trilingual('Pelagem', 'Fur', 'Pelaje'),
  cream: trilingual('Creme natural', 'Natural cream', 'Crema natural'),
  trail: trilingual('Rastro', 'Trail', 'Estela'),
  noTrail: trilingual('Sem rastro', 'No trail', 'Sin estela'),
  style: trilingual('Estilo visual', 'Visual style', 'Estilo visual'),
  vector: trilingual('Vetor', 'Vector', 'Vector'),
  relics: trilingual('Relíquias', 'Relics', 'Reliquias'),
  none: trilingual('Nenhuma', 'None', 'Ninguna'),
}

interface PlayerLookDialogProps {
  /**
   * Only the fields that describe the look are required, so a caller needs no complete ranking
   * row. The relics are null when there is no list of them.
   */
  match: Pick<RankingRow, 'name' | 'accessory' | 'skin' | 'color' | 'trail' | 'style'> & {
    relics: readonly string[] | null
  }
  onClose: () => void
}

/** Shows what a player in the ranking wore, piece by piece. */
export function PlayerLookDialog({ match, onClose }: PlayerLookDialogProps) {
  const { tr } = useI18n()
  const { name, style } = match
  // Undefined if no skin has this id, which leads to the original outfit.
  const skin = skinCatalog.find(({ id }) => id === match.skin)
  const accessory = catalogItem(match.accessory)
  // The catalog also holds items of other kinds. The check makes sure that the id of, say, an
  // accessory in the colour field is not shown as a fur. The trail below is checked in the same
  // way.
  const fur = isFurId(match.color) ? catalogItem(match.color) : null
  const trail = isTrailId(match.trail) ? catalogItem(match.trail) : null
  // Filtering the table instead of the entry's ids gives the order of the table, lists a repeated
  // id once and drops unknown ones. Without a list the condition is undefined for each relic, so
  // the result is empty and the dialog says that there are none.
  const relics = relicTable.filter(({ id }) => match.relics?.includes(id))
  return (
    <GameDialog
      name={tr(texts.name).replace('{name}', () => name)}
      title={name}
      closeLabel={tr(texts.close)}
      className="zorbo-player-look"
      onClose={onClose}
    >
      <ZorboAvatar
        size={150}
        skin={skin?.id ?? null}
        fur={fur?.id ?? null}
        accessory={accessory?.id ?? null}
        trail={trail?.id ?? null}
        relics={match.relics}
        style={style}
      />
      <dl>
        <Piece label={tr(texts.outfit)}>{tr(skin?.name ?? texts.original)}</Piece>
        <Piece label={tr(texts.accessory)}>{tr(accessory?.name ?? texts.noAccessory)}</Piece>
        <Piece label={tr(texts.fur)}>{tr(fur?.name ?? texts.cream)}</Piece>
        <Piece label={tr(texts.trail)}>{tr(trail?.name ?? texts.noTrail)}</Piece>
        <Piece label={tr(texts.style)}>
          {style === 'crt' && 'Pixel Art (CRT)'}
          {style === 'pixel' && 'Pixel Art'}
          {style !== 'crt' && style !== 'pixel' && tr(texts.vector)}
        </Piece>
        <Piece label={tr(texts.relics)}>
          {relics.length === 0 && tr(texts.none)}
          {relics.map((relic) => (
            <span key={relic.id} className="flex items-center justify-end gap-1">
              <CurrencyIcon id={relic.icon ?? relic.gem} size={18} />
              {tr(relic.name)}
            </span>
          ))}
        </Piece>
      </dl>
    </GameDialog>
  )
}

/**
 * A term and its value in the list above. HTML allows a div around such a pair inside a dl, which
 * lets the two be laid out as one row.
 */
function Piece({ label, children }: { label: string; children: ReactNode }) {
  return (
    <div>
      <dt>{label}</dt>
      <dd>{children}</dd>
    </div>
  )
}
