/*
 * Shows support tickets under an open and an answered tab, and lets operators reply to or delete
 * them. Drafts live in `useReplies`, keyed by ticket ID, apart from the loaded tickets, so a
 * reload doesn't touch them. Replying and deleting both go through `runAndReload`, which reports
 * the outcome and fetches the list again. Each new list is then compared with the drafts, to clear
 * those that turn out to have been sent. `Ticket` draws one entry and reports to `SupportDesk`
 * through callbacks.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { useAdminData } from '#admin/cache/useAdminData.ts'
import { keepFocusInList } from '#admin/kit/keepFocus.ts'
import { LoadFailure } from '#admin/kit/LoadFailure.tsx'
import { lostResponseText } from '#admin/kit/lostResponse.ts'
import { StatusLine } from '#admin/kit/StatusLine.tsx'
import { Tabs } from '#admin/kit/Tabs.tsx'
import { useKeptState } from '#admin/shell/sectionMemory.ts'
import { useOutcome } from '#admin/shell/useOutcome.ts'
import { Button } from '#shell/kit/Button.tsx'
import { isOffline } from '#shell/network.ts'
import { useReplies } from './replies.ts'
import {
  deleteTicket,
  loadTickets,
  mailLink,
  type ReplyOutcome,
  replyToTicket,
  type SupportTicket,
  ticketChatLink,
  ticketsKey,
} from './supportTickets.ts'

const failureText = 'Não foi possível concluir. Tente novamente.'
/**
 * Typed as a full `Record`, so a new outcome in `ReplyOutcome` won't compile until it has a text
 * here.
 */
const replyOutcomeTexts: Readonly<Record<ReplyOutcome, string>> = {
  sent: 'Resposta enviada.',
  'answered by another': 'Outra pessoa respondeu este chamado antes. Sua resposta não foi enviada.',
  deleted: 'Outra pessoa apagou este chamado. Sua resposta não foi enviada.',
  failed: failureText,
}

/** Lists players' support tickets, and sends operators' replies. */
export function SupportDesk({ onPlayer }: { onPlayer?: (search: string) => void }) {
  const [tab, setTab] = useState<'open' | 'done'>('open')
  const [replies, setReply] = useReplies()
  const [status, setStatus] = useOutcome('support.status', '')
  /** The ticket from which the operator opened a player's record. On return, the list scrolls back to this ticket. */
  const [returnTo, setReturnTo] = useKeptState('support.ticket', '')
  const { data, error, refetch } = useAdminData<SupportTicket[]>(ticketsKey, loadTickets, {
    limitMs: Infinity,
  })
  // Empty until the first load. The rendering below tests `data` as well, because otherwise every
  // draft would look orphaned while the tickets are still loading.
  const tickets = data ?? []
  const isOpen = (ticket: SupportTicket) => ticket.status === 'open'
  // A ticket that somebody else has answered stays under "Abertos" as long as it has an unsent reply.
  const shown = tickets.filter((ticket) =>
    tab === 'open' ? isOpen(ticket) || replies.get(ticket.id) : !isOpen(ticket),
  )
  /** Unsent replies to tickets that are gone, for instance because somebody else has deleted them. */
  const orphanedReplies = [...replies].filter(
    ([id, text]) => text.trim() && !tickets.some((each) => each.id === id),
  )

  // If a ticket's stored reply equals the draft, the draft was sent, although no response confirmed it.
  const clearSentDrafts = useEffectEvent((list: readonly SupportTicket[]) => {
    for (const { id, reply } of list) {
      // The draft is trimmed before comparing: with a stored reply "Olá", the draft "Olá " counts
      // as sent and is emptied. Tickets without a reply are skipped, and a draft that differs is
      // kept.
      if (!reply || replies.get(id)?.trim() !== reply) continue
      setReply(id, '')
      setStatus(replyOutcomeTexts.sent)
    }
  })
  useEffect(() => clearSentDrafts(data ?? []), [data])

  // Looks up the list item by the ticket's ID. If the ticket is no longer shown, nothing scrolls.
  // The memory is cleared either way, so a later reload doesn't move the page again.
  const scrollBack = useEffectEvent(() => {
    document.getElementById(returnTo)?.scrollIntoView()
    setReturnTo('')
  })
  useEffect(() => {
    // Waits for the data, since the list items don't exist before it.
    if (data) scrollBack()
  }, [data])

  /** Runs an action, if there is a network, and shows its result. Then reloads the tickets, even after a failure. */
  async function runAndReload(action: () => Promise<string>) {
    // Removes the previous result first, so that it can't be mistaken for the outcome of the
    // action now running.
    setStatus('')
    // Offline, the action isn't called at all, so plain failure is certain. If a started action
    // rejects, the server may have carried it out, hence the separate text for a lost response.
    setStatus(isOffline() ? failureText : await action().catch(() => lostResponseText))
    // Not awaited: the ticket becomes usable again without waiting for the reload, and the
    // reload's result arrives through `data`.
    void refetch()
  }
  const reply = ({ id }: SupportTicket, text: string) =>
    runAndReload(async () => {
      const outcome = await replyToTicket(id, text)
      // The draft is dropped just on success. After any other outcome the operator can still read
      // and copy it, even if the ticket has since been answered or deleted.
      if (outcome === 'sent') setReply(id, '')
      return replyOutcomeTexts[outcome]
    })
  const remove = ({ id }: SupportTicket) =>
    runAndReload(async () => {
      // A result of false leaves both ticket and draft alone. The draft may go once the deletion
      // has succeeded.
      if (!(await deleteTicket(id))) return failureText
      // Without this, a draft for the deleted ticket would show up among the orphaned replies
      // after the reload.
      setReply(id, '')
      // Success needs no message, so the status stays empty.
      return ''
    })
  return (
    <section className="flex flex-col gap-4">
      <h2 className="sr-only">Suporte</h2>
      <Tabs
        label="Chamados"
        tabs={[
          ['open', data ? `Abertos (${data.filter(isOpen).length})` : 'Abertos'],
          ['done', 'Respondidos'],
        ]}
        value={tab}
        onChange={(id) => {
          setTab(id)
          setStatus('')
        }}
      />
      <StatusLine text={status} />
      {!data && !error && <p>…</p>}
      {!data && error && <LoadFailure />}
      {data && shown.length === 0 && <p className="text-muted">Nenhum chamado.</p>}
      <ul ref={keepFocusInList} className="grid grid-cols-[minmax(0,1fr)] gap-3">
        {data &&
          tab === 'open' &&
          orphanedReplies.map(([id, text]) => (
            <li key={id} className={cardClasses}>
              <p className="font-semibold text-rating-2">
                Este chamado não está mais na lista. O que você escreveu para ele:
              </p>
              <p className="whitespace-pre-wrap wrap-anywhere">{text}</p>
              <DiscardButton onClick={() => setReply(id, '')} />
            </li>
          ))}
        {shown.map((ticket) => (
          <Ticket
            key={ticket.id}
            ticket={ticket}
            typed={replies.get(ticket.id) ?? ''}
            onType={(text) => {
              // Editing also clears the status, as an earlier "sent" or "failed" doesn't apply to
              // the changed text.
              setReply(ticket.id, text)
              setStatus('')
            }}
            onPlayer={
              onPlayer &&
              ((player) => {
                // Stored before `onPlayer` runs, because that call may replace this section with
                // the player's record.
                setReturnTo(ticket.id)
                onPlayer(player)
              })
            }
            onReply={(text) => reply(ticket, text)}
            onDelete={async () => confirm('Apagar este chamado?') && remove(ticket)}
          />
        ))}
      </ul>
    </section>
  )
}

/**
 * Declared below `SupportDesk`, which is fine because the component reads it while rendering,
 * after the module has been evaluated.
 */
const cardClasses =
  'grid landscape-phone:scroll-mt-14 grid-cols-[minmax(0,1fr)] gap-3 rounded-2xl border bg-card p-4'

/**
 * Serves two cases in which a draft can no longer be sent: its ticket is gone, or somebody else
 * has answered it. Both callers empty the draft.
 */
function DiscardButton({ onClick }: { onClick: () => void }) {
  return (
    <Button variant="outline" className="justify-self-start" onClick={onClick}>
      Descartar o que escrevi
    </Button>
  )
}

interface TicketProps {
  ticket: SupportTicket
  /**
   * The draft comes from the parent and goes back through `onType`; the ticket keeps no copy. This
   * lets it survive a change of tab, which unmounts the entry.
   */
  typed: string
  onType: (text: string) => void
  onPlayer?: (search: string) => void
  onReply: (text: string) => Promise<unknown>
  /**
   * Resolves at once if the operator declines the confirmation, so the ticket doesn't stay busy.
   */
  onDelete: () => Promise<unknown>
}

function Ticket({ ticket, typed, onType, onPlayer, onReply, onDelete }: TicketProps) {
  // Locks this ticket alone; others can be handled meanwhile. The text field is read-only during
  // that time, so the draft cleared after sending is the same text that was sent.
  const [isBusy, setIsBusy] = useState(false)
  const { user_id, player_id, created_at, lang, email, whatsapp, message, reply, reply_seen, status } = ticket
  // Prefers the account ID and falls back on the player ID. With neither, there is nothing to
  // search for, and the button to the record is left out.
  const player = user_id ?? player_id
  const isOpen = status === 'open'
  async function run(action: () => Promise<unknown>) {
    setIsBusy(true)
    // Has no `catch` and relies on actions that don't reject, or the ticket would stay locked.
    // `runAndReload` meets this by turning a rejected action into a status text.
    await action()
    setIsBusy(false)
  }
  return (
    <li id={ticket.id} className={cardClasses}>
      <div className="flex flex-wrap items-center gap-x-3 gap-y-2 text-sm">
        <span className="rounded-full bg-soft px-2 py-0.5 font-semibold">
          {user_id ? 'Conta Google' : 'Anônimo'}
        </span>
        {player_id && <span className="font-mono">ID {player_id}</span>}
        <span className="text-muted">
          {new Date(created_at).toLocaleString('pt-BR')} · {lang.toUpperCase()}
        </span>
        <span className="flex w-full gap-1 sm:ms-auto sm:w-auto">
          {onPlayer && player && (
            <Button size="sm" variant="outline" onClick={() => onPlayer(player)}>
              Ver prontuário
            </Button>
          )}
          <Button
            size="sm"
            variant="ghost"
            className="ms-auto"
            disabled={isBusy}
            onClick={() => run(onDelete)}
          >
            Apagar
          </Button>
        </span>
      </div>
      <div className="flex flex-wrap gap-x-4 gap-y-2 text-sm empty:hidden">
        {email && (
          <a className="min-w-0 text-primary underline wrap-anywhere" href={mailLink(email)}>
            {email}
          </a>
        )}
        {whatsapp && (
          <a
            className="min-w-0 text-primary underline wrap-anywhere"
            href={ticketChatLink(whatsapp)}
            target="_blank"
            rel="noopener noreferrer"
          >
            WhatsApp {whatsapp}
          </a>
        )}
      </div>
      <p className="whitespace-pre-wrap wrap-anywhere">{message}</p>
      {reply && (
        <p className="rounded-xl bg-soft p-3 whitespace-pre-wrap wrap-anywhere">
          <b>Resposta{reply_seen && ' (lida)'}:</b> {reply}
        </p>
      )}
      {(isOpen || typed) && (
        <>
          {!isOpen && (
            <p className="font-semibold text-rating-2">
              Este chamado já foi respondido. O que você escreveu não foi enviado:
            </p>
          )}
          <textarea
            aria-label="Resposta"
            placeholder="Escreva a resposta"
            rows={3}
            maxLength={4000}
            readOnly={isBusy}
            className="w-full rounded-xl border bg-background px-3 py-2"
            value={typed}
            onChange={(event) => onType(event.target.value)}
          />
          {isOpen ? (
            <Button
              className="justify-self-start"
              disabled={isBusy || !typed.trim()}
              onClick={() => run(() => onReply(typed))}
            >
              Responder e notificar no jogo
            </Button>
          ) : (
            <DiscardButton onClick={() => onType('')} />
          )}
        </>
      )}
    </li>
  )
}
