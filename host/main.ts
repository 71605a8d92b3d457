import { existsSync } from 'node:fs'
import { createServer } from 'node:net'
import { startHost } from './host.ts'

if (existsSync('.env')) process.loadEnvFile('.env')
const settings = process.env
const hostname = settings.HOST || '127.0.0.1'

const host = await startHost({
  port: settings.PORT ? Number(settings.PORT) : await firstFreePort(3000),
  hostname,
  siteUrl: settings.ZORBO_SITE_URL,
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
  Panel  ${host.url}/adm/entrar`)
if (host.newAdministrator) {
  const { email, password = 'as set in ADMIN_PASSWORD' } = host.newAdministrator
  console.log(`
  The panel's first account, shown only now
  E-mail    ${email}
  Password  ${password}`)
}

for (const signal of ['SIGINT', 'SIGTERM']) {
  process.once(signal, async () => {
    await host.close()
    process.exit()
  })
}

async function firstFreePort(port: number): Promise<number> {
  return (await isFree(port)) ? port : firstFreePort(port + 1)
}

function isFree(port: number): Promise<boolean> {
  return new Promise((resolve) => {
    const probe = createServer()
    probe.once('error', () => resolve(false))
    probe.listen(port, hostname, () => probe.close(() => resolve(true)))
  })
}
