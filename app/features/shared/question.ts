/*
 * Builds a screen that puts one question and reports which answer was tapped. Whoever opens it
 * fills the model's answers; the computed rows turn them into list rows, and a tap comes back
 * through the controller as an answer event that carries just the key. Where stopping is allowed,
 * a button below the list fires stop instead.
 */
import { SecondaryButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { Actions } from '#ccl/component/layout/actions'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { Page } from '#ccl/component/layout/page'
import { RowGroup } from '#ccl/component/list/row-group'
import type { TemplateButton } from '#ccl/component/list/template-button'
import { getIconWithClass, type IconName } from '#ccl/icons'
import { content } from '#framework/cms'
import type { TitlebarConfig } from '#framework/external'
import { screen } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import { model, type ViewModel } from '#framework/view-model'
import { rows } from '#rows/row-group'
import { value } from '#screen/fields'

/** What a member can answer: a content text with a sign. */
export interface Choice {
  /**
   * Comes back with the answer event, so it must tell the choices of one question apart.
   */
  key: string
  /**
   * The key of a content text, looked up when the rows are computed.
   */
  text: string
  icon: IconName
}

class QuestionViewController extends ViewController<ViewModel, { answer: [key: string]; stop: [] }> {
  answer(row: TemplateButton): void {
    // The row was made from the computed rows, which hold key, title and a finished icon. Of a
    // Choice only the key is there unchanged, so the cast is good for nothing else.
    this.fire('answer', (row.getData() as Choice).key)
  }

  stop(): void {
    this.fire('stop')
  }
}

interface Question {
  name: string
  titlebar: () => TitlebarConfig
  question: string
  explanation?: string
  /** Whoever grows doubtful while reading can stop right here. */
  canStop?: boolean
}

/** One question with its answers below it. */
export const questionScreen = ({ question, explanation, canStop, ...settings }: Question) =>
  screen({
    ...settings,
    base: AutoScrollContainer,
    model: model({ answers: value<readonly Choice[]>() }).computed('rows', ({ answers }) =>
      answers?.map(({ key, text, icon }) => ({
        key,
        title: content(text),
        icon: getIconWithClass(icon, 'ccl-icon-blue-2'),
      })),
    ),
    controller: QuestionViewController,
    scrollTop: true,
    // An explanation that is left out or empty leaves no blank paragraph behind, as its element
    // isn't created at all.
    items: () => [
      Page.create({
        items: [
          Html.create({ tag: 'h1', html: content(question) }),
          ...(explanation ? [Html.create({ tag: 'p', html: content(explanation) })] : []),
          RowGroup.create({
            itemTpl: rows.IconWithTextAndArrow,
            btnHandler: 'answer',
            binder: { rowItems: '{rows}' },
          }),
          ...(canStop
            ? [Actions.create({ items: [SecondaryButton.create({ titleText: 'Stop now', handler: 'stop' })] })]
            : []),
        ],
      }),
    ],
  })
