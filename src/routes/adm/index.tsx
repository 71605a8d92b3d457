import { createFileRoute } from '@tanstack/react-router'
import { AdminPanel } from '#admin/access/AdminPanel.tsx'
import { adminHead } from '#app/adminHead.ts'

export const Route = createFileRoute('/adm/')({
  head: () =>
    adminHead(
      'CRM e administração | ZorboTest',
      'Painel privado de métricas, jogadores e operações do ZorboTest e Zorbo Climb.',
    ),
  component: AdminPanel,
})
