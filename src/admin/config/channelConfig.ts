import { currentOperator } from '#admin/access/adminRole.ts'
import { adminCacheOwner, readAdminCache, writeAdminCache } from '#admin/cache/adminCache.ts'
import { cachedFetch, refetch } from '#admin/cache/cachedFetch.ts'
import { waitUntilVisible } from '#admin/kit/waitUntilVisible.ts'
import type { LiveConfig } from '#game/model/live/state.ts'
import { CHANNELS, configKey } from '#shell/channel.ts'
import { waitForOtherTabsWrites } from '#shell/storage.ts'
import { type ConfigRow, type ConfigTable, configTable } from './configTable.ts'
import { type Changes, type ConfirmRestore, type SaveResult, saveChanges } from './saveChanges.ts'

const webKey = configKey('web')
/** A large configuration takes minutes on a slow line. On a dead one, the request ends by itself. */
const limitMs = Number.POSITIVE_INFINITY

/**
 * Resolves with the rows of this channel and the web channel, or null if they are neither available from the network
 * nor cached. `mustBeNewest` bypasses the cache.
 */
export async function loadChannelConfig(key: string, mustBeNewest = false): Promise<ConfigRow[] | null> {
  const read = () => configTable.read(key)
  try {
    const { data } = mustBeNewest
      ? await refetch(`config:${key}`, read, { limitMs })
      : await cachedFetch(`config:${key}`, read, { freshFirst: true, limitMs })
    return data
  } catch {
    return null
  }
}

/** Publishes the changes, and updates the panel's cached copies. */
export async function saveChannelConfig(key: string, changes: Changes): Promise<SaveResult> {
  const operator = currentOperator()
  const table: ConfigTable = {
    ...configTable,
    // Another operator may have signed in since the save began. Nothing is published in their name.
    async write(...row) {
      await waitForOtherTabsWrites()
      if (currentOperator() !== operator) return { message: 'Somebody else is signed in' }
      return configTable.write(...row)
    },
  }
  const result = await saveChanges(table, key, changes, confirmRestore)
  if (typeof result === 'object') await updateCachedCopies(key, result)
  return result
}

const confirmRestore: ConfirmRestore = async (elements) => {
  await waitUntilVisible()
  return confirm(
    `Enquanto você editava, outra pessoa excluiu: ${elements.map(({ name }) => name).join(', ')}. Publicar de novo, com o seu desenho? Se cancelar, fica excluído.`,
  )
}

/**
 * Updates the cached copies after a channel's row was changed outside the editors, for example by restoring a backup.
 */
export async function refreshCachedChannel(key: string): Promise<void> {
  const rows = await configTable.read(key).catch(() => [])
  const channelRow = rows.find((row) => row.key === key)
  if (channelRow) await updateCachedCopies(key, channelRow.data)
}

/** Updates every cached copy that contains this row, so that no editor starts from an outdated version. */
async function updateCachedCopies(key: string, data: LiveConfig | null): Promise<void> {
  const owner = adminCacheOwner()
  for (const cacheKey of CHANNELS.map((channel) => `config:${configKey(channel)}`)) {
    const copy = await readAdminCache(cacheKey)
    if (!copy || !containsRow(cacheKey, key)) continue
    const others = (copy.data as ConfigRow[]).filter((row) => row.key !== key)
    await writeAdminCache(cacheKey, [...others, { key, data }], copy.at, owner)
  }
}

function containsRow(cacheKey: string, key: string): boolean {
  return key === webKey || cacheKey === `config:${key}`
}
