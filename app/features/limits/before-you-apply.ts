/*
 * Builds the screen a member passes between the landing page and the forms, for a journey that
 * brings its own name and wordings. The wordings may depend on two flags, so `texts` is computed
 * from the model and the bindings read their text from there. `goBack` and `apply` are only
 * forwarded: the limit controller hears them and picks the next step.
 */
import { PrimaryButton } from '#ccl/component/button/basic-button'
import { Html } from '#ccl/component/content/html'
import { MessageBox } from '#ccl/component/content/message-box'
import { AutoScrollContainer } from '#ccl/component/layout/auto-scroll-container'
import type { Said } from '#framework/cms'
import { screen } from '#framework/screen'
import { forwards } from '#framework/view-controller'
import { model } from '#framework/view-model'
import { flag } from '#screen/fields'
import { page, sayAll } from './page'
import { titled } from './titlebars'

/**
 * The limit controller fills both from its terms. An agreed limit of 0 makes `isNew` true, one of
 * 500 makes it false.
 */
const circumstances = model({
  /** There is no limit yet. */
  isNew: flag(false),
  /** Asked for the limit alone. */
  isStudent: flag(false),
})

interface BeforeYouApplyTexts {
  name: string
  texts: Record<
    'title' | 'heading' | 'intro' | 'details' | 'warning' | 'button',
    Said<InstanceType<typeof circumstances>['$values']>
  >
}

/** Tells what an application takes. */
export function beforeYouApply({ name, texts }: BeforeYouApplyTexts) {
  return screen({
    name,
    base: AutoScrollContainer,
    model: class extends circumstances.computed('texts', (m) => sayAll(texts, m)) {},
    controller: forwards(['goBack', 'apply']),
    titlebar: titled(),
    // Details and warning each hide when their wording comes out empty, so a journey can leave
    // either of them out.
    items: () =>
      page(
        [Html.create({ cls: 'ccl-cms', binder: { html: '{texts.details}', hidden: '{!texts.details}' } })],
        MessageBox.create({ variant: 'orange', binder: { message: '{texts.warning}', hidden: '{!texts.warning}' } }),
        PrimaryButton.create({ handler: 'apply', binder: { titleText: '{texts.button}' } }),
      ),
  })
}
