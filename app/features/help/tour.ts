/*
 * Shows the application's tour as a carousel whose pages come from the view model. Each page is
 * drawn by a template that picks the pictures for the platform and lets the browser choose among
 * their sizes. When the carousel changes, the controller looks up the page at the new position and
 * reports its title, without the greeting, and its picture's description.
 */
import { Reports } from '#analytics/reports'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { Carousel } from '#ccl/component/navigation/carousel'
import { isAndroid } from '#framework/platform'
import { screen, TabIndex } from '#framework/screen'
import { session } from '#framework/session'
import { ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import type { TourPage } from '#rules/tour-pages'
import { list, text } from '#screen/fields'
import { html } from '#screen/markup'
import './tour.css'

/**
 * Ends in a slash because file names are appended to it as they are.
 */
const PICTURES = 'resources/images/tour/'

/** From these widths on, in pixels, a larger picture is worth its size. */
const widths = { large: 960, medium: 600 } as const

/**
 * On Android a page may bring pictures of its own; one without them falls back to the default set.
 * The small picture is the one that has to exist, as it goes into the img element.
 */
function drawPage({ title, caption, altText, image }: TourPage) {
  const picture = (isAndroid() && image.android) || image.defaultOS
  // The larger size must come first, since the browser takes the first source whose condition
  // holds. At 1000 pixels both 960 and 600 are met, and the medium picture would win if it stood
  // first. Sizes that a page lacks are left out.
  const larger = (['large', 'medium'] as const).filter((size) => picture[size])
  return html`
    <div class="tour-item">
      <h2>${title}</h2>
      <p>${caption}</p>
      <picture>
        ${larger.map(
          (size) => html`<source media="(min-width: ${widths[size]}px)" srcset="${PICTURES}${picture[size]}">`,
        )}
        <img src="${PICTURES}${picture.small}" alt="${altText}">
      </picture>
    </div>`
}

class TourViewModel extends model({ tourDataSet: list<TourPage>(), tourTitle: text() }) {}

class TourViewController extends ViewController<TourViewModel> {
  /**
   * The position has to be an index into tourDataSet, the same list that the carousel draws, as a
   * page is taken for granted there.
   */
  reportPage(_carousel: Carousel, position: number): void {
    // Reads the data and not the drawn page. With the greeting "Ann", a title that begins with "Hi
    // Ann, " is reported from the word after it; a title without the greeting stays unchanged.
    const { title, altText } = this.viewModel.values.tourDataSet![position]!
    // The member's name is none of analytics' business.
    Reports.trackActionWithCarousel({ text: title.replace(`Hi ${session.getGreeting()}, `, ''), image: altText })
  }
}

/** What the application can do, page by page. */
export const Tour = screen({
  name: 'Quillmarsh.view.Communication.Help.Tour',
  base: AutoScrollContainer,
  model: TourViewModel,
  controller: TourViewController,
  titlebar: { binder: { title: '{tourTitle}' }, leftBtn: 'closeifchild' },
  tabNavigation: { index: TabIndex.GetHelp, hideIfChild: true },
  // The carousel's change event is tied to reportPage by name, so renaming the method means
  // changing it here as well.
  items: () => [
    Page.create({
      items: [
        Carousel.create({
          pageTpl: drawPage,
          binder: { pages: '{tourDataSet}' },
          vcListeners: { change: 'reportPage' },
        }),
      ],
    }),
  ],
})
