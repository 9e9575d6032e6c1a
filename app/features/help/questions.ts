import { CMS, content, contentList } from '#framework/cms'
import { textOf, trustedMarkup } from '#screen/markup'
import type { HelpRow } from './page'

/** A question that members ask, with the society's answer. */
interface Question {
  Title: string
  Text: string
}

/** They come later than the society's other texts. */
export const hasQuestions = (): boolean => 'EmergencyHelpFaqs' in CMS

/** Subjects with a page of their own, each with the list of its questions. */
export const subjects = [
  { title: 'BACT0276', list: 'WhatCanIDoOnTheAppFaqs' },
  { title: 'BACT0358', list: 'HowDoSavingsGoalsWorkFaqs' },
  { title: 'BACT0277', list: 'HowWeKeepYouSecureFaqs' },
]

export const subjectRows = (): HelpRow[] =>
  subjects.map(({ title, list }, index) => ({
    title: content(title),
    route: `abouttheappcontentpage/${index}/${list}`,
  }))

export const questionRows = (list: string): HelpRow[] =>
  contentList<Question>(list).map(({ Title }, index) => ({
    title: textOf(Title),
    route: `helpfaqcontentpage/${list}/${index}`,
  }))

export function questionAt(list: string, index: number) {
  const { Title, Text } = contentList<Question>(list)[index]!
  return { title: textOf(Title), answer: trustedMarkup(Text) }
}
