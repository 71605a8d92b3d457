import { openPages } from '../pages.ts'
import { answerFromThread } from './answerFromThread.ts'

answerFromThread({ answer: await openPages() })
