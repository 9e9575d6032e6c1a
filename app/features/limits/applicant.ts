import type { Said } from '#framework/cms'
import { model } from '#framework/view-model'
import { number, value } from '#screen/fields'

/** Who applies for a higher limit. The two holders of a joint account do it one after the other. */
export interface Applicant {
  /** Their place among the holders, from 0. */
  turn: number
  /** The society may know neither. */
  name: string | null
  firstName: string | null
  address: readonly string[]
  /** What the other holder is called, if there is one. */
  partner: string | null
}

/** What an applicant's screens depend on. */
export class ApplicantViewModel extends model({
  applicant: value<Applicant>(),
  /** Every limit is a multiple of it. */
  step: number(),
}) {}

export type ApplicantText = Said<ApplicantViewModel['$values']>

/** What is said of a question, on the form and in the summary. */
export interface QuestionTexts {
  label: ApplicantText
  hint?: ApplicantText
  note?: ApplicantText
  played?: ApplicantText
}

export const isJoint = ({ applicant }: ApplicantViewModel['$values']) =>
  applicant !== null && applicant.partner !== null

/** Questions about both holders are for the first one, and the limit is for whoever comes last. */
export const isFirst = ({ applicant }: ApplicantViewModel['$values']) => applicant?.turn === 0
export const isLast = (m: ApplicantViewModel['$values']) => !isJoint(m) || m.applicant?.turn === 1
