import { useState } from 'react'
import { randomUuid } from '#shell/uuid.ts'
import { emptyGift, type GiftForm, giftOf, offeredTo } from './gifts.ts'
import type { PlayerRecord } from './playerRecord.ts'
import { callAsAdmin } from './players.ts'

/** The gift form, which stays as it is while other players are looked at, and the gift that is on its way. */
export interface GiftDesk {
  form: GiftForm
  setForm: (form: GiftForm) => void
  isSending: boolean
  /** What came of the last one. */
  result: string
  clearResult: () => void
  send: (record: PlayerRecord) => Promise<void>
}

/** Gifts that were sent without an answer, by all that they say: they may have arrived. Sent again, each is still one. */
const unanswered = new Map<string, string>()

/** `onGiven` hears of whoever got one. */
export function useGift(onGiven: (userId: string) => void): GiftDesk {
  const [form, setForm] = useState(emptyGift)
  const [isSending, setIsSending] = useState(false)
  const [result, setResult] = useState('')

  async function send(record: PlayerRecord) {
    const { user_id: userId, short, cloud } = record
    const items = giftOf(offeredTo(record, form))
    if (!items || !userId || !cloud || isSending || !confirm(`Enviar presente para ${short}?`)) return
    const gift = { ...items, userId }
    const text = JSON.stringify(gift)
    const key = unanswered.get(text) ?? randomUuid()
    unanswered.set(text, key)
    setIsSending(true)
    setResult('')
    const { ok } = await callAsAdmin<{ ok: boolean }>('sendPlayerGift', { ...gift, key }).catch(() => ({
      ok: false,
    }))
    setIsSending(false)
    setResult(
      ok ? 'Presente enviado. O jogador recebe ao abrir o jogo conectado.' : 'Não foi possível enviar.',
    )
    if (!ok) return
    unanswered.delete(text)
    // What was typed meanwhile is the next one.
    setForm((now) => (now === form ? emptyGift : now))
    onGiven(userId)
  }
  return { form, setForm, isSending, result, clearResult: () => setResult(''), send }
}
