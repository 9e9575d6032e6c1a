/*
 * Draws a campaign's page from data that a journey puts into the view model. The main text, terms
 * and two of the button labels are computed from that data, with cleaned markup or default wording
 * where needed, and the list of slots is turned into components by kind. The page decides nothing
 * about the member's choice: its four buttons go out as goOn, goElsewhere, askAgain and decline
 * through the forwarding controller.
 */
import { LinkButton, PrimaryButton, SecondaryButton } from '#ccl/component/button/basic-button'
import { ExpandableProductPanel } from '#ccl/component/content/expandable-product-panel'
import { HeroComponent } from '#ccl/component/content/hero-component'
import { InfoLabel } from '#ccl/component/content/info-label'
import { Actions } from '#ccl/component/layout/actions'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Group, Page } from '#ccl/component/layout/page'
import { RepExample } from '#ccl/component/layout/panels'
import { Concertina } from '#ccl/component/list/concertina'
import { createTagFromImgPath } from '#ccl/images'
import { content } from '#framework/cms'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import type { DynamicSlotModel, ReceptionPageModel } from '#model/campaigns/reception-page'
import { cleanMarkup } from '#screen/clean-markup'
import { Component } from '#screen/component'
import { number, text, value } from '#screen/fields'
import type { Plain } from '#screen/record'

/**
 * A slot as bare data: its Component names the kind, and each kind reads only the fields it needs.
 */
type Slot = Plain<DynamicSlotModel>

/**
 * Campaign texts bring markup of their own, so they pass through cleanMarkup before they are set
 * as HTML. Slots should use this helper rather than set their Content directly.
 */
const words = (markup: string | null) => Component.create({ cls: 'ccl-cms', html: cleanMarkup(markup) })

/**
 * Shared by two kinds, repexample and compliancemessage, which therefore look the same.
 */
const example = ({ Content }: Slot) => RepExample.create({ roundCorners: true, items: [words(Content)] })

/** What campaigns may put into their pages, by its kind. */
const slots: Readonly<Record<string, (slot: Slot) => Component>> = {
  // A concertina with a single item: the slot's title is the heading, and its content is what
  // opens below.
  concertina: ({ Title, Content }) =>
    Concertina.create({
      concertinaItems: [
        {
          titleText: Title,
          titleLevel: 2,
          content: () => [words(Content)],
        },
      ],
    }),
  repexample: example,
  compliancemessage: example,
  // Takes nothing from the slot; its presence in the list is enough, and the wording is fixed here
  // or comes from the CMS.
  fscs: () =>
    ExpandableProductPanel.create({
      leftImage: 'fscs',
      titleText: 'Protecting your money',
      detailsText: 'Learn more about the Financial Services Compensation Scheme.',
      content: () => [InfoLabel.create({ html: content('BACT0238') })],
    }),
  // Without a logo there is no image tag to create, and the component stays empty. A missing
  // description becomes an empty label instead of the word null.
  logo: ({ Logo, AccessibilityAltTag }) =>
    Component.create({ html: Logo && createTagFromImgPath(Logo, { ariaLabel: AccessibilityAltTag ?? '' }) }),
}

/** A kind that only later versions know is left out. */
const componentsOf = (list: unknown) => () =>
  (Array.isArray(list) ? (list as Slot[]) : []).flatMap((slot) => {
    // Kinds are compared in lower case, so "RepExample" finds repexample. A slot without a kind
    // gets the empty string, which is no key of the table.
    const kind = slot.Component?.toLowerCase() ?? ''
    // Asks for own keys only, as a kind such as "constructor" would otherwise find what every
    // object inherits. The empty array disappears in flatMap, so an unknown kind leaves no gap and
    // the slots around it keep their order.
    return Object.hasOwn(slots, kind) ? slots[kind]!(slot) : []
  })

/**
 * The page may still be absent when the computed values are first read, hence the optional access
 * throughout. The two default labels also replace an empty string, as || is used and not ??. The
 * slots are handed on as a function that creates the components when it is called, and a list that
 * is not an array counts as empty.
 */
class ReceptionPageViewModel extends model({
  page: value<Plain<ReceptionPageModel>>(),
  // The prompt that led here.
  promptID: text(''),
  interactionID: text(''),
  productFamily: text(),
  accountIndex: number(),
})
  .computed('mainContent', ({ page }) => cleanMarkup(page?.MainContent))
  .computed('termsAndConditions', ({ page }) => cleanMarkup(page?.TermsAndConditions))
  .computed('slots', ({ page }) => componentsOf(page?.DynamicSlotList))
  .computed('askMeAgainText', ({ page }) => page?.AskMeAgainText || 'Ask me again later')
  .computed('notInterestedText', ({ page }) => page?.NotInterestedText || 'Not interested') {}

/** Tells more of what a campaign's prompt suggests, and asks what the member thinks of it. */
export const ReceptionPage = screen({
  name: 'Quillmarsh.view.Campaigns.ReceptionPage',
  base: AutoScrollContainer,
  model: ReceptionPageViewModel,
  controller: forwards(['goOn', 'goElsewhere', 'askAgain', 'decline']),
  titlebar: { leftBtn: 'closeifchild', binder: { title: '{page.PromptTitleText}' } },
  // The first two buttons are hidden when the campaign gives them no label. The last two have
  // default wording, so a member can put the matter off or decline on any such page.
  items: () => [
    Page.create({
      items: [
        HeroComponent.create({
          binder: {
            heroImageSrc: '{page.HeroImage}',
            mainTitle: '{page.HeroImageMainTitle}',
            subTitle: '{page.HeroImageSubTitle}',
          },
        }),
        Component.create({ cls: 'ccl-cms', binder: { html: '{mainContent}' } }),
        Group.create({ binder: { items: '{slots}' } }),
        Component.create({ cls: 'ccl-text-body-small ccl-cms', binder: { html: '{termsAndConditions}' } }),
        Actions.create({
          items: [
            PrimaryButton.create({
              handler: 'goOn',
              binder: { titleText: '{page.PrimaryButtonActionText}', hidden: '{!page.PrimaryButtonActionText}' },
            }),
            SecondaryButton.create({
              handler: 'goElsewhere',
              binder: {
                titleText: '{page.SecondaryButtonActionText}',
                hidden: '{!page.SecondaryButtonActionText}',
              },
            }),
            LinkButton.create({ handler: 'askAgain', centered: true, binder: { titleText: '{askMeAgainText}' } }),
            LinkButton.create({
              handler: 'decline',
              centered: true,
              binder: { titleText: '{notInterestedText}' },
            }),
          ],
        }),
      ],
    }),
  ],
})
