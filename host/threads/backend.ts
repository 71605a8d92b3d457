import { workerData } from 'node:worker_threads'
import { type BackendOptions, openBackend } from '../backend/backend.ts'
import { handleInThread } from './handleInThread.ts'

export interface BackendSettings
  extends Pick<BackendOptions, 'data' | 'administrator' | 'trustProxy' | 'googleClient' | 'mail'> {
  siteUrl: string
}

const { siteUrl, ...options } = workerData as BackendSettings
const backend = await openBackend({ ...options, getSiteUrl: () => siteUrl })
await handleInThread({ ...backend, news: backend.newAdministrator })
