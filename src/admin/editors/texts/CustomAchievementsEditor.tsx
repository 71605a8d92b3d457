import { NumberInput, TextField } from '#admin/kit/fields.tsx'
import { keepFocusInList } from '#admin/kit/keepFocus.ts'
import { SelectField } from '#admin/kit/SelectField.tsx'
import { BadgeCanvas } from '#game/kit/badges/BadgeCanvas.tsx'
import {
  achievementCategories,
  achievementMetricLabels,
  allAchievements,
  lastArt,
  maxCustomAchievements,
} from '#game/model/achievements/table.ts'
import { newCustomEntryId } from '#game/model/custom/customEntryIds.ts'
import type { LiveConfig } from '#game/model/live/state.ts'
import { cutText } from '#shell/cutText.ts'
import { Button } from '#shell/kit/Button.tsx'
import { languages, trilingual } from '#shell/languages.ts'

type CustomAchievement = NonNullable<LiveConfig['achCustom']>[number]

const maxTextLength = 120
const metrics = Object.entries(achievementMetricLabels).map(([value, label]) => ({ value, label }))
const categories = achievementCategories.map(({ pt }, value) => ({ value, label: pt }))

/** Edits the badges that operators have created. */
export function CustomAchievementsEditor({
  list,
  set,
}: {
  list: readonly CustomAchievement[]
  set: (list: readonly CustomAchievement[]) => void
}) {
  return (
    <section className="rounded-2xl border bg-card p-4">
      <div className="flex flex-wrap items-center justify-between gap-3">
        <h3 className="text-base">Conquistas criadas</h3>
        <Button size="sm" data-quick-presses="one" onClick={() => set([...list, newAchievement()])}>
          Nova conquista
        </Button>
      </div>
      {list.length === 0 && <p className="mt-2 text-sm text-muted">Nenhuma ainda.</p>}
      <ul ref={keepFocusInList} className="mt-3 grid gap-4">
        {list.map((achievement, index) => (
          <AchievementFields
            key={achievement.id}
            achievement={achievement}
            isBeyondLimit={index >= maxCustomAchievements}
            onChange={(changes) => set(list.with(index, { ...achievement, ...changes }))}
            onRemove={() => set(list.toSpliced(index, 1))}
          />
        ))}
      </ul>
    </section>
  )
}

function newAchievement(): CustomAchievement {
  return {
    id: newCustomEntryId(),
    category: 0,
    metric: 'height',
    target: 100,
    art: 0,
    name: trilingual('Nova conquista', 'New achievement', 'Nuevo logro'),
    rule: trilingual('Alcance 100 m numa partida.', 'Reach 100 m in a run.', 'Alcanza 100 m en una partida.'),
  }
}

function AchievementFields({
  achievement: { category, metric, target, art, name, rule },
  isBeyondLimit,
  onChange,
  onRemove,
}: {
  achievement: CustomAchievement
  isBeyondLimit: boolean
  onChange: (changes: Partial<CustomAchievement>) => void
  onRemove: () => void
}) {
  return (
    <li className="grid grid-cols-1 gap-3 rounded-xl border p-3">
      {isBeyondLimit && <small>Passou do limite: não aparece no jogo.</small>}
      <div className="flex flex-wrap items-center gap-3 text-sm">
        <BadgeCanvas art={Math.min(Math.round(art), lastArt)} pixel={false} unlocked size={44} />
        <SelectField
          label="Objetivo"
          value={metric}
          options={metrics}
          onChange={(chosen) => onChange({ metric: chosen })}
        />
        <label className="flex items-center gap-2">
          Meta
          <NumberInput
            className="max-w-24"
            value={target}
            onChange={(typed) => onChange({ target: Math.max(1, typed) })}
          />
        </label>
        <SelectField
          label="Grupo"
          value={category}
          options={categories}
          onChange={(chosen) => onChange({ category: chosen })}
        />
        <label className="flex items-center gap-2">
          Desenho
          <NumberInput
            className="max-w-20"
            min={0}
            max={allAchievements.length - 1}
            value={art}
            onChange={(typed) => onChange({ art: Math.max(0, typed) })}
          />
        </label>
        <Button variant="outline" size="sm" onClick={onRemove}>
          Apagar
        </Button>
      </div>
      {languages.map((lang) => (
        <div key={lang} className="grid grid-cols-1 gap-2 sm:grid-cols-[1fr_2fr]">
          <TextField
            aria-label={`Nome ${lang}`}
            placeholder={`Nome (${lang})`}
            value={name[lang] ?? ''}
            onChange={(event) =>
              onChange({ name: { ...name, [lang]: cutText(event.target.value, maxTextLength) } })
            }
          />
          <TextField
            aria-label={`Dica ${lang}`}
            placeholder={`Como conseguir (${lang})`}
            value={rule[lang] ?? ''}
            onChange={(event) =>
              onChange({ rule: { ...rule, [lang]: cutText(event.target.value, maxTextLength) } })
            }
          />
        </div>
      ))}
    </li>
  )
}
