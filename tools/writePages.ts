import { globSync, mkdirSync, writeFileSync } from 'node:fs'
import { dirname, join, posix } from 'node:path'
import { pathToFileURL } from 'node:url'
import { guideCards } from '#content/guides/guideCards.data.ts'
import { languages, localizePath } from '#shell/languages.ts'

/** Writes every page in every language as a file: `/faq` as `faq.html`, and `404.html` for missing pages. */
export async function writePages(buildFolder: string): Promise<void> {
  const { default: site } = await import(pathToFileURL(join(buildFolder, 'server/server.js')).href)
  // If a part of a page can't be rendered, the framework only logs the error and leaves that part out.
  let hasFailed = false
  const { error: log } = console
  console.error = (...details) => {
    hasFailed = true
    log(...details)
  }
  for (const path of languages.flatMap((lang) => pagePaths().map((path) => localizePath(path, lang)))) {
    const page: Response = await site.fetch(new Request(`http://localhost${path}`))
    // Writes a page even for a path that only redirects: the host redirects by itself, but plain file servers need a
    // page.
    const target = page.headers.get('location')
    if (!target && page.status !== (path.endsWith('/404') ? 404 : 200)) {
      throw new Error(`The page ${path} responded with status ${page.status}`)
    }
    const html = target ? pageLeadingTo(target) : await page.text()
    if (hasFailed) throw new Error(`A part of the page ${path} couldn't be rendered`)
    const file = join(buildFolder, 'client', path === '/' ? 'index.html' : `${path}.html`)
    mkdirSync(dirname(file), { recursive: true })
    writeFileSync(file, html)
  }
}

function pageLeadingTo(path: string): string {
  return `<!doctype html>
<meta charset="utf-8">
<title>ZorboTest</title>
<link rel="canonical" href="${path}">
<meta http-equiv="refresh" content="0; url=${path}">
<a href="${path}">ZorboTest</a>
`
}

/** Returns the paths of all pages, taken from the names of the route files. Each folder has its own 404 page. */
function pagePaths(): string[] {
  const files = globSync('**/[!_]*.tsx', { cwd: 'src/routes', exclude: ['**/$.tsx'] }).map(
    (file) => `/${file.replaceAll('\\', '/')}`,
  )
  const folders = new Set(files.map(posix.dirname))
  return [
    ...files
      .map((file) => file.replace(/(\/index)?\.tsx$/, '') || '/')
      .flatMap((path) =>
        path.includes('$slug') ? guideCards.map(({ slug }) => path.replace('$slug', slug)) : path,
      ),
    ...Array.from(folders, (folder) => posix.join(folder, '404')),
  ]
}
