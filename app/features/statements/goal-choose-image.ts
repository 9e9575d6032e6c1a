/*
 * Lets the member leaf through the goal pictures and fires the id of the one settled on. The
 * carousel's position is bound to imageReference, an index into savingsGoalImages, while the save
 * event carries the picture's own id. The chosen getter translates the one into the other, so the
 * analytics report and the save go by the same picture.
 */
import { Reports } from '#analytics/reports'
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { Actions } from '#ccl/component/layout/actions'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { Carousel } from '#ccl/component/navigation/carousel'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { list, number } from '#screen/fields'
import { html } from '#screen/markup'
import { savingsGoalImages } from '../shared/savings-goal-images'
import { type GoalPicture, pathOf } from './goal-pictures'

class SavingsGoalChooseImageViewModel extends model({
  savingsGoalImageDataSet: list<GoalPicture>(savingsGoalImages),
  /** The place of the picture in the middle. */
  imageReference: number(0),
}) {}

class SavingsGoalChooseImageViewController extends ViewController<
  SavingsGoalChooseImageViewModel,
  { save: [id: number] }
> {
  private get chosen(): GoalPicture {
    // A null position falls back to the first picture. Otherwise the index must lie within the
    // list: placeOf gives -1 for an unknown id, and reading the id or altText of the missing entry
    // would throw.
    return savingsGoalImages[this.viewModel.values.imageReference ?? 0]!
  }

  reportPicture(): void {
    Reports.trackActionWithCarousel({ text: 'choose a picture', image: this.chosen.altText })
  }

  /**
   * Fires the id and not the place, because pictureOf later finds a goal's picture by its id.
   */
  save(): void {
    this.fire('save', this.chosen.id)
  }
}

/** The second step: a picture that keeps the goal in mind. */
export const SavingsGoalChooseImage = screen({
  name: 'Quillmarsh.view.Accounts.SavingsGoal.SavingsGoalChooseImage',
  base: AutoScrollContainer,
  model: SavingsGoalChooseImageViewModel,
  controller: SavingsGoalChooseImageViewController,
  alwaysMaxHeight: true,
  titlebar: {
    title: 'Create your savings goal',
    leftBtn: 'back',
    leftBtnScreenReaderText: 'return to savings goal details screen',
    rightBtn: 'backorcancel',
  },
  items: () => [
    Page.create({
      items: [
        Html.create({ tag: 'h2', html: 'Choose a picture' }),
        Carousel.create({
          arrows: 'image',
          pageTpl: (picture: GoalPicture) =>
            html`<img class="goal-picture goal-picture-page" src="${pathOf(picture)}" alt="${picture.altText}">`,
          binder: { position: '{imageReference}', pages: '{savingsGoalImageDataSet}' },
          vcListeners: { change: 'reportPicture' },
        }),
        Actions.create({
          items: () => [PrimaryButton.create({ titleText: 'Done', handler: 'save' })],
        }),
      ],
    }),
  ],
})
