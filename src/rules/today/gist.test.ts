/*
 * Takes one spoken sentence through gistOf and withGists into told news, then asks the rules for
 * events, reminders and goals whether they fall silent days later. Nothing is mocked, so these
 * cases break when the wording that gistOf writes and the wording those rules understand drift
 * apart.
 */
import { expect, test } from 'vitest';
import { withGists } from '#/rules/mood/talks';
import { isGoalOfGone } from './aboutGone';
import { isEventForLost, isForLost, isReminderForLost, isWithLost } from './forLost';
import { gistOf } from './gist';

const DAY = '2026-05-12';

test.each([
  ['Anoche murió mi marido, Antonio', 'Antonio', true],
  ['antonio murio anoche', 'Antonio', true],
  ['Se ha ido Antonio esta madrugada', 'Antonio', true],
  ['My daughter Susan died last night', 'Susan', true],
  ['My daughter died last night', 'Susan', true],
  ['I broke up with Matt', 'Matt', true],
  ['Murió mi padre, Ana está fatal', 'Ana', false],
  ['Susan left early to catch the bus', 'Susan', false],
  ['¿Cuándo murió Antonio Machado?', 'Antonio', false],
])('after “%s” in a talk nobody is called to dinner with %s: %s', (said, name, isLost) => {
  // “My daughter died last night” gives no name, so only this list of children can lead to Susan.
  const notes = { toldNews: withGists({}, DAY, gistOf(said, true)), children: [{ name: 'Susan' }] };
  expect(isWithLost(`Dinner with ${name}`, notes, '2026-05-16')).toBe(isLost);
  expect(isForLost({ title: `Tea with ${name}` }, notes, '2026-05-21')).toBe(isLost);
});

test('after a job is lost in a talk nobody is called to its meeting', () => {
  // “Me han despedido” is written only for a talk that was heard as a loss, hence the second
  // argument.
  const notes = { toldNews: withGists({}, DAY, gistOf('They fired me today', true)) };
  const meeting = { title: 'Team meeting', createdAt: '2026-04-01' };
  expect(isGoalOfGone(meeting, notes, '2026-05-16')).toBe(true);
  expect(isGoalOfGone(meeting, {}, '2026-05-16')).toBe(false);
});

test.each([
  ['Se me ha ido Antonio. 34 años juntos', true],
  ['My cat Tom died. 12 years together', false],
  ['Antonio murió anoche', true],
  ['Mi hermano Antonio murió anoche', false],
])('after “%s” in a talk nobody hears of their wedding anniversary: %s', (said, isSilent) => {
  // A brother becomes “mi amigo Antonio” in the gist, as his bare name could pass for that of the
  // spouse.
  const notes = { toldNews: withGists({}, DAY, gistOf(said, true)) };
  const anniversary = { title: 'Aniversario de boda', createdAt: '2026-05-01' };
  expect(isReminderForLost(anniversary, notes, '2026-05-16')).toBe(isSilent);
});

test('who has told in a talk that her husband hits her isn’t called to ring him', () => {
  // The gist of a blow also says “y yo hemos roto”, so he counts as somebody they have parted
  // from.
  const notes = { toldNews: withGists({}, DAY, gistOf('Anoche mi marido me pegó', true)) };
  const call = (title: string) => ({ title, date: '2026-05-14T18:00' });
  expect(isEventForLost(call('Llamar a mi marido'), notes, '2026-05-14')).toBe(true);
  expect(isEventForLost(call('Llamar a mi hermana'), notes, '2026-05-14')).toBe(false);
});
