import { useState } from 'react'
import { newCustomEntryId } from '#game/model/custom/customEntryIds.ts'

interface Creation {
  id: string
}

/** Manages a list of operators' creations, one of which is selected. */
export function useCreations<T extends Creation>(
  list: readonly T[],
  edit: (change: (list: readonly T[]) => T[]) => void,
  { make, normalize }: { make: (id: string) => T; normalize: (raw: unknown) => T | null },
) {
  const [selectedId, select] = useState(list[0]?.id)
  const selected = list.find(({ id }) => id === selectedId)
  return {
    selected,
    select,
    add() {
      const creation = make(newCustomEntryId())
      edit((latest) => [...latest, creation])
      select(creation.id)
    },
    /** Changes the selected entry, unless the game would reject the result. */
    change(changes: Partial<T>) {
      edit((latest) =>
        latest.map(
          (creation) => (creation.id === selectedId && normalize({ ...creation, ...changes })) || creation,
        ),
      )
    },
    remove() {
      edit((latest) => latest.filter(({ id }) => id !== selectedId))
      select(list.find(({ id }) => id !== selectedId)?.id)
    },
  }
}
