import { createFileRoute } from '@tanstack/react-router'
import { AdminLoginPage } from '#admin/access/AdminLoginPage.tsx'
import { adminHead } from '#app/adminHead.ts'

export const Route = createFileRoute('/adm/entrar')({
  head: () => adminHead('Acesso administrativo | ZorboTest', 'Acesso privado à administração do ZorboTest.'),
  component: AdminLoginPage,
})
