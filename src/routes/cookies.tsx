import { createFileRoute } from '@tanstack/react-router'
import { routeLanguage } from '#app/routerContext.ts'
import { CookiePolicyPage } from '#content/CookiePolicyPage.tsx'
import { buildHead } from '#shell/heads.ts'
import { trilingual } from '#shell/languages.ts'

const title = trilingual('Política de cookies', 'Cookie policy', 'Política de cookies')
const description = trilingual(
  'Quais cookies e armazenamentos o ZorboTest usa e como alterar suas preferências.',
  'Which cookies and storage ZorboTest uses and how to change your preferences.',
  'Qué cookies y almacenamientos usa ZorboTest y cómo cambiar tus preferencias.',
)

export const Route = createFileRoute('/cookies')({
  head: (context) => buildHead({ title, description, path: '/cookies' }, routeLanguage(context)),
  component: CookiePolicyPage,
})
