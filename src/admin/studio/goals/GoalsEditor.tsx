/*
 * Lets an operator create, edit and delete the custom goals stored under `missions` in the
 * builder's content. The editor keeps no goals of its own: it derives the list from `content` on
 * each render and passes changes back through `updateBuilder`. `useCreations` supplies the
 * selection and the actions, given a function that rewrites the list, and `CreationList` shows the
 * entries around the form. The form for the selected goal is fully controlled: each input reports
 * a partial goal through `onChange`, and the new value comes back in the `goal` prop.
 */
import { ChoiceButton } from '#admin/kit/ChoiceButton.tsx'
import { CheckField, NumberInput, SliderInput } from '#admin/kit/fields.tsx'
import { type BuilderEditorProps, editContent } from '#admin/studio/builder.ts'
import { CreationList } from '#admin/studio/CreationList.tsx'
import { LocalizedInputs } from '#admin/studio/LocalizedInputs.tsx'
import { Step } from '#admin/studio/Step.tsx'
import { useCreations } from '#admin/studio/useCreations.ts'
import type { BuilderContent } from '#game/model/live/state.ts'
import {
  type CustomMissionDef,
  type MissionCondition,
  maxCustomMissions,
  missionConditions,
  missionMetrics,
  newCustomMission,
  normalizeCustomMission,
} from '#game/model/missions/customMissions.ts'
import { formatFigure } from '#shell/format.ts'
import { keysOf } from '#shell/keysOf.ts'
import { Button } from '#shell/kit/Button.tsx'

/**
 * Each `key` is also the name of the goal's property that holds the range for that board, so the
 * form can read `goal[key]` and write `{ [key]: … }`. `range` is just the starting value when a
 * board is ticked: ticking "Diária" sets `daily` to [20, 40], which the operator can then change.
 */
const boards = [
  { key: 'daily', label: 'Diária', range: [20, 40], hint: 'Fácil, dá para fazer em poucas partidas.' },
  { key: 'weekly', label: 'Semanal', range: [100, 200], hint: 'Uma semana de jogo casual.' },
  { key: 'season', label: 'Temporada', range: [400, 700], hint: 'Cerca de um mês de jogo.' },
] as const

/** Edits the goals that operators add to the players' boards. */
export function GoalsEditor({ content, updateBuilder }: BuilderEditorProps) {
  // The goals as of this render, for display and selection. Changes don't start from this list,
  // but from the one that `edit` reads.
  const goals = goalsOf(content)
  // Takes a function from the old list to the new one instead of a finished list. It is applied to
  // the `latest` content that `editContent` hands over, not to the `goals` of this render, so an
  // edit doesn't overwrite one made since then. Only `missions` is returned, as the part of the
  // content to change.
  const edit = (changed: (list: readonly CustomMissionDef[]) => CustomMissionDef[]) =>
    editContent(updateBuilder, (latest) => ({ missions: changed(goalsOf(latest)) }))
  const { selected, select, add, change, remove } = useCreations(goals, edit, {
    make: newCustomMission,
    normalize: normalizeCustomMission,
  })
  return (
    <CreationList
      entries={goals.map(({ id, text, enabled }) => ({
        id,
        label: text.pt + (enabled ? '' : ' (desligada)'),
      }))}
      selected={selected?.id}
      onSelect={select}
      addLabel="Nova meta"
      onAdd={add}
      emptyText="Nenhuma meta criada. As metas fixas do jogo continuam sorteadas normalmente."
      limit={maxCustomMissions}
    >
      {selected && <GoalFields key={selected.id} goal={selected} onChange={change} onRemove={remove} />}
    </CreationList>
  )
}

/**
 * Content without `missions` counts as an empty list, so callers needn't handle undefined. The
 * cast checks nothing at run time: the entries are taken to be goals already.
 */
function goalsOf({ missions = [] }: BuilderContent) {
  return missions as readonly CustomMissionDef[]
}

/**
 * The parent gives this form the goal's id as its key, so selecting another goal mounts new inputs
 * instead of reusing those of the previous goal.
 */
function GoalFields({
  goal,
  onChange,
  onRemove,
}: {
  goal: CustomMissionDef
  /**
   * Gets just the properties that change. The form relies on the others staying as they are:
   * choosing a metric sends `{ metric }` and nothing else.
   */
  onChange: (changes: Partial<CustomMissionDef>) => void
  onRemove: () => void
}) {
  const { metric, best, conditions, difficulty } = goal
  // Builds a new array in both cases, leaving the goal in the props unmodified. With conditions
  // [a, b], toggling b gives [a], and toggling c gives [a, b, c].
  const toggle = (condition: MissionCondition) =>
    onChange({
      conditions: conditions.includes(condition)
        ? conditions.filter((other) => other !== condition)
        : [...conditions, condition],
    })
  return (
    <div className="grid grid-cols-1 gap-3">
      <Step title="1. O que o jogador faz">
        {keysOf(missionMetrics).map((key) => (
          <ChoiceButton key={key} chosen={key === metric} onClick={() => onChange({ metric: key })}>
            {missionMetrics[key].label}
          </ChoiceButton>
        ))}
      </Step>
      <Step title="2. Como conta">
        <ChoiceButton chosen={!best} onClick={() => onChange({ best: false })}>
          Somando partidas
        </ChoiceButton>
        {metric !== 'runs' && (
          <ChoiceButton chosen={best} onClick={() => onChange({ best: true })}>
            Numa só partida
          </ChoiceButton>
        )}
      </Step>
      <Step
        title="3. Condições (opcional)"
        hint="A partida só conta quando cumpre todas as condições marcadas."
      >
        {keysOf(missionConditions).map((key) => (
          <ChoiceButton key={key} chosen={conditions.includes(key)} onClick={() => toggle(key)}>
            {missionConditions[key].label}
          </ChoiceButton>
        ))}
      </Step>
      <Step
        title="4. Onde aparece e quanto pede"
        hint="O número é sorteado dentro da faixa a cada período; o prêmio segue a mesma tabela das metas do jogo."
      >
        {boards.map(({ key, label, range, hint }) => {
          // A board that is off has no range, so both ends are undefined and the number inputs
          // stay hidden. Turning a board off sends undefined for its key, which discards the typed
          // range; turning it on again starts from the default. Each input sends the whole pair,
          // combining the typed end with the current other end: changing the minimum of [20, 40]
          // to 25 sends [25, 40].
          const [low, high] = goal[key] ?? []
          return (
            <div key={key} className="w-full">
              <div className="flex flex-wrap items-center gap-2">
                <CheckField
                  checked={low !== undefined}
                  onChange={(isOn) => onChange({ [key]: isOn ? [...range] : undefined })}
                >
                  {label}
                </CheckField>
                {low !== undefined && high !== undefined && (
                  <span className="flex items-center gap-2">
                    de
                    <NumberInput
                      aria-label={`${label} mínimo`}
                      className="max-w-24"
                      value={low}
                      onChange={(typed) => onChange({ [key]: [typed, high] })}
                    />
                    a
                    <NumberInput
                      aria-label={`${label} máximo`}
                      className="max-w-24"
                      value={high}
                      onChange={(typed) => onChange({ [key]: [low, typed] })}
                    />
                  </span>
                )}
              </div>
              <p className="text-sm text-muted">{hint}</p>
            </div>
          )
        })}
        <label className="mt-2 grid w-full max-w-sm gap-1">
          Dificuldade (aumenta o prêmio): {formatFigure(difficulty, 1)}
          <SliderInput
            min={0.6}
            max={1.6}
            step={0.1}
            value={difficulty}
            onChange={(typed) => onChange({ difficulty: typed })}
          />
        </label>
      </Step>
      <Step title="5. Texto (use {n} para o número)">
        <LocalizedInputs label="" maxLength={80} value={goal.text} onChange={(text) => onChange({ text })} />
      </Step>
      <div className="flex flex-wrap items-center justify-between gap-3">
        <CheckField checked={goal.enabled} onChange={(enabled) => onChange({ enabled })}>
          Ativa no sorteio após publicar
        </CheckField>
        <Button variant="outline" onClick={onRemove}>
          Excluir
        </Button>
      </div>
    </div>
  )
}
