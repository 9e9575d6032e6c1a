import type { Area } from '#shell/application'
import { MessageController } from './message-controller'

export const area: Area = {
  words: ['message'],
  journeys: [MessageController],
}
