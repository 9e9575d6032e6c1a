import { createTag } from '#ccl/images'
import { contentText } from '#framework/cms'
import { Component } from '#screen/component'
import { openUrlInNewWindow } from '#shell/links'

/** The sign of the scheme that protects members' money. A content text has the address that says how. */
export const fscsLogo = (addressKey: string): Component =>
  Component.create({
    cls: 'ccl-center',
    role: 'link',
    screenReaderText: 'Financial Services Compensation Scheme logo',
    html: createTag('fscs', { width: '100px', height: '38px' }),
    vcListeners: { tap: () => openUrlInNewWindow(contentText(addressKey)) },
  })
