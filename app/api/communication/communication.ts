import { BroadcastMessageModel, TermsAndConditionsModel } from '#model/communication/notices'
import { form, load, loadIfAny, noFields, raw } from '../operation'

/** What the society tells every member, and the chat with its people. */
export const Communication = {
  getBroadcastMessage: loadIfAny('Communication/GetBroadcastMessage/GetBroadcastMessage', BroadcastMessageModel),
  broadcastMessageSeen: form(
    'Communication/SetBroadcastMessage/SetBroadcastMessage',
    (Version: string, HaveReadMessageDoNotShowAgain: boolean) => ({ Version, HaveReadMessageDoNotShowAgain }),
    { indicator: false },
  ),
  getLatestTermsAndConditions: load('Communication/TermsAndConditions/GetLatest', TermsAndConditionsModel),
  /** Opens the phone's own chat screen. */
  getChatToken: form('Communication/Chat/GetToken', noFields, { answer: raw<string>() }),
}
