/*
 * Ties the two opening words of login routes to their controller.
 */
import type { Area } from '#shell/application'
import { LoginController } from './login-controller'

export const area: Area = {
  words: ['login', 'showLogIn'],
  journeys: [LoginController],
}
