/*
 * Fixed strings for analytics reports, in two lookup objects without logic. The library's entries
 * are spread first, so an entry written here wins over one with the same key.
 */
import { sourceComponent as libraryComponents } from '#ccl/user-action'

/** How analytics name the components that a report comes from. */
export const sourceComponent = {
  ...libraryComponents,
  LoadMoreStatements: 'statement_interaction',
  Carousel: 'carousel',
  Dialler: 'dialler',
  CashLensIcon: 'insight_icon',
  Restart: 'restart_button',
  YesNoToggle: 'yesno_toggle',
  EditableRow: 'editable_row',
  ProductPanelButton: 'product_panel_button',
  TableRow: 'table row',
} as const

/**
 * Values follow no single spelling: some have underscores, others spaces, and `AccountDescription`
 * gives 'rename account', so none can be derived from its key.
 */
export const actionName = {
  Reveal: 'reveal',
  Rotation: 'rotation',
  Launch: 'launch',
  Displayed: 'displayed',
  MarketingContent: 'marketing_content',
  Tapped: 'tapped',
  Swiped: 'swiped',
  StopAuthorisation: 'stop_authorisation',
  StopAllAuthorisations: 'stop_all_authorisations',
  LeavingApp: 'leaving_app',
  DeviceSelection: 'device selection',
  AccountDescription: 'rename account',
  Add: 'add',
  Edit: 'edit',
  Saved: 'saved',
} as const
