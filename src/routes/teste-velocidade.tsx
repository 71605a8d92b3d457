import { createFileRoute, redirect } from '@tanstack/react-router'

export const Route = createFileRoute('/teste-velocidade')({
  beforeLoad: () => {
    throw redirect({ to: '/', statusCode: 301 })
  },
})
