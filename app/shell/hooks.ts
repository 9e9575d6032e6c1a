import { ADBHelper } from '#analytics/adb-helper'
import * as service from '#api/external'
import { createTitlebar, namedButtons } from '#ccl/component/navigation/titlebar'
import { Config } from '#ccl/config'
import * as library from '#ccl/external'
import { formMask } from '#ccl/globals'
import * as framework from '#framework/external'
import { Navigation } from '#framework/navigation'
import { failures } from '#messages/failures'
import { showInvalid } from '#messages/invalid'
import { showMessage } from '#messages/show'
import { AccessibilityHelper } from '#phone/accessibility-helper'
import { DeviceInfoHelper } from '#phone/device'
import * as helpers from '#phone/external'
import { GlobalSpinnerHelper } from '#phone/global-spinner-helper'
import { BABR2076, BABR2166 } from '#rules/badges'
import { BABR0007b_GetCardImageInfo } from '#rules/cards'
import { BABR1546 } from '#rules/input'
import { enterFirstWrong } from '#screen/focus'
import { app } from './application'
import { AuthenticatedHelper } from './authenticated-helper'
import { goBack } from './back'
import { EndSessionHelper } from './end-session-helper'
import { EndSessionHelperCa } from './end-session-helper-ca'
import { crashLog } from './error-handler'
import { openConfiguredLink, openUrlInNewWindow } from './links'
import { buttons } from './named-buttons'
import { qmPlugins } from './plugins'
import { RootViewHelper } from './root-view-helper'
import { TimeoutHelper } from './timeout-helper'

/** Gives each room what it declares to need of those below and of the phone. Whatever is forgotten here does not compile. */
export function handInHooks(): void {
  const {
    ADB,
    analyticsBridge,
    biometry,
    cashLens,
    cookiePreferences,
    datePicker,
    dialogs,
    featureFlags,
    feedback,
    keyboard,
    loadingScreen,
    localStorage,
    MobileAccessibility,
    nativeView,
    picker,
    requestHandler,
    security,
    system,
  } = qmPlugins
  const Mask = {
    showMask: () => formMask.show(),
    /** Who stays on a screen is free to go back from there, too. */
    hideMask() {
      formMask.hide()
      Navigation.canGoBack = true
    },
  }

  handIn(framework, {
    Analytics: { reportFailedChecks: ADBHelper.trackFailedChecks },
    ApiIndicator: {
      apiIndicate: GlobalSpinnerHelper.setApiIndicator,
      apiReturned: (stillRunning) => stillRunning > 0 || GlobalSpinnerHelper.setApiIndicator(null),
      extendApiIndicator: GlobalSpinnerHelper.setExtendApiIndicator,
    },
    Application: { name: () => Config.App.name },
    Authentication: {
      isConsentSession: () => AuthenticatedHelper.getIsCustAuth(),
      isLoggedIn: () => AuthenticatedHelper.getAuthenticated(),
      isLoggedInWithGuid: () => AuthenticatedHelper.getGuidAuthenticated(),
    },
    BusinessRules: { BABR1546 },
    Device: { information: () => window.nativeBridge!.device },
    Dialogs: dialogs,
    Failures: {
      ...failures,
      /** What was still on its way when the session ended concerns nobody any more. */
      show: (code, description) => (AuthenticatedHelper.getHasEnded() ? undefined : failures.show(code, description)),
    },
    LocalStorage: {
      storeString: localStorage.setObject,
      getStoredString: localStorage.getObject,
      removeStoredString: localStorage.removeObject,
      resetLocalStorage: localStorage.resetLocalStorage,
    },
    Mask,
    Message: {
      featureUnavailable: () => showMessage('M236'),
      invalidForm: ({ element }) =>
        showMessage(AuthenticatedHelper.getIsCustAuth() ? 'CM044' : 'M223', {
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
    ADBHelper,
    AccessibilityHelper,
    BusinessRules: {
      BABR0007b_GetCardImageInfo,
      BABR2076: (account) => BABR2076.execute(account),
      BABR2166,
    },
    DatePicker: datePicker,
    Mask,
    // Android leaves it down when the application moves the focus by itself.
    Keyboard: { show: () => framework.Device.information().platform === 'Android' && keyboard.show() },
    Message: { showInvalid },
    Picker: picker,
    SlideNav: {
      disableForComponent: (component) => RootViewHelper.disableForComponent(component),
      enableForComponent: (component) => RootViewHelper.enableForComponent(component),
    },
    UIBreakpoints: { medium: () => 600, large: () => 960 },
  })
  Object.assign(namedButtons, buttons)

  handIn(service, {
    DeviceInfoHelper,
    FeatureFlags: featureFlags,
    Links: { authUiWebroot: () => Config.App.Url.AuthUiWebroot },
    NavigationHelper: { goBack },
    PromptActionHelper: {
      destinations: async () => (await import('./prompt-action-helper')).PromptActionHelper.destinations(),
    },
    RequestHandler: requestHandler,
    System: system,
  })

  handIn(helpers, {
    ADB: {
      ...ADB,
      setBiometryActivationStatus: (on) => ADB.setBiometryActivationStatus?.(on),
      setPreviousPage: analyticsBridge.setPreviousPage,
    },
    Application: { isReady: () => app.ready },
    Biometry: { type: () => biometry.type },
    CashLens: cashLens,
    CookiePreferences: cookiePreferences,
    CrashLog: { log: crashLog },
    EndSession: EndSessionHelper,
    EndSessionCa: EndSessionHelperCa,
    Feedback: feedback ?? { supported: (answer) => answer(false), request: () => {} },
    Links: { openConfiguredLink, openUrlInNewWindow, openInSystem: system.openInBrowser },
    LoadingScreen: loadingScreen,
    MobileAccessibility,
    NativeView: {
      openShortcut(shortcut) {
        nativeView.openShortcut?.(() => Navigation.redirectTo('blankview?enteringFromNative=true', true), shortcut)
        return Boolean(nativeView.openShortcut)
      },
    },
    Overlays: { hideLoadingScreen: loadingScreen.hide, hideSlideMenu: () => RootViewHelper.closeMenu() },
    Timeout: TimeoutHelper,
  })
}

function handIn<Hooks extends Record<string, object>>(hooks: Hooks, operations: NoInfer<Hooks>): void {
  for (const [name, hook] of Object.entries(hooks)) Object.assign(hook, operations[name])
}

/** Whether the member comes by keyboard, switch or screen reader. A finger leaves no ring on what it taps. */
const usesKeys = () =>
  AccessibilityHelper.getIsScreenReaderOn() || document.querySelector(':focus-visible:not(input)') !== null
