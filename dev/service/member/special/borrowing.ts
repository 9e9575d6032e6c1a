import type { Changes } from '../special'

/** Members whom the society lends to on other terms. */
export const borrowingMembers = {
  /** Their overdraft depends on nothing that they earn. */
  student(member) {
    Object.assign(member.accounts[0]!, { lending: 'student', product: 'Student account', subTypeCode: '1300' })
  },
  /** Neither an overdraft on their current accounts nor a higher limit on their card. */
  withoutCredit(member) {
    for (const account of member.accounts) account.lending = 'none'
  },
} satisfies Changes
