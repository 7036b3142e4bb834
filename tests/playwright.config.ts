import { defineConfig } from '@playwright/test';
import { needChromium } from '../scripts/chromium.mjs';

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
  reporter: [['list'], ['json', { outputFile: '../dist/journeys.json' }]],
  use: {
    actionTimeout: 10_000,
    trace: 'retain-on-failure',
    launchOptions: { executablePath: needChromium() },
  },
});
