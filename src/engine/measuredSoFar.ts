import { formatMetric } from '#shell/format.ts'
import { type Lang, trilingual } from '#shell/languages.ts'
import { TestProblem } from './testProblem.ts'

/** The measurements that a test had completed when it failed. */
export type Measured = Partial<Record<'ping' | 'download', number | null>>

export function addMeasurements(problem: TestProblem, { ping, download }: Measured): TestProblem {
  if (ping == null) return problem
  const { texts } = problem
  function figures(lang: Lang, downloadName: string) {
    const values = [`ping ${formatMetric(ping, 'ms', 0, lang)}`]
    if (download != null) values.push(`${downloadName} ${formatMetric(download, 'Mbps', undefined, lang)}`)
    // Keeps each number on the same line as its unit.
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
