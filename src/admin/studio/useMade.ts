import { useState } from 'react'
import { randomUuid } from '#shell/uuid.ts'

interface Made {
  id: string
}

/** A list of things that operators made, of which one is edited. */
export function useMade<T extends Made>(
  list: readonly T[],
  write: (list: T[]) => void,
  { make, normalize }: { make: (id: string) => T; normalize: (raw: unknown) => T | null },
) {
  const [selectedId, select] = useState(list[0]?.id)
  const selected = list.find(({ id }) => id === selectedId)
  return {
    selected,
    select,
    add() {
      const made = make(`c_${randomUuid().replaceAll('-', '').slice(0, 16)}`)
      write([...list, made])
      select(made.id)
    },
    /** What the game could not read changes nothing. */
    change(members: Partial<T>) {
      const changed = selected && normalize({ ...selected, ...members })
      if (changed) write(list.map((made) => (made.id === changed.id ? changed : made)))
    },
    remove() {
      const others = list.filter((made) => made !== selected)
      write(others)
      select(others[0]?.id)
    },
  }
}
