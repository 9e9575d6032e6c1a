/*
 * Builds the messages about a member's settings, keyed by code: text alerts, paperless, marketing
 * preferences, personal details and registered devices. Most are fixed entries. M247, M460 and
 * M543 are functions, since the next step, the device's name or the type of phone comes from the
 * caller.
 */
import { PhoneType } from '#model/enums/customer'
import { button, callUs, cancel, justCancel, justOk, ok } from './buttons'
import { back, type Callback, link, route, routeOrCallback } from './effects'
import { Business, err01, err03, fill, pop01, pop02, System, User, untyped } from './entry'
import { close, info, orangeInfo, redWarning, titlebar } from './looks'

/**
 * M459 and M460 share this button, so a change here alters both. It has only a label; what
 * de-registering does has to come from whoever shows the message, for instance as
 * primaryAfterCallback.
 */
const deRegister = button('De-register')

/**
 * The title bar button of M245 names a handler and has no callback. handedOver passes such a
 * button on with its handler unchanged, so the screen must have an operation called
 * openTextAlerts.
 */
export const settingsMessages = () => ({
  M204: untyped(Business, null, 'BAMSG0052'),
  M206: untyped(Business, null, 'BAMSG0052'),
  M242: err03(Business, 'BAMSG0168', 'BAMSG0153', redWarning, titlebar('Text Alerts', close)),
  M243: err03(Business, 'BAMSG0169', 'BAMSG0154', redWarning, titlebar('Text Alerts', close)),
  M244: err01(
    System,
    'BAMSG0171',
    'BAMSG0152',
    button('Try again', route('notifications/settings')),
    redWarning,
    titlebar('Text Alerts', close),
  ),
  M245: err01(
    Business,
    'BAMSG0125',
    'BAMSG0228',
    callUs,
    redWarning,
    titlebar('Text Alerts', { titleText: 'Close', handler: 'openTextAlerts' }),
  ),
  M246: err03(Business, 'BAMSG0123', 'BAMSG0053', { icon: 'cog_lrg' }, titlebar('Paperless Settings', close)),
  // The caller decides where OK leads, with a string or a callback; routeOrCallback accepts both,
  // and also receives undefined when next is left out.
  M247: (next?: string | Callback) => pop01(System, 'BAMSG0163', 'BAMSG0265', button('OK', routeOrCallback(next))),
  M251: err03(System, 'BAMSG0122', 'BAMSG0052', redWarning, titlebar('Paperless Settings', close)),
  M252: err03(Business, 'BAMSG0164', 'BAMSG0165', orangeInfo, titlebar('Paperless Settings', close)),
  M253: pop01(Business, 'BAMSG0166', 'BAMSG0167', ok),
  M255: err01(System, 'BAMSG0171', 'BAMSG0230', button('Try again', back()), redWarning),
  M268: pop01(System, null, 'BAMSG0142', ok),
  M269: pop01(System, null, 'BAMSG0143', ok),
  M270: pop01(System, null, 'BAMSG0145', ok),
  M271: pop01(System, null, 'BAMSG0344', ok),
  M272: pop02(Business, 'Delete email address?', 'BAMSG0144', button('Continue'), cancel),
  M414: err03(
    Business,
    'Not eligible',
    'You must be over 16 with a current account, savings account or mortgage to set your marketing preferences',
    info,
    titlebar('Marketing Preferences', close),
  ),
  M415: pop01(Business, 'Set your marketing preferences', "Please select 'yes' or 'no' for all options", justOk),
  M442: pop02(Business, 'BAMSG0769', 'BAMSG0770', button('Continue', link('ChangeNameTitleOrGender')), justCancel),
  M443: pop02(Business, 'BAMSG0771', 'BAMSG0772', button('Continue', route('personaldetails')), justCancel),
  M451: pop01(User, null, 'BAMSG0566', justOk),
  M452: pop01(User, null, 'BAMSG0567', justOk),
  M459: pop02(User, 'BAMSG0569', 'BAMSG0570', deRegister, justCancel),
  // The device's name goes into the title, not the text. A missing device does not throw here: the
  // placeholder's value is then undefined.
  M460: (device: { name: string }) =>
    pop02(User, fill('BAMSG0609', { 0: device?.name }), 'BAMSG0610', deRegister, justCancel),
  M483: err03(Business, 'BAMSG0568', null, redWarning, titlebar('Manage Devices', close)),
  M484: pop01(User, null, 'BAMSG0611', justOk),
  // Only PhoneType.Mobile selects BAMSG0792. Every other type, and a call without an argument,
  // gets BAMSG0648, so a newly added phone type would fall there too.
  M543: (phone?: PhoneType) =>
    pop02(User, 'Message', phone === PhoneType.Mobile ? 'BAMSG0792' : 'BAMSG0648', button('Ok')),
})
