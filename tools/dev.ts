/*
 * Starts Vite's development server, by default on port 3000 and reachable only from this machine.
 */
import { createServer } from 'vite'

const { PORT, HOST } = process.env
const server = await createServer({
  server: { port: Number(PORT || 3000), host: HOST || '127.0.0.1' },
}).catch((error: Error) => {
  console.error(error.message)
  process.exit(1)
})
await server.listen()
server.printUrls()
