/** Returns the colour of a particle. The colours take turns, by serial number. */
export function colourInTurn(colours: readonly string[], serial: number): string {
  return colours[serial % colours.length]!
}
