import { createFileRoute } from '@tanstack/react-router'

/** Leads on to another page before anything is shown. */
export const Route = createFileRoute('/teste-velocidade')({})
