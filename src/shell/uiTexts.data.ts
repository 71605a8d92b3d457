/*
 * Holds shared interface texts in Portuguese, English and Spanish, in one object that is built
 * when the module loads. The position of a text in the `trilingual` call decides its language, so
 * new entries must keep that order. The object is flat: a dot in a key such as `nav.test` is part
 * of the name, and the entry is read as `uiTexts['nav.test']`.
 */
import { trilingual } from './languages.ts'

/** Interface texts that several screens share. */
export const uiTexts = {
  'nav.test': trilingual('Testar', 'Test', 'Probar'),
  'nav.tools': trilingual('Ferramentas', 'Tools', 'Herramientas'),
  'nav.guides': trilingual('Guias', 'Guides', 'Guías'),
  'nav.ip': trilingual('Meu IP', 'My IP', 'Mi IP'),
  slogan: trilingual('Entenda a sua internet.', 'Understand your internet.', 'Entiende tu internet.'),
  start: trilingual('INICIAR TESTE', 'START TEST', 'INICIAR PRUEBA'),
  free: trilingual(
    'Gratuito • Sem cadastro • Resultado em segundos',
    'Free • No sign-up • Results in seconds',
    'Gratis • Sin registro • Resultado en segundos',
  ),
  cancelled: trilingual(
    'Teste cancelado. Nenhum resultado foi salvo.',
    'Test cancelled. No result was saved.',
    'Prueba cancelada. No se guardó ningún resultado.',
  ),
  's.preparing': trilingual('Preparando teste', 'Preparing test', 'Preparando prueba'),
  's.server': trilingual('Encontrando servidor', 'Finding server', 'Buscando servidor'),
  's.latency': trilingual('Medindo latência', 'Measuring latency', 'Midiendo latencia'),
  's.download': trilingual('Testando download', 'Testing download', 'Probando descarga'),
  's.upload': trilingual('Testando upload', 'Testing upload', 'Probando subida'),
  's.analyzing': trilingual('Analisando estabilidade', 'Analyzing stability', 'Analizando estabilidad'),
  wait: trilingual('Aguarde alguns segundos', 'Please wait a few seconds', 'Espera unos segundos'),
  cancel: trilingual('Cancelar', 'Cancel', 'Cancelar'),
  'f.tests': trilingual('Testes', 'Tests', 'Pruebas'),
  'f.about': trilingual('Institucional', 'Company', 'Institucional'),
  'cookie.text': trilingual(
    'Usamos armazenamento necessário para o site funcionar. Com sua permissão, também usamos cookies de analytics e publicidade.',
    'We use essential storage for the site to work. With your permission, we also use analytics and advertising cookies.',
    'Usamos almacenamiento necesario para que el sitio funcione. Con tu permiso, también usamos cookies de analítica y publicidad.',
  ),
  'cookie.more': trilingual(
    'Leia nossa política de cookies',
    'Read our cookie policy',
    'Lee nuestra política de cookies',
  ),
  'cookie.all': trilingual('Aceitar todos', 'Accept all', 'Aceptar todo'),
  'cookie.analytics': trilingual('Só analytics', 'Analytics only', 'Solo analítica'),
  'cookie.needed': trilingual('Só necessários', 'Essential only', 'Solo necesarias'),
  lang: trilingual('Idioma', 'Language', 'Idioma'),
}

/**
 * Follows the object by itself: a new entry extends this union, and code that still uses a removed
 * or renamed key no longer compiles. This depends on `uiTexts` having no type annotation. With
 * `Record<string, …>`, the keys would widen to `string`, and misspelt ones would pass.
 */
export type UiTextKey = keyof typeof uiTexts
