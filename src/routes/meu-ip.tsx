import { createFileRoute } from '@tanstack/react-router'
import { routeLanguage } from '#app/routerContext.ts'
import { buildHead } from '#shell/heads.ts'
import { trilingual } from '#shell/languages.ts'
import { MyIpPage } from '#speedtest/tools/MyIpPage.tsx'

const title = trilingual(
  'Qual é o meu IP? Veja seu IP público',
  'What is my IP? See your public IP',
  '¿Cuál es mi IP? Mira tu IP pública',
)
const description = trilingual(
  'Descubra seu endereço IP público, versão (IPv4 ou IPv6), provedor e região aproximada. Não armazenamos seu IP.',
  'Find out your public IP address, its version (IPv4 or IPv6), your provider and your approximate region. We don’t store your IP.',
  'Descubre tu dirección IP pública, su versión (IPv4 o IPv6), tu proveedor y tu región aproximada. No almacenamos tu IP.',
)

export const Route = createFileRoute('/meu-ip')({
  head: (context) => buildHead({ title, description, path: '/meu-ip' }, routeLanguage(context)),
  component: MyIpPage,
})
