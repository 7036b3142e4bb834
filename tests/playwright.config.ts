import { defineConfig } from '@playwright/test';
import { needChromium } from '../scripts/chromium.mjs';
import { TEST_SETTINGS } from '../scripts/export.mjs';

const backend = new URL(TEST_SETTINGS.TOLVEX_SUPABASE_URL).host;

export default defineConfig({
  testDir: '.',
  testMatch: '*.journey.ts',
  globalSetup: './serve.ts',
  outputDir: '../dist/journeys',
  fullyParallel: true,
  workers: process.env.CI ? '75%' : '50%',
  timeout: 60_000,
  expect: { timeout: 10_000 },
  forbidOnly: !!process.env.CI,
  retries: process.env.CI ? 1 : 0,
  reporter: [['list'], ['json', { outputFile: '../dist/journeys.json' }]],
  use: {
    actionTimeout: 10_000,
    screenshot: 'only-on-failure',
    launchOptions: {
      executablePath: needChromium(),
      args: [`--host-resolver-rules=MAP ${backend} ${process.env.TOLVEX_TEST_BACKEND}`],
    },
  },
});
