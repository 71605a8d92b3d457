import { once } from 'node:events'
import type { AddressInfo } from 'node:net'
import { SMTPServer } from 'smtp-server'

/** Starts a mail server that keeps what it receives. `accept` decides about each e-mail, and may delay it. */
export async function startMailServer(accept: () => Promise<boolean> | boolean = () => true) {
  const mails: { from: string; to: string[]; text: string }[] = []
  const server = new SMTPServer({
    authOptional: true,
    // Hides the warning that the server has no certificate of its own.
    logger: false,
    async onData(stream, { envelope }, respond) {
      const [, body = ''] = Buffer.concat(await stream.toArray())
        .toString()
        .split(/\r\n\r\n(.*)/s)
      if (!(await accept())) return respond(new Error('Try again later'))
      const quoted = body.replace(/=\r\n/g, '').replaceAll('%', '%25').replace(/=(..)/g, '%$1')
      const from = envelope.mailFrom ? envelope.mailFrom.address : ''
      const to = envelope.rcptTo.map(({ address }) => address)
      mails.push({ from, to, text: decodeURIComponent(quoted) })
      respond()
    },
  })
  await once(server.listen(0, '127.0.0.1'), 'listening')
  const { port } = server.server.address() as AddressInfo
  return { url: `smtp://127.0.0.1:${port}`, mails, close: () => server.close() }
}
