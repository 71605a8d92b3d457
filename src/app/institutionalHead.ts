/*
 * Builds the head of an institutional page from its id, which selects the texts, the path and the
 * schema type alike.
 */
import { institutionalHeads } from '#content/institutional/heads.data.ts'
import { absoluteUrl, buildHead, jsonLd, type PageHead, siteName, withoutShareImage } from '#shell/heads.ts'
import { type Lang, localizePath } from '#shell/languages.ts'
import { contactEmail } from '#shell/settings.ts'

/**
 * Each key is also the page's path and its key in `institutionalHeads`: 'sobre' leads to '/sobre'
 * and 'AboutPage'.
 */
const schemaTypes = { sobre: 'AboutPage', metodologia: 'WebPage', contato: 'ContactPage' }

export function institutionalHead(id: keyof typeof schemaTypes, lang: Lang): PageHead {
  const { title, description } = institutionalHeads[id]
  const path = `/${id}`
  const head = withoutShareImage(buildHead({ title, description, path }, lang))
  // Only 'contato' gets a `mainEntity`. For the other ids the condition is `false`, and spreading
  // that adds no property.
  head.scripts.push(
    jsonLd({
      '@type': schemaTypes[id],
      name: title[lang],
      description: description[lang],
      url: absoluteUrl(localizePath(path, lang)),
      inLanguage: lang,
      ...(id === 'contato' && {
        mainEntity: { '@type': 'Organization', name: siteName, email: contactEmail, url: absoluteUrl('/') },
      }),
    }),
  )
  return head
}
