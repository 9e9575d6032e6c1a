import { ServiceMessage } from '#ccl/component/content/service-message'
import { getAnalyticsErrorValue, stripOutHtmlTags } from '#framework/message'
import type { AnalyticsData } from '#phone/external'
import type { Component } from '#screen/component'
import type { Wording } from '#screen/fields'

/** Leaves out what says nothing. Zero says something. */
export function present(data: AnalyticsData): AnalyticsData {
  return Object.fromEntries(Object.entries(data).filter(([, value]) => value === 0 || value))
}

export const lower = (text: string | null | undefined): string => (text ?? '').toLocaleLowerCase()

/** Keys that share their beginning. */
const under = (root: string, data: AnalyticsData): AnalyticsData =>
  present(Object.fromEntries(Object.entries(data).map(([key, value]) => [root + key, value])))

export interface AnalyticsError {
  category: string | null
  errorCode: string
  description: string
  text: Wording
}

/** The errors a page tells the member of. Their words may name a balance or a limit: those amounts stay here. */
export function buildErrorData(errors: readonly AnalyticsError[]): AnalyticsData {
  const words = (text: Wording) => lower(getAnalyticsErrorValue(text)).replace(/£\s*[\d.,]*\d/g, '£')
  const data = errors.map(({ category, errorCode, text, description }, index) =>
    under(`tpx.qmx_error_${index}.qmx_error_`, {
      category: lower(category),
      code: lower(errorCode || 'unknown'),
      text: words(text),
      description: words(description),
    }),
  )
  return Object.assign({}, ...data)
}

/** A campaign prompt, as far as analytics want to know it. */
export interface ReportedPrompt {
  PromptID: string | null
  PromptProductFamily: string | null
  GhostVariant?: string | null
  type?: string
  ActionCategory?: string
  ActionLabel?: string
}

const FIRST_ITEM = 'tpx.qmx_marketing_content_item.qmx_marketing_content_action'

const item = (index: number, data: AnalyticsData) =>
  under(`tpx.qmx_marketing_content_item_${index}.qmx_marketing_content_`, data)

export const reception = (data: AnalyticsData) =>
  under('tpx.qmx_marketing_content_reception.qmx_marketing_content_', data)

/** The prompts that a page shows, or that it shows none. */
export function buildPromptData(prompts: readonly ReportedPrompt[]): AnalyticsData {
  const displayed = 'tpx.qmx_marketing_content.qmx_marketing_content_displayed'
  if (!prompts.length) return { [displayed]: 'no' }
  const items = prompts.map((prompt, position) =>
    item(position, {
      type: prompt.type === 'hero' ? 'hero' : prompt.GhostVariant ? 'ghost_account' : 'account_hyperlink',
      position,
      product_category: lower(prompt.PromptProductFamily),
      system_id: prompt.PromptID,
    }),
  )
  return Object.assign({ [displayed]: 'yes', [FIRST_ITEM]: 'impression' }, ...items)
}

/** The prompt that has led to the next page. */
export function clickThrough(prompt: ReportedPrompt, position: number | null, type: string): AnalyticsData {
  const { PromptProductFamily: product_category, PromptID: system_id } = prompt
  return { [FIRST_ITEM]: 'click-through', ...item(0, { type, position, product_category, system_id }) }
}

export function receptionClickThrough(prompt: ReportedPrompt): AnalyticsData {
  return reception({
    action: 'reception page click-through',
    product_category: prompt.PromptProductFamily,
    system_id: prompt.PromptID,
    action_category: prompt.ActionCategory,
    action_label: prompt.ActionLabel,
  })
}

export function interaction(
  prompt: ReportedPrompt,
  type: string,
  action_category: string,
  action_type: string,
  action_label: string,
): AnalyticsData {
  const { PromptProductFamily: product_category, PromptID: system_id } = prompt
  return item(0, {
    action: 'tmc interaction',
    type,
    position: 0,
    product_category,
    system_id,
    action_category,
    action_type,
    action_label,
  })
}

export const userAction = (data: AnalyticsData) => under('tpx.qmx_user_action.qmx_component_', data)

export function product(type: string | null, name: string | null, category: string | null): AnalyticsData {
  return under('tpx.qmx_product.qmx_product_', { type: lower(type), name: lower(name), category: lower(category) })
}

/** The service message that a screen shows, in its first words. */
export function buildServiceMessageData(view: Component): AnalyticsData | null {
  for (const component of view.descend()) {
    if (!(component instanceof ServiceMessage)) continue
    if (component.isCovered) return null
    const words = stripOutHtmlTags(component.getTitleText()) + stripOutHtmlTags(component.getExpandedHtml())
    return present({ 'tpx.qmx_service_message.qmx_service_message_text': words.slice(0, 50) })
  }
  return null
}

/** A setting that a page lets the member switch, numbered among its others. */
export function trackToggleButton(name: string, before: boolean, now: boolean, index: number): Record<string, string> {
  return {
    [`tpx.qmx_user.qmx_setting_name_${index}`]: lower(name),
    [`tpx.qmx_user.qmx_setting_state_label_${index}`]: now ? 'on' : 'off',
    [`tpx.qmx_user.qmx_setting_state_activity_${index}`]: before === now ? 'unmodified' : now ? 'enable' : 'disable',
  }
}

/** A setting that is on or off, as it was and as the member left it. */
export interface Switched {
  name: string
  was: boolean
  is: boolean
}

export function toggleValueToParam(settings: readonly Switched[]): Record<string, string> {
  return Object.assign({}, ...settings.map(({ name, was, is }, index) => trackToggleButton(name, was, is, index)))
}
