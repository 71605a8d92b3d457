/*
 * Supplies the translated title and description of three institutional pages, stored under one key
 * per page. The keys do double duty: they select a page's texts here, and `InstitutionalPageId` is
 * derived from them, so this object decides which page ids exist. `pages.ts` spreads each entry
 * into the full page content and adds the sections, which is why the property names here must
 * match those of its `InstitutionalContent`.
 */
import { trilingual } from '#shell/languages.ts'

/**
 * Titles and descriptions of the institutional pages, for the HTML `<head>` and links. The page bodies are loaded
 * separately, with each page.
 */
export const institutionalHeads = {
  sobre: {
    title: trilingual('Sobre o ZorboTest', 'About ZorboTest', 'Acerca de ZorboTest'),
    description: trilingual(
      'Ferramentas para entender a sua internet, com medições reais, limites claros e um histórico que fica no seu navegador.',
      'Tools to understand your internet, with real measurements, clear limits and a history kept in your browser.',
      'Herramientas para entender tu internet, con mediciones reales, límites claros y un historial que queda en tu navegador.',
    ),
  },
  metodologia: {
    title: trilingual('Metodologia dos testes', 'Test methodology', 'Metodología de las pruebas'),
    description: trilingual(
      'Como o ZorboTest mede velocidade, ping HTTP, jitter e estabilidade, como calcula a pontuação e o que um navegador não consegue ver.',
      'How ZorboTest measures speed, HTTP ping, jitter and stability, how it computes its score and what a browser cannot see.',
      'Cómo mide ZorboTest la velocidad, el ping HTTP, el jitter y la estabilidad, cómo calcula la puntuación y qué no puede ver un navegador.',
    ),
  },
  contato: {
    title: trilingual('Contato', 'Contact', 'Contacto'),
    description: trilingual(
      'Fale com o ZorboTest sobre os testes de internet, correções nos guias, suporte e pedidos de privacidade.',
      'Contact ZorboTest about internet tests, corrections to the guides, support and privacy requests.',
      'Escribe a ZorboTest sobre las pruebas de internet, correcciones en las guías, soporte y solicitudes de privacidad.',
    ),
  },
}

/**
 * Follows the object's keys, so a page added above widens this union at once. The `Record` in
 * `pages.ts` then fails to compile until it has an entry for the new id.
 */
export type InstitutionalPageId = keyof typeof institutionalHeads
