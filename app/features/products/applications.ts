/*
 * Lists a member's product applications with reference, last update and status, and lets an
 * unfinished one be picked up again. The view model turns each application into row data,
 * applicationRow draws it, and a tap on a row with a handler reaches the controller, which fires
 * continueApplication with that application. A second screen shows only a message and takes the
 * list's place on failure.
 */
import { Html } from '#ccl/component/content/html'
import { Page } from '#ccl/component/layout/page'
import { RowGroup } from '#ccl/component/list/row-group'
import type { TemplateButton } from '#ccl/component/list/template-button'
import { redBadge, row } from '#ccl/markup/row'
import { shownAndSpoken } from '#ccl/spoken'
import { content } from '#framework/cms'
import { accessibleDate, shortDateWithFullYear } from '#framework/formatters/dates'
import type { MessageConfig } from '#framework/message'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { MessagePartial } from '#messages/message-partial'
import { ApplicationStatus } from '#model/enums/products'
import type { NonSavingsProductApplicationModel as Application } from '#model/products/application'
import { applicationName } from '#rules/application-name'
import { applicationStatusText } from '#rules/products'
import { list, value } from '#screen/fields'
import { html } from '#screen/markup'
import { brandFooter, inCatalogue } from './parts'

const { Incomplete, Cancelled } = ApplicationStatus
/**
 * Typed as plain numbers so that includes accepts any status, not just these two. They get the red
 * badge.
 */
const stopped: number[] = [Incomplete, Cancelled]

function nameOf({ ApplicationProductName: name, ApplicationType: type }: Application): string {
  // An empty name counts as missing too, and then the application type supplies the name.
  return name || applicationName(type)
}

function applicationRow(application: Application) {
  const { ApplicationStatus: status, ApplicationLastUpdate: updated } = application
  // A status without a text gets no badge at all, neither red nor plain.
  const says = applicationStatusText(status)
  return row({
    title: nameOf(application),
    badge: says && (stopped.includes(status) ? redBadge(says) : html`<span class="ccl-badge">${says}</span>`),
    detail: html`Reference: ${application.ApplicationId}<br>Last updated: ${shownAndSpoken(shortDateWithFullYear(updated), accessibleDate(updated))}`,
    edit: status === Incomplete && 'Continue',
  })
}

/**
 * Only an incomplete application gets a handler, matching the "Continue" that applicationRow shows
 * under the same condition. Change both together, or a row will offer something that a tap doesn't
 * do. A cancelled one is red but can't be continued.
 */
class ProductApplicationListViewModel extends model({ applications: list<Application>([]) }).computed(
  'rows',
  ({ applications }) =>
    applications.map((data) => ({
      data,
      ...(data.ApplicationStatus === Incomplete && { handler: 'continueApplication' }),
    })),
) {}

class ProductApplicationListViewController extends ViewController<
  ProductApplicationListViewModel,
  { continueApplication: [Application] }
> {
  continueApplication(chosen: TemplateButton): void {
    this.fire('continueApplication', chosen.getData() as Application)
  }
}

/** What the member has applied for on the society's website. What isn't finished can be continued there. */
export const ProductApplicationList = screen({
  name: 'Quillmarsh.view.Products.Applications.ProductApplicationList',
  ...inCatalogue,
  model: ProductApplicationListViewModel,
  controller: ProductApplicationListViewController,
  dockedBottom: brandFooter,
  // Without applications the group of rows is hidden and the introductory text stands alone.
  items: () => [
    Page.create({
      items: [
        Html.create({ tag: 'p', html: content('BACT0265') }),
        RowGroup.create({ itemTpl: applicationRow, binder: { rowItems: '{rows}', hidden: '{!rows.length}' } }),
      ],
    }),
  ],
})

/** Stands in place of the list when the society can't give it. */
export const ProductApplicationError = screen({
  name: 'Quillmarsh.view.Products.Applications.ProductApplicationError',
  ...inCatalogue,
  alignTop: false,
  model: model({ messageData: value<MessageConfig>() }),
  items: () => [MessagePartial.create({ binder: { message: '{messageData}' } })],
})
