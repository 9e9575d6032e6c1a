/*
 * Joins the layers at start-up by filling the empty hook objects that the framework, the library,
 * the service and the phone modules export. `handInHooks` builds the operations from the phone's
 * plugins and the shell's own modules, and `handIn` copies them into place. The plugins have to be
 * connected first, because they are read once at the beginning. The state of the session, by
 * contrast, is looked up anew whenever an operation is called.
 */
import { Reports } from '#analytics/reports'
import * as service from '#api/external'
import { createTitlebar, namedButtons } from '#ccl/component/navigation/titlebar'
import { Config } from '#ccl/config'
import * as library from '#ccl/external'
import { formMask } from '#ccl/globals'
import * as framework from '#framework/external'
import { Navigation } from '#framework/navigation'
import { isAndroid } from '#framework/platform'
import { failures } from '#messages/failures'
import { inLine, showInvalid } from '#messages/invalid'
import { showMessage } from '#messages/show'
import { Accessibility } from '#phone/accessibility'
import { DeviceInfo } from '#phone/device'
import * as phone from '#phone/external'
import { LoadingIndicator } from '#phone/loading-indicator'
import { qmPlugins } from '#phone/plugins'
import { accountBadges, isNewCard } from '#rules/badges'
import { cardImageOf } from '#rules/cards'
import { isMobileNumber } from '#rules/input'
import { enterFirstWrong } from '#screen/focus'
import { later } from './ahead'
import { app } from './application'
import { goBack } from './back'
import { ConsentSession } from './consent-session'
import { crashLog } from './error-handler'
import { openConfiguredLink, openUrlInNewWindow } from './links'
import { MemberSession } from './member-session'
import { Menus } from './menus'
import { buttons } from './named-buttons'
import { SessionState } from './session-state'
import { SessionTimers } from './session-timers'

const promptActions = later(() => import('./prompt-actions'))

/** Gives each room what it declares to need of those above it and of the phone. Whatever is forgotten here does not compile. */
export function handInHooks(): void {
  const {
    datePicker,
    dialogs,
    featureFlags,
    keyboard,
    loadingScreen,
    localStorage,
    picker,
    requestHandler,
    security,
    system,
  } = qmPlugins
  // One object for both the framework and the library, so that either of them lifts the mask with
  // the same effect on going back.
  const Mask = {
    showMask: () => formMask.show(),
    /** Who stays on a screen is free to go back from there, too. */
    hideMask() {
      formMask.hide()
      Navigation.canGoBack = true
    },
  }

  handIn(framework, {
    Analytics: { reportFailedChecks: Reports.trackFailedChecks },
    ApiIndicator: {
      apiIndicate: LoadingIndicator.setApiIndicator,
      // The indicator is cleared only with the last call: 2 still running ends at the comparison,
      // 0 goes on to set it to null.
      apiReturned: (stillRunning) => stillRunning > 0 || LoadingIndicator.setApiIndicator(null),
      extendApiIndicator: LoadingIndicator.setExtendApiIndicator,
    },
    Application: { name: () => Config.App.name },
    Authentication: {
      // These are functions and not values, because the hand-in happens once while the state goes
      // on changing. A value read here would stay at what it was during start-up.
      isConsentSession: () => SessionState.getIsCustAuth(),
      isStarting: () => SessionState.getState() === SessionState.states.Initialising,
      isLoggedIn: () => SessionState.getAuthenticated(),
      isLoggedInWithGuid: () => SessionState.getGuidAuthenticated(),
    },
    BusinessRules: { isMobileNumber },
    Device: { information: () => window.nativeBridge!.device },
    Dialogs: dialogs,
    Failures: {
      ...failures,
      /** What was still on its way when the session ended concerns nobody any more. */
      show: (code, description) => (SessionState.getHasEnded() ? undefined : failures.show(code, description)),
    },
    LocalStorage: {
      storeString: localStorage.setObject,
      getStoredString: localStorage.getObject,
      removeStoredString: localStorage.removeObject,
      resetLocalStorage: localStorage.resetLocalStorage,
    },
    Mask,
    FormMessage: {
      featureUnavailable: () => showMessage('M236'),
      // `usesKeys` is asked while the message is being put together, so it goes by the focus as it
      // is before the message shows. For a finger there is no callback and the focus stays out of
      // the fields.
      invalidForm: ({ element }) =>
        showMessage(SessionState.getIsCustAuth() ? 'CM044' : 'M223', {
          // It would bring up the keyboard for whoever taps.
          primaryAfterCallback: usesKeys() ? () => enterFirstWrong(element) : undefined,
        }),
    },
    RequestHandler: requestHandler,
    Scripts: { load: (url) => app.load(url) },
    Security: security,
    Titlebar: { create: createTitlebar },
  })

  handIn(library, {
    Reports,
    Accessibility,
    BusinessRules: {
      cardImageOf,
      // Called on `accountBadges` itself, so that `execute` keeps its `this`.
      isNewAccount: (account) => accountBadges.execute(account),
      isNewCard,
    },
    DatePicker: datePicker,
    Mask,
    // Android leaves it down when the application moves the focus by itself.
    Keyboard: { show: () => isAndroid() && keyboard.show() },
    FieldMessage: { showInvalid, inLine },
    Picker: picker,
    SlideNav: {
      disableForComponent: (component) => Menus.disableForComponent(component),
      enableForComponent: (component) => Menus.enableForComponent(component),
    },
    UIBreakpoints: { medium: () => 600, large: () => 960 },
  })
  // Filled in place like the hooks, so modules that have already imported `namedButtons` see the
  // buttons too.
  Object.assign(namedButtons, buttons)

  handIn(service, {
    DeviceInfo,
    FeatureFlags: featureFlags,
    Links: { authUiWebroot: () => Config.App.Url.AuthUiWebroot },
    BackButton: { goBack },
    PromptActions: {
      // The module comes by a dynamic import, so whoever asks for the destinations gets a promise,
      // which is rejected if the script can't be loaded.
      destinations: async () => (await promptActions()).PromptActions.destinations(),
    },
    RequestHandler: requestHandler,
    System: system,
  })

  handIn(phone, {
    ConsentSession,
    CrashLog: { log: crashLog },
    Links: { openConfiguredLink, openUrlInNewWindow, openInSystem: system.openInBrowser },
    MemberSession,
    Overlays: { hideLoadingScreen: loadingScreen.hide, hideSlideMenu: () => Menus.closeMenu() },
    SessionTimers,
  })
}

/**
 * The hook objects are changed and never replaced, since other modules hold on to them through
 * their imports. Handing in again overwrites the operations of the same name. `NoInfer` lets the
 * type come from the hooks alone, so an operation that is left out becomes a type error instead of
 * widening the type.
 */
function handIn<Hooks extends Record<string, object>>(hooks: Hooks, operations: NoInfer<Hooks>): void {
  for (const [name, hook] of Object.entries(hooks)) Object.assign(hook, operations[name])
}

/** Whether the member comes by keyboard, switch or screen reader. A finger leaves no ring on what it taps. */
const usesKeys = () =>
  Accessibility.getIsScreenReaderOn() || document.querySelector(':focus-visible:not(input)') !== null
