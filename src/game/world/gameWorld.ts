import { WorldSim } from './sim/worldSim.ts'

/** One climb, as the game's screen plays it. */
export class GameWorld extends WorldSim {}
