import { isVisitorId } from '#shell/crmSchema.ts'
import { localStore } from '#shell/storage.ts'
import { randomUuid } from '#shell/uuid.ts'

const visitorKey = 'zq:vid'

/** A random id of this browser, shared by site events and CRM events. */
export function getVisitorId(): string {
  const known = localStore.read(visitorKey)
  if (known) return known
  const id = randomUuid()
  return localStore.write(visitorKey, id) ? id : 'anonymous-x'
}

/** The visitor id in the form the CRM accepts: anything that is no UUID is replaced. */
export function getVisitorUuid(): string {
  if (!isVisitorId(localStore.read(visitorKey))) localStore.remove(visitorKey)
  return getVisitorId()
}
