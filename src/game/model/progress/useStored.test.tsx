/*
 * Renders `useStored` in a browser and changes storage underneath it, to check both halves of its
 * contract: the object stays the same while nothing changes, and is read anew after an event.
 */
import { useEffect, useState } from 'react'
import { expect, test } from 'vitest'
import { renderHook } from 'vitest-browser-react'
import { getFxLevels, screenFxEvent, setFxLevels } from '#game/model/settings/graphics.ts'
import { useStored } from './useStored.ts'
import { addCoins, getWardrobe } from './wardrobe.ts'

test('returns the same object until progress changes', async () => {
  const { result, act } = await renderHook(() => {
    const wardrobe = useStored(getWardrobe)
    const [changes, setChanges] = useState(0)
    // If `useStored` returned a new object on every render, this effect would run forever.
    // biome-ignore lint/correctness/useExhaustiveDependencies: it counts the objects
    useEffect(() => setChanges((count) => count + 1), [wardrobe])
    return { coins: wardrobe.coins, changes }
  })
  // The effect's own state change renders the hook again, but with the same wardrobe, so the count
  // stops at 1.
  expect(result.current).toEqual({ coins: 0, changes: 1 })
  await act(() => addCoins(5))
  expect(result.current).toEqual({ coins: 5, changes: 2 })
  // Browsers send `storage` events only to other documents, so this one has to be sent by hand.
  await act(() => {
    localStorage.clear()
    window.dispatchEvent(new Event('storage'))
  })
  expect(result.current).toEqual({ coins: 0, changes: 3 })
})

test('follows other stored values through their events', async () => {
  const { result, act } = await renderHook(() => useStored(getFxLevels, screenFxEvent))
  await act(() => setFxLevels({ crt: 30, prisma: 40 }))
  expect(result.current).toEqual({ crt: 30, prisma: 40 })
})
