/**
 * The result of the last action, which stays in view while a long list scrolls. The parent must be a flex column: in a
 * grid, the line would scroll away.
 */
export function StatusLine({ text }: { text: string }) {
  return (
    <p
      role="status"
      className="sticky top-20 z-20 self-start rounded-2xl border border-primary bg-card px-4 py-3 font-semibold shadow-soft empty:hidden"
    >
      {text}
    </p>
  )
}
