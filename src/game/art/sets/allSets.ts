/*
 * Merges the holiday and sign exports and registers them on import.
 */
import * as holidays from './holidays.ts'
import { setLoadedSets } from './loadedSets.ts'
import * as signs from './signs.ts'

setLoadedSets({ ...holidays, ...signs })
