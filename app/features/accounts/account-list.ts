/*
 * Defines the accounts overview: its view model, the handlers of its taps and the layout that
 * binds them. Data comes in through showGroups, which fills the list or refreshes the rows that
 * already stand. Taps go the other way: the view controller picks the account, amount or prompt
 * out of what was tapped and fires an event for others to act on. Declining a prompt is the
 * exception, handled here from the menu to the answer that is sent.
 */
import { RatingPrompt } from '#analytics/rating-prompt'
import { Reports } from '#analytics/reports'
import { ServiceMessage } from '#ccl/component/content/service-message'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import { StandardWidthPanel } from '#ccl/component/layout/panels'
import { ComplexList } from '#ccl/component/list/complex-list'
import { FlyoutMenu } from '#ccl/component/navigation/flyout-menu'
import { type GhostAccount, Hero } from '#ccl/component/prompt/prompt'
import { content } from '#framework/cms'
import { Mask } from '#framework/external'
import { screen, TabIndex } from '#framework/screen'
import { ViewController } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { showMessage } from '#messages/show'
import type { SavingsGoalModel } from '#model/accounts/savings-goal'
import type { HeroPromptModel, HyperLinkPromptModel } from '#model/campaigns/prompts'
import { FeedbackJourney } from '#model/enums/feedback'
import { Accessibility } from '#phone/accessibility'
import type { Container } from '#screen/container'
import { flag, list, text, value, wording } from '#screen/fields'
import { html } from '#screen/markup'
import type { Plain } from '#screen/record'
import { PromptActions } from '#shell/prompt-actions'
import { SpendingInsights } from '#shell/spending-insights'
import { productPanels } from '../shared/product-panels'
import { accountContext, contextFields, inPlaceOfAccounts } from './account-context'
import type { GhostPrompt, OverviewAccount, OverviewGroup } from './account-groups'
import { AccountListGroup, AccountListGroupViewModel, clearPromptAway, refreshGroup } from './account-list-group'

export type HeroPrompt = Plain<HeroPromptModel>
export type PromptType = 'hero' | 'ghost_account' | 'account_hyperlink'

/**
 * Restriction and news share one service message. With a restriction alone the title is BACT0660
 * and the content BACT0661; with news as well, the news keeps title and content and BACT0661
 * follows below it. Without a restriction the title is BACT0398 and the content BACT0399.
 */
class AccountListViewModel extends model({
  ...contextFields,
  /** Filled with groups. The list puts the view models of its rows in their places. */
  accounts: list<OverviewGroup | AccountListGroupViewModel>(),
  /** As they came last. Their bars stand until newer ones have come. */
  goals: list<SavingsGoalModel>(),
  noAccountsMessage: wording(),
  heroPrompt: value<HeroPrompt>(),
  /** Some accounts can't be used at present. */
  isRestricted: flag(false),
  /** The screen may be made before the login has said who sees the spending insights. */
  leftBtn: text(),
})
  .computed('serviceTitle', (m) => content(m.isRestricted && !hasNews() ? 'BACT0660' : 'BACT0398'))
  .computed('serviceContent', ({ isRestricted }) => {
    if (!isRestricted) return content('BACT0399')
    return hasNews() ? html`${content('BACT0399')}<br> <br>${content('BACT0661')}` : content('BACT0661')
  }) {}

/** The society has something to say to everybody. */
const hasNews = () => String(content('BACT0398')) !== ''

/**
 * Gives an empty array before the first answer. Groups that the list hasn't yet replaced with view
 * models are left out, so right after a fill there may be fewer than were set.
 */
export const groupsOn = (viewModel: AccountListViewModel): AccountListGroupViewModel[] =>
  (viewModel.values.accounts ?? []).filter((group) => group instanceof AccountListGroupViewModel)

/** Shows the groups in place of those before: in the same rows as long as there are as many. */
export function showGroups(viewModel: AccountListViewModel, groups: readonly OverviewGroup[]): void {
  const shown = groupsOn(viewModel)
  // Checking the length alone isn't enough: before the first answer nothing is shown, and an empty
  // answer has no groups either. Both lengths would be 0, and accounts would stay null instead of
  // becoming an empty list.
  if (viewModel.values.accounts && shown.length === groups.length) {
    // Groups are matched by position, not by type, so a row may be given a group of another type.
    groups.forEach((group, position) => refreshGroup(shown[position]!, group))
  } else viewModel.set('accounts', [...groups])
}

type Prompt = HeroPrompt | GhostPrompt | Plain<HyperLinkPromptModel>
type PromptComponent = Hero | GhostAccount

const typeOf = (component: PromptComponent): PromptType => (component instanceof Hero ? 'hero' : 'ghost_account')
/**
 * The cast holds as long as these components are bound to nothing but prompts.
 */
const promptOf = (component: PromptComponent) => component.getData() as HeroPrompt | GhostPrompt

interface AccountListEvents {
  /**
   * The account's own AccountIndex, not the position of its row.
   */
  openAccount: [index: number]
  followLink: [prompt: Plain<HyperLinkPromptModel>, position: number, accountIndex: number]
  /** By its text or its first button. */
  acceptPrompt: [prompt: HeroPrompt | GhostPrompt, type: PromptType]
  /** By its second button. */
  answerPrompt: [prompt: HeroPrompt | GhostPrompt, type: PromptType]
  saveAmount: [amount: string]
  /**
   * The number of preset amounts, so "3" when 5, 10 and 20 are offered. It is text because it
   * comes from a data attribute.
   */
  saveOther: [index: string]
  changeAmounts: []
}

/**
 * The layout and the markup of the rows name these methods in strings, such as
 * data-tap="saveAmount", so a method and the strings that name it must be renamed together.
 */
class AccountListViewController extends ViewController<AccountListViewModel, AccountListEvents> {
  override onViewShown(): void {
    RatingPrompt.showFeedbackPrompt(FeedbackJourney.AccountOverview)
  }

  openSpendingInsights(): void {
    SpendingInsights.open()
  }

  openAccount(_list: unknown, _row: unknown, account: OverviewAccount): void {
    // Has to come before the mask: no event follows for such an account, so nothing would lead on
    // from a covered screen.
    if (account.AccountNotServiceable) return showMessage('M464')
    Mask.showMask()
    this.fire('openAccount', account.AccountIndex)
  }

  // The widget that saves a little with one tap

  saveAmount(_list: unknown, _account: unknown, { dataset }: HTMLElement): void {
    // The amount is passed on as the text it was in the attribute. The check also drops a missing
    // attribute and narrows the type to string.
    if (isNumeric(dataset.amount)) this.fire('saveAmount', dataset.amount)
  }

  saveOther(_list: unknown, _account: unknown, { dataset }: HTMLElement): void {
    if (isNumeric(dataset.index)) this.fire('saveOther', dataset.index)
  }

  changeAmounts(): void {
    this.fire('changeAmounts')
  }

  // Prompts

  followLink(_list: unknown, { Prompt, promptIndex, AccountIndex }: OverviewAccount): void {
    // Both assertions rest on the link being drawn just for accounts that carry a prompt and its
    // index.
    this.fire('followLink', Prompt!, promptIndex!, AccountIndex)
  }

  acceptPrompt(component: PromptComponent): void {
    this.fire('acceptPrompt', promptOf(component), typeOf(component))
  }

  answerPrompt(component: PromptComponent): void {
    this.fire('answerPrompt', promptOf(component), typeOf(component))
  }

  declinePrompt(component: PromptComponent): void {
    this.offerToDecline(promptOf(component), typeOf(component), component.part('clear'))
  }

  declineLink(_list: unknown, { Prompt }: OverviewAccount, icon: HTMLElement): void {
    this.offerToDecline(Prompt!, 'account_hyperlink', icon)
  }

  /**
   * Opening the menu is reported but changes nothing yet. The prompt goes when one of the two
   * items is chosen; closing the menu leaves it standing.
   */
  private offerToDecline(prompt: Prompt, type: PromptType, icon: HTMLElement): void {
    const item = (title: string, answer: 'AskMeAgain' | 'NotInterested') => ({
      title,
      handler: () => this.decline(prompt, type, title, answer),
    })
    const menu = FlyoutMenu.create({
      menuItems: [item(prompt.AskMeAgainText, 'AskMeAgain'), item(prompt.NotInterestedText, 'NotInterested')],
      displayTarget: icon,
      alwaysLargePopup: true,
      popupPosition: 'below',
      showCancel: Accessibility.getIsScreenReaderOn(),
    })
    // Each tap on a cross makes a new menu and adds it to the view, so a hidden one must be
    // destroyed or they would pile up.
    menu.on('hide', () => menu.destroy())
    ;(this.view as Container).add(menu).show()
    Reports.trackActionWithPrompt(prompt, type, 'prompt response', 'reveal menu', 'clear icon')
  }

  /**
   * The prompt leaves the screen before the answer is sent, and the sending isn't awaited. For a
   * ghost account or a link the type doesn't tell which group holds it, so every group is asked to
   * clear it.
   */
  private decline(prompt: Prompt, type: PromptType, title: string, answer: 'AskMeAgain' | 'NotInterested'): void {
    if (type === 'hero') this.viewModel.set('heroPrompt', null)
    else for (const group of groupsOn(this.viewModel)) clearPromptAway(group, prompt)
    Reports.trackActionWithPrompt(prompt, type, 'prompt response', 'menu selection', title)
    PromptActions.decline(prompt.PromptID, prompt.InteractionID, answer)
  }
}

/**
 * Reads a leading number, so "10" passes and so would "10 pounds". A missing value becomes empty
 * text, which gives NaN and fails.
 */
const isNumeric = (text: string | undefined): text is string => !Number.isNaN(Number.parseFloat(text ?? ''))

/** What a member sees after the login and comes back to: their accounts, and what the society suggests. */
export const AccountList = screen({
  name: 'Quillmarsh.view.Accounts.AccountList',
  base: AutoScrollContainer,
  model: AccountListViewModel,
  controller: AccountListViewController,
  isGlobalView: true,
  tabNavigation: { index: TabIndex.Accounts },
  titlebar: {
    titleScreenReaderText: 'Account Summary Page. The Quillmarsh Logo.',
    leftBtn: null,
    binder: { leftBtn: '{leftBtn}' },
  },
  dockedTop: () => [
    ServiceMessage.create({ binder: { titleText: '{serviceTitle}', expandedHtml: '{serviceContent}' } }),
  ],
  items: () => [
    StandardWidthPanel.create({
      cls: 'account-list',
      items: [
        Hero.create({
          binder: { data: '{heroPrompt}', hidden: '{!heroPrompt}' },
          vcListeners: {
            tap: 'acceptPrompt',
            primaryTap: 'acceptPrompt',
            secondaryTap: 'answerPrompt',
            clearTap: 'declinePrompt',
          },
        }),
        accountContext(),
        ...inPlaceOfAccounts(),
        ComplexList.create({
          itemViewType: AccountListGroup,
          binder: { noDataMessage: '{noAccountsMessage}', data: '{accounts}' },
        }),
        productPanels(['Savings', 'Mortgage', 'CurrentAccount', 'CreditCard', 'PersonalLoan', 'HomeInsurance'], {
          titleText: 'Products you might like',
          variant: 'alternative',
        }),
      ],
    }),
  ],
})
