import { isVisitorId } from '#shell/crmSchema.ts'
import { localStore } from '#shell/storage.ts'
import { randomUuid } from '#shell/uuid.ts'

const visitorKey = 'zq:vid'

/** Returns this browser's random id, shared by site events and CRM events. */
export function getVisitorId(): string {
  const known = localStore.read(visitorKey)
  if (known) return known
  const id = randomUuid()
  return localStore.write(visitorKey, id) ? id : 'anonymous-x'
}

/** Returns the visitor id for the CRM, which accepts only UUIDs. An id in another form is replaced first. */
export function getVisitorUuid(): string {
  if (!isVisitorId(localStore.read(visitorKey))) localStore.remove(visitorKey)
  return getVisitorId()
}
