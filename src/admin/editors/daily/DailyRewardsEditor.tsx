import { CostFields } from '#admin/editors/CostFields.tsx'
import { CheckField } from '#admin/kit/fields.tsx'
import { keepFocusInList } from '#admin/kit/keepFocus.ts'
import { PrizePreview } from '#game/kit/previews/PrizePreview.tsx'
import type { CostRecord } from '#game/model/cost.ts'
import { dailyRewardConfig } from '#game/model/daily/dailyConfig.ts'
import type { LiveConfig } from '#game/model/live/state.ts'
import { Button } from '#shell/kit/Button.tsx'
import { GrandPrizePicker } from './GrandPrizePicker.tsx'
import { GRAND_PRIZE_CHOICES } from './prizes.ts'

type Daily = NonNullable<LiveConfig['daily']>

/** Edits the rewards for daily visits. */
export function DailyRewardsEditor({ value, onChange }: { value: Daily; onChange: (daily: Daily) => void }) {
  const { on, days, rotation, duplicate } = dailyRewardConfig(value)
  const write = (changes: Daily) => onChange({ ...value, ...changes })
  return (
    <div className="grid gap-5">
      <div>
        <CheckField checked={on} onChange={(isOn) => write({ on: isOn })}>
          Prêmios diários ativos
        </CheckField>
        <p className="text-sm text-muted">
          Um resgate por dia, no horário de Brasília. Visitas acumulam; faltar não reinicia. Os exclusivos são
          cosméticos e não estão à venda.
        </p>
      </div>
      <div className="grid gap-3">
        {days.map((amounts, day) => (
          <Amounts
            key={day}
            title={`Dia ${day + 1}`}
            amounts={amounts}
            onChange={(changed) => write({ days: days.with(day, changed) })}
          />
        ))}
      </div>
      <section>
        <h3 className="text-base">Rotação do grande prêmio · 6 ciclos</h3>
        <p className="mt-1 text-sm text-muted">
          A ordem abaixo se repete. Cada ciclo termina após sete resgates. Pode escolher qualquer skin ou
          acessório do jogo; se o jogador já tiver, recebe a compensação abaixo.
        </p>
        <p className="mt-1 text-sm text-muted">
          Esta rotação fica guardada; o grande prêmio que sai no jogo é uma peça do conjunto do signo do mês.
        </p>
        <ul ref={keepFocusInList} className="mt-3 grid gap-3 sm:grid-cols-2 lg:grid-cols-3">
          {rotation.map((id, cycle) => (
            <li key={cycle} className="flex items-center gap-3 rounded-2xl border bg-card p-3">
              <PrizePreview id={id} size={64} />
              <div className="grid min-w-0 flex-1 justify-items-start gap-1">
                <b>Ciclo {cycle + 1}</b>
                <GrandPrizePicker
                  id={id}
                  cycle={cycle + 1}
                  onChange={(prize) => write({ rotation: rotation.with(cycle, prize) })}
                />
              </div>
              {rotation.length > 1 && (
                <Button
                  variant="ghost"
                  size="icon"
                  aria-label={`Remover ciclo ${cycle + 1}`}
                  data-quick-presses="one"
                  onClick={() => write({ rotation: rotation.toSpliced(cycle, 1) })}
                >
                  ×
                </Button>
              )}
            </li>
          ))}
        </ul>
        <Button
          variant="outline"
          className="mt-3"
          data-quick-presses="one"
          onClick={() => write({ rotation: [...rotation, GRAND_PRIZE_CHOICES[0]!.id] })}
        >
          Adicionar ciclo
        </Button>
      </section>
      <Amounts
        title="Compensação por item repetido"
        amounts={duplicate}
        onChange={(changed) => write({ duplicate: changed })}
      />
    </div>
  )
}

function Amounts({
  title,
  amounts,
  onChange,
}: {
  title: string
  amounts: CostRecord
  onChange: (amounts: CostRecord) => void
}) {
  return (
    <fieldset className="rounded-2xl border bg-card p-4">
      <legend className="float-left mb-2 w-full font-display font-semibold">{title}</legend>
      <CostFields
        className="clear-both"
        amounts={amounts}
        onChange={(currency, amount) => onChange({ ...amounts, [currency]: amount ?? 0 })}
      />
    </fieldset>
  )
}
