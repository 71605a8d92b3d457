/** The panel has no screens yet; this page keeps its address. */
export function AdminPanel() {
  return (
    <div className="mx-auto max-w-sm px-5 py-24 text-center">
      <h1 className="text-2xl">Administração</h1>
      <p className="mt-2 text-muted">O painel ainda não está disponível.</p>
    </div>
  )
}
