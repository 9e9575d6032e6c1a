import { CMS, content, type Said, say } from '#framework/cms'
import { type Check, passes, validations } from '#framework/validations'
import type { Gives, Stores, ValidationError, ValuesIn, ViewModel, ViewModelClass } from '#framework/view-model'
import { type Field, value, type Wording } from '#screen/fields'
import { FormRow, type RowTexts } from './form-row'
import type { Input } from './inputs'

type EntryCheck<M> =
  Check<keyof M & string, M> extends infer One ? (One extends { field: unknown } ? Omit<One, 'field'> : never) : never

/**
 * One question of a form. Its texts may be keys of content texts. They and the conditions may be functions of the view
 * model, the other answers included.
 */
interface Question<T, M> {
  input: Input<T>
  label: Said<M>
  /** Read before answering. */
  hint?: Said<M>
  /** Read after it, below the input. */
  note?: Said<M>
  /** The same for what has consequences. */
  warning?: Said<M>
  /** Asked only then. What isn't asked is neither checked nor sent, and keeps its answer for when it is asked again. */
  when?: (values: M) => unknown
  /** The answer that stands there at first. A function is asked each time. */
  starts?: T | (() => T)
  /** It may stay empty, and then counts as this. */
  optional?: T | null
  /** What is said where it is missing. */
  missing?: Said<M>
  /** What the answer has to fulfil besides being there. */
  checks?: readonly EntryCheck<M>[]
  /** Later questions wait for this one: until its answer passes its checks, or until the function says so. */
  answered?: true | ((values: M) => unknown)
  /** What a summary calls it, if not by its label; null leaves it out there. */
  played?: Said<M>
}

type Answers<A> = { [K in keyof A]: A[K] | null }
/** Which answers the member is changing now. */
type Editing<A> = { editing: { [K in keyof A]?: boolean } }
type Table<A, M> = { [K in keyof A]: Question<A[K], M & Answers<A> & Editing<A>> }

/** An answer as a summary shows it. */
export interface Played {
  name: string
  label: Wording | null
  answer: Wording
}

/** What follows from the answers, in the view model beside them. */
interface Follows<A> {
  /** What is asked now, with the texts around it. */
  asked: { readonly [K in keyof A]: RowTexts | null }
  /** No question is waited for any more. */
  isComplete: boolean
  /** What to send: the answers to what is asked, and null for all else. */
  answers: Readonly<Answers<A>>
  /** The same for a summary. */
  played: readonly Played[]
}

// The table as it is read: whoever declares one has had its types checked.
type Values = Readonly<Record<string, unknown>>
type AnyQuestion = Question<unknown, Values> & { name: string; needs: readonly Check[] }

interface Asking<Name extends string> {
  readonly questions: Readonly<Record<Name, unknown>>
}

/**
 * Adds a form's questions to a view model, which keeps each answer under the question's name.
 *
 *     class TripViewModel extends questions(model({ isMember: flag(true) }), {
 *       price: { input: pounds(), label: 'What does it cost?' },
 *       isAbroad: { input: yesNo(), label: 'Do you go abroad?' },
 *       country: { input: words(), label: 'Where to?', when: (m) => m.isAbroad },
 *     }) {}
 */
export function questions<C extends ViewModelClass, A extends object>(base: C, table: Table<A, ValuesIn<C>>) {
  const all = Object.entries<Question<unknown, Values>>(table as never).map(
    ([name, question]): AnyQuestion => ({ ...question, name, needs: needsOf(name, question) }),
  )
  const named = <T>(of: (question: AnyQuestion) => T) =>
    Object.fromEntries(all.map((question) => [question.name, of(question)]))

  const Declared = (base as unknown as typeof ViewModel)
    .with({ ...named(fieldOf), editing: value<Values>(named(() => false)) })
    .computed('asked', (m: Values) => {
      let waits = false
      return named((question) => {
        const isAsked = !waits && Boolean(!question.when || question.when(m))
        waits ||= isAsked && !isAnswered(question, m)
        return isAsked ? textsOf(question, m) : null
      })
    })
    .computed('isComplete', (m) => all.every((question) => !m.asked[question.name] || isAnswered(question, m)))
    .computed('answers', (m) =>
      named(({ name, optional = null }) => (m.asked[name] ? ((m as Values)[name] ?? optional) : null)),
    )
    .computed('played', (m) => all.flatMap((question) => play(question, m.answers[question.name], m)))
    .checks(all.flatMap(({ needs }) => needs) as never)

  class Form extends Declared {
    static readonly questions = table

    override getValidationErrors(...of: [field?: never, entry?: unknown]): ValidationError[] {
      const { asked } = this.values as { asked: Values }
      return super.getValidationErrors(...of).filter(({ field }) => asked[field] !== null)
    }
  }
  return Form as unknown as C &
    Stores<Answers<A> & Editing<A>> &
    Gives<{ readonly $values: Follows<A> }> &
    Asking<keyof A & string>
}

function fieldOf({ input, starts = null }: AnyQuestion): Field<unknown> {
  return {
    read: input.field.read,
    get initial() {
      return typeof starts === 'function' ? starts() : starts
    },
  }
}

/** An answer has to be there before anything is said about it. */
function needsOf(field: string, { input, optional, missing, checks = [] }: Question<unknown, Values>): Check[] {
  // "No" is an answer, and of what can't be read another check tells.
  const type = input.field.read(false) === false ? 'presence' : 'presenceIncNaN'
  const message = (m: Values) =>
    say(missing, m) ?? (CMS.BAMSG0038 ? content('BAMSG0038') : validations.presence.message!)
  const needed = optional === undefined ? [{ type, message } as const] : []
  return [...needed, ...checks].map((check) => ({ ...check, field }) as Check)
}

/** Whether those after it can be asked. */
function isAnswered({ name, answered, needs }: AnyQuestion, m: Values): boolean {
  if (answered !== true) return !answered || Boolean(answered(m))
  return !(m.editing as Values)[name] && needs.every((check) => passes(check, m, m[name]))
}

const textsOf = ({ label, hint, note, warning }: AnyQuestion, m: Values): RowTexts => ({
  label: say(label, m),
  hint: say(hint, m),
  note: say(note, m),
  warning: say(warning, m),
})

function play({ name, input, label, played = label }: AnyQuestion, given: unknown, m: Values): Played[] {
  const answer = given === null || played === null ? null : input.written(given)
  return answer === null ? [] : [{ name, label: say(played, m), answer }]
}

/**
 * The rows of a form, for its screen: all of them, or those of the names given, where more stands between them. They come
 * and go with what is asked.
 */
export function rowsOf<Name extends string>(form: Asking<Name>, ...names: Name[]): FormRow[] {
  return createRows(form, names, ({ answered }) => answered !== undefined)
}

/** The same for a sheet, where they stand like the lines of a receipt, each answer with "Edit" beside it. */
export function linesOf<Name extends string>(form: Asking<Name>, ...names: Name[]): FormRow[] {
  return createRows(form, names, () => true)
}

function createRows<Name extends string>(
  { questions: table }: Asking<Name>,
  names: readonly Name[],
  isLine: (question: AnyQuestion) => boolean,
): FormRow[] {
  return (names.length ? names : (Object.keys(table) as Name[])).map((name) => {
    const question = table[name] as AnyQuestion
    return FormRow.create({
      binder: { hidden: `{!asked.${name}}`, texts: `{asked.${name}}` },
      items: [question.input.create(name, isLine(question))],
    })
  })
}
