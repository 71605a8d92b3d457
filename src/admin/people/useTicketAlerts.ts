import { useEffect, useRef, useState } from 'react'
import { sendWithTimeout } from '#admin/cache/requestTimeouts.ts'
import { backend } from '#shell/backend.ts'
import { localStore } from '#shell/storage.ts'

export const ADMIN_SUPPORT_SOUND_KEY = 'zorbo.adm.support-sound'
const pollMs = 120_000
const maxTickets = 500

export interface TicketAlertControl {
  enabled: boolean
  toggle: (isOn: boolean) => void
}

/**
 * Beeps when new tickets arrive, regardless of which section is open. Browsers allow sounds only after a click or a key
 * press.
 */
export function useTicketAlerts(): TicketAlertControl {
  const [enabled, setEnabled] = useState(false)
  useEffect(() => setEnabled(localStore.read(ADMIN_SUPPORT_SOUND_KEY) === '1'), [])
  /** Whether the alerts were switched on by a press, rather than by the stored setting. */
  const isUserAction = useRef(false)
  useEffect(() => (enabled ? watchTickets(isUserAction.current) : undefined), [enabled])
  function toggle(isOn: boolean) {
    isUserAction.current = isOn
    localStore.write(ADMIN_SUPPORT_SOUND_KEY, isOn ? '1' : '0')
    setEnabled(isOn)
  }
  return { enabled, toggle }
}

/** Plays a sound when a new ticket arrives. Returns a function that stops this. */
function watchTickets(isUserAction: boolean): () => void {
  const controller = new AbortController()
  const { signal } = controller
  let sound: AudioContext | undefined
  let known: ReadonlySet<string> | undefined
  let isPolling = false

  async function pollOpenTickets() {
    if (document.hidden || !navigator.onLine || isPolling) return
    isPolling = true
    const ids = await readOpenTickets().catch(() => null)
    isPolling = false
    if (!ids || signal.aborted) return
    const isNew = known && ids.some((id) => !known!.has(id))
    if (isNew && !document.hidden && sound?.state === 'running') playTicketBeep(sound)
    known = new Set(ids)
  }
  function resumeSound() {
    if (document.hidden) return
    sound ??= new AudioContext()
    sound.resume().catch(() => {})
  }
  function handleVisibilityChange() {
    if (document.hidden) return void sound?.suspend()
    sound?.resume().catch(() => {})
    void pollOpenTickets()
  }
  // Enable sounds now: browsers allow this only during a press, such as the one that switched the alerts on.
  if (isUserAction) resumeSound()
  void pollOpenTickets()
  const timer = setInterval(pollOpenTickets, pollMs)
  document.addEventListener('visibilitychange', handleVisibilityChange, { signal })
  window.addEventListener('pointerdown', resumeSound, { signal })
  window.addEventListener('keydown', resumeSound, { signal })
  return () => {
    controller.abort()
    clearInterval(timer)
    void sound?.close()
  }
}

async function readOpenTickets(): Promise<string[] | null> {
  const client = await backend()
  const query = client
    .from('support_tickets')
    .select('id')
    .eq('status', 'open')
    .order('created_at', { ascending: false })
    .limit(maxTickets)
  // Without a timeout, one request that never gets a response would stop the alerts for good.
  const { data } = await sendWithTimeout(query)
  return data?.map(({ id }) => id as string) ?? null
}

export function playTicketBeep(sound: AudioContext): void {
  const start = sound.currentTime
  const tone = new OscillatorNode(sound, { type: 'sine', frequency: 660 })
  const volume = new GainNode(sound, { gain: 0.045 })
  tone.frequency.setValueAtTime(660, start)
  tone.frequency.linearRampToValueAtTime(880, start + 0.12)
  volume.gain.setValueAtTime(0.045, start)
  volume.gain.exponentialRampToValueAtTime(0.001, start + 0.3)
  tone.connect(volume).connect(sound.destination)
  tone.start(start)
  tone.stop(start + 0.3)
}
