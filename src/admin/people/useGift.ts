import { useState } from 'react'
import { randomUuid } from '#shell/uuid.ts'
import { emptyGift, type GiftForm, giftOf, offeredTo } from './gifts.ts'
import type { PlayerRecord } from './playerRecord.ts'
import { callInTime } from './players.ts'

/** The gift form, which stays as it is while other players are looked at, and the gift that is on its way. */
export interface GiftDesk {
  form: GiftForm
  setForm: (form: GiftForm) => void
  isSending: boolean
  /** What came of the last one, and for whom it was: another player may be open by then. */
  result: { userId: string; text: string }
  clearResult: () => void
  send: (record: PlayerRecord) => Promise<void>
}

const noResult: GiftDesk['result'] = { userId: '', text: '' }

/**
 * Gifts that were sent without an answer, by what was typed: they may have arrived. Sent again soon, each is still one.
 * Much later it is meant as another.
 */
const unanswered = new Map<string, { key: string; at: number }>()
const longestRetryMs = 15 * 60_000

function keyOf(gift: string): string {
  const known = unanswered.get(gift)
  if (known && Date.now() - known.at < longestRetryMs) return known.key
  const key = randomUuid()
  unanswered.set(gift, { key, at: Date.now() })
  return key
}

/** `onSent` hears of whoever may have got one. */
export function useGift(onSent: (userId: string) => void): GiftDesk {
  const [form, setForm] = useState(emptyGift)
  const [isSending, setIsSending] = useState(false)
  const [result, setResult] = useState(noResult)

  async function send(record: PlayerRecord) {
    const { user_id: userId, short, cloud } = record
    if (!userId || !cloud || isSending) return
    const offered = offeredTo(record, form)
    const items = giftOf(offered)
    if (!items) {
      // Beside the form stands already that it can't be both.
      const isBoth = offered.accessory && offered.trail
      return setResult({ userId, text: isBoth ? '' : 'Nada enviado: preencha um valor ou escolha um item.' })
    }
    if (!confirm(`Enviar presente para ${short}?`)) return
    // Not by the items: what has arrived is no longer among them.
    const text = JSON.stringify({ ...form, userId })
    const gift = { ...items, userId, key: keyOf(text) }
    setIsSending(true)
    setResult(noResult)
    const { ok } = await callInTime<{ ok: boolean }>('sendPlayerGift', gift).catch(() => ({ ok: false }))
    setIsSending(false)
    setResult({
      userId,
      text: ok ? 'Presente enviado. O jogador recebe ao abrir o jogo conectado.' : 'Não foi possível enviar.',
    })
    onSent(userId)
    if (!ok) return
    unanswered.delete(text)
    // What was typed meanwhile is the next one.
    setForm((now) => (now === form ? emptyGift : now))
  }
  return { form, setForm, isSending, result, clearResult: () => setResult(noResult), send }
}
