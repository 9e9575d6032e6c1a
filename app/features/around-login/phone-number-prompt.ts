/*
 * Shows the mobile number held for a member and lets them confirm it, change it or put it off. Two
 * values steer the screen: whether there is a number, and whether it can be changed here. The
 * buttons only fire events, which are handled elsewhere.
 */
import { noticeScreen } from '#ccl/component/content/notice-screen'
import { shownAndSpoken } from '#ccl/spoken'
import { content } from '#framework/cms'
import { whitespaceSeparator } from '#framework/formatters/identifiers'
import { model } from '#framework/view-model'
import { Component } from '#screen/component'
import { flag, text } from '#screen/fields'
import './phone-number-prompt.css'

/**
 * With no number numberText stays empty, so nothing is spoken about a number that isn't there.
 */
class PhoneNumberPromptViewModel extends model({
  mobileNumber: text(),
  /** Without a card reader the number can't be changed here. */
  showRcaNotEnabledMessage: flag(false),
}).computed(
  'numberText',
  ({ mobileNumber }) =>
    mobileNumber && shownAndSpoken(mobileNumber, `Your mobile number is ${whitespaceSeparator(mobileNumber)}`),
) {}

/** Asks a member whether the society can still call them. */
export const PhoneNumberPrompt = noticeScreen({
  name: 'Quillmarsh.view.Security.PhoneNumberPrompt.PhoneNumberPrompt',
  model: PhoneNumberPromptViewModel,
  titlebar: {
    titleScreenReaderText: 'Confirm phone number page. The Quillmarsh Logo.',
    leftBtn: null,
    rightBtn: 'logout',
  },
  icon: 'large_icon_info',
  heading: 'Your mobile number',
  text: (m) => content(m.mobileNumber ? 'BACT0767' : 'BACT0768'),
  items: () => [
    Component.create({ cls: 'phone-number', binder: { html: '{numberText}', hidden: '{!mobileNumber}' } }),
    Component.create({
      cls: 'ccl-text-body-small',
      html: content('BACT0770'),
      binder: { hidden: '{!showRcaNotEnabledMessage}' },
    }),
  ],
  buttons: [
    { text: (m) => m.mobileNumber && "Yes, that's my number", event: 'confirmNumber' },
    {
      // The missing card reader is tested first and takes the button away, with or without a
      // number. Otherwise the label is "Update" or "Add".
      text: ({ mobileNumber, showRcaNotEnabledMessage }) =>
        showRcaNotEnabledMessage ? null : mobileNumber ? 'Update my number' : 'Add my number',
      event: 'updateNumber',
      maskOnTap: true,
    },
    {
      // Always offered, so a member with neither a number nor a reader still has a way on.
      text: (m) => (m.showRcaNotEnabledMessage ? "I'll update in the Internet Bank later" : 'Skip and do this later'),
      event: 'skip',
      maskOnTap: true,
      sendAnalytics: true,
    },
  ],
})
