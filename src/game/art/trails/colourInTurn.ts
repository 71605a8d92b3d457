/** The colour of a particle, whose serial number runs through the list again and again. */
export function colourInTurn(colours: readonly string[], serial: number): string {
  return colours[serial % colours.length]!
}
