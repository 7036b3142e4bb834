import { expect, test } from 'vitest';
import { dosesNow, untickedBefore } from '#/rules/health/medicationDay';
import { readMedication } from '#/rules/health/medicationRecord';
import { buildWellnessState } from '#/rules/health/wellnessState';
import { noticesOf } from './notices';

const clock = (hour: number) => ({ hour, minute: 0 });
const meds = [
  readMedication({ id: 'a', name: 'Apixabán', startDate: '2026-05-01', times: [clock(8), clock(18)] })!,
  readMedication({
    id: 'b',
    name: 'Alendronato',
    startDate: '2026-05-04',
    everyHours: 168,
    times: [clock(7)],
  })!,
  readMedication({ id: 'c', name: 'Gliclazida', startDate: '2026-05-13', times: [clock(18)] })!,
];

test.each([
  // The weekly tablet was due on Monday, as was the blood thinner in the evening.
  ['2026-05-12T06:30', 'medsYesterday', /^Ayer sin marcar: Alendronato .* y Apixabán .*nunca tomes el doble/],
  ['2026-05-12T14:30', 'medsYesterday', /^Ayer sin marcar: Alendronato [^,]* Si te saltas/],
  ['2026-05-12T08:05', 'medsPending', /^Ahora toca Apixabán\.$/],
  ['2026-05-13T18:05', 'medsPending', /^Ahora toca Apixabán y Gliclazida\. Solo con una comida\./],
])('what is due, or was missed yesterday, is named at %s', (time, key, text) => {
  const now = new Date(time);
  const state = buildWellnessState({ meds });
  const notices = noticesOf(state, dosesNow(meds, now), now, false, untickedBefore(meds, now));
  expect(notices.find(({ isOpen }) => isOpen)).toMatchObject({ key, more: expect.stringMatching(text) });
});
