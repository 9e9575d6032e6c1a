import { playwright } from '@vitest/browser-playwright'
import { defineConfig, type TestProjectInlineConfiguration } from 'vitest/config'
import type { ProjectConfig } from 'vitest/node'
import { launchOptions } from './tools/chromium.ts'
import { pictures } from './tools/pictures.ts'
import { styles } from './tools/styles.ts'

// Members live by British clocks, which change twice a year.
process.env.TZ = 'Europe/London'

const NODE_TESTS = '**/*.node.test.ts'
const FEATURES = 'app/features/**/*.test.ts'

/** Tests in a real browser, where components live. */
const browser = (test: ProjectConfig): TestProjectInlineConfiguration => ({
  extends: true,
  optimizeDeps: { include: ['axe-core'] },
  test: {
    ...test,
    browser: {
      enabled: true,
      headless: true,
      provider: playwright({
        launchOptions: launchOptions(),
        contextOptions: { locale: 'en-GB', timezoneId: 'Europe/London' },
      }),
      viewport: { width: 390, height: 844 },
      instances: [{ browser: 'chromium' }],
    },
  },
})

export default defineConfig({
  plugins: [pictures(), styles()],
  test: {
    // On a busy machine all of them take longer.
    testTimeout: 30_000,
    expect: { poll: { timeout: 10_000 } },
    projects: [
      browser({
        name: 'browser',
        include: ['**/*.test.ts'],
        exclude: [NODE_TESTS, FEATURES, 'node_modules', 'dist'],
      }),
      // Loading the application takes longer than most tests do, so they share it.
      browser({
        name: 'features',
        include: [FEATURES],
        isolate: false,
        setupFiles: 'app/features/afresh-fixture.ts',
      }),
      {
        extends: true,
        test: { name: 'node', include: [NODE_TESTS] },
      },
      {
        extends: true,
        test: {
          name: 'journeys',
          include: ['journeys/**/*.journey.ts'],
          globalSetup: 'tools/journeys.ts',
          // One that runs out of time leaves its phone to those after it as it is.
          testTimeout: 180_000,
          hookTimeout: 60_000,
          // After the others, so that a busy machine does not slow a member down.
          sequence: { groupOrder: 1 },
        },
      },
    ],
  },
})
