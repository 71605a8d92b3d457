import { existsSync } from 'node:fs'
import { completeAddress } from '#shell/settings.ts'
import type { Administrator } from './backend/accounts.ts'
import { startHost } from './host.ts'

if (existsSync('.env')) process.loadEnvFile('.env')
const settings = process.env

const host = await startHost({
  port: Number(settings.PORT || 3000),
  orNextPort: !settings.PORT,
  hostname: settings.HOST || undefined,
  siteUrl: completeAddress(settings.ZORBO_SITE_URL),
  dataFolder: settings.DATA_FOLDER || '.data',
  // Without the prefix that would put them into the pages' own settings.
  administrator: { email: settings.ADMIN_EMAIL, password: settings.ADMIN_PASSWORD },
  trustProxy: settings.TRUST_PROXY === '1',
}).catch((error: Error) => {
  console.error(error.message)
  process.exit(1)
})

console.log(`
  Site   ${host.url}
  Game   ${host.url}/jogo
  Panel  ${host.url}/adm/entrar
${host.newAdministrator ? describeAccount(host.newAdministrator) : ''}`)

// A signal may come twice, from the terminal and from the program that started this one.
let isEnding = false
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, end)

async function end() {
  if (isEnding) return
  isEnding = true
  await host.close()
  process.exit()
}

function describeAccount({ email, password = 'as set in ADMIN_PASSWORD' }: Administrator): string {
  return `
  The panel's first account, shown only now
  E-mail    ${email}
  Password  ${password}
`
}
