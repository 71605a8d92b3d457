import tailwindcss from '@tailwindcss/vite'
import react from '@vitejs/plugin-react'
import { playwright } from '@vitest/browser-playwright'
import { defineConfig } from 'vitest/config'
import { findBrowser } from './tools/browser.ts'

/** On a busy machine, tests may be slow. Only those that hang should fail. */
const timeouts = { testTimeout: 120_000, hookTimeout: 120_000, expect: { poll: { timeout: 40_000 } } }

const globalSetup = ['host/backend/emptyDatabase.fixture.ts']
const setupFiles = ['host/backend/quickPasswords.fixture.ts']

export default defineConfig({
  test: {
    projects: [
      {
        test: {
          name: 'rules',
          environment: 'node',
          include: ['src/**/*.test.ts', 'host/**/*.test.ts', 'tools/**/*.test.ts'],
          exclude: ['host/**/*Server.test.ts'],
          globalSetup,
          setupFiles,
          ...timeouts,
        },
      },
      {
        test: {
          name: 'database server',
          environment: 'node',
          include: ['host/backend/*.test.ts', 'host/functions/*.test.ts'],
          exclude: ['host/{backend/{embeddedDatabase,upkeep},functions/rankingNames}.test.ts'],
          globalSetup: [...globalSetup, 'host/backend/databaseServer.fixture.ts'],
          setupFiles,
          ...timeouts,
        },
      },
      {
        plugins: [tailwindcss(), react()],
        // Prepares these packages before the tests start: if Vite discovers one during a test, it reloads the test.
        optimizeDeps: {
          include: [
            '@supabase/supabase-js',
            '@tanstack/react-query',
            '@tanstack/react-router',
            'lucide-react',
            'react',
            'react-dom/client',
            'react/jsx-dev-runtime',
            'vitest-browser-react',
            'zod/mini',
          ],
        },
        test: {
          name: 'browser',
          include: ['src/**/*.test.tsx'],
          setupFiles: ['tools/emptyStorage.ts'],
          ...timeouts,
          env: {
            ZORBO_AD_CLIENT: 'ca-pub-0',
            HISTORIES: process.env.HISTORIES ?? '',
            FIRST: process.env.FIRST ?? '',
          },
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            provider: playwright({ launchOptions: { executablePath: findBrowser() } }),
            instances: [{ browser: 'chromium' }],
          },
        },
      },
      {
        test: {
          name: 'journeys',
          environment: 'node',
          include: ['tests/**/*.test.ts'],
          globalSetup,
          setupFiles,
          ...timeouts,
          // Runs these tests after all others, a few at a time: each one has a browser and a host, and some measure
          // speeds.
          sequence: { groupOrder: 1 },
          maxWorkers: 4,
        },
      },
    ],
  },
})
