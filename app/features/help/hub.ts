/*
 * Draws the main help page as groups of rows: emergencies, subjects, questions, ways to make
 * contact and documents. The rows come from the texts of the CMS and from three switches in the
 * view model. A tap either follows the row's route, through the shared helper for rows, or calls
 * the controller method that the row names as its handler. The controller does most of this itself
 * and only passes the chat on as an event.
 */
import { Reports } from '#analytics/reports'
import { Page } from '#ccl/component/layout/page'
import { content, contentText } from '#framework/cms'
import { accessiblePhoneNumber } from '#framework/formatters/identifiers'
import { exitAndLaunch } from '#framework/formatters/links'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { dialNumber } from '#messages/telephone'
import { qmPlugins } from '#phone/plugins'
import { Component } from '#screen/component'
import { flag } from '#screen/fields'
import { openUrlInNewWindow } from '#shell/links'
import { SessionState } from '#shell/session-state'
import { askForFeedback } from './feedback'
import { type HelpRow, helpPage, helpRows } from './page'
import { questionRows, subjectRows } from './questions'

/**
 * The switches start as false, so until they are set the chat, the number and the feedback are
 * offered. The emergencies begin with a fixed row, which keeps that list useful while the
 * questions are still to come.
 */
class HelpAndContactUsViewModel extends model({
  // Switches of the phone.
  isChatOff: flag(false),
  hasMoreWays: flag(false),
  isFeedbackOff: flag(false),
})
  .computed('emergencyHelpFaqs', () => [
    { title: 'Lost & stolen cards', route: 'lostandstolencards' },
    ...questionRows('EmergencyHelpFaqs'),
  ])
  .computed('weAreHereToHelpFaqs', () => questionRows('WeAreHereToHelpFaqs'))
  .computed('hasQuestions', (m) => m.weAreHereToHelpFaqs.length > 0)
  .computed('waysToContactUs', (m) => {
    // Each way that does not apply leaves false in its place, and the filter below drops it, so
    // the order on the page is the order here. With hasMoreWays on, the number is left out and the
    // row for more ways comes in.
    const ways: (HelpRow | false)[] = [
      !m.isChatOff && { title: content('BACT0281'), icon: 'chat', handler: 'chat' },
      !m.hasMoreWays && {
        title: content('BACT0280'),
        icon: 'phone',
        handler: 'call',
        spoken: accessiblePhoneNumber(contentText('BACT0280')),
      },
      {
        title: content('BACT0283'),
        icon: 'pin',
        handler: 'findNearestBranch',
        spoken: exitAndLaunch(contentText('BACT0283'), 'link'),
      },
      m.hasMoreWays && { title: 'More ways to contact us', icon: 'profile_1', handler: 'showMoreWays' },
      !m.isFeedbackOff && { title: 'Give feedback', icon: 'give_feedback', handler: 'giveFeedback' },
    ]
    return ways.filter((way) => way !== false)
  }) {}

/**
 * The handlers named in waysToContactUs are looked up by these method names, so the two have to be
 * renamed together.
 */
class HelpAndContactUsViewController extends ViewController<HelpAndContactUsViewModel, { chat: [] }> {
  chat(): void {
    this.fire('chat')
  }

  /**
   * Dials the same text that the row shows as its title.
   */
  call(): void {
    Reports.trackState('Communication.Help.Contactus')
    dialNumber(contentText('BACT0280'))
  }

  findNearestBranch(): void {
    openUrlInNewWindow(contentText('BACT0335'))
  }

  /**
   * The report goes out in any case; on a phone that lacks this screen the optional call then does
   * nothing.
   */
  showMoreWays(): void {
    Reports.trackState(this.view)
    qmPlugins.nativeView.showMoreWaysToContactUsScreen?.()
  }

  giveFeedback(): void {
    askForFeedback()
  }
}

/**
 * The number at the end of a route selects the document. Being a function, it reads the titles
 * when the page is built, not when the module loads.
 */
const documentRows = (): HelpRow[] => [
  { title: content('BACT0612'), route: 'termsAndConditions/0' },
  { title: content('BACT0610'), route: 'termsAndConditions/1' },
  { title: content('BACT0579'), route: 'termsAndConditions/2' },
  { title: 'Accessibility Statement', route: 'accessiblityStatement' },
]

/** Where help begins: with emergencies, and with whom to talk to. */
export const HelpAndContactUs = screen({
  ...helpPage,
  name: 'Quillmarsh.view.Communication.Help.HelpAndContactUs',
  model: HelpAndContactUsViewModel,
  controller: HelpAndContactUsViewController,
  // Before the login the title is given to screen readers only; nothing is shown in its place.
  titlebar: () =>
    SessionState.getAuthenticated()
      ? { title: content('BACT0094') }
      : { titleScreenReaderText: contentText('BACT0094') },
  // Groups with a binder follow the model, so the questions can appear once they have loaded;
  // until then their group is hidden, heading included. Subjects and documents are read once, when
  // the page is built.
  items: () => [
    Page.create({
      items: [
        helpRows({ titleText: content('BACT0337'), binder: { rowItems: '{emergencyHelpFaqs}' } }),
        helpRows({ titleText: content('BACT0338'), rowItems: subjectRows() }),
        helpRows({
          titleText: content('BACT0339'),
          binder: { rowItems: '{weAreHereToHelpFaqs}', hidden: '{!hasQuestions}' },
        }),
        helpRows({ titleText: content('BACT0340'), binder: { rowItems: '{waysToContactUs}' } }),
        Component.create({ cls: 'ccl-text-body-small ccl-cms', html: content('BACT0284') }),
        helpRows({ titleText: content('BACT0341'), rowItems: documentRows() }),
      ],
    }),
  ],
})
