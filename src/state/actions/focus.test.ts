import { expect, test } from 'vitest';
import { focusOn, startBlock } from '#/rules/work/focus';
import { newApp } from '../newApp.fixture';
import { catchUpFocus } from './focus';

test('a block that two open windows see end counts once', async () => {
  const { state, store } = newApp();
  await store.load();
  const start = new Date(2026, 4, 11, 10);
  const run = startBlock(state.focusRun, start);
  for (const seenAt of [run.endsAt, run.endsAt + 900]) {
    state.setFocusRun(() => run);
    catchUpFocus(state, new Date(seenAt));
  }
  expect(focusOn(state.focus, '2026-05-11')).toMatchObject({ sessions: 1, minutes: 75 });
});
