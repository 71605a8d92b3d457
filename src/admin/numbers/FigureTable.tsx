/**
 * A table of figures whose first column names the rows. If it is too wide, it can be scrolled, even with the keyboard.
 */
export function FigureTable({
  label,
  columns,
  rows,
}: {
  label: string
  columns: readonly string[]
  rows: readonly (readonly string[])[]
}) {
  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: only focused elements can be scrolled with the keyboard
    <section aria-label={label} tabIndex={0} className="overflow-x-auto rounded-2xl border">
      <table className="w-full text-sm tabular-nums">
        <thead>
          <tr className="border-b text-end text-muted">
            {columns.map((column) => (
              <th key={column} scope="col" className="px-4 py-2.5 text-end font-semibold first:text-start">
                {column}
              </th>
            ))}
          </tr>
        </thead>
        <tbody>
          {rows.map(([label, ...cells]) => (
            <tr key={label} className="border-b last:border-0">
              <th scope="row" className="px-4 py-2.5 text-start font-medium">
                {label}
              </th>
              {cells.map((cell, column) => (
                <td key={column} className="px-4 py-2.5 text-end whitespace-nowrap">
                  {cell}
                </td>
              ))}
            </tr>
          ))}
        </tbody>
      </table>
    </section>
  )
}
