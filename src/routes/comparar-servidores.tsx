import { createFileRoute, redirect } from '@tanstack/react-router'

export const Route = createFileRoute('/comparar-servidores')({
  beforeLoad: () => {
    throw redirect({ to: '/servidores', search: true, statusCode: 301 })
  },
})
