import {
  type ComponentType,
  type ReactNode,
  type RefObject,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import { createPortal } from 'react-dom'
import { useAppUpdates } from '#game/account/updates/useAppUpdates.ts'
import { audioEngine } from '#game/audio/audioEngine.ts'
import { gameSection } from '#game/kit/gameSection.ts'
import { UiIcon } from '#game/kit/icons/UiIcon.tsx'
import { type SettingsTab, settingsTabs } from '#game/kit/settingsTabs.ts'
import { TabList, tabPanelProps } from '#game/kit/TabList.tsx'
import { useClickOutside } from '#game/kit/useClickOutside.ts'
import { useModal } from '#game/kit/useModal.ts'
import type { FxMode } from '#game/model/settings/graphics.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { AccountSettings } from './AccountSettings.tsx'
import { AudioTab } from './AudioTab.tsx'
import { MoreSettings, type SettingsDialog } from './MoreSettings.tsx'
import { placePanel } from './placePanel.ts'
import { SystemSettings } from './SystemSettings.tsx'
import type { Resolution, ScreenFormat } from './screenSettings.ts'
import { VisualSettings } from './VisualSettings.tsx'

export interface SettingsPanelProps {
  fx: FxMode
  onFx: (fx: FxMode) => void
  // A setting without its callback, such as `onFps`, is hidden.
  showFps?: boolean
  onFps?: (shows: boolean) => void
  /** Maximum frames per second; "0" for no limit. */
  fpsCap?: string
  onFpsCap?: (cap: string) => void
  bgMode?: ScreenFormat
  onBgMode?: (format: ScreenFormat) => void
  res?: Resolution
  onRes?: (resolution: Resolution) => void
  perf?: boolean
  onPerf?: (on: boolean) => void
  edges?: boolean
  onEdges?: (on: boolean) => void
  /** Whether the game adapts its format and quality automatically. */
  auto?: boolean
  onAuto?: (on: boolean) => void
  /** The settings and their dialogs close as soon as this becomes true. */
  mustClose?: boolean
  onOpen?: () => void
  /** Called when the progress on this device has changed. */
  onSynced?: () => void
  onExit?: () => void
}

const texts = {
  title: trilingual('Configurações', 'Settings', 'Ajustes'),
  open: trilingual(
    'Configurações de som e visual',
    'Sound and visual settings',
    'Ajustes de sonido y visual',
  ),
  close: trilingual('Fechar configurações', 'Close settings', 'Cerrar ajustes'),
  sections: trilingual('Seções', 'Sections', 'Secciones'),
}

/** The gear button, and the settings that it opens. They reopen on the tab that was used last. */
export function SettingsPanel(props: SettingsPanelProps) {
  const { tr } = useI18n()
  const { pending } = useAppUpdates()
  const gear = useRef<HTMLButtonElement>(null)
  const [isOpen, setIsOpen] = useState(false)
  const [tab, setTab] = useState<SettingsTab>('visual')
  const [Dialog, setDialog] = useState<ComponentType<{ onClose: () => void }> | null>(null)

  useEffect(() => {
    if (!props.mustClose) return
    setIsOpen(false)
    setDialog(null)
  }, [props.mustClose])

  function openDialog(dialog: SettingsDialog) {
    setIsOpen(false)
    // Wrapped in a function, because `setDialog` would call the component itself as an update function.
    setDialog(() => dialog)
  }
  return (
    <>
      <button
        ref={gear}
        type="button"
        className={`zorbo-key ${pending && !isOpen ? 'zorbo-update-pulse' : ''}`}
        title={tr(texts.title)}
        aria-label={tr(texts.open)}
        aria-expanded={isOpen}
        onClick={() => {
          if (!isOpen) props.onOpen?.()
          setIsOpen(!isOpen)
        }}
      >
        <UiIcon kind="settings" size={20} />
      </button>
      {isOpen && (
        <SettingsWindow
          gear={gear}
          tab={tab}
          pending={pending}
          onTab={setTab}
          onClose={() => setIsOpen(false)}
        >
          {tab === 'visual' && <VisualSettings {...props} />}
          {tab === 'audio' && <AudioTab />}
          {tab === 'system' && <SystemSettings {...props} />}
          {tab === 'account' && <AccountSettings onSynced={props.onSynced} />}
          {tab === 'more' && <MoreSettings onDialog={openDialog} />}
        </SettingsWindow>
      )}
      {Dialog && (
        <Dialog
          onClose={() => {
            setDialog(null)
            setIsOpen(true)
          }}
        />
      )}
    </>
  )
}

function SettingsWindow({
  gear,
  tab,
  pending,
  onTab,
  onClose,
  children,
}: {
  gear: RefObject<HTMLButtonElement | null>
  tab: SettingsTab
  /** Whether an app update is waiting. The "more" tab then pulses. */
  pending: boolean
  onTab: (tab: SettingsTab) => void
  onClose: () => void
  children: ReactNode
}) {
  const { tr } = useI18n()
  const dialog = useModal<HTMLDivElement>(onClose)
  const place = usePlaceBeside(gear, dialog)
  const layer = useRef<HTMLDivElement>(null)
  useEffect(() => {
    // A press outside the layer, for example on the site's header, also closes the settings. The game's scrollbar is
    // outside too, but stops the propagation of its events.
    const closeOnPressOutside = ({ target }: PointerEvent) => {
      const isOutside = [layer, gear].every(({ current }) => !current?.contains(target as Node))
      if (isOutside) onClose()
    }
    window.addEventListener('pointerdown', closeOnPressOutside)
    return () => window.removeEventListener('pointerdown', closeOnPressOutside)
  })
  return createPortal(
    <div ref={layer} className="zorbo-dialog-layer zorbo-settings-layer" {...useClickOutside(onClose)}>
      <div
        ref={dialog}
        role="dialog"
        aria-modal="true"
        aria-label={tr(texts.title)}
        tabIndex={-1}
        className="zorbo-dialog fixed"
        // Transparent until the position is known. A hidden panel couldn't take the focus.
        style={place ?? { left: 8, top: 8, opacity: 0 }}
      >
        <header className="zorbo-dialog-header">
          <UiIcon kind="settings" size={20} />
          <h2>{tr(texts.title)}</h2>
          <button type="button" aria-label={tr(texts.close)} onClick={onClose}>
            <UiIcon kind="close" size={20} />
          </button>
        </header>
        <TabList
          label={tr(texts.sections)}
          tabs={settingsTabs.map(({ id, icon: Icon, label }) => ({
            id,
            label: (
              <>
                <Icon aria-hidden size={16} />
                {tr(label)}
              </>
            ),
            className: pending && id === 'more' && id !== tab ? 'zorbo-update-pulse' : '',
          }))}
          selected={tab}
          controls="zorbo-settings"
          onSelect={(id) => {
            audioEngine.sfx('ui')
            onTab(id)
          }}
        />
        <div {...tabPanelProps('zorbo-settings', tab)} data-settings-tab={tab} className="zorbo-dialog-body">
          {children}
        </div>
      </div>
    </div>,
    gameSection(gear.current),
  )
}

/** Returns the panel's position beside its button, or null until it has been measured. */
function usePlaceBeside(button: RefObject<HTMLElement | null>, panel: RefObject<HTMLElement | null>) {
  const [place, setPlace] = useState<{ left: number; top: number } | null>(null)
  useLayoutEffect(() => {
    const measure = () => {
      if (!button.current || !panel.current) return
      const size = { width: panel.current.offsetWidth, height: panel.current.offsetHeight }
      const windowSize = { width: innerWidth, height: innerHeight }
      setPlace(placePanel(button.current.getBoundingClientRect(), size, windowSize))
    }
    const frame = requestAnimationFrame(measure)
    const observer = new ResizeObserver(measure)
    if (panel.current) observer.observe(panel.current)
    window.addEventListener('resize', measure)
    return () => {
      cancelAnimationFrame(frame)
      observer.disconnect()
      window.removeEventListener('resize', measure)
    }
  }, [button, panel])
  return place
}
