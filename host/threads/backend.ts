import { workerData } from 'node:worker_threads'
import { type BackendOptions, openBackend } from '../backend/backend.ts'
import { answerFromThread } from './answerFromThread.ts'

export interface BackendSettings extends Pick<BackendOptions, 'data' | 'administrator' | 'trustProxy'> {
  siteUrl: string
}

const { siteUrl, ...options } = workerData as BackendSettings
const { answer, newAdministrator, close } = await openBackend({ ...options, siteAddress: () => siteUrl })
answerFromThread({ answer, news: newAdministrator, close })
