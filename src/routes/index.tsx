import { createFileRoute, redirect } from '@tanstack/react-router'
import { homeHead } from '#app/homeHead.ts'
import { routeLanguage } from '#app/routerContext.ts'
import { visitedHost } from '#app/visitedHost.ts'
import { adminHost } from '#shell/settings.ts'
import { HomePage } from '#speedtest/home/HomePage.tsx'

export const Route = createFileRoute('/')({
  beforeLoad: () => {
    if (visitedHost() === adminHost) throw redirect({ href: '/adm', statusCode: 302 })
  },
  head: (context) => homeHead(routeLanguage(context)),
  component: HomePage,
})
