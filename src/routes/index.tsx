import { createFileRoute } from '@tanstack/react-router'
import { homeHead } from '#app/homeHead.ts'
import { routeLanguage } from '#app/routerContext.ts'
import { HomePage } from '#speedtest/home/HomePage.tsx'

export const Route = createFileRoute('/')({
  head: (context) => homeHead(routeLanguage(context)),
  component: HomePage,
})
