import { expect, test } from 'vitest'
import { languageFromPath, localizePath, stripLanguagePrefix } from './languages.ts'

test.each([
  ['/', 'pt', '/', '/', '/en'],
  ['/en', 'en', '/', '/', '/en'],
  ['/en/', 'en', '/', '/', '/en'],
  ['/english', 'pt', '/english', '/english', '/en/english'],
  ['/EN/faq', 'pt', '/EN/faq', '/EN/faq', '/en/EN/faq'],
  ['/enviar', 'pt', '/enviar', '/enviar', '/en/enviar'],
  ['/es/guias/wifi', 'es', '/guias/wifi', '/guias/wifi', '/en/guias/wifi'],
])('%s has the language %s and the plain path %s', (path, lang, stripped, inPortuguese, inEnglish) => {
  expect(languageFromPath(path)).toBe(lang)
  expect(stripLanguagePrefix(path)).toBe(stripped)
  expect(localizePath(path, 'pt')).toBe(inPortuguese)
  expect(localizePath(path, 'en')).toBe(inEnglish)
})
