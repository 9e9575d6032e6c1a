/*
 * Builds the screen that offers an approved limit and lets the member choose a lower one before
 * confirming. The caller supplies the texts and the controller, whose confirm event the last
 * button fires. The model joins the credit information with the decision and adds the limit
 * question, so texts can be worded from all of these.
 */
import { noticeScreen } from '#ccl/component/content/notice-screen'
import { questions, rowsOf } from '#ccl/component/form/questions'
import { Group } from '#ccl/component/layout/page'
import { WhiteBackgroundPanel } from '#ccl/component/layout/panels'
import { type Said, wordingOf } from '#framework/cms'
import type { ViewController } from '#framework/view-controller'
import type { Component } from '#screen/component'
import { flag, number } from '#screen/fields'
import { CreditInformationViewModel } from './credit-information'
import { line, sayAll } from './page'
import { cancelButton } from './titlebars'
import { aLimit } from './whole-pounds'

/**
 * approved is the ceiling offered, while limit, added by the question below, is what the member
 * chooses. They are kept apart so that lowering one leaves the other as it was.
 */
class DecisionViewModel extends CreditInformationViewModel.with({
  /** Less than was asked for. */
  isSoftDeclined: flag(false),
  approved: number(),
  step: number(),
}) {}

type Text = Said<DecisionViewModel['$values']>

interface OfferTexts {
  name: string
  title: string
  heading: Text
  text: Text
  question: { label: Text; hint?: Text }
  /** What the member should know, and small below it how the decision was made. */
  texts: Record<'toKnow' | 'decision', Text>
  /**
   * The type demands a confirm event, because the button calls its handler by that name.
   */
  controller: new (view: Component, viewModel: DecisionViewModel) => ViewController & { $events: { confirm: [] } }
  /** Before the last button. */
  items?: () => readonly Component[]
  button?: Text
}

/** Offers a limit, which the member may still lower. */
export function offer({
  name,
  title,
  heading,
  text,
  question,
  texts,
  controller,
  items = () => [],
  button = 'Confirm',
}: OfferTexts) {
  class OfferViewModel extends questions(DecisionViewModel, {
    limit: { ...question, ...aLimit },
  }).computed('texts', (m) => sayAll(texts, m)) {}

  return noticeScreen({
    name,
    model: OfferViewModel,
    controller,
    // Offers cancel on the left and no way back.
    titlebar: () => ({ title: wordingOf(title), leftBtn: cancelButton }),
    reportsFailedChecks: true,
    icon: 'icon_information_success',
    iconColour: 'positive-positive',
    heading,
    text,
    items: () => [
      Group.create({
        items: [
          ...rowsOf(OfferViewModel),
          WhiteBackgroundPanel.create({ roundCorners: true, items: [line('toKnow')] }),
          line('decision'),
          ...items(),
        ],
      }),
    ],
    buttons: [{ text: button, handler: 'confirm', maskOnTap: true }],
  })
}
