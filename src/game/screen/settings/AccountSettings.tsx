/*
 * Shows the account section of the settings: the state of the cloud save, a box for the backup
 * code while nobody is signed in, and the player ID with a copy button. Whether there is an
 * account comes from the shared `cloudSave` observable, so the section changes by itself on
 * signing in or out. The ID is loaded separately, once per mount.
 */
import { Copy, User } from 'lucide-react'
import { useEffect, useState } from 'react'
import { CloudSaveChip } from '#game/account/cloud/CloudSaveChip.tsx'
import { cloudSave } from '#game/account/cloud/cloudWatch.ts'
import { getPlayerId } from '#game/account/ownPlayerId.ts'
import { BackupCodeBox } from '#game/screen/stage/lazyPanels.ts'
import { copyText } from '#shell/clipboard.ts'
import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'
import { useObservable } from '#shell/useObservable.ts'
import { SettingsSection } from './SettingsRows.tsx'

const texts = {
  title: trilingual('Conta e salvamento', 'Account & save', 'Cuenta y guardado'),
  playerId: trilingual('ID de jogador', 'Player ID', 'ID de jugador'),
  copy: trilingual('Copiar ID', 'Copy ID', 'Copiar ID'),
  copied: trilingual('Copiado ✓', 'Copied ✓', 'Copiado ✓'),
}

/**
 * `onSynced` is called both for a cloud sync and for a restored backup code, so the caller needs
 * one handler for progress that changed from outside.
 */
export function AccountSettings({ onSynced }: { onSynced?: () => void }) {
  const { tr } = useI18n()
  const { account } = useObservable(cloudSave)
  return (
    <SettingsSection icon={<User aria-hidden size={15} />} title={tr(texts.title)}>
      <CloudSaveChip onSynced={onSynced} />
      {!account && <BackupCodeBox onRestored={onSynced} />}
      {/* Remounts when the account changes, because the ID then changes too. */}
      <PlayerId key={account?.email} />
    </SettingsSection>
  )
}

function PlayerId() {
  const { tr } = useI18n()
  // Null until the ID has loaded. The button is left out until then.
  const [id, setId] = useState<string | null>(null)
  const [isCopied, setIsCopied] = useState(false)
  // With no dependencies, this does not run again for another account. The `key` set by the parent
  // takes care of that.
  useEffect(() => {
    getPlayerId().then(setId)
  }, [])
  // Takes the confirmation back after 1.5 seconds. The cleanup stops the timer if the settings
  // close earlier. Another press while the confirmation shows does not prolong it, because the
  // state stays true.
  useEffect(() => {
    if (!isCopied) return
    const timer = setTimeout(() => setIsCopied(false), 1500)
    return () => clearTimeout(timer)
  }, [isCopied])
  // Must come after the hooks, which React needs in the same order on each render.
  if (!id) return null

  // Confirms only if copying succeeded.
  const copy = async () => {
    if (await copyText(id)) setIsCopied(true)
  }
  return (
    <button
      type="button"
      title={tr(texts.copy)}
      className="zorbo-settings-button justify-between!"
      onClick={copy}
    >
      <span className="text-left">
        <span className="block text-xs font-semibold text-muted">{tr(texts.playerId)}</span>
        <span className="font-mono text-[0.9375rem]">{id}</span>
      </span>
      <span aria-live="polite" className="text-sm text-primary">
        {isCopied ? tr(texts.copied) : <Copy aria-hidden size={17} />}
      </span>
    </button>
  )
}
