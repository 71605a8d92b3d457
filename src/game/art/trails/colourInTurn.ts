/** Returns the colour of a particle. Serial numbers run through the list again and again. */
export function colourInTurn(colours: readonly string[], serial: number): string {
  return colours[serial % colours.length]!
}
