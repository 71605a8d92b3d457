import { createFileRoute } from '@tanstack/react-router'
import { AdminNewPasswordPage } from '#admin/access/AdminNewPasswordPage.tsx'
import { adminHead } from '#app/adminHead.ts'

export const Route = createFileRoute('/adm/nova-senha')({
  head: () =>
    adminHead(
      'Nova senha administrativa | ZorboTest',
      'Atualização segura da senha administrativa do ZorboTest.',
    ),
  component: AdminNewPasswordPage,
})
