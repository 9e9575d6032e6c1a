import { Journey } from '#shell/journey'

/** The phone asks by this route whether there is help at all: where there isn't, the member is told. */
export class AvailabilityController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.HelpController'
  override readonly feature = 'Help'

  override routes() {
    return { help: () => {} }
  }
}
