import { siteUrl } from '#shell/settings.ts'
import type { Administrator } from './backend/accounts.ts'
import { startHost } from './host.ts'

const settings = process.env

// Without these listeners, the host would crash when the terminal or log program that receives its output is closed.
for (const output of [process.stdout, process.stderr]) output.on('error', () => {})

const port = Number(settings.PORT || 3000)
if (!(port >= 0 && port < 65_536)) leave(`PORT must be a number up to 65535, not "${settings.PORT}".`)
if (settings.ADMIN_EMAIL && !settings.ADMIN_EMAIL.includes('@')) {
  leave(`ADMIN_EMAIL must be an e-mail address, not "${settings.ADMIN_EMAIL}".`)
}

const host = await startHost({
  port,
  orNextPort: !settings.PORT,
  hostname: settings.HOST || undefined,
  siteUrl,
  databaseUrl: settings.DATABASE_URL,
  dataFolder: settings.DATA_FOLDER,
  // These settings lack the prefix `ZORBO_`, because the build copies settings with that prefix into the pages.
  administrator: { email: settings.ADMIN_EMAIL, password: settings.ADMIN_PASSWORD },
  googleClient: { id: settings.GOOGLE_CLIENT_ID, secret: settings.GOOGLE_CLIENT_SECRET },
  mail: { server: settings.SMTP_URL, sender: settings.SMTP_FROM },
  trustProxy: /^(1|true|yes|on)$/i.test(settings.TRUST_PROXY ?? ''),
}).catch((error: Error) => leave(error.message))

console.log(`
  Site   ${host.url}
  Game   ${host.url}/jogo
  Panel  ${host.url}/adm/entrar
${host.newAdministrator ? describeAccount(host.newAdministrator) : ''}`)

if (settings.ADMIN_PASSWORD && !host.newAdministrator) {
  console.log(
    'The panel already has its first account, so ADMIN_EMAIL and ADMIN_PASSWORD no longer have any effect.\n',
  )
}
if (!siteUrl && (settings.HOST || settings.TRUST_PROXY || settings.SMTP_URL)) {
  console.log("Set ZORBO_SITE_URL to the site's URL, so that links for a forgotten password lead there.\n")
}

// Whether the host is shutting down. The signal may arrive twice: from the terminal and from the parent process.
let isEnding = false
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, end)

async function end() {
  if (isEnding) return
  isEnding = true
  await host.close()
  process.exit()
}

function leave(reason: string): never {
  console.error(reason)
  process.exit(1)
}

function describeAccount({ email, password = 'as set in ADMIN_PASSWORD' }: Administrator): string {
  return `
  The panel's first account, shown only this once
  E-mail    ${email}
  Password  ${password}
`
}
