import { createFileRoute, redirect } from '@tanstack/react-router'

export const Route = createFileRoute('/teste-velocidade')({
  beforeLoad: () => {
    throw redirect({ to: '/', search: true, statusCode: 301 })
  },
})
