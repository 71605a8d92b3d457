import { isResponseLost } from '#admin/kit/lostResponse.ts'
import { useKeptStore } from '#admin/shell/sectionMemory.ts'
import { useOutcome } from '#admin/shell/useOutcome.ts'
import { asRecord } from '#game/model/rawData.ts'
import { localStore } from '#shell/storage.ts'
import { useObservable } from '#shell/useObservable.ts'
import { randomUuid } from '#shell/uuid.ts'
import { amountsOf, emptyGift, type GiftForm, giftOf, removeOwnedItems } from './gifts.ts'
import type { PlayerRecord } from './playerRecord.ts'
import { callWithTimeout } from './players.ts'

interface GiftControl {
  form: GiftForm
  setForm: (form: GiftForm) => void
  isSending: boolean
  /** The outcome of the last attempt to send this player a gift. */
  result: { text: string } | null
  send: () => Promise<void>
}

/**
 * The local storage key for gifts that got no response and may have been delivered. Stores their idempotency keys by
 * content.
 */
const unansweredKey = 'zorbo-adm-gifts.v1'

/** The keys of gifts that got no response, kept in memory in case local storage is full. */
const unansweredInMemory = new Map<string, string>()

/**
 * Returns a gift's idempotency key. Until a response arrives, the same gift to the same player keeps its key, even if
 * another reason is typed, so that the host delivers it only once.
 */
function getIdempotencyKey(content: string): string {
  const unanswered = asRecord(localStore.readJson(unansweredKey))
  const known = Object.hasOwn(unanswered, content) ? unanswered[content] : unansweredInMemory.get(content)
  if (typeof known === 'string') return known
  const key = randomUuid()
  unansweredInMemory.set(content, key)
  localStore.writeJson(unansweredKey, { ...unanswered, [content]: key })
  return key
}

function forget(content: string): void {
  unansweredInMemory.delete(content)
  const { [content]: _answered, ...others } = asRecord(localStore.readJson(unansweredKey))
  localStore.writeJson(unansweredKey, others)
}

interface GiftResponse {
  ok: boolean
  /** Whether an earlier attempt had already delivered the gift. */
  hadArrived?: boolean
}

const failureText = 'Não foi possível enviar.'

function describeResponse({ ok, hadArrived }: GiftResponse): string {
  if (!ok) return failureText
  if (!hadArrived) return 'Presente enviado. O jogador recebe ao abrir o jogo conectado.'
  return 'Este presente já tinha chegado e não foi repetido. Para dar outro igual, preencha e envie de novo.'
}

/**
 * Returns the gift form, and the function that sends the gift to a player. The form keeps its content when another
 * player or section is opened. `onSent` is called with the player who may have received the gift.
 */
export function useGift(record: PlayerRecord, onSent: (userId: string) => void): GiftControl {
  const { user_id: userId, short, cloud } = record
  const store = useKeptStore('players.gift', { form: emptyGift, isSending: false })
  const { form, isSending } = useObservable(store)
  const [result, setResult] = useOutcome<GiftControl['result']>(`players.gift:${userId}`, null)

  async function send() {
    if (!userId || !cloud || isSending) return
    const sendableForm = removeOwnedItems(record, form)
    const items = giftOf(sendableForm)
    if (!items) {
      // Show no result: the form already says that a gift can't have both an accessory and a trail.
      if (sendableForm.accessory && sendableForm.trail) return setResult(null)
      const why = giftOf(form)
        ? 'o jogador já tem o que foi escolhido'
        : 'preencha um valor ou escolha um item'
      return setResult({ text: `Nada enviado: ${why}.` })
    }
    if (!confirm(`Enviar presente para ${short}?`)) return
    // Identify the gift by everything chosen in the form, not by `items`, which leaves out what has already been
    // delivered and so may differ between attempts.
    const { note: _reason, ...chosen } = form
    const content = JSON.stringify({ ...chosen, ...amountsOf(form), userId })
    const gift = { ...items, userId, key: getIdempotencyKey(content) }
    store.change({ isSending: true })
    setResult(null)
    try {
      const response = await callWithTimeout<GiftResponse>('sendPlayerGift', gift)
      setResult({ text: describeResponse(response) })
      forget(content)
      // Clear the form, unless it was changed during the request: then it describes the next gift.
      if (response.ok && store.view().form === form) store.change({ form: emptyGift })
    } catch (error) {
      const advice = isResponseLost(error)
        ? ' Envie de novo: se o presente já chegou, ele não se repete.'
        : ''
      setResult({ text: failureText + advice })
    }
    store.change({ isSending: false })
    onSent(userId)
  }
  return {
    form,
    setForm: (typed) => store.change({ form: typed }),
    isSending,
    result,
    send,
  }
}
