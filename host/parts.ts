/** The host's three parts: small responses that need no data, the backend with its database, and the site's files. */
export type Part = 'api' | 'backend' | 'pages'

const partsByPath: [start: string, part: Part][] = [
  ['/rest/v1/', 'backend'],
  ['/auth/v1/', 'backend'],
  ['/_serverFn/', 'backend'],
  ['/~oauth/', 'backend'],
  ['/api/', 'api'],
  ['/cdn-cgi/', 'api'],
]

export function partOf(path: string): Part {
  return partsByPath.find(([start]) => path.startsWith(start))?.[1] ?? 'pages'
}
