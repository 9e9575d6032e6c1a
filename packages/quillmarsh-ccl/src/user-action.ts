import { external, type sourceComponent } from './external'

type Source = (typeof sourceComponent)[keyof typeof sourceComponent]

/** Reports what a member did with a component. */
export function trackUserAction(component: Source, action: string, text?: string): void {
  external.ADBHelper.trackAction(component, {
    'tpx.qmx_user_action.qmx_component_name': component,
    'tpx.qmx_user_action.qmx_component_action': action,
    ...(text !== undefined && { 'tpx.qmx_user_action.qmx_component_text': text.slice(0, 50) }),
  })
}
