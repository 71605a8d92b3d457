import { trilingual } from '#shell/languages.ts'

/** Texts shared by all guide pages. */
export const guidePageTexts = {
  breadcrumb: trilingual('Trilha', 'Breadcrumb', 'Ruta'),
  authorship: trilingual(
    'Autoria e revisão editorial: ZorboTest',
    'Institutional authorship and editorial review: ZorboTest',
    'Autoría institucional y revisión editorial: ZorboTest',
  ),
  oneSource: trilingual(
    'fonte técnica ou oficial',
    'technical or official source',
    'fuente técnica u oficial',
  ),
  sourceCount: trilingual(
    'fontes técnicas ou oficiais',
    'technical or official sources',
    'fuentes técnicas u oficiales',
  ),
  editorialNote: trilingual(
    'Conteúdo institucional baseado na metodologia real das ferramentas e nas fontes listadas abaixo. Exemplos numéricos são identificados como ilustrativos; correções podem ser sugeridas pelo contato oficial.',
    "Institutional content based on the tools' actual methodology and the sources listed below. Numerical examples are identified as illustrative; corrections can be suggested through our official contact.",
    'Contenido institucional basado en la metodología real de las herramientas y en las fuentes indicadas abajo. Los ejemplos numéricos se identifican como ilustrativos; las correcciones pueden sugerirse por el contacto oficial.',
  ),
  principles: trilingual(
    'Conheça os princípios do ZorboTest',
    "Read ZorboTest's principles",
    'Conoce los principios de ZorboTest',
  ),
  contents: trilingual('Neste guia', 'In this guide', 'En esta guía'),
  sources: trilingual('Fontes e metodologia', 'Sources and methodology', 'Fuentes y metodología'),
  sourcesNote: trilingual(
    'As fontes sustentam definições e recomendações dos serviços. Os exemplos numéricos são ilustrativos, não resultados de usuários. As fórmulas e os limites do ZorboTest estão na nossa metodologia.',
    'Sources support definitions and service recommendations. Numerical examples are illustrative, not user results. ZorboTest formulas and limitations are documented in our methodology.',
    'Las fuentes respaldan definiciones y recomendaciones de servicios. Los ejemplos numéricos son ilustrativos, no resultados de usuarios. Las fórmulas y límites de ZorboTest están en nuestra metodología.',
  ),
  methodology: trilingual(
    'Como o ZorboTest mede sua conexão',
    'How ZorboTest measures your connection',
    'Cómo mide ZorboTest tu conexión',
  ),
  correction: trilingual('Sugerir uma correção', 'Suggest a correction', 'Sugerir una corrección'),
  practice: trilingual('Coloque em prática', 'Put it into practice', 'Ponlo en práctica'),
  related: trilingual('Leia também', 'Read also', 'Lee también'),
}
