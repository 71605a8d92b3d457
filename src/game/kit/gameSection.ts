/** Returns the game's section. Its dialogs open inside it, so that full screen and screen effects include them. */
export function gameSection(from?: Element | null): HTMLElement {
  return (
    from?.closest<HTMLElement>('.zorbo-game') ??
    document.querySelector<HTMLElement>('.zorbo-game') ??
    document.body
  )
}
