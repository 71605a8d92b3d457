/** Returns whether a path belongs to the panel. Takes the router's path, without a language prefix. */
export function isAdminPath(path: string): boolean {
  return path === '/adm' || path.startsWith('/adm/')
}

/** Returns whether a page fills the whole screen, without the site's header and footer: the game and the panel. */
export function isFullScreenPath(path: string): boolean {
  return path === '/jogo' || isAdminPath(path)
}
