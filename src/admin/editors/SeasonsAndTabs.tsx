/*
 * Edits two kinds of overrides in the draft: which shop tabs are visible, and whether a season is
 * forced open or closed. Both are stored sparsely, so an absent entry means the default, which is
 * a visible tab or a season that follows the calendar. Each change goes through `update`, and the
 * controls show the new value when the draft comes back as `config`.
 */
import type { DraftEditor } from '#admin/config/channelDraft.ts'
import { CheckField } from '#admin/kit/fields.tsx'
import { SelectField } from '#admin/kit/SelectField.tsx'
import { EVENT_CALENDAR, isEventActive } from '#game/model/calendar/events.ts'
import type { LiveConfig } from '#game/model/live/state.ts'

/** The shop's tabs that can be hidden. The colours tab is always visible. */
const SHOP_TAB_CHOICES = [
  ['acc', 'Acessórios'],
  ['trails', 'Rastros'],
  ['skins', 'Roupas'],
  ['relics', 'Relíquias'],
] as const

/**
 * The three choices stand for an absent entry, `true` and `false` in `seasons`.
 */
const choices = [
  { value: 'auto', label: 'Automático' },
  { value: 'on', label: 'Ligada' },
  { value: 'off', label: 'Desligada' },
]

/** Lets operators choose the shop's visible tabs, and open or close seasons regardless of the calendar. */
export function SeasonsAndTabs({
  config: { tabs, seasons },
  update,
}: {
  config: LiveConfig
  update: DraftEditor['update']
}) {
  // Choosing `on` stores `true` and `off` stores `false`. With `auto` the entry is removed
  // instead, so `{ a: true, b: false }` becomes `{ b: false }` when `a` returns to automatic.
  function setSeason(id: string, choice: string) {
    update((next) => {
      const { [id]: _, ...others } = next.seasons ?? {}
      next.seasons = choice === 'auto' ? others : { ...others, [id]: choice === 'on' }
    })
  }
  return (
    <div className="grid gap-6">
      <section className="rounded-2xl border bg-card p-5">
        <h3 className="text-base">Abas visíveis na loja do jogador</h3>
        <p className="mt-1 text-sm text-muted">
          Quem já comprou ou ganhou algo de uma aba continua vendo essa aba. “Cor” aparece sempre.
        </p>
        <div className="mt-2 flex flex-wrap gap-x-6">
          {SHOP_TAB_CHOICES.map(([id, label]) => (
            <CheckField
              key={id}
              checked={tabs?.[id] !== false}
              onChange={(shows) =>
                update((next) => {
                  // Copies the other tabs' settings, so that changing one tab keeps them. Showing
                  // a tab again stores `true`, which has the same effect here as having no entry.
                  next.tabs = { ...next.tabs, [id]: shows }
                })
              }
            >
              {label}
            </CheckField>
          ))}
        </div>
      </section>
      <section className="rounded-2xl border bg-card p-5">
        <h3 className="text-base">Coleção Sazonal</h3>
        <p className="mt-1 text-sm text-muted">
          Automático segue o calendário (horário de Brasília). Quem já comprou continua com o item mesmo fora
          da temporada.
        </p>
        <ul className="mt-3 divide-y">
          {EVENT_CALENDAR.map(({ id, name }) => {
            // The working overrides are passed in, so the label follows an unsaved choice
            // immediately.
            const isActive = isEventActive(id, seasons)
            // Has to be compared with `true` and `false` separately, because undefined means
            // automatic and not closed.
            const set = seasons?.[id]
            return (
              <li key={id} className="flex flex-wrap items-center gap-3 py-2">
                <span className="min-w-0 flex-1">
                  {name.pt}{' '}
                  <b className={`text-sm ${isActive ? 'text-rating-5' : 'font-normal text-muted'}`}>
                    {isActive ? 'à venda' : 'fora'}
                  </b>
                </span>
                <SelectField
                  label={name.pt}
                  hidesLabel
                  value={set === true ? 'on' : set === false ? 'off' : 'auto'}
                  options={choices}
                  onChange={(choice) => setSeason(id, choice)}
                />
              </li>
            )
          })}
        </ul>
      </section>
    </div>
  )
}
