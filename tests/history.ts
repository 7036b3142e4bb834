import type { Page } from '@playwright/test';
import { scriptOf } from './fill';

const HISTORY = `
  import { activityLabel, historyOf } from '#/rules/today/moduleHistory';
  import { running } from '#/state/running';
  globalThis.whatWasDone = async (areas) => {
    await running.store.load();
    return historyOf(running.state.activityLog, areas).map((entry) => activityLabel(entry));
  };`;

type Told = { whatWasDone(areas: string[]): Promise<string[]> };

/** The person's actions in these areas, as shown in the history of each screen. This leaves the current page. */
export async function historyOf(page: Page, areas: string[]): Promise<string[]> {
  await page.route('**/__history', (route) =>
    route.fulfill({ contentType: 'text/html', body: `<script>${scriptOf(HISTORY)}</script>` }),
  );
  await page.goto('/__history');
  return page.evaluate((names) => (globalThis as unknown as Told).whatWasDone(names), areas);
}
