import { expect, test } from 'vitest'
import { isNameAllowed, tidyName } from './rankingNames.ts'

test.each(['Vini Gabriel', 'Kkkkk', 'Cassandra', 'Ana Lúcia', 'Tucupi', '李雷', '🐰', 'Zorbo 10'])(
  '%s may play',
  (name) => {
    expect(isNameAllowed(tidyName(name))).toBe(true)
  },
)

test.each(['', ' !? ', 'ADMIN', 'Adm1n', 'fuuuuck', 'Filho da Puta', 'p.u.t.a', 'Búceta'])(
  '%j may not',
  (name) => {
    expect(isNameAllowed(tidyName(name))).toBe(false)
  },
)
