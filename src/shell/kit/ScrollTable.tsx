import { useI18n } from '#shell/i18n.tsx'
import { trilingual } from '#shell/languages.ts'

const swipeHint = trilingual(
  'Deslize a tabela para ver todas as colunas →',
  'Swipe the table to see every column →',
  'Desliza la tabla para ver todas las columnas →',
)

/** A text-only table that scrolls horizontally on narrow screens, without moving the rest of the page. */
export function ScrollTable({
  name,
  headers,
  rows,
}: {
  name: string
  headers: readonly string[]
  rows: readonly (readonly string[])[]
}) {
  const { tr } = useI18n()
  return (
    <>
      <p className="mt-4 text-sm text-muted sm:hidden">{tr(swipeHint)}</p>
      <section
        aria-label={name}
        // biome-ignore lint/a11y/noNoninteractiveTabindex: a region that scrolls must be reachable by keyboard
        tabIndex={0}
        className="mt-4 overflow-x-auto rounded-2xl border"
      >
        <table className="w-full min-w-[38rem] text-left">
          <thead className="bg-soft">
            <tr>
              {headers.map((header) => (
                <th key={header} scope="col" className="px-4 py-3 font-semibold">
                  {header}
                </th>
              ))}
            </tr>
          </thead>
          <tbody className="divide-y">
            {rows.map(([heading, ...cells]) => (
              <tr key={heading}>
                <th scope="row" className={`px-4 py-3 font-semibold ${getNowrapClass(heading!)}`}>
                  {heading}
                </th>
                {cells.map((cell, index) => (
                  <td
                    key={headers[index + 1]}
                    className={`px-4 py-3 text-muted tabular-nums ${getNowrapClass(cell)}`}
                  >
                    {cell}
                  </td>
                ))}
              </tr>
            ))}
          </tbody>
        </table>
      </section>
    </>
  )
}

/** Keeps short texts on one line, so that a number and its unit stay together. */
const getNowrapClass = (text: string) => (text.length < 16 ? 'whitespace-nowrap' : '')
