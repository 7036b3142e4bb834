import { expect, test } from 'vitest';
import { readMedication } from '#/rules/health/medication';
import { dosesNow, untickedBefore } from '#/rules/health/medicationDay';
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
];

test.each([
  // The weekly tablet was due on Monday, as was the blood thinner in the evening.
  ['2026-05-12T06:30', 'medsYesterday', /^Ayer sin marcar: Alendronato .* y Apixabán .*nunca tomes el doble/],
  ['2026-05-12T14:30', 'medsYesterday', /^Ayer sin marcar: Alendronato [^,]* Si te saltas/],
])('what was missed yesterday is named at %s', (time, key, text) => {
  const now = new Date(time);
  const state = buildWellnessState({ meds });
  const notices = noticesOf(state, dosesNow(meds, now), now, false, untickedBefore(meds, now));
  expect(notices.find(({ isOpen }) => isOpen)).toMatchObject({ key, more: expect.stringMatching(text) });
});

test.each([
  [['Donepezilo de mamá'], 'Te falta 1 medicamento por dar hoy'],
  [['Donepezilo de mamá', 'Eutirox'], 'Te faltan 2 medicamentos por tomar hoy'],
])('%j are taken or given', (names, text) => {
  const now = new Date('2026-05-12T14:05');
  const meds = names.map((name) => readMedication({ id: name, name, times: [clock(14)] })!);
  expect(noticesOf(buildWellnessState({ meds }), dosesNow(meds, now), now)[0]!.text).toBe(text);
});

const insulin = readMedication({ id: 'i', name: 'NovoRapid', dose: '8 u', times: [clock(14)] })!;
const metformin = readMedication({ id: 'm', name: 'Metformina', dose: '850 mg', times: [clock(14)] })!;
test.each([
  ['on any day', {}, /^Ahora toca NovoRapid y Metformina\.$/],
  [
    'after a low sugar',
    { isSugarLow: true },
    /azúcar bajo.* NovoRapid, solo cuando haya subido\. Ahora toca Metf/,
  ],
  ['in a fast', { isFasting: true }, /^NovoRapid, solo con una comida.* Ahora toca Metformina, 850 mg\.$/],
])('what is said with a dose of insulin %s', (_, day, text) => {
  const now = new Date('2026-05-12T14:05');
  const meds = [insulin, metformin];
  const state = buildWellnessState({ meds, dayNow: { isSugarLow: false, isFasting: false, ...day } });
  expect(noticesOf(state, dosesNow(meds, now), now)[0]!.more).toMatch(text);
});
