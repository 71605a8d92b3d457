/** Paths here are the router's, without a language prefix. */
export function isAdminPath(path: string): boolean {
  return path === '/adm' || path.startsWith('/adm/')
}

/** Pages that own the whole screen: the game and the panel. */
export function isBarePath(path: string): boolean {
  return path === '/jogo' || isAdminPath(path)
}
