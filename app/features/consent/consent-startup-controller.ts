import { codeOf, type Failure } from '#framework/requests/failure'
import { BaseStartupController } from '#shell/base-startup-controller'
import { noteIfPaid } from './consent-journey'

/** The stages before a consent. Where they can't go on, the member can in the browser. */
export class ConsentStartupController extends BaseStartupController {
  override showErrorPage(detail?: string | null): void {
    this.stopAt('CM102', detail)
  }

  override onFailure(error: unknown): void | Promise<void> {
    noteIfPaid(error)
    if (codeOf(error) !== 'CM166') throw error
    this.showLock(error as Failure)
  }
}
