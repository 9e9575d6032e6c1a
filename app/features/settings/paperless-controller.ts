/*
 * Shows the paperless settings, works out what a member has changed, sends it and deals with the
 * answer. The screen opens empty and is filled once the service has answered; its save event
 * starts the way back. save() builds the request, send() passes it through change() and sorts the
 * outcome, and askAboutDeletion() may lead into send() once more with the member's answer. They
 * share the known values kept beside the address and the accounts, which tell what differs and
 * must be marked before a request goes.
 */
import { Customer } from '#api/customer/customer'
import { Navigation } from '#framework/navigation'
import { getMessage } from '#messages/catalogue'
import { showMessage } from '#messages/show'
import { type SetPaperlessStatementsResultModel, SetPaperlessStatementsSettingsModel } from '#model/customer/paperless'
import { PhoneStorage } from '#phone/storage'
import { hasChangedPaperlessLately } from '#rules/journeys'
import { Journey } from '#shell/journey'
import { fillAndReport } from '../shared/filled-later'
import { lastKnown } from '../shared/last-known'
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
    this.hears(PaperlessStatements, { save: this.save })
  }

  /** Whoever has been here need not be asked about it after a login. After a change the settings rest for two days. */
  async showSettings(): Promise<void> {
    // Comes before the check below, so a visit that ends in M246 counts too. Nobody waits for the
    // storage, and a failure there doesn't keep the settings from opening.
    PhoneStorage.setPaperlessPromptDate('').catch(() => {})
    if (await hasChangedPaperlessLately()) return showMessage('M246')
    // The null list stands for settings still to come: it keeps the form hidden and Save without
    // effect until they are filled in.
    const view = this.showUnreported(PaperlessStatements, { paperlessAccountSettings: null })
    // An empty address becomes null in the field and in its known value alike, so the two start
    // out equal and an untouched form has nothing to send.
    await fillAndReport(view, getPaperlessSettings(), ({ EmailAddress, PaperlessAccountSettings }) => ({
      paperlessAccountSettings: PaperlessAccountSettings.map((account) => ({
        accountIndex: account.AccountIndex,
        accountType: account.AccountType,
        accountDescription: account.AccountDescription,
        accountNumber: account.UIDisplayableAccountNumber,
        paperStatementIsSuppressed: account.PaperStatementIsSuppressed,
        known: lastKnown(account.OriginalPaperStatementIsSuppressed),
      })) as never,
      emailAddress: EmailAddress || null,
      knownAddress: lastKnown(EmailAddress || null),
    }))
  }

  private async save(view: Screen): Promise<void> {
    const { emailAddress, knownAddress } = view.viewModel.values
    const accounts = accountsOn(view)
    // Without any accounts some() gives false, so only the address can then count as a change.
    const OnlyEmailUpdate = !accounts.some(hasChanged)
    if (OnlyEmailUpdate && !knownAddress!.differs(emailAddress)) {
      return this.showSaved(() => this.leave(), savedOn(view))
    }
    await this.send(view, {
      NewEmailAddress: emailAddress ?? '',
      OnlyEmailUpdate,
      PaperlessAccountSettings: OnlyEmailUpdate ? null : accounts.map(write),
    })
  }

  private async send(view: Screen, request: Request): Promise<void> {
    const { knownAddress } = view.viewModel.values
    // Taken down before the wait, so that analytics get the accounts as they stood when the
    // request went.
    const switches = accountsOn(view).map(switched)
    // Once marked, an account counts as changed even if it is switched back, because a lost answer
    // leaves open what the service has stored. The unchanged ones stay unmarked, or they would go
    // as updated the next time.
    for (const account of accountsOn(view).filter(hasChanged)) account.known!.sending()
    knownAddress!.sending()
    const outcome = await this.sends(change(request))
    // A code can come with a failed request or within a regular answer. M272 is looked for in both
    // before the failure is thrown, since it asks something and needs a reply.
    const refused = 'refused' in outcome ? outcome.refused : outcome.answer.ErrorMessageCode
    if (refused === 'M272') return this.askAboutDeletion(view, request)
    if ('refused' in outcome) throw outcome.failure
    if (refused === 'M247') return showMessage(getMessage('M247', () => this.leave()))
    if (refused) return Navigation.redirectTo(`showErrorMessage/${refused}`, { clearHistory: 'controller' })
    // After a no the former address returns to the field, and the member stays on the screen
    // without "Saved!".
    if (request.ConfirmEmailDeletion === false) return view.viewModel.set('emailAddress', knownAddress!.value)
    this.showSaved(() => this.leave(), savedOn(view, switches))
  }

  /** Without its address, the society can't send any notices. It wants to hear a no as well. */
  private askAboutDeletion(view: Screen, request: Request): void {
    // The first call fixes the answer, the second runs on the tap. The earlier send() is over by
    // then, so the new one is handed to ends() instead of being awaited.
    const answer = (ConfirmEmailDeletion: boolean) => () =>
      this.ends(this.send(view, { ...request, ConfirmEmailDeletion }))
    showMessage('M272', { primaryAfterCallback: answer(true), secondaryAfterCallback: answer(false) })
  }
}

interface Request {
  NewEmailAddress: string
  OnlyEmailUpdate: boolean
  PaperlessAccountSettings: SetPaperlessStatementsSettingsModel[] | null
  /** The member's answer, once asked. */
  ConfirmEmailDeletion?: boolean
}

const accountsOn = ({ viewModel }: Screen) => viewModel.values.paperlessAccountSettings!.map(({ values }) => values)

type Account = ReturnType<typeof accountsOn>[number]

const hasChanged = ({ known, paperStatementIsSuppressed }: Account) => known!.differs(paperStatementIsSuppressed)

/**
 * Updated says more than a comparison of the two values would: an account switched on, lost on the
 * way and switched off again goes with PaperStatementIsSuppressed false and Updated true.
 */
const write = (account: Account) =>
  new SetPaperlessStatementsSettingsModel({
    AccountIndex: account.accountIndex!,
    OriginalPaperStatementIsSuppressed: account.known!.value,
    PaperStatementIsSuppressed: account.paperStatementIsSuppressed,
    Updated: hasChanged(account),
  })

/** By the kind of account: what a member calls it stays here. */
const switched = ({ accountType, known, paperStatementIsSuppressed }: Account) => ({
  name: accountType,
  was: known!.value,
  is: paperStatementIsSuppressed,
})

/** Once accounts have changed, the settings rest for two days, also for members who have gone meanwhile. */
async function change(request: Request): Promise<SetPaperlessStatementsResultModel> {
  const answer = await setPaperlessSettings(request)
  const { OnlyEmailUpdate, ConfirmEmailDeletion } = request
  // These three leave the stamp alone. An undefined ConfirmEmailDeletion goes on, as it means that
  // nobody was asked. Without UpdateTimeStampFlag the stamp is then emptied, not kept.
  if (answer.ErrorMessageCode || OnlyEmailUpdate || ConfirmEmailDeletion === false) return answer
  await PhoneStorage.setPaperlessTimeStamp(answer.UpdateTimeStampFlag ? String(Date.now()) : '').catch(() => {
    throw new Error('Failed to save paperless timestamp')
  })
  return answer
}
