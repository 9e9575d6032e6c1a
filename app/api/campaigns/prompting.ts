import { session } from '#framework/session'
import { CapturePromptActionModel } from '#model/campaigns/prompt-requests'
import { ReceptionPageModel } from '#model/campaigns/reception-page'
import { load, send } from '../operation'

const capture = send('Campaigns/Prompting/CapturePromptResponse', CapturePromptActionModel, { indicator: false })

/** The responses "ask me again" and "not interested", after which the service has other prompts. */
const DECLINED = [2, 8]

export const Prompting = {
  getReceptionPage: load('Campaigns/Prompting/GetReceptionPage', ReceptionPageModel, (promptID: string) => ({
    promptID,
  })),

  /** Reports what the member did with a prompt. */
  capturePromptAction(action: Partial<CapturePromptActionModel['data']>) {
    if (DECLINED.includes(action.ResponseType ?? 0)) session.set('prompts', null)
    return capture(action)
  },
}
