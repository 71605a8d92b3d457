/*
 * Mounts the hook and switches through the styles. `vcrt` must give false, because it has
 * scanlines but is smooth. Each change is awaited so that the re-render precedes the reading.
 */
import { expect, test } from 'vitest'
import { renderHook } from 'vitest-browser-react'
import { setFxMode } from './graphics.ts'
import { usePixelArtMode } from './usePixelArtMode.ts'

test('follows the graphic style', async () => {
  localStorage.clear()
  const { result, act } = await renderHook(usePixelArtMode)
  const seen = [result.current]
  for (const style of ['crt', 'vcrt', 'pixel', 'off'] as const) {
    await act(() => setFxMode(style))
    seen.push(result.current)
  }
  expect(seen).toEqual([false, true, false, true, false])
})
