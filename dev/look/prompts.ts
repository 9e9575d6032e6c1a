/*
 * Draws three kinds of prompt from one record, so that their layouts can be compared with equal
 * content.
 */
import { GhostAccount, Hero, InfoBanner } from '#ccl/component/prompt/prompt'
import type { Section } from './section'

/**
 * The picture is a data URL and needs no request.
 */
const data = {
  HeadlineText: 'Put a little by, without noticing',
  SecondaryText: 'Round up what you spend and save the change.',
  PrimaryButtonActionText: 'Show me',
  SecondaryButtonActionText: 'Not today',
  PromptImage:
    'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9"><circle cx="4.5" cy="4.5" r="4" fill="darkorange"/></svg>',
  RepExample: '<b>Representative example</b><br>£1,200 limit, 21.9% APR (variable).',
}

export const prompts: Section = {
  title: 'Prompts',
  examples: {
    // The spread below adds five entries; number 3 becomes 'ghost account, variant 3' with
    // `GhostVariant` 'variant_3'.
    hero: () => Hero.create({ data }),
    'a banner above products': () => InfoBanner.create({ data }),
    ...Object.fromEntries(
      [1, 2, 3, 4, 5].map((variant) => [
        `ghost account, variant ${variant}`,
        () => GhostAccount.create({ data: { ...data, GhostVariant: `variant_${variant}` } }),
      ]),
    ),
  },
}
