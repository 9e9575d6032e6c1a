import { LinkButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { WhiteBackgroundPanel } from '#ccl/component/layout/panels'
import { MembershipBenefitsPanel } from '#ccl/markup/payments'
import { content, contentText } from '#framework/cms'
import { openUrlInNewWindow } from '#shell/links'

/** Content texts of something that members have: its title, what it is, a link and where that leads. */
type Benefit = readonly [title: string, info: string, link: string, address: string]

const sheet = ([title, info, link, address]: Benefit, hidden = false) =>
  WhiteBackgroundPanel.create({
    roundCorners: true,
    hidden,
    items: [
      Html.create({ role: 'text', html: MembershipBenefitsPanel({ title: content(title), info: content(info) }) }),
      LinkButton.create({
        titleText: content(link),
        role: 'link',
        handler: () => openUrlInNewWindow(contentText(address)),
      }),
    ],
  })

export const benefits = {
  rewards: () => sheet(['BACT0553', 'BACT0554', 'BACT0555', 'BACT0556']),
  feedback: () => sheet(['BACT0557', 'BACT0558', 'BACT0559', 'BACT0560']),
  community: () => sheet(['BACT0561', 'BACT0562', 'BACT0563', 'BACT0564']),
  /** Only while the society has it, and then all of its texts are there. */
  recommendAFriend: () => {
    const friend = ['BACT0931', 'BACT0932', 'BACT0934', 'BACT0933'] as const
    return sheet(friend, !friend.every(contentText))
  },
}
