import { useState } from 'react'
import type { DraftEditor } from '#admin/config/channelDraft.ts'
import { ChoiceButton } from '#admin/kit/ChoiceButton.tsx'
import { CheckField, fadedClasses, TextField, TrilingualFields } from '#admin/kit/fields.tsx'
import { keepFocusInList } from '#admin/kit/keepFocus.ts'
import { GoalIcon } from '#game/kit/icons/GoalIcon.tsx'
import type { LiveConfig } from '#game/model/live/state.ts'
import { keysOf } from '#shell/keysOf.ts'
import { Button } from '#shell/kit/Button.tsx'
import { trilingual } from '#shell/languages.ts'
import { howToTopicsAdventure, howToTopicsClassic } from './howToTopics.data.ts'

const modes = {
  classic: { label: 'Clássico', topics: howToTopicsClassic },
  adv: { label: 'Roguelike', topics: howToTopicsAdventure },
} as const
type Mode = keyof typeof modes

const newTitle = trilingual('Título', 'Title', 'Título')
const newText = trilingual('Texto', 'Text', 'Texto')

/** Edits the how-to-play topics. Changes are stored by a topic's position in the list. */
export function HowToTextsEditor({ config, update }: { config: LiveConfig; update: DraftEditor['update'] }) {
  const [mode, setMode] = useState<Mode>('classic')
  const [search, setSearch] = useState('')
  const { label, topics } = modes[mode]
  const { edit, extra = [] } = config.howto ?? {}
  const query = search.trim().toLowerCase()
  const shown = topics
    .map((topic, index) => ({ ...topic, key: `${mode}-${index}` }))
    .filter(({ title, text }) => `${title.pt} ${text.pt}`.toLowerCase().includes(query))

  const write = (howto: LiveConfig['howto']) =>
    update((next) => Object.assign(next, { howto: { ...next.howto, ...howto } }))
  return (
    <div ref={keepFocusInList} className="grid grid-cols-1 gap-4">
      <div className="flex flex-wrap items-center gap-2">
        {keysOf(modes).map((id) => (
          <ChoiceButton key={id} chosen={id === mode} onClick={() => setMode(id)}>
            {modes[id].label}
          </ChoiceButton>
        ))}
        <TextField
          type="search"
          aria-label="Buscar palavra no texto"
          placeholder="Buscar palavra no texto…"
          className="max-w-72"
          value={search}
          onChange={(event) => setSearch(event.target.value)}
        />
      </div>
      <p className="text-sm text-muted">
        Os tópicos estão na mesma ordem do jogo. Escreva por cima do texto em cinza para trocar; deixe vazio
        para manter o original.
      </p>
      <p className="text-sm text-muted">
        Estes textos ficam guardados; o jogo ainda não tem uma tela que os mostre.
      </p>
      {shown.map(({ key, icon, title, text }, index) => {
        const value = edit?.[key] ?? {}
        const change = (changes: typeof value) =>
          write({ edit: { ...edit, [key]: { ...value, ...changes } } })
        return (
          <section
            key={key}
            className={`grid grid-cols-1 gap-3 rounded-2xl border bg-card p-4 ${value.off ? fadedClasses : ''}`}
          >
            <div className="flex flex-wrap items-center gap-x-3">
              <GoalIcon kind={icon} size={22} />
              <h3 className="min-w-0 flex-1 text-base">
                {index + 1}. {value.title?.pt || title.pt}
              </h3>
              <CheckField checked={value.off === true} onChange={(off) => change({ off })}>
                Ocultar
              </CheckField>
            </div>
            <TrilingualFields
              base={title}
              value={value.title}
              onChange={(texts) => change({ title: texts })}
            />
            <TrilingualFields
              area
              base={text}
              value={value.text}
              onChange={(texts) => change({ text: texts })}
            />
          </section>
        )
      })}
      {extra.map((topic, index) => {
        if (topic.adv !== (mode === 'adv')) return null
        const change = (changes: Partial<typeof topic>) =>
          write({ extra: extra.with(index, { ...topic, ...changes }) })
        return (
          <section
            key={index}
            className="grid grid-cols-1 gap-3 rounded-2xl border border-primary bg-card p-4"
          >
            <div className="flex items-center justify-between gap-3">
              <h3 className="text-base">Novo tópico</h3>
              <Button
                variant="outline"
                size="sm"
                data-quick-presses="one"
                onClick={() => write({ extra: extra.toSpliced(index, 1) })}
              >
                Remover
              </Button>
            </div>
            <TrilingualFields base={newTitle} value={topic.title} onChange={(title) => change({ title })} />
            <TrilingualFields area base={newText} value={topic.text} onChange={(text) => change({ text })} />
          </section>
        )
      })}
      <Button
        variant="outline"
        className="justify-self-start"
        data-quick-presses="one"
        onClick={() => write({ extra: [...extra, { adv: mode === 'adv', title: {}, text: {} }] })}
      >
        + Novo tópico em {label}
      </Button>
    </div>
  )
}
