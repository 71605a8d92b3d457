import { holidayArt } from './holidayArt.ts'
import { addSets } from './loadedSets.ts'
import { zodiacArt } from './zodiacArt.ts'

addSets(zodiacArt)
addSets(holidayArt)
