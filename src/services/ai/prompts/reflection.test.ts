/*
 * Runs the spoken reflection and the short message of the day against scripted answers and a set
 * clock. What counts is mostly what was sent: the wording of the prompts, the token limits and the
 * plan history left in storage.
 */
import 'fake-indexeddb/auto';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { keyValue } from '#/platform/keyValue';
import { scriptProxy } from '../proxy.fixture';
import { aiDailyMotivation, aiReflection } from './reflection';

const clock = (hour: number) => vi.setSystemTime(new Date(2026, 5, 10, hour));
// Only Date is replaced, so real timers keep running for the asynchronous code under test.
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }));
afterEach(() => vi.useRealTimers());

test('the prompt of the reflection has the time of day, the wishes and the theme of the day', async () => {
  clock(9);
  // The answers are used up in order. The empty first one makes the first call ask again, hence
  // two token limits for one reflection below.
  const sent = scriptProxy('', 'Buenos días.', 'Otra.', { status: 500 }, { status: 500 });
  expect(
    await aiReflection({ when: 'evening', name: 'Ana', weather: { condition: 'Lluvia', tempC: 12 } }),
  ).toBe('Buenos días.');
  expect(sent.map(({ body }) => body.maxTokens)).toEqual([4200, 1400]);
  // The wish for an evening text sets the purpose, while the clock at 9 still says that it is
  // morning.
  const [asked] = [String(sent[0]?.body.prompt)];
  expect(asked).toMatch(
    /para cerrar el día.*Ahora es la mañana.*"Lluvia".*12°C.*COMPOSICIÓN ÚNICA.*BASE PSICOLÓGICA.*Nombre: Ana/s,
  );
  clock(15);
  expect(await aiReflection()).toBe('Otra.');
  expect(sent[2]?.body.maxTokens).toBe(2100);
  const later = String(sent[2]?.body.prompt);
  expect(later).toContain('No tienes el clima');
  expect(later).not.toContain('Adapta la reflexión');
  const theme = /TEMA sobre el que hacer reflexionar: [^.]+/;
  // A second call on the same day keeps the theme, and the history holds one entry instead of two.
  expect(theme.exec(later)?.[0]).toBe(theme.exec(asked)?.[0]);
  expect(JSON.parse((await keyValue.get('@gavro:reflectionPlanHistory')) ?? '')).toHaveLength(1);
  await expect(aiReflection(), 'nobody answers').rejects.toThrow();
});

test('without facts about the user the message of the day is a general one', async () => {
  clock(20);
  const sent = scriptProxy('Uno.', 'Dos.');
  await aiDailyMotivation({ weekday: 'lunes' });
  await aiDailyMotivation({ goals: 'Maratón', recentMood: '4/5' });
  const [general, own] = sent.map(({ body }) => JSON.stringify(body.messages));
  expect(general).toMatch(/reflexión universal.*\(la noche\).*saludo sutil/);
  // The weekday adds an instruction to the prompt, but its name is not passed on.
  expect(general).not.toContain('lunes');
  expect(own).toMatch(/Ánimo reciente: 4\/5\. Metas en las que trabaja: Maratón\..*mensaje reflexivo/);
});
