/** Lines between the rows of a list: at both its ends too, at one of them, or only between. */
export type Dividers = boolean | 'inner' | 'top' | 'bottom'

const classes = {
  inner: 'ccl-dividers',
  top: 'ccl-dividers ccl-dividers-top',
  bottom: 'ccl-dividers ccl-dividers-bottom',
  true: 'ccl-dividers ccl-dividers-top ccl-dividers-bottom',
  false: null,
}

export function dividerCls(dividers: Dividers | null): string | null {
  return classes[`${dividers ?? false}`]
}
