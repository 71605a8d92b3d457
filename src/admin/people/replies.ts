import { useState } from 'react'
import { adminCacheOwner } from '#admin/cache/adminCache.ts'
import type { UnsavedWork } from '#shell/leaveQuestion.ts'
import { localStore } from '#shell/storage.ts'

const replyKey = 'zorbo.adm.reply:'

/** Unsent replies, by ticket id. */
type Replies = ReadonlyMap<string, string>

/**
 * Returns the operator's unsent replies, and a function that changes one. They stay on the device until they are sent
 * or the operator signs out.
 */
export function useReplies(): [Replies, (ticket: string, text: string) => void] {
  const [replies, setReplies] = useState(readReplies)
  // Stays the same, because another operator may have signed in when the response to a reply arrives.
  const [prefix] = useState(operatorPrefix)
  function write(ticket: string, text: string) {
    if (text) localStore.write(prefix + ticket, text)
    else localStore.remove(prefix + ticket)
    setReplies((before) => new Map(before).set(ticket, text))
  }
  return [replies, write]
}

export const unsentReplies: UnsavedWork = {
  exists: () => [...readReplies().values()].some((text) => text.trim()),
  forget() {
    for (const ticket of readReplies().keys()) localStore.remove(operatorPrefix() + ticket)
  },
  isStored: true,
}

function readReplies(): Replies {
  const start = operatorPrefix()
  const keys = localStore.keys()?.filter((key) => key.startsWith(start)) ?? []
  return new Map(keys.map((key) => [key.slice(start.length), localStore.read(key) ?? '']))
}

function operatorPrefix(): string {
  return `${replyKey}${adminCacheOwner()}:`
}
