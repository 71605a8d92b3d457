/*
 * Turns the badge data into one flat table. Families expand into a row per tier, feats are already
 * rows, and tiers, relics and settings become exploration rows through a shared helper. Picture
 * numbers come from positions in the source lists, so reordering or inserting an entry there
 * changes the pictures of later badges. The final sort lets other code take the highest picture
 * number from the last row.
 */
import { relicTable } from '#game/model/wallet/relics.ts'
import { formatMetric } from '#shell/format.ts'
import { type LocalizedString, trilingual } from '#shell/languages.ts'
import { type AchievementFamily, achievementFamilies } from './families.data.ts'
import { ACCESSORY_TIER_HEIGHTS, feats, SETTING_HEIGHTS, settingFeats, tierFeats } from './feats.data.ts'
import type { AchievementDef } from './table.ts'

/** Every built-in badge except the platinum one, sorted by picture number. */
export const builtInRows: readonly AchievementDef[] = [
  ...achievementFamilies.flatMap(familyRows),
  ...feats,
  ...tierRows(),
  ...relicRows(),
  ...settingRows(),
].sort((a, b) => a.art - b.art)

function familyRows({ metric, category, art, label, unit, tiers }: AchievementFamily): AchievementDef[] {
  // Each tier lists its id, its target and then its names in Portuguese, English and Spanish. A
  // family with `art` 10 and three tiers takes pictures 10, 11 and 12.
  return tiers.map(([id, target, ...names], tier) => {
    const ruleIn = (lang: keyof LocalizedString) =>
      `${label[lang]}: ${formatMetric(target, unit[lang], 0, lang)}.`
    const rule = trilingual(ruleIn('pt'), ruleIn('en'), ruleIn('es'))
    return { id, category, metric, target, art: art + tier, name: trilingual(...names), rule }
  })
}

function tierRows(): AchievementDef[] {
  return tierFeats.map(({ tier, name, tierInPortuguese }, index) => {
    const metres = ACCESSORY_TIER_HEIGHTS[tier]
    const rule = trilingual(
      `Alcance ${metres} m com um acessório ${tierInPortuguese}.`,
      `Reach ${metres} m with a ${tier} accessory.`,
      `Alcanza ${metres} m con un accesorio de categoría ${tier}.`,
    )
    // Relics start at picture 111, so only five tiers fit here.
    return explorationRow(`usedTier:${tier}`, 106 + index, name, rule)
  })
}

function relicRows(): AchievementDef[] {
  return relicTable.map(({ id, name: { pt, en, es } }, index) => {
    const name = trilingual(`Afinidade: ${pt}`, `Affinity: ${en}`, `Afinidad: ${es}`)
    const rule = trilingual(
      `Alcance 500 m no Roguelike com ${pt}.`,
      `Reach 500 m in Roguelike with ${en}.`,
      `Alcanza 500 m en Roguelike con ${es}.`,
    )
    // Six relics take pictures 111 to 116. A ninth would reach 119, where the settings start.
    return explorationRow(`usedRelic:${id}`, 111 + index, name, rule)
  })
}

function settingRows(): AchievementDef[] {
  return settingFeats.map(({ key, name, setting }, index) => {
    const metres = SETTING_HEIGHTS[key]
    const rule = trilingual(
      `Suba ${metres} m seguidos com ${setting.pt}.`,
      `Climb ${metres} m in a row with ${setting.en}.`,
      `Sube ${metres} m seguidos con ${setting.es}.`,
    )
    return explorationRow(`setting:${key}`, 119 + index, name, rule)
  })
}

function explorationRow(
  metric: string,
  art: number,
  name: LocalizedString,
  rule: LocalizedString,
): AchievementDef {
  // The metric must match the key that `recordGearAchievements` sets to 1, which is why the target
  // is 1. Unlocked badges are looked up by id, so renaming a metric detaches badges already
  // earned.
  return { id: `${metric}-1`, category: 5, metric, target: 1, art, name, rule }
}
