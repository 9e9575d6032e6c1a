import { ServiceMessage } from '#ccl/component/content/service-message'
import { content } from '#framework/cms'

/** News for everybody who proves who they are. */
export const loginMessage = () =>
  ServiceMessage.create({
    titleText: content('BACT0396'),
    expandedHtml: content('BACT0397'),
    binder: { expanded: '{messageExpanded}' },
  })
