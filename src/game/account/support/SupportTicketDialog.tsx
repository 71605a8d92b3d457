import { type SubmitEvent, useCallback, useEffect, useState } from 'react'
import { getPlayerId } from '#game/account/ownPlayerId.ts'
import { sessionUser } from '#game/account/session/signedIn.ts'
import { GameDialog } from '#game/kit/GameDialog.tsx'
import { takeLostFocus } from '#game/kit/takeLostFocus.ts'
import { useI18n } from '#shell/i18n.tsx'
import { Notice } from '#shell/kit/Notice.tsx'
import { type LocalizedString, trilingual } from '#shell/languages.ts'
import { withTimeout } from '#shell/network.ts'
import {
  fetchLastSupportTicket,
  markSupportReplySeen,
  openSupportTicket,
  type SupportTicket,
} from './supportRequests.ts'

const minMessageLength = 5
/** How long players wait for their last ticket before they can write, even if the connection has silently died. */
const ticketTimeoutMs = 15_000

const texts = {
  title: trilingual('Suporte', 'Support', 'Soporte'),
  last: trilingual('Seu último chamado', 'Your last ticket', 'Tu último ticket'),
  reply: trilingual('Resposta', 'Reply', 'Respuesta'),
  waiting: trilingual(
    'Aguardando resposta. Ela aparecerá aqui.',
    'Waiting for a reply. It will show up here.',
    'Esperando respuesta. Aparecerá aquí.',
  ),
  important: trilingual('Importante:', 'Important:', 'Importante:'),
  notice: trilingual(
    'você pode ter apenas 1 chamado aberto por vez. Descreva tudo nesta mesma mensagem (dúvidas, problemas, compras, aparelho).',
    'you can have only 1 open ticket at a time. Describe everything in this one message (questions, issues, purchases, device).',
    'solo puedes tener 1 ticket abierto a la vez. Describe todo en este mismo mensaje (dudas, problemas, compras, dispositivo).',
  ),
  message: trilingual('Escreva sua mensagem', 'Write your message', 'Escribe tu mensaje'),
  email: trilingual('E-mail (opcional)', 'Email (optional)', 'Correo (opcional)'),
  phone: trilingual('WhatsApp (opcional)', 'WhatsApp (optional)', 'WhatsApp (opcional)'),
  channel: trilingual(
    'A resposta virá preferencialmente aqui no jogo, neste mesmo botão.',
    'The reply will preferably come here in the game, on this same button.',
    'La respuesta llegará preferentemente aquí en el juego, en este mismo botón.',
  ),
  connect: trilingual(
    'Conecte o Google para não perder a resposta se trocar de aparelho ou limpar o navegador.',
    "Connect Google so you don't lose the reply if you change device or clear the browser.",
    'Conecta Google para no perder la respuesta si cambias de dispositivo o limpias el navegador.',
  ),
  send: trilingual('Enviar chamado', 'Send ticket', 'Enviar ticket'),
  open: trilingual(
    'Você já tem um chamado aberto. Aguarde a resposta.',
    'You already have an open ticket. Please wait for a reply.',
    'Ya tienes un ticket abierto. Espera la respuesta.',
  ),
  tooMany: trilingual(
    'Chegaram mensagens demais desta rede. A sua não foi enviada: tente de novo mais tarde.',
    'Too many messages have come from this network. Yours wasn’t sent, so try again later.',
    'Llegaron demasiados mensajes desde esta red. El tuyo no se envió: inténtalo de nuevo más tarde.',
  ),
  failed: trilingual(
    'Não foi possível enviar. Confira o e-mail e tente de novo.',
    'Could not send. Check the email and try again.',
    'No se pudo enviar. Revisa el correo e inténtalo de nuevo.',
  ),
}

/** Text that a player has typed but not sent. Stored outside the component, so that it survives closing the dialog. */
let unsent = { message: '', email: '', phone: '' }

/** Lets players write to the operators and read their reply. */
export function SupportTicketDialog({ onClose }: { onClose: () => void }) {
  const { tr } = useI18n()
  const [ticket, setTicket] = useState<SupportTicket | null>()
  const load = useCallback(async () => {
    const last = await withTimeout(fetchLastSupportTicket(), ticketTimeoutMs).catch(() => null)
    setTicket(last)
    // If this fails, the reply is marked as seen the next time the dialog opens.
    if (last?.reply && !last.reply_seen) markSupportReplySeen(last.id).catch(() => {})
    return last
  }, [])
  useEffect(() => void load(), [load])
  return (
    <GameDialog title={tr(texts.title)} onClose={onClose}>
      <div className="grid gap-4 text-sm">
        {ticket === undefined && <p>…</p>}
        {ticket && <LastTicket key={ticket.id} {...ticket} />}
        {ticket !== undefined && <TicketForm hasOpenTicket={ticket?.status === 'open'} onSent={load} />}
      </div>
    </GameDialog>
  )
}

function LastTicket({ created_at, message, reply }: SupportTicket) {
  const { tr } = useI18n()
  return (
    <section
      // After sending, the form disappears, and with it the focused button.
      ref={takeLostFocus}
      // biome-ignore lint/a11y/noNoninteractiveTabindex: long replies must be scrollable by keyboard
      tabIndex={0}
      aria-label={tr(texts.last)}
      className="grid gap-2 rounded-xl bg-soft p-3"
    >
      <h3 className="flex justify-between font-bold">
        {tr(texts.last)}
        <time className="font-normal text-muted">
          {new Date(created_at).toLocaleDateString(undefined, { numberingSystem: 'latn' })}
        </time>
      </h3>
      <p className="whitespace-pre-wrap wrap-anywhere">{message}</p>
      {reply ? (
        <>
          <h4 className="font-bold">{tr(texts.reply)}</h4>
          <p className="whitespace-pre-wrap wrap-anywhere">{reply}</p>
        </>
      ) : (
        <p className="text-muted">{tr(texts.waiting)}</p>
      )}
    </section>
  )
}

function TicketForm({
  hasOpenTicket,
  onSent,
}: {
  hasOpenTicket: boolean
  onSent: () => Promise<SupportTicket | null>
}) {
  const { lang, tr } = useI18n()
  const [message, setMessage] = useState(unsent.message)
  const [email, setEmail] = useState(unsent.email)
  const [phone, setPhone] = useState(unsent.phone)
  useEffect(() => {
    unsent = { message, email, phone }
  }, [message, email, phone])
  const [isBusy, setIsBusy] = useState(false)
  const [error, setError] = useState<LocalizedString | null>(null)
  const [isSignedIn, setIsSignedIn] = useState(true)
  useEffect(() => {
    sessionUser().then(
      (user) => setIsSignedIn(user !== null),
      () => {},
    )
  }, [])

  async function send(event: SubmitEvent) {
    event.preventDefault()
    setIsBusy(true)
    setError(null)
    try {
      const ticket = { message, email, whatsapp: phone || undefined, lang, playerId: await getPlayerId() }
      const isSent = await openSupportTicket(ticket)
      if (isSent) setMessage('')
      const last = await onSent()
      // An earlier attempt may have delivered this message, although the host's response was lost.
      if (last?.message === message.trim()) setMessage('')
      else if (!isSent) setError(texts.open)
    } catch (error) {
      setError((error as { status?: number }).status === 429 ? texts.tooMany : texts.failed)
    }
    setIsBusy(false)
  }
  // After a refusal, the form stays beside the open ticket, so that the player doesn't lose their text.
  if (hasOpenTicket && !isBusy && !error) return null
  const field = 'w-full rounded-xl border bg-card px-3 py-2.5'
  return (
    <form className="grid gap-3" noValidate onSubmit={send}>
      <p>
        <b>{tr(texts.important)}</b> {tr(texts.notice)}
      </p>
      <textarea
        aria-label={tr(texts.message)}
        placeholder={tr(texts.message)}
        rows={5}
        maxLength={2000}
        className={field}
        value={message}
        onChange={(event) => setMessage(event.target.value)}
      />
      <input
        type="email"
        autoComplete="email"
        aria-label={tr(texts.email)}
        placeholder={tr(texts.email)}
        maxLength={120}
        className={field}
        value={email}
        onChange={(event) => setEmail(event.target.value)}
      />
      <input
        type="tel"
        autoComplete="tel"
        aria-label={tr(texts.phone)}
        placeholder={tr(texts.phone)}
        maxLength={30}
        className={field}
        value={phone}
        onChange={(event) => setPhone(event.target.value)}
      />
      <p className="text-muted">
        {tr(texts.channel)}
        {!isSignedIn && ` ${tr(texts.connect)}`}
      </p>
      {error && (
        <Notice role="alert" event={hasOpenTicket} className="scroll-mb-4 font-semibold text-rating-1">
          {tr(error)}
        </Notice>
      )}
      <button
        // While it was disabled, the button lost the focus.
        ref={error ? takeLostFocus : null}
        type="submit"
        className="zorbo-settings-button w-full disabled:opacity-50"
        disabled={isBusy || message.trim().length < minMessageLength}
      >
        {isBusy ? '…' : tr(texts.send)}
      </button>
    </form>
  )
}
