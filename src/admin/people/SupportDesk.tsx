import { useState } from 'react'
import { refetch } from '#admin/cache/cachedFetch.ts'
import { useAdminData } from '#admin/cache/useAdminData.ts'
import { LoadFailure } from '#admin/kit/LoadFailure.tsx'
import { Tabs } from '#admin/kit/Tabs.tsx'
import { Button } from '#shell/kit/Button.tsx'
import {
  deleteTicket,
  mailLink,
  readTickets,
  replyToTicket,
  type SupportTicket,
  ticketChatLink,
  ticketsKey,
} from './supportTickets.ts'

/** What players have written, and where they are answered. */
export function SupportDesk({ onPlayer }: { onPlayer?: (search: string) => void }) {
  const [tab, setTab] = useState<'open' | 'done'>('open')
  const [replies, setReplies] = useState<Readonly<Record<string, string>>>({})
  const [status, setStatus] = useState('')
  const [isBusy, setIsBusy] = useState(false)
  const { data, error, show } = useAdminData<SupportTicket[]>(ticketsKey, readTickets, { limitMs: Infinity })
  const tickets = data ?? []
  const open = tickets.filter((ticket) => ticket.status === 'open')
  const shown = tab === 'open' ? open : tickets.filter((ticket) => ticket.status !== 'open')

  /** Whatever came of it, the list says so. */
  async function change(action: () => Promise<string>) {
    setIsBusy(true)
    setStatus('')
    setStatus(await action().catch(() => 'Não foi possível concluir. Tente novamente.'))
    setIsBusy(false)
    await refetch(ticketsKey, readTickets, { limitMs: Infinity }).then(
      (result) => show(result.data),
      () => {},
    )
  }
  const reply = ({ id }: SupportTicket) =>
    change(async () =>
      (await replyToTicket(id, replies[id]!))
        ? 'Resposta enviada.'
        : 'Outra pessoa respondeu este chamado antes. Sua resposta não foi enviada.',
    )
  const remove = ({ id }: SupportTicket) =>
    change(async () => {
      await deleteTicket(id)
      return ''
    })
  return (
    <section className="grid gap-4">
      <Tabs
        label="Chamados"
        tabs={[
          ['open', `Abertos (${open.length})`],
          ['done', 'Respondidos'],
        ]}
        value={tab}
        onChange={setTab}
      />
      <p role="status" className="font-semibold empty:hidden">
        {status}
      </p>
      {!data && !error && <p>…</p>}
      {!data && error && <LoadFailure />}
      {data && shown.length === 0 && <p className="text-muted">Nenhum chamado.</p>}
      <ul className="grid gap-3">
        {shown.map((ticket) => (
          <Ticket
            key={ticket.id}
            ticket={ticket}
            isBusy={isBusy}
            typed={replies[ticket.id] ?? ''}
            onType={(text) => setReplies({ ...replies, [ticket.id]: text })}
            onPlayer={onPlayer}
            onReply={() => reply(ticket)}
            onDelete={() => confirm('Apagar este chamado?') && remove(ticket)}
          />
        ))}
      </ul>
    </section>
  )
}

function Ticket({
  ticket,
  isBusy,
  typed,
  onType,
  onPlayer,
  onReply,
  onDelete,
}: {
  ticket: SupportTicket
  isBusy: boolean
  typed: string
  onType: (text: string) => void
  onPlayer?: (search: string) => void
  onReply: () => void
  onDelete: () => void
}) {
  const { user_id, player_id, created_at, lang, email, whatsapp, message, reply, reply_seen, status } = ticket
  const player = user_id ?? player_id
  return (
    <li className="grid gap-3 rounded-2xl border bg-card p-4">
      <div className="flex flex-wrap items-center gap-x-3 gap-y-2 text-sm">
        <span className="rounded-full bg-soft px-2 py-0.5 font-semibold">
          {user_id ? 'Conta Google' : 'Anônimo'}
        </span>
        {player_id && <span className="font-mono">ID {player_id}</span>}
        {onPlayer && player && (
          <Button size="sm" variant="outline" onClick={() => onPlayer(player)}>
            Ver prontuário
          </Button>
        )}
        <span className="text-muted">
          {new Date(created_at).toLocaleString('pt-BR')} · {lang.toUpperCase()}
        </span>
        {email && (
          <a className="text-primary underline" href={mailLink(email)}>
            {email}
          </a>
        )}
        {whatsapp && (
          <a
            className="text-primary underline"
            href={ticketChatLink(whatsapp)}
            target="_blank"
            rel="noopener noreferrer"
          >
            WhatsApp {whatsapp}
          </a>
        )}
        <Button size="sm" variant="ghost" className="ms-auto" disabled={isBusy} onClick={onDelete}>
          Apagar
        </Button>
      </div>
      <p className="whitespace-pre-wrap wrap-anywhere">{message}</p>
      {reply && (
        <p className="rounded-xl bg-soft p-3 whitespace-pre-wrap wrap-anywhere">
          <b>Resposta{reply_seen && ' (lida)'}:</b> {reply}
        </p>
      )}
      {status === 'open' && (
        <>
          <textarea
            aria-label="Resposta"
            placeholder="Escreva a resposta"
            rows={3}
            maxLength={4000}
            className="w-full rounded-xl border bg-background px-3 py-2"
            value={typed}
            onChange={(event) => onType(event.target.value)}
          />
          <Button className="justify-self-start" disabled={isBusy || !typed.trim()} onClick={onReply}>
            Responder e notificar no jogo
          </Button>
        </>
      )}
    </li>
  )
}
