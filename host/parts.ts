/** The host's three parts: small answers that need nothing, the backend with its data, and pages with their files. */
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
