import { pagesOfTour, tourNamed } from '#rules/tour'
import { Journey } from '#shell/journey'
import { Tour } from './tour'

/** Leads members through what they can do here: through everything, or through what is new. */
export class TourController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Communication.TourController'
  override readonly showViewsInSubContainer = 'ifChild'
  /** It is offered to whoever has just made a phone theirs, too, and their session is over by then. */
  override readonly needsLogin = false

  override routes() {
    return { 'tour/:tourType': this.showTour }
  }

  private showTour(tourType: string): void {
    const content = tourNamed(tourType)
    if (content) this.show(Tour, { tourDataSet: pagesOfTour(content.pageList), tourTitle: content.title })
  }
}
