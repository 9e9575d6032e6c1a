/*
 * Shows an overdraft form at three stages: the first questions, the rest of them, and the answers
 * played back. One view model class declares the questions with their starting answers, and
 * overdraft() makes each stage a screen over that class. The stages pick their rows by question
 * key, so a renamed key has to change in those lists too. The examples adjust a screen's view
 * model after creating it and before phone() frames it.
 */
import { LinkButton, PrimaryButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { choice, dropdown, pounds, yesNo } from '#ccl/component/form/inputs'
import { Playback } from '#ccl/component/form/playback'
import { questions, rowsOf } from '#ccl/component/form/questions'
import { Actions } from '#ccl/component/layout/actions'
import { Page } from '#ccl/component/layout/page'
import { RowGroup } from '#ccl/component/list/row-group'
import { type Cells, row } from '#ccl/markup/row'
import { screen } from '#framework/screen'
import { model } from '#framework/view-model'
import type { Component } from '#screen/component'
import { html } from '#screen/markup'
import type { Section } from '../section'
import { phone, tap } from './phone'

/**
 * Starting answers for the dropdowns are positions in the option list, so 0 for job means "Full
 * time". For dependants, position 2 is also the option "2". The marital question has no starting
 * answer, and the examples below depend on that: one validates it empty and one fills it in.
 */
class OverdraftViewModel extends questions(model({}), {
  income: {
    input: pounds(),
    label: 'Annual income (before tax)',
    hint: 'You can include any income from private or government pensions, disability pensions, lodgers, and court-ordered child maintenance.',
    starts: 34000,
  },
  goesDown: { input: yesNo(), label: 'Is your income likely to go down in the next 2 years?', starts: false },
  job: { input: dropdown(['Full time', 'Part time']), label: 'Employment status', starts: 0 },
  marital: { input: dropdown(['Single', 'Married or civil partnership']), label: 'Marital status' },
  home: { input: dropdown(['Owner occupier', 'Tenant']), label: 'Residential status', starts: 0 },
  dependants: {
    input: choice(['0', '1', '2', '3 or more']),
    label: 'How many people depend on you financially?',
    hint: 'For example, a child who relies on you for financial support.',
    starts: 2,
  },
}) {}

/**
 * Fixes the base and the view model for all three stages, leaving a name and the items to choose.
 * Page as the base matters to phone(), which puts a Container straight into the frame instead of
 * wrapping it in another page.
 */
const overdraft = (name: string, items: () => readonly Component[]) =>
  screen({ name: `Quillmarsh.look.${name}`, base: Page, model: OverdraftViewModel, items })

/**
 * The address uses the html tag so that its line breaks count as markup. An edit value can be a
 * label of its own or just true, and satisfies checks both forms against Cells without widening
 * the rows' type.
 */
const About = overdraft('OverdraftAbout', () => [
  Html.create({ tag: 'h1', html: 'Your employment and income' }),
  Html.create({
    cls: 'ccl-text-body-small',
    html: 'It’s important that your details are correct and up to date. We’ll use this to check how much you could increase your arranged overdraft by.',
  }),
  RowGroup.create({
    btnHandler: tap,
    itemTpl: row,
    rowItems: [
      { caption: 'Your name', title: 'Alex Fenwick', edit: 'Change name' },
      { caption: 'Your address', title: html`12 Willow Lane<br>Harling<br>Norshire<br>HL1 5WL`, edit: true },
    ] satisfies Cells[],
  }),
  ...rowsOf(OverdraftViewModel, 'income', 'goesDown', 'job'),
])

const Rest = overdraft('OverdraftRest', () => [
  ...rowsOf(OverdraftViewModel, 'job', 'marital', 'home', 'dependants'),
  Actions.create({ items: () => [PrimaryButton.create({ titleText: 'Continue' })] }),
])

/**
 * Playback gets its rows through a binding to the view model's played value, so no question keys
 * are listed here.
 */
const Check = overdraft('OverdraftCheck', () => [
  Html.create({ tag: 'h1', html: 'Check your details' }),
  Html.create({ cls: 'ccl-text-body-small', html: 'Please make sure that this is right before we look at it.' }),
  Playback.create({ binder: { rowItems: '{played}' } }),
  Actions.create({
    items: () => [
      PrimaryButton.create({ titleText: 'Continue' }),
      LinkButton.create({ titleText: 'Edit', centered: true }),
    ],
  }),
])

const TITLE = 'Increase your Overdraft'

export const formScreens: Section = {
  title: 'Screens: forms',
  examples: {
    'a long form': () => phone(TITLE, About.create()),
    'one field still to fill': () => {
      // Of the four questions on this screen, marital is the one without a starting answer, so
      // validating the untouched model leaves just that field to complain about. The view model
      // belongs to the created screen, which is why create() comes first.
      const rest = Rest.create()
      rest.viewModel.validate()
      return phone(TITLE, rest)
    },
    'played back': () => {
      // Fills the one question that has no starting answer, so the playback has a full set.
      // Position 1 is "Married or civil partnership".
      const check = Check.create()
      check.viewModel.set('marital', 1)
      return phone(TITLE, check)
    },
  },
}
