import { defineConfig } from '@playwright/test';
import { CHROMIUM_ARGS, needChromium } from '../scripts/chromium.mjs';
import { TEST_SETTINGS } from '../scripts/export.mjs';

const backend = new URL(TEST_SETTINGS.TOLVEX_SUPABASE_URL).host;

const MINUTE = 60_000;

export default defineConfig({
  testDir: '.',
  testMatch: '*.journey.ts',
  globalSetup: './serve.ts',
  outputDir: '../dist/journeys',
  fullyParallel: true,
  workers: '50%',
  // Long enough for slow machines, so only a test that hangs reaches it. Use `-- --timeout 20000` to find out sooner.
  timeout: 10 * MINUTE,
  expect: { timeout: MINUTE },
  forbidOnly: !!process.env.CI,
  reporter: [['list'], ['json', { outputFile: '../dist/journeys.json' }]],
  use: {
    actionTimeout: MINUTE,
    screenshot: 'only-on-failure',
    launchOptions: {
      executablePath: needChromium(),
      args: [...CHROMIUM_ARGS, `--host-resolver-rules=MAP ${backend} ${process.env.TOLVEX_TEST_BACKEND}`],
    },
  },
});
