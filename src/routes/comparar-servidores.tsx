import { createFileRoute } from '@tanstack/react-router'

/** An old URL. The root route redirects it before anything is shown. */
export const Route = createFileRoute('/comparar-servidores')({})
