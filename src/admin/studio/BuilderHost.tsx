import { Fragment, useState } from 'react'
import { useChannelDraft } from '#admin/config/channelDraft.ts'
import type { DeepMutable } from '#admin/config/drafts.ts'
import { FollowerWarning } from '#admin/config/FollowerWarning.tsx'
import { lazyView } from '#admin/kit/lazyView.tsx'
import { SaveBar } from '#admin/kit/SaveBar.tsx'
import { Tabs } from '#admin/kit/Tabs.tsx'
import { PLATFORM_OPTIONS } from '#admin/shell/sections.ts'
import type { BuilderContent } from '#game/model/live/state.ts'
import { type Channel, configKey } from '#shell/channel.ts'
import { Button } from '#shell/kit/Button.tsx'
import type { UpdateBuilder } from './builder.ts'
import { CustomCardsEditor } from './cards/CustomCardsEditor.tsx'
import { ColoursTab } from './colours/ColoursTab.tsx'
import { GoalsEditor } from './goals/GoalsEditor.tsx'
import { BuilderHistory } from './history/BuilderHistory.tsx'
import { recordPublishedVersion } from './history/versions.ts'

const PixelEditor = lazyView(async () => (await import('./pixels/PixelEditor.tsx')).PixelEditor)
const ElementsEditor = lazyView(async () => (await import('./elements/ElementsEditor.tsx')).ElementsEditor)

const tabs = [
  ['draw', 'Pixel Art'],
  ['elements', 'Elementos e Vetor'],
  ['missions', 'Metas'],
  ['cards', 'Cartas'],
  ['colors', 'Cores'],
  ['history', 'Histórico de versões'],
] as const
type TabId = (typeof tabs)[number][0]
const noRestoreMessage = { key: '', text: '' }

/** The studio, where operators draw and build. Players see changes only after "Salvar e publicar". */
export function BuilderHost({ channel = 'web' }: { channel?: Channel }) {
  const key = configKey(channel)
  const { draft, update, save } = useChannelDraft('studio', key)
  const [tab, setTab] = useState<TabId>('draw')
  const [pixelTarget, setPixelTarget] = useState('default')
  const [restoreCount, setRestoreCount] = useState(0)
  /** The message about a restored version, and the channel it was restored in. */
  const [restoreMessage, setRestoreMessage] = useState(noRestoreMessage)
  const { state, working } = draft

  if (state === 'loading') return <p>Carregando…</p>
  if (state === 'absent') {
    return (
      <p>Sem internet e ainda sem cópia salva deste canal. Abra com conexão uma vez para usar offline.</p>
    )
  }
  const content = working.builder ?? {}
  const updateBuilder: UpdateBuilder = (mutation) => {
    setRestoreMessage(noRestoreMessage)
    update((config) => {
      config.builder ??= {}
      mutation(config.builder)
    })
  }
  async function publish() {
    setRestoreMessage(noRestoreMessage)
    const saved = await save()
    if (saved) await recordPublishedVersion(key, saved.builder ?? {})
  }
  const status = restoreMessage.key === key ? restoreMessage.text : draft.status
  const label = PLATFORM_OPTIONS.find(({ value }) => value === channel)?.label
  const editor = { content, updateBuilder }
  return (
    <div className="grid grid-cols-1 gap-4">
      <SaveBar title="Construção do jogo" status={status}>
        <Button className="max-sm:flex-1" aria-busy={draft.isSaving} onClick={publish}>
          Salvar e publicar
        </Button>
      </SaveBar>
      <p className="text-sm text-muted">
        Desenhe e mude a aparência. Preços, regras e ranking não mudam. Canal: {label}.
      </p>
      <FollowerWarning draft={draft} />
      <Tabs label="Construção" tabs={tabs} value={tab} onChange={setTab} />
      {/* Resets selections and undo history when the channel changes: elements of different channels may have the
          same id. */}
      <Fragment key={key}>
        {tab === 'draw' && (
          <PixelEditor
            key={restoreCount}
            b={content}
            upB={updateBuilder}
            initialTarget={pixelTarget}
            onTarget={setPixelTarget}
          />
        )}
        {tab === 'elements' && (
          <ElementsEditor
            b={content}
            upB={updateBuilder}
            onPixel={(id) => {
              setPixelTarget(id)
              setTab('draw')
              // The pixel editor opens at the top, far above the button that was clicked.
              window.scrollTo({ top: 0 })
            }}
          />
        )}
        {tab === 'missions' && <GoalsEditor {...editor} />}
        {tab === 'cards' && <CustomCardsEditor {...editor} />}
        {tab === 'colors' && <ColoursTab {...editor} />}
        {tab === 'history' && (
          <BuilderHistory
            configKey={key}
            content={content}
            onRestore={(builder, name) => {
              update((config) => {
                config.builder = builder as DeepMutable<BuilderContent>
              })
              setRestoreCount(restoreCount + 1)
              setRestoreMessage({ key, text: `"${name}" restaurada no editor — publique para valer no jogo` })
            }}
          />
        )}
      </Fragment>
    </div>
  )
}
