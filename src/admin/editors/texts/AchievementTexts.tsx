import type { DraftEditor } from '#admin/config/channelDraft.ts'
import { fadedClasses, NumberInput, TrilingualFields } from '#admin/kit/fields.tsx'
import { BadgeCanvas } from '#game/kit/badges/BadgeCanvas.tsx'
import { type AchievementDef, allAchievements } from '#game/model/achievements/table.ts'
import { baseCatalogValues } from '#game/model/live/baseValues.ts'
import type { LiveConfig } from '#game/model/live/state.ts'
import { Button } from '#shell/kit/Button.tsx'
import { CustomAchievementsEditor } from './CustomAchievementsEditor.tsx'

type AchievementOverride = NonNullable<NonNullable<LiveConfig['ach']>[string]>

/** Edits the badges' texts and targets, and adds or removes badges. */
export function AchievementTexts({ config, update }: { config: LiveConfig; update: DraftEditor['update'] }) {
  return (
    <div className="grid grid-cols-1 gap-4">
      <p className="text-sm text-muted">
        Todas as conquistas aparecem aqui. Edite nome, dica e meta, exclua as que não quiser (dá para trazer
        de volta) ou crie novas. A Platina sempre exige todas as outras ativas.
      </p>
      <CustomAchievementsEditor
        list={config.achCustom ?? []}
        set={(list) => update((next) => Object.assign(next, { achCustom: list }))}
      />
      <ul className="grid grid-cols-1 max-h-[75vh] gap-3 overflow-y-auto pe-1">
        {allAchievements.map((achievement) => (
          <AchievementTextRow
            key={achievement.id}
            achievement={achievement}
            value={config.ach?.[achievement.id] ?? {}}
            onChange={(value) =>
              update((next) => Object.assign(next, { ach: { ...next.ach, [achievement.id]: value } }))
            }
          />
        ))}
      </ul>
    </div>
  )
}

export function AchievementTextRow({
  achievement,
  value,
  onChange,
}: {
  achievement: AchievementDef
  value: AchievementOverride
  onChange: (value: AchievementOverride) => void
}) {
  const { id, art, metric } = achievement
  const { name, rule, target } = { ...achievement, ...baseCatalogValues(achievement) }
  const isOff = value.off === true

  function setTarget(typed: number) {
    const { target: _, ...others } = value
    onChange(typed >= 1 && typed !== target ? { ...others, target: typed } : others)
  }
  return (
    <li
      className={`grid grid-cols-1 gap-3 rounded-2xl border bg-card p-3 [contain-intrinsic-size:auto_13rem] [content-visibility:auto] ${isOff ? fadedClasses : ''}`}
    >
      <div className="flex flex-wrap items-center gap-3">
        <BadgeCanvas art={art} pixel={false} unlocked size={44} />
        <code className="min-w-0 flex-1 text-sm wrap-anywhere">{id}</code>
        {metric !== 'platinum' && (
          <>
            <label className="flex items-center gap-2 text-sm">
              Meta
              <NumberInput className="max-w-28" value={value.target ?? target} onChange={setTarget} />
            </label>
            <Button variant="outline" size="sm" onClick={() => onChange({ ...value, off: !isOff })}>
              {isOff ? 'Restaurar' : 'Excluir'}
            </Button>
          </>
        )}
      </div>
      <TrilingualFields
        base={name}
        value={value.name}
        onChange={(texts) => onChange({ ...value, name: texts })}
      />
      <TrilingualFields
        area
        base={rule}
        value={value.rule}
        onChange={(texts) => onChange({ ...value, rule: texts })}
      />
    </li>
  )
}
