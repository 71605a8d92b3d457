/*
 * Renders the settings section of the admin panel as a grid of blocks, from the theme to the
 * backup of the configuration. Longer actions go through the `run` function of `AdminSettings`,
 * which allows one at a time and shows its progress and result in a single status line. The blocks
 * for backups and for the game notice share one selected channel, so choosing it in either changes
 * both. Loading or restoring a backup also raises a revision number, which is part of the notice
 * editor's React key.
 */
import { Bell, Monitor, Moon, Sun } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import { uploadTimeoutMs } from '#admin/cache/requestTimeouts.ts'
import { refreshCachedChannel } from '#admin/config/channelConfig.ts'
import type { ConfigBackup } from '#admin/config/configBackup.ts'
import { ChoiceButton } from '#admin/kit/ChoiceButton.tsx'
import { FileInput } from '#admin/kit/FileInput.tsx'
import { keepFocusInList } from '#admin/kit/keepFocus.ts'
import { SelectField } from '#admin/kit/SelectField.tsx'
import { Switch } from '#admin/kit/Switch.tsx'
import { callAsAdmin, callWithTimeout } from '#admin/people/players.ts'
import { useOutcome } from '#admin/shell/useOutcome.ts'
import { AdminVersionBlock } from '#admin/updates/AdminUpdates.tsx'
import { GAME_VERSION } from '#game/model/releases/newestRelease.data.ts'
import { Button } from '#shell/kit/Button.tsx'
import { withTimeout } from '#shell/network.ts'
import { itchSource } from '#shell/reporting/siteEvents.ts'
import { exportBackup, readBackupFile } from './backupFile.ts'
import { NoticeEditor } from './NoticeEditor.tsx'
import { noticeDrafts } from './noticeDrafts.ts'
import type { AdminTheme } from './useAdminThemeState.ts'

/**
 * `as const` keeps the ids as literal types, so that `setTheme` gets one of these three values
 * rather than any string.
 */
const themes = [
  { id: 'light', label: 'Claro', icon: Sun },
  { id: 'dark', label: 'Escuro', icon: Moon },
  { id: 'system', label: 'Sistema', icon: Monitor },
] as const

interface AdminSettingsProps extends AdminTheme {
  /** Whether new tickets play a sound. */
  alerts: boolean
  onAlerts: (isOn: boolean) => void
}

/** Shows `progress` while an action runs, then its message. Does nothing while another action is running. */
export type Run = (progress: string, action: () => Promise<string | undefined>) => void

/**
 * Holds the state that several blocks need: the running action, the loaded backup and the selected
 * channel. The blocks get values and callbacks, so that a restore in one block can reset the
 * notice editor in another.
 */
export function AdminSettings({ theme, setTheme, alerts, onAlerts }: AdminSettingsProps) {
  /** What the running action is doing, or an empty string. */
  const [progress, setProgress] = useState('')
  // The progress text doubles as the lock, so each action must pass a text that isn't empty.
  const isBusy = progress !== ''
  const [message, setMessage] = useOutcome('account.message', '')
  // Null until a file has been read, and again after cancelling or restoring.
  const [backup, setBackup] = useState<ConfigBackup | null>(null)
  // Starts at the first channel with an unsaved notice, so that the operator finds the draft
  // again. The function form makes React look this up only on mount.
  const [channelKey, setChannelKey] = useState(() => noticeDrafts.unsavedChannels()[0] ?? 'live')
  /**
   * Incremented when the published notice may have changed, to close the notice editor unless it has unsaved changes.
   */
  const [noticeRevision, setNoticeRevision] = useState(0)

  // Actions don't need their own error handling: a rejection ends here as a general message. They
  // resolve with the text to show, or with undefined if their result is visible elsewhere.
  const run: Run = async (doing, action) => {
    if (isBusy) return
    setProgress(doing)
    setMessage('')
    try {
      // An empty message also hides the status line, through its `empty:hidden` class.
      setMessage((await action()) ?? '')
    } catch {
      setMessage('Não foi possível concluir. Confira sua conexão e o arquivo selecionado.')
    }
    // Runs after success and failure alike, because the error has been caught above. Without it,
    // the buttons would stay disabled.
    setProgress('')
  }
  return (
    // Typing hides the last message, which may cover the field.
    <div onInput={() => setMessage('')}>
      <div className="grid items-start gap-4 lg:grid-cols-2">
        <Block title="Aparência">
          <div className="flex flex-wrap gap-2">
            {themes.map(({ id, label, icon: Icon }) => (
              <ChoiceButton key={id} size="default" chosen={id === theme} onClick={() => setTheme(id)}>
                <Icon aria-hidden size={17} />
                {label}
              </ChoiceButton>
            ))}
          </div>
        </Block>
        <Block title="Versão do painel">
          <AdminVersionBlock />
        </Block>
        <BackupBlock
          backup={backup}
          onBackup={(loaded) => {
            setBackup(loaded)
            // Closing a backup keeps the selected channel, so that the notice editor doesn't jump
            // to another one.
            if (!loaded) return
            // Selects a channel that the backup contains, so that it can be restored right away.
            // This relies on a loaded backup having at least one channel.
            setChannelKey(loaded.channels[0]!.key)
            // Needed even if the selected channel stays the same: the editor's key then goes from
            // `live 0` to `live 1`, and React mounts a new editor.
            setNoticeRevision(noticeRevision + 1)
          }}
          channelKey={channelKey}
          onChannelKey={setChannelKey}
          onRestored={() => setNoticeRevision(noticeRevision + 1)}
          isBusy={isBusy}
          run={run}
        />
        <StatusBlock isBusy={isBusy} run={run} />
        <Block title="Aviso no jogo">
          <SelectField
            label="Canal do aviso"
            value={channelKey}
            options={noticeChannels(backup, channelKey)}
            onChange={setChannelKey}
          />
          {/* Closes the editor when another channel is chosen, or when this channel's notice may have changed. */}
          <NoticeEditor
            key={`${channelKey} ${noticeRevision}`}
            channelKey={channelKey}
            isBusy={isBusy}
            run={run}
            setMessage={setMessage}
          />
        </Block>
        <Block title="Notificações">
          <div className="flex items-center gap-3">
            <Bell aria-hidden size={18} />
            <span className="flex-1">Som para novos chamados</span>
            <Switch label="Som para novos chamados" checked={alerts} onChange={onAlerts} />
          </div>
        </Block>
      </div>
      {/* The message stays in view, because the pressed button may be far above it. */}
      <p
        role="status"
        className="sticky bottom-20 z-10 mt-4 rounded-2xl border border-primary bg-card px-4 py-3 font-semibold shadow-soft empty:hidden lg:bottom-4"
      >
        {progress || message}
      </p>
    </div>
  )
}

/**
 * The ref is the same imported value in each render, so React attaches it once, when the section
 * is mounted, and not again after each update.
 */
export function Block({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section
      ref={keepFocusInList}
      className="grid content-start gap-3 rounded-3xl border bg-card p-5 shadow-soft"
    >
      <h2 className="text-lg">{title}</h2>
      {children}
    </section>
  )
}

function channelLabel(key: string): string {
  // Expects any other key to start with `live:`, and cuts off those five characters without
  // checking: `live:itch` becomes `itch`.
  return key === 'live' ? 'Web' : key.slice('live:'.length)
}

/**
 * Returns the channels to choose from. The chosen one may come from a backup, and stays in the list after that backup
 * is closed.
 */
function noticeChannels(backup: ConfigBackup | null, chosen: string) {
  // These two can be chosen even without a backup, and come first in the list.
  const known = [
    { value: 'live', label: 'Web' },
    { value: 'live:itch', label: itchSource },
  ]
  // The chosen channel is often one of the backup's, and the set keeps it from being listed twice.
  const keys = new Set([...(backup?.channels ?? []).map(({ key }) => key), chosen])
  // With the backup channels `live` and `live:beta`, only `live:beta` is left here, and it is
  // added after the two fixed options as `beta`.
  const others = [...keys].filter((key) => !known.some(({ value }) => value === key))
  return [...known, ...others.map((key) => ({ value: key, label: channelLabel(key) }))]
}

/**
 * Exports the configuration, or restores one channel from an imported file. Importing only loads
 * the file into the parent's state and shows its date and channels. Nothing is sent to the server
 * until a channel has been chosen and the question confirmed.
 */
function BackupBlock({
  backup,
  onBackup,
  channelKey,
  onChannelKey,
  onRestored,
  isBusy,
  run,
}: {
  backup: ConfigBackup | null
  onBackup: (backup: ConfigBackup | null) => void
  /**
   * Shared with the notice block, so it may name a channel that the loaded backup lacks.
   */
  channelKey: string
  onChannelKey: (key: string) => void
  onRestored: () => void
  isBusy: boolean
  run: Run
}) {
  const save = () =>
    run('Preparando o backup…', async () =>
      (await exportBackup())
        ? 'Backup baixado com as configurações de todos os canais.'
        : 'Backup baixado, mas o painel não conseguiria importar este arquivo. Guarde também uma cópia do banco de dados.',
    )
  const load = (file: File) =>
    run('Lendo o arquivo…', async () => {
      // If the file can't be read, this rejects before `onBackup` is called, so a backup that was
      // loaded earlier stays open.
      onBackup(await readBackupFile(file))
      // No message is needed, because the loaded backup appears in this block.
      return undefined
    })
  // Undefined without a backup, or if the backup lacks the selected channel. The restore button is
  // disabled then.
  const backupChannel = backup?.channels.find(({ key }) => key === channelKey)
  const restore = () => {
    // Read before the request, so that the question and the final message name the same channel.
    const channel = channelLabel(channelKey)
    const question = `Substituir as configurações deste canal pelo backup? Exporte o estado atual antes. Só o canal ${channel} muda; jogadores e saldos ficam como estão.`
    if (!backupChannel || !confirm(question)) return
    run('Restaurando as configurações…', async () => {
      // The whole backup is sent, and `key` tells the server which of its channels to restore.
      const payload = { backup: JSON.stringify(backup), key: channelKey }
      // The limit is computed from the text to upload, unlike the fixed one in `callWithTimeout`,
      // which is why that function isn't used here.
      const limitMs = uploadTimeoutMs(payload.backup)
      // The timeout also cancels the request: a restore that was reported as failed must not happen later.
      const call = callAsAdmin('restoreConfigChannel', payload, AbortSignal.timeout(limitMs))
      // The steps below run only if the restore succeeded. After a failure the backup stays open,
      // and the operator can try again without importing the file a second time.
      await withTimeout(call, limitMs)
      onBackup(null)
      // Replaces the notice editor, since the restored configuration may contain another notice.
      onRestored()
      await refreshCachedChannel(channelKey)
      return `Configurações restauradas. Reabra Loja ou Construção para carregar a versão restaurada. Canal: ${channel}.`
    })
  }
  // The file input is visually hidden inside its label, which acts as the button. The list of
  // channels starts with a disabled option if the backup lacks the selected channel, so that the
  // field doesn't seem to have chosen another one.
  return (
    <Block title="Backup das configurações">
      <div className="flex flex-wrap gap-2">
        <Button disabled={isBusy} onClick={save}>
          Exportar backup
        </Button>
        <label
          className={`inline-flex min-h-11 cursor-pointer items-center rounded-xl border px-4 font-semibold focus-within:outline-2 hover:border-primary ${isBusy ? 'pointer-events-none opacity-50' : ''}`}
        >
          Importar backup
          <FileInput accept=".json,application/json" disabled={isBusy} className="sr-only" onFile={load} />
        </label>
      </div>
      {backup && (
        <div className="grid gap-3 rounded-xl bg-soft p-3 text-sm">
          <p>
            Backup de {new Date(backup.exportedAt).toLocaleString('pt-BR')} · {backup.channels.length} canais
          </p>
          <SelectField
            label="Canal a restaurar"
            value={channelKey}
            options={[
              ...(backupChannel ? [] : [{ value: channelKey, label: 'Escolha um canal', disabled: true }]),
              ...backup.channels.map(({ key }) => ({ value: key, label: channelLabel(key) })),
            ]}
            onChange={onChannelKey}
          />
          <div className="flex flex-wrap gap-2">
            <Button size="sm" disabled={isBusy || !backupChannel} onClick={restore}>
              Restaurar este canal
            </Button>
            <Button size="sm" variant="ghost" onClick={() => onBackup(null)}>
              Cancelar
            </Button>
          </div>
        </div>
      )}
    </Block>
  )
}

/**
 * The expected response of `getSystemStatus`. The type is only asserted by the call, not checked
 * at run time.
 */
interface SystemStatus {
  database: boolean
  /**
   * In milliseconds. Shown only if `database` is true.
   */
  latency: number
  checkedAt: string
}

/**
 * Shows the connection and the offline cache as they were at the last check. Nothing is checked on
 * mount: the rows say so until the button is pressed.
 */
function StatusBlock({ isBusy, run }: { isBusy: boolean; run: Run }) {
  const [status, setStatus] = useState<SystemStatus | null>(null)
  const [cacheText, setCacheText] = useState('Ainda não verificado')
  const check = () =>
    run('Verificando…', async () => {
      // Stored before the workers are examined, so the connection is updated even if the next step
      // fails. If this call fails, both rows keep their earlier values, and `run` shows the error.
      setStatus(await callWithTimeout<SystemStatus>('getSystemStatus'))
      setCacheText(await describeWorkers())
      return undefined
    })
  // Also says unavailable while there is no status, but the first row below doesn't use it in that
  // case.
  const connection = status?.database ? `Online · ${status.latency} ms` : 'Indisponível'
  // Only the connection and cache rows depend on the check. The login row is a fixed text, and the
  // game version is the one built into this panel.
  const rows = [
    ['Conexão', status ? connection : 'Não verificada'],
    ['Login Google', 'Configuração não verificada'],
    ['Jogo', `v${GAME_VERSION}`],
    ['App e cache', cacheText],
  ]
  return (
    <Block title="Status do sistema">
      <Button variant="outline" className="justify-self-start" disabled={isBusy} onClick={check}>
        Verificar agora
      </Button>
      <dl className="grid text-sm">
        {rows.map(([term, value]) => (
          <div key={term} className="flex justify-between gap-4 border-b py-2 last:border-0">
            <dt className="text-muted">{term}</dt>
            <dd className="text-end font-medium">{value}</dd>
          </div>
        ))}
      </dl>
      {status && (
        <p className="text-sm text-muted">
          Última verificação: {new Date(status.checkedAt).toLocaleString('pt-BR')}
        </p>
      )}
    </Block>
  )
}

async function describeWorkers(): Promise<string> {
  // Browsers leave this undefined on pages without a secure context, whatever its type says, hence
  // the optional call below.
  const { serviceWorker } = navigator
  const registrations = (await serviceWorker?.getRegistrations()) ?? []
  // This also covers browsers without service workers, so `serviceWorker` surely exists in the
  // line below.
  if (registrations.length === 0) return 'Sem cache offline neste navegador'
  // A worker can be registered without controlling this page, for example after a forced reload.
  // `controller` is null then.
  return `${registrations.length} registro(s) · ${serviceWorker.controller ? 'ativo' : 'sem controle da página'}`
}
