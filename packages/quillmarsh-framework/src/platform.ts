/*
 * Tells Android and iPhone apart by the platform name that Device reports.
 */
import { Device } from './external'

export const isAndroid = (): boolean => Device.information().platform === 'Android'
export const isIPhone = (): boolean => Device.information().platform === 'iOS'
