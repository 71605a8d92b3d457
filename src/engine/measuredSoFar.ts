import { formatMetric } from '#shell/format.ts'
import { type Lang, trilingual } from '#shell/languages.ts'
import { TestProblem } from './testProblem.ts'

/** What was measured whole before a test broke off. */
export type Measured = Partial<Record<'ping' | 'download', number | null>>

/** The same problem, told with it. */
export function withMeasured(problem: TestProblem, { ping, download }: Measured): TestProblem {
  if (ping == null) return problem
  const { texts } = problem
  function figures(lang: Lang, downloadName: string) {
    const values = [`ping ${formatMetric(ping, 'ms', 0, lang)}`]
    if (download != null) values.push(`${downloadName} ${formatMetric(download, 'Mbps', undefined, lang)}`)
    // No line ends between a figure and its unit.
    return values.join(', ').replace(/(\d) /g, '$1\u00a0')
  }
  return new TestProblem(
    trilingual(
      `${texts.pt} Antes disso medimos: ${figures('pt', 'download')}.`,
      `${texts.en} Measured before that: ${figures('en', 'download')}.`,
      `${texts.es} Antes de eso medimos: ${figures('es', 'descarga')}.`,
    ),
  )
}
