/** Returns a particle's colour. Particles use the colours in turn, by serial number. */
export function colourInTurn(colours: readonly string[], serial: number): string {
  return colours[serial % colours.length]!
}
