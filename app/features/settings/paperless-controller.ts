import { Customer } from '#api/customer/customer'
import { Navigation } from '#framework/navigation'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import {
  SetPaperlessStatementsModel,
  type SetPaperlessStatementsResultModel,
  SetPaperlessStatementsSettingsModel,
} from '#model/customer/paperless'
import { PhoneStorage } from '#phone/storage'
import { hasChangedPaperlessLately } from '#rules/journeys'
import { Journey } from '#shell/journey'
import { failureOf, protectedCall } from '#shell/protected-call'
import { fillWith } from '../shared/filled-later'
import { PaperlessStatements } from './paperless'
import { savedOn } from './saved'
import { tellHere } from './tell-here'

const { getPaperlessSettings, setPaperlessSettings } = Customer.paperlessStatements

type Screen = InstanceType<typeof PaperlessStatements>

/** Members do without paper statements, account by account, and say where to send the notices instead. */
export class PaperlessController extends Journey {
  static override readonly fullName = 'Quillmarsh.controller.Customer.PaperlessStatementsController'
  override readonly feature = 'Paperless'
  override readonly showViewsInSubContainer = true

  override routes() {
    return { paperlessstatements: this.showSettings }
  }

  override steps() {
    return { 'showErrorMessage/:errorId': (errorId: string) => showMessage(getMessage<string>(errorId)) }
  }

  override onFailure(error: unknown): void {
    tellHere(error, 'M251', 'M252', 'M255')
  }

  override listeners(): void {
    this.hears(PaperlessStatements, { saveChanges: this.onSaveChanges })
  }

  /** Whoever has been here need not be asked about it after a login. After a change the settings rest for two days. */
  async showSettings(): Promise<void> {
    PhoneStorage.setPaperlessPromptDate('').catch(() => {})
    if (await hasChangedPaperlessLately()) return showMessage('M246')
    const view = this.show(PaperlessStatements, { paperlessAccountSettings: null })
    await fillWith(view, getPaperlessSettings(), ({ EmailAddress, PaperlessAccountSettings }) => ({
      paperlessAccountSettings: PaperlessAccountSettings.map((account) => ({
        accountIndex: account.AccountIndex,
        accountType: account.AccountType,
        accountDescription: account.AccountDescription,
        uIDisplayableAccountNumber: account.UIDisplayableAccountNumber,
        originalPaperStatementIsSuppressed: account.OriginalPaperStatementIsSuppressed,
        paperStatementIsSuppressed: account.PaperStatementIsSuppressed,
      })) as never,
      emailAddress: EmailAddress,
      savedEmailAddress: EmailAddress,
    }))
  }

  async onSaveChanges(view: Screen): Promise<void> {
    const { emailAddress, savedEmailAddress, wasSent } = view.viewModel.values
    const accounts = accountsOn(view)
    const OnlyEmailUpdate = !accounts.some(({ Updated }) => Updated)
    if (OnlyEmailUpdate && !wasSent && emailAddress === savedEmailAddress) {
      return this.showSaved(() => this.leave(), savedOn(view))
    }
    await this.send(view, {
      NewEmailAddress: emailAddress ?? '',
      OnlyEmailUpdate,
      PaperlessAccountSettings: OnlyEmailUpdate ? null : accounts,
    })
  }

  private async send(view: Screen, request: Request): Promise<void> {
    view.viewModel.set('wasSent', true)
    const outcome = await protectedCall(setPaperlessSettings(new SetPaperlessStatementsModel(request)))
    if (outcome === 'ended') return
    if (outcome === 'cancelled') return this.leave()
    const refused = 'refused' in outcome ? outcome.refused : outcome.answer.ErrorMessageCode
    if (refused === 'M272') return this.askAboutDeletion(view, request)
    if ('refused' in outcome) throw failureOf(outcome)
    if (refused) return this.refuse(refused, request.OnlyEmailUpdate)
    if (request.ConfirmEmailDeletion === false) {
      return view.viewModel.set('emailAddress', view.viewModel.values.savedEmailAddress)
    }
    if (!request.OnlyEmailUpdate) await rest(outcome.answer)
    this.showSaved(() => this.leave(), savedOn(view, switchesOn(view)))
  }

  /** Without its address, the society can't send any notices. It wants to hear a no as well. */
  private askAboutDeletion(view: Screen, request: Request): void {
    const answer = (ConfirmEmailDeletion: boolean) => () => this.send(view, { ...request, ConfirmEmailDeletion })
    showMessage('M272', { primaryAfterCallback: answer(true), secondaryAfterCallback: answer(false) })
  }

  private refuse(code: string, onlyEmail: boolean): void {
    if (code === 'M247' || (code === 'M508' && onlyEmail)) {
      return showMessage(getMessage(code, () => this.leave()))
    }
    Navigation.redirectTo(`showErrorMessage/${code}`, false, { clearHistory: 'controller' })
  }
}

interface Request {
  NewEmailAddress: string
  OnlyEmailUpdate: boolean
  PaperlessAccountSettings: ReturnType<typeof accountsOn> | null
  /** The member's answer, once asked. */
  ConfirmEmailDeletion?: boolean
}

function accountsOn({ viewModel }: Screen) {
  return viewModel.values.paperlessAccountSettings!.map((account) => {
    const { originalPaperStatementIsSuppressed: before, paperStatementIsSuppressed: now } = account.values
    if (now !== before) account.set('updated', true)
    return new SetPaperlessStatementsSettingsModel({
      AccountIndex: account.values.accountIndex!,
      OriginalPaperStatementIsSuppressed: before,
      PaperStatementIsSuppressed: now,
      Updated: account.values.updated,
    })
  })
}

/** By the kind of account: what a member calls it stays here. */
function switchesOn({ viewModel }: Screen) {
  return viewModel.values.paperlessAccountSettings!.map(({ values }) => ({
    name: values.accountType,
    was: values.originalPaperStatementIsSuppressed,
    is: values.paperStatementIsSuppressed,
  }))
}

async function rest({ UpdateTimeStampFlag }: SetPaperlessStatementsResultModel): Promise<void> {
  await PhoneStorage.setPaperlessTimeStamp(UpdateTimeStampFlag ? String(Date.now()) : '').catch(() => {
    throw new Error('Failed to save paperless timestamp')
  })
}
