import { alegoria } from './holiday/alegoria.ts'
import { arraia } from './holiday/arraia.ts'
import { baker } from './holiday/baker.ts'
import { beach } from './holiday/beach.ts'
import { botanist } from './holiday/botanist.ts'
import { boxrocket } from './holiday/boxrocket.ts'
import { caipira } from './holiday/caipira.ts'
import { candy } from './holiday/candy.ts'
import { cart } from './holiday/cart.ts'
import { chocolatier } from './holiday/chocolatier.ts'
import { countdown } from './holiday/countdown.ts'
import { cupid } from './holiday/cupid.ts'
import { dealhunter } from './holiday/dealhunter.ts'
import { dragon } from './holiday/dragon.ts'
import { dryad } from './holiday/dryad.ts'
import { eagle } from './holiday/eagle.ts'
import { elf } from './holiday/elf.ts'
import { emcee } from './holiday/emcee.ts'
import { emperor } from './holiday/emperor.ts'
import { eskimo } from './holiday/eskimo.ts'
import { fireworks } from './holiday/fireworks.ts'
import { frevo } from './holiday/frevo.ts'
import { frost } from './holiday/frost.ts'
import { goldenegg } from './holiday/goldenegg.ts'
import { gratitude } from './holiday/gratitude.ts'
import { guard } from './holiday/guard.ts'
import { headless } from './holiday/headless.ts'
import { icecream } from './holiday/icecream.ts'
import { jubilee } from './holiday/jubilee.ts'
import { masquerade } from './holiday/masquerade.ts'
import { mestresala } from './holiday/mestresala.ts'
import { midnight } from './holiday/midnight.ts'
import { noivo } from './holiday/noivo.ts'
import { orchid } from './holiday/orchid.ts'
import { painter } from './holiday/painter.ts'
import { palm } from './holiday/palm.ts'
import { patriot } from './holiday/patriot.ts'
import { pilgrim } from './holiday/pilgrim.ts'
import { postman } from './holiday/postman.ts'
import { reindeer } from './holiday/reindeer.ts'
import { skater } from './holiday/skater.ts'
import { startree } from './holiday/startree.ts'
import { surf } from './holiday/surf.ts'
import { turkey } from './holiday/turkey.ts'
import { unclesam } from './holiday/unclesam.ts'
import { vampire } from './holiday/vampire.ts'
import { warlock } from './holiday/warlock.ts'
import { windup } from './holiday/windup.ts'
import type { SetArt } from './setArt.ts'

/** The art of every holiday set, by the set's id. */
export const holidayArt: ReadonlyMap<string, SetArt> = new Map(
  Object.entries({
    pilgrim,
    turkey,
    gratitude,
    dealhunter,
    cart,
    midnight,
    elf,
    reindeer,
    startree,
    beach,
    countdown,
    fireworks,
    surf,
    icecream,
    palm,
    frevo,
    mestresala,
    alegoria,
    painter,
    chocolatier,
    goldenegg,
    postman,
    cupid,
    masquerade,
    caipira,
    noivo,
    arraia,
    unclesam,
    patriot,
    eagle,
    skater,
    eskimo,
    frost,
    guard,
    dragon,
    emperor,
    botanist,
    orchid,
    dryad,
    vampire,
    warlock,
    headless,
    windup,
    candy,
    boxrocket,
    baker,
    emcee,
    jubilee,
  }),
)
