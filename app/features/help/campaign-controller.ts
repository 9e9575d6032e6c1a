/*
 * Fetches a campaign's page for a prompt, shows it and acts on the member's answer. The page and
 * what the query said of the prompt go into the view's model, and the listeners get that view
 * back, so follow and decline read everything from there. Both note the tapped button for the
 * analytics first; then one leads to the button's destination, and the other reports the refusal
 * and leaves. The mortgage route needs no fetch and has a listener of its own.
 */
import { Reports } from '#analytics/reports'
import { Prompting } from '#api/campaigns/prompting'
import { onThisRoute } from '#framework/visit'
import type { Query } from '#screen/router'
import { Journey } from '#shell/journey'
import { asSecondary, PromptActions } from '#shell/prompt-actions'
import { SwitchMortgageDeal, switchMortgageOnline } from '../shared/switch-mortgage-deal'
import { ReceptionPage } from './reception-page'

type Page = InstanceType<typeof ReceptionPage>

/** Shows what campaigns have to tell, and lets the society know what the member said to it. */
export class CampaignController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Campaigns.CampaignController'
  override readonly showViewsInSubContainer = true

  override routes() {
    return {
      'receptionpage/:promptID': this.showReceptionPage,
      switchmortgagedealfromprompt: () => this.show(SwitchMortgageDeal, { canClose: true }),
    }
  }

  override listeners(): void {
    this.hears(ReceptionPage, {
      goOn: (view) => this.follow(true, view),
      goElsewhere: (view) => this.follow(false, view),
      askAgain: (view) => this.decline('AskMeAgain', view),
      decline: (view) => this.decline('NotInterested', view),
    })
    this.hears(SwitchMortgageDeal, { switchOnline: switchMortgageOnline })
  }

  async showReceptionPage(promptID: string, query: Query): Promise<void> {
    const { data: page } = await onThisRoute(Prompting.getReceptionPage(promptID))
    const view = this.getView(ReceptionPage, promptID)
    view.viewModel.applyData({ page, promptID, ...readPrompt(query) })
    if (this.showView(view)) {
      // The product family is read from the model, because after Back the query no longer has it.
      Reports.trackStateForReception(view, view.viewModel.values.productFamily ?? '', promptID)
    }
  }

  private follow(isPrimary: boolean, { viewModel }: Page): void {
    const { page, promptID, interactionID, accountIndex } = viewModel.values
    const label = isPrimary ? page!.PrimaryButtonActionText : page!.SecondaryButtonActionText
    // Comes before the destination is looked at, so a button that only leads back to the accounts
    // is noted here too, though PromptActions.follow isn't called for it.
    keepAnswer(viewModel.values, isPrimary ? 'primary cta' : 'secondary cta', label)

    // Gives the second button's destination under the first one's names, so the lines below serve
    // both.
    const action = isPrimary ? page! : asSecondary(page!)
    // Their accounts are where the member came from. That is no answer to report.
    if (action.DestinationType === 'accounts_summary') return this.leave()
    PromptActions.follow({ ...action, PromptID: promptID, InteractionID: interactionID }, accountIndex)
  }

  private async decline(action: 'AskMeAgain' | 'NotInterested', { viewModel }: Page): Promise<void> {
    const { promptID, interactionID, askMeAgainText, notInterestedText } = viewModel.values
    keepAnswer(viewModel.values, 'prompt response', action === 'AskMeAgain' ? askMeAgainText : notInterestedText)
    await onThisRoute(PromptActions.decline(promptID, interactionID, action))
    // Runs only once the refusal is dealt with; a rejection above would keep the member on the
    // page.
    this.leave()
  }
}

/** The way back leads here without a query: what is known of the prompt stays then. */
function readPrompt({ interactionID, productFamily, accountIndex }: Query) {
  // The interactionID alone decides: without it the rest of the query is ignored too. With it,
  // missing values become null, and an accountIndex of '2' becomes the number 2.
  if (interactionID === undefined) return {}
  return {
    interactionID,
    productFamily: productFamily ?? null,
    accountIndex: accountIndex === undefined ? null : Number(accountIndex),
  }
}

/** The next page is reported with what led there. */
function keepAnswer(
  { promptID, productFamily }: Page['viewModel']['values'],
  ActionCategory: string,
  label: string | null | undefined,
): void {
  const prompt = { PromptID: promptID, PromptProductFamily: productFamily, ActionCategory, ActionLabel: label ?? '' }
  Reports.setTappedPrompt(prompt, null, '', true)
}
