import { createServer } from 'vite'

const { PORT = '3000', HOST = '127.0.0.1' } = process.env
const server = await createServer({ server: { port: Number(PORT), host: HOST } })
await server.listen()
server.printUrls()
