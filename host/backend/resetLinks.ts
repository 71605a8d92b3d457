import { setTimeout as wait } from 'node:timers/promises'
import { type Lang, trilingual } from '#shell/languages.ts'

export interface MailSettings {
  /** The mail server, such as `smtps://user:password@mail.example.com`. Without one, reset links are printed. */
  server?: string
  /** The sender's address. By default, `noreply` at the site's host name. */
  sender?: string
}

/** Sends or prints the link with which the owner of an account sets a new password. Must not delay the caller. */
export type DeliverResetLink = (email: string, link: string, lang: Lang) => void

const subject = trilingual(
  'Nova senha do ZorboTest',
  'New ZorboTest password',
  'Nueva contraseña de ZorboTest',
)
const text = trilingual(
  (link: string) => `Olá!

Alguém pediu uma nova senha para a sua conta do ZorboTest. Para criá-la, abra este link:

${link}

O link vale por uma hora. Se não foi você, ignore este e-mail: a sua senha continua a mesma.
`,
  (link: string) => `Hello!

Someone asked for a new password for your ZorboTest account. To choose one, open this link:

${link}

The link is valid for an hour. If it wasn’t you, ignore this email: your password stays the same.
`,
  (link: string) => `¡Hola!

Alguien pidió una nueva contraseña para tu cuenta de ZorboTest. Para crearla, abre este enlace:

${link}

El enlace es válido durante una hora. Si no fuiste tú, ignora este correo: tu contraseña sigue siendo la misma.
`,
)

/**
 * How long to wait before each attempt to send an e-mail. The first pause lets the response go out: if it were late,
 * its time would tell which accounts exist.
 */
const attemptPausesMs = [500, 5_000, 60_000]

/** Resolves with a function that e-mails reset links, or prints them. Rejects if a setting is wrong. */
export async function openResetLinks(
  { server, sender }: MailSettings,
  getSiteUrl: () => string,
  pausesMs = attemptPausesMs,
): Promise<DeliverResetLink> {
  if (!server) return printResetLink
  const url = URL.parse(server)
  // An "@" after the host name means that the password contains a "/", "?" or "#", which ended the name too early.
  const isCutOff = url && (url.pathname + url.search + url.hash).includes('@')
  if (!url?.hostname || !/^smtps?:$/.test(url.protocol) || isCutOff) {
    // The message doesn't contain the value, because that includes a password.
    throw new Error(
      'SMTP_URL must look like "smtps://user:password@mail.example.com". Write special characters as in other URLs, such as "%40" for "@".',
    )
  }
  if (sender && !/^[^\s@<>]+@[^\s@<>]+$/.test(sender)) {
    throw new Error(`SMTP_FROM must be an e-mail address, not "${sender}".`)
  }
  const { createTransport } = await import('nodemailer')
  const transport = createTransport({
    url: server,
    // The certificate of a mail server on the same machine is rarely valid, and needn't be.
    tls: { rejectUnauthorized: !/^(localhost|127\.|\[::1\])/.test(url.hostname) },
    connectionTimeout: 20_000,
    socketTimeout: 60_000,
  })

  async function send(email: string, link: string, lang: Lang) {
    const siteName = new URL(getSiteUrl()).hostname.replace(/^www\./, '')
    const mail = {
      from: { name: 'ZorboTest', address: sender || `noreply@${siteName}` },
      to: { name: '', address: email },
      subject: subject[lang],
      text: text[lang](link),
      headers: { 'Auto-Submitted': 'auto-generated' },
    }
    let problem: unknown
    for (const pauseMs of pausesMs) {
      await wait(pauseMs, undefined, { ref: false })
      try {
        return await transport.sendMail(mail)
      } catch (error) {
        problem = error
      }
    }
    throw problem
  }

  return (email, link, lang) => {
    // No e-mail reaches the account that the host creates if nobody has set an address.
    if (email.endsWith('@localhost')) return printResetLink(email, link)
    send(email, link, lang).catch((error: Error) => {
      console.error(`\nAn e-mail couldn't be sent: ${error.message}`)
      printResetLink(email, link)
    })
  }
}

function printResetLink(email: string, link: string): void {
  console.log(
    `\nSomebody asked for a new password for ${email}. This link sets it, and is valid for an hour:\n${link}\n`,
  )
  if (/^http:..(localhost|127\.)/.test(link)) {
    console.log(
      'To open it on another machine, replace its beginning with the URL at which you open the site there.\n',
    )
  }
}
