import { Reports } from './external'

/** How analytics name the components that they hear from. */
export const sourceComponent = {
  Button: 'button',
  Hamburger: 'main_menu',
  SlugBar: 'tab_bar',
  Concertina: 'concertina',
  ServiceMessage: 'service_message',
  SearchField: 'search_box',
  SelectorBar: 'selector_bar',
  Toggle: 'toggle',
  YesNoToggle: 'yesno_toggle',
} as const

type Source = (typeof sourceComponent)[keyof typeof sourceComponent]

/** Reports what a member did with a component. */
export function trackUserAction(component: Source, action: string, text?: string): void {
  Reports.trackAction(component, {
    'tpx.qmx_user_action.qmx_component_name': component,
    'tpx.qmx_user_action.qmx_component_action': action,
    ...(text !== undefined && { 'tpx.qmx_user_action.qmx_component_text': text.slice(0, 50) }),
  })
}
