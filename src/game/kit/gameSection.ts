/** Where dialogs belong that the game opens: its section, so that full screen and its effects reach them. */
export function gameSection(from?: Element | null): HTMLElement {
  return (
    from?.closest<HTMLElement>('.zorbo-game') ??
    document.querySelector<HTMLElement>('.zorbo-game') ??
    document.body
  )
}
