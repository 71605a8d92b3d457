/** What came of the last press, in sight wherever a long list is scrolled to. Its parent must not be a grid. */
export function StatusLine({ text }: { text: string }) {
  return (
    <p
      role="status"
      className="sticky top-20 z-20 rounded-2xl border border-primary bg-card px-4 py-3 font-semibold shadow-soft empty:hidden"
    >
      {text}
    </p>
  )
}
