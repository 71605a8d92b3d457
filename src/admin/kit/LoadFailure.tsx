/** Shown if nothing could be loaded and there is no cached copy. */
export function LoadFailure() {
  return (
    <p
      role="alert"
      className="rounded-2xl border border-rating-2 bg-card px-4 py-3 font-semibold text-rating-2"
    >
      Não foi possível carregar. Tente atualizar.
    </p>
  )
}
