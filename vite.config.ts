/*
 * Serves the project from its top folder, or builds the application from `app`, where `scriptOf`
 * sorts modules into scripts and the last two plugins can stop the build.
 */
import { defineConfig } from 'vite'
import { desk } from './tools/desk.ts'
import { keepToFloor } from './tools/floor.ts'
import { pictures } from './tools/pictures.ts'
import { keepFirstScriptSmall, scriptOf } from './tools/scripts.ts'
import { styles } from './tools/styles.ts'

/**
 * `outDir` counts from `root`, so '../dist' lies in the project's top folder.
 */
export default defineConfig(({ command }) => ({
  // The desk shows more than the application.
  root: command === 'build' ? 'app' : '.',
  // The native shell decides where the application lies.
  base: './',
  build: {
    target: 'es2022',
    outDir: '../dist',
    emptyOutDir: true,
    modulePreload: { polyfill: false },
    rolldownOptions: {
      output: {
        codeSplitting: { groups: [{ name: scriptOf, debugName: 'areas', includeDependenciesRecursively: false }] },
      },
    },
  },
  server: { port: Number(process.env.PORT || 4100), strictPort: true },
  plugins: [desk(), pictures(), styles(), keepFirstScriptSmall(), keepToFloor()],
}))
