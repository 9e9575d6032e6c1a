import { ActionButton } from '#ccl/component/button/action-button'
import { BasicMessage } from '#ccl/component/content/basic-message'
import { SelfContainedDropdown } from '#ccl/component/input/self-contained-dropdown'
import type { Component } from '#screen/component'
import { periodOptions } from './period'

/** Chooses the days of a statement. */
export const periodChoice = () =>
  SelfContainedDropdown.create({
    cls: 'ccl-dropdown-plain',
    prompt: 'Activity from',
    displayKey: 'name',
    options: periodOptions,
    binder: { selected: '{selectedRangeOptionIndex}', selectedLabel: '{selectedRangeDescription}' },
    vcListeners: { change: 'choosePeriod' },
  })

/** Below the transactions: earlier ones, or how far back they go. */
export const earlierTransactions = (): Component[] => [
  ActionButton.create({
    cls: 'ccl-button-link-centered',
    titleText: 'Show more transactions',
    icon: 'regular_payment',
    iconColour: 'blue-2',
    borderTop: false,
    handler: 'showMore',
    binder: { hidden: '{!canLoadMoreTransactions}' },
  }),
  BasicMessage.create({ binder: { message: '{searchAdviceMessage}', hidden: '{!searchAdviceMessage}' } }),
]
