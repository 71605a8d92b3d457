import * as holidays from './holidays.ts'
import { addSets } from './loadedSets.ts'
import * as signs from './signs.ts'

addSets({ ...holidays, ...signs })
