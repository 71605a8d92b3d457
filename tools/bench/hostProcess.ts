import { spawn } from 'node:child_process'
import { once } from 'node:events'

export interface HostProcess {
  url: string
  port: number
  close(): Promise<void>
}

/** Starts a host the way `npm start` does, but in a separate process and without the real site's settings. */
export async function startHostProcess(settings: Record<string, string>): Promise<HostProcess> {
  const none = { HOST: '', DATABASE_URL: '', ADMIN_EMAIL: '', TRUST_PROXY: '' }
  const program = spawn(process.execPath, [...process.execArgv, 'host/main.ts'], {
    env: { ...process.env, ...none, PORT: '0', NODE_ENV: 'production', ...settings },
    stdio: ['ignore', 'pipe', 'inherit'],
  })
  const [said] = await once(program.stdout, 'data')
  const url = /Site +(\S+)/.exec(String(said))![1]!
  return {
    url,
    port: Number(new URL(url).port),
    async close() {
      program.kill()
      if (program.exitCode === null) await once(program, 'exit')
    },
  }
}
