/*
 * Turns mistakes in names that stand only in strings into failing tests. The modules are loaded
 * for their screen and journey classes, and source code is read a second time as raw text for what
 * only its wording can tell. The screen tests make the screens they find, open what is folded and
 * collect the faults of each component as sentences, so that a failure reads as a list. The route
 * tests make the journeys, gather their routes and hold the routes named in the code against them.
 */
import { beforeAll, expect, test } from 'vitest'
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { ConcertinaItem } from '#ccl/component/content/concertina-item'
import { LazyLoadContainer } from '#ccl/component/layout/lazy-load-container'
import { ComplexList } from '#ccl/component/list/complex-list'
import { namedButtons } from '#ccl/component/navigation/titlebar'
import { hasIcon } from '#ccl/icons'
import type { ViewModelBinder } from '#framework/binder'
import { readExpression } from '#framework/binding'
import { controllerName, type OrchestrationController } from '#framework/controller'
import { formatters } from '#framework/formatters'
import { type ScreenClass, screen } from '#framework/screen'
import { session } from '#framework/session'
import type { ViewModel } from '#framework/view-model'
import type { Component } from '#screen/component'
import { Container } from '#screen/container'
import { QueryRouter } from '#screen/router'
import { type Area, journeysIn } from '#shell/application'
import { rootView } from '#shell/root-view'
import { connectPhone } from '#shell/silent-phone-fixture'

// Bindings, handlers, icons, routes and events are names in texts, which no compiler follows.

const modules = import.meta.glob<object>(['./{features,messages,rows,shell}/**/*.ts', '!**/*{.test,fixture}.ts'], {
  eager: true,
})
/**
 * Reaches further than the modules above: rules, model and packages are read as text but not
 * searched for screens or journeys. Keys of the application's own files begin with "./", those of
 * the packages with "../", and the route test tells them apart by that.
 */
const sources = import.meta.glob<string>(
  ['./{features,messages,rows,rules,shell,model}/**/*.ts', '../packages/*/src/**/*.ts', '!**/*{.test,fixture}.ts'],
  { eager: true, query: 'raw', import: 'default' },
)

/**
 * The type is asked first because Reflect.get throws on a primitive. A function without a full
 * name gives "undefined", which fails the prefix.
 */
const isScreen = (value: unknown): value is ScreenClass =>
  typeof value === 'function' && String(Reflect.get(value, 'fullName')).startsWith('Quillmarsh.view.')

/**
 * A set, so that a class exported by two modules is made and judged once.
 */
const screens = new Set(Object.values(modules).flatMap((module) => Object.values(module).filter(isScreen)))

// Screens and journeys are made inside the tests, not while this module loads, so the phone is
// connected before the first of them.
beforeAll(async () => {
  await connectPhone()
  // Their button is in a title bar only for those who have insights.
  session.setEligibleToViewCashLens(true)
})

test('every name on every screen leads somewhere', () => {
  const made = [...screens].map(unfold)
  // What a row can't answer, its list's screen does: it is judged there.
  const rows = new Set(made.flat().map((component) => component instanceof ComplexList && component.getItemViewType()))
  // The screen itself comes first in what unfold returns, so its class tells whether a list uses
  // it for rows.
  const whole = made.filter(([view]) => !rows.has(view!.constructor as ScreenClass))
  // Without this an empty glob would pass, since no screens have no faults.
  expect(whole.length).toBeGreaterThan(0)
  expect(whole.flat().flatMap(dangling)).toEqual([])
})

test('a name that leads nowhere is told with its screen and component', () => {
  // One mistake for each check but that of icons. The event "erased" is a real one and must not be
  // told, though the handler under it must.
  const Faulty = screen({
    name: 'Quillmarsh.view.Try.Faulty',
    base: Container,
    // Object.assign gives an intersection type and not a fresh literal, so the compiler's check
    // for excess properties doesn't catch "titel".
    titlebar: () => Object.assign({ leftBtn: 'bakc' }, { titel: 'Pay' }),
    items: () => [
      PrimaryButton.create({
        titleText: 'Pay',
        handler: 'pya',
        vcListeners: { erased: [{ handler: 'lvae' }], tpa: () => {} },
        binder: { disabled: '{isPaid}', screenReaderText: 'Pay {paid.inn:puonds} or {not yet' },
      }),
    ],
  })
  const pay = 'Quillmarsh.view.Try.Faulty, PrimaryButton "Pay"'
  // The order is part of the test: a parent comes before its children, and within a component the
  // faults follow the order of the checks in dangling. So "titel" precedes "bakc", and "pya", a
  // setting, precedes "lvae", a listener.
  expect(unfold(Faulty).flatMap(dangling)).toEqual([
    'Quillmarsh.view.Try.Faulty, Titlebar "": no setting "titel"',
    'Quillmarsh.view.Try.Faulty, Titlebar "": no button "bakc"',
    `${pay}: no event "tpa"`,
    `${pay}: no field "isPaid"`,
    `${pay}: no "inn" in "paid"`,
    `${pay}: no field "paid"`,
    `${pay}: no formatter "puonds"`,
    `${pay}: no binding "or {not yet"`,
    `${pay}: no operation "pya"`,
    `${pay}: no operation "lvae"`,
  ])
})

/** A screen's components, with those that are otherwise made when a member opens something. */
function unfold(Screen: ScreenClass): Component[] {
  const view = Screen.create()
  // There the search for a handler's name ends.
  view.parent = rootView
  return withInner(view)
}

/**
 * Opening must come before children is read, or what it makes would be missed. A list gets one
 * empty record, enough to have a row to judge.
 */
function withInner(component: Component): Component[] {
  if (component instanceof ConcertinaItem) component.setExpanded(true)
  if (component instanceof LazyLoadContainer) component.fire('painted')
  if (component instanceof ComplexList) component.setData([{}])
  return [component, ...component.children.flatMap(withInner)]
}

function dangling(component: Component): string[] {
  // Bindings and listeners are taken out because they have checks of their own; what is left must
  // be settings the class knows.
  const { binder = {}, vcListeners = {}, ...given } = component.initial
  const names = Object.keys((component.constructor as typeof Component).settings)
  // These are the values in force, defaults included, while "given" has only what the maker of the
  // component wrote.
  const settings = Object.fromEntries(names.map((name) => [name, component.get(name)]))
  const { field } = (settings.errorRef ?? {}) as { field?: string }
  // A field named by errorRef is checked as if it were a binding, so "amount" becomes "{amount}".
  // Listeners are put under a key that ends in "Handler", so that a bare string among them counts
  // as a handler's name, just as one under "handler" does. An icon may exist under its plain name
  // or only with "_on" after it.
  const faults = [
    ...Object.keys(given)
      .filter((name) => !names.includes(name) && name !== 'reference')
      .map((name) => `no setting "${name}"`),
    ...Object.entries(vcListeners)
      .filter(([event, listener]) => !isFired(event, listener, component))
      .map(([event]) => `no event "${event}"`),
    ...[...Object.values(binder), ...(field ? [`{${field}}`] : [])].flatMap((binding) => misread(binding, component)),
    ...textsAt(/handler$/i, {
      ...settings,
      listenerHandler: [...Object.values(vcListeners), ...Object.values(settings.itemListeners ?? {})],
    })
      .filter((name) => !isAnswered(name, component))
      .map((name) => `no operation "${name}"`),
    ...textsAt(/icon$/i, settings)
      .filter((name) => !hasIcon(name) && !hasIcon(`${name}_on`))
      .map((name) => `no icon "${name}"`),
    ...textsAt(/^(left|right)Btn$/, given)
      .filter((name) => !(name in namedButtons))
      .map((name) => `no button "${name}"`),
  ]
  // Part of the text on view helps to find the component, as many share a class.
  const words = component.element.textContent.trim().replace(/\s+/g, ' ').slice(0, 30)
  return faults.map((fault) => `${component.screenName}, ${component.constructor.name} "${words}": ${fault}`)
}

/** The texts that stand under such keys, at any depth: menu items have handlers too. */
function textsAt(key: RegExp, value: unknown, at = ''): string[] {
  // Only the nearest key counts: in { items: [{ handler: 'pay' }] } the text "pay" is found under
  // "handler", whatever stands further out.
  if (typeof value === 'string') return key.test(at) ? [value] : []
  // An array hands its own key on, so each text in a list of handlers is found.
  if (Array.isArray(value)) return value.flatMap((one) => textsAt(key, one, at))
  // Only plain objects are entered. Components and other instances are left alone, which also
  // keeps the search from running round through their links to one another.
  if (value === null || typeof value !== 'object' || Object.getPrototypeOf(value) !== Object.prototype) return []
  return Object.entries(value).flatMap(([name, inner]) => textsAt(key, inner, name))
}

/** An event of the page, or one whose name stands in the code of the component, or of those who made it. */
function isFired(event: string, listener: unknown, component: Component): boolean {
  // Only listeners with "element" or "delegate" may name events of the page, such as "click", for
  // which window has "onclick". The test for an object comes first because "in" throws on a
  // string.
  const isInside = [listener].flat().some((one) => one instanceof Object && ('element' in one || 'delegate' in one))
  if (isInside && `on${event}` in window) return true
  // The quotes on both sides make it the whole name: "tap" isn't found in "taphold".
  const named = new RegExp(`["'\`]${event}["'\`]`)
  // The text of a class leaves out what it inherits, so each ancestor is searched in turn. The
  // chain ends at Function.prototype, above the class that extends nothing.
  for (let at = component.constructor; at !== Function.prototype; at = Object.getPrototypeOf(at)) {
    if (named.test(String(at))) return true
  }
  return rowEvents.has(event)
}

/** What rows of markup tell: `data-tap="followLink"`. */
const rowEvents = new Set(
  Object.values(sources).flatMap((code) => [...code.matchAll(/data-tap="(\w+)"/g)].map(([, name]) => name!)),
)

/**
 * The lookup throws when nobody up the chain of parents has the operation. That is why unfold puts
 * the screen below the root view first.
 */
function isAnswered(name: string, component: Component): boolean {
  try {
    component.operation(name)
    return true
  } catch {
    return false
  }
}

/** Every name that a record or a type has. */
const properties = new Set(
  Object.values(sources).flatMap((code) => [...code.matchAll(/(\w+)\??: /g)].map(([, name]) => name!)),
)

function misread(binding: string, component: Component): string[] {
  // Without a view model there are no fields, so every binding is told as a fault.
  const fields = modelOver(component)?.fieldNames ?? []
  return readExpression(binding).pieces.flatMap((piece) => {
    // Plain text between bindings is fine, but a brace left in it means that a binding wasn't
    // understood, as in "or {not yet".
    if (typeof piece === 'string') return /[{}]/.test(piece) ? [`no binding "${piece.trim()}"`] : []
    const { path, formatter } = piece
    // Only the first part of a path can be held against the model. For later ones it is enough
    // that some source has a property of that name, so "paid.inn" fails on "inn" when none has.
    return [
      ...path.slice(1).flatMap((name) => (properties.has(name) ? [] : [`no "${name}" in "${path[0]}"`])),
      ...(fields.includes(path[0]!) ? [] : [`no field "${path[0]}"`]),
      ...(formatter === null || formatter in formatters ? [] : [`no formatter "${formatter}"`]),
    ]
  })
}

/** The view model that holds sway at a component. */
function modelOver(component: Component): ViewModel | null {
  // Begins at the component itself, so the nearest model wins over those further out.
  for (let at: Component | null = component; at; at = at.parent) {
    if (at.scope) return (at.scope as ViewModelBinder).model as unknown as ViewModel
  }
  return null
}

const createJourneys = () =>
  Object.values(modules)
    .flatMap(journeysIn)
    .map((Journey) => new Journey())

/**
 * Empty parts are dropped before joining: the prefix "pay" with the route "" gives "pay", without
 * a stroke at the end.
 */
const routesOf = (journey: OrchestrationController) =>
  Object.keys({ ...journey.routes(), ...journey.steps() }).map((route) =>
    [journey.routePrefix, route].filter(Boolean).join('/'),
  )

test('journeys know themselves and one another by full names', () => {
  const journeys = createJourneys()
  const names = journeys.map(({ fullName }) => fullName)
  // Children are looked up by full name, so two journeys must not share one.
  expect(new Set(names).size).toBe(names.length)
  expect(names.filter((name) => !/^Quillmarsh\.controller\.([A-Z]\w+\.)*[A-Z]\w+Controller$/.test(name))).toEqual([])
  const strangers = journeys.flatMap(({ fullName, childControllers }) =>
    childControllers
      .filter((child) => !names.includes(controllerName(child)))
      .map((child) => `${fullName} has a child "${child}"`),
  )
  expect(strangers).toEqual([])
})

/**
 * The closing quote must be the same as the opening one, and a text can't run over a line's end.
 */
const textsOf = (code: string) => [...code.matchAll(/(['`])(.*?)\1/g)].map(([, , text]) => text!)

/**
 * The routes in a text of code, with a star for what is filled in: what is given to a function or stands in a table that
 * says so by its name, and whatever has a stroke in it and begins like a route.
 */
function routesIn(code: string, beginnings: ReadonlySet<string>): string[] {
  // Takes arguments up to the first comma or bracket outside quotes. A choice such as isNew ? 'a'
  // : 'b' therefore yields both routes.
  const given = code.matchAll(/(?:redirectTo|\w*[rR]oute\w*|Afresh)\(((?:[^'`(),]|'[^']*'|`[^`]*`)*)/g)
  // A table ends at the first closing brace that stands alone at the start of a line, so nested
  // ones don't cut it short.
  const tables = code.matchAll(/[rR]outes\b[^=\n]*= \{\n(.*?)\n\}/gs)
  const others = textsOf(code).filter((text) => text.includes('/') && beginnings.has(text.split('/')[0]!))
  return [...[...given, ...tables].flatMap(([, text]) => textsOf(text!)), ...others]
    .map((route) => route.replace(/\$\{.*?\}/g, '*').replace(/\?.*/, ''))
    .filter((route) => /^\w/.test(route))
}

test('every route that is named leads somewhere', () => {
  const routes = createJourneys().flatMap(routesOf)
  const router = new QueryRouter<true>()
  for (const route of routes) router.connect(route, true)
  const beginnings = new Set(routes.map((route) => route.split('/')[0]!))
  const named = Object.entries(sources)
    .filter(([file]) => file.startsWith('./'))
    .flatMap(([file, code]) => routesIn(code, beginnings).map((route) => ({ file, route })))
  // Guards the patterns in routesIn: if they stopped matching, nothing would be lost and the test
  // would pass.
  expect(named.length).toBeGreaterThan(80)
  // What follows the stroke may be an argument of its own.
  const leads = (route: string) => router.recognize(route) || routes.some((whole) => whole.startsWith(`${route}/`))
  // "pay" is accepted when only "pay/:id" exists.
  const lost = named.filter(({ route }) => !leads(route))
  expect(lost.map(({ file, route }) => `${file} opens "${route}"`)).toEqual([])
})

test('each area lists its journeys, and the first words of their routes, which no other has', async () => {
  const areas = Object.entries(modules).filter(([file]) => file.endsWith('/area.ts')) as [string, { area: Area }][]
  for (const [file, { area }] of areas) {
    // The stroke at the end stays, so "./features/pay/" doesn't take in "./features/payees/".
    const folder = file.replace('area.ts', '')
    const written = Object.entries(modules).flatMap(([at, module]) => (at.startsWith(folder) ? journeysIn(module) : []))
    const { journeys } = area
    // An area gives its journeys as a list, or as a function whose promises bring the modules to
    // search.
    const listed = typeof journeys === 'function' ? (await Promise.all(journeys())).flatMap(journeysIn) : journeys
    // Sets, because the order doesn't matter; the file tells which area failed.
    expect(new Set(listed), file).toEqual(new Set(written))
    const words = listed.flatMap((Journey) => routesOf(new Journey())).map((route) => route.split('/')[0])
    expect(new Set(area.words), file).toEqual(new Set(words))
  }
  const words = areas.flatMap(([, { area }]) => area.words)
  // Keeps each word that has already stood at an earlier place, be it in another area or the same
  // one.
  expect(words.filter((word, place) => words.indexOf(word) !== place)).toEqual([])
})

test('no route is answered by another that comes before it', () => {
  const routes = createJourneys().flatMap(routesOf)
  const router = new QueryRouter<number>()
  routes.forEach((route, place) => router.connect(route, place))
  // Without its colons a pattern is an address that fits it: "pay/:id" becomes "pay/id". The
  // router should answer with the route's own place.
  const answering = routes.map((route) => router.recognize(route.replaceAll(':', ''))!.target)
  // If "pay/:id" at place 0 answers for "pay/new" at place 1, this tells "pay/new opens pay/:id".
  const hidden = routes.flatMap((route, place) =>
    answering[place] === place ? [] : `${route} opens ${routes[answering[place]!]}`,
  )
  expect(hidden).toEqual([])
})
