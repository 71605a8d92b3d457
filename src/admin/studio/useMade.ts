import { useState } from 'react'
import { newMadeId } from '#game/model/custom/madeIds.ts'

interface Made {
  id: string
}

/** Edits a list of things that operators have created, one of which is selected. */
export function useMade<T extends Made>(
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
      const made = make(newMadeId())
      edit((held) => [...held, made])
      select(made.id)
    },
    /** Changes the selected entry, unless the game would reject the result. */
    change(members: Partial<T>) {
      edit((held) =>
        held.map((made) => (made.id === selectedId && normalize({ ...made, ...members })) || made),
      )
    },
    remove() {
      edit((held) => held.filter(({ id }) => id !== selectedId))
      select(list.find(({ id }) => id !== selectedId)?.id)
    },
  }
}
