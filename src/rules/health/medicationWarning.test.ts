import { expect, test } from 'vitest';
import { notedMedication } from './medicationEdit';
import { medicationWarning } from './medicationWarning';
import type { HealthEvent } from './record';

const noted = (title: string, notes = ''): HealthEvent[] => [
  { id: 'e', type: 'condition', title, notes, whenISO: '', doctor: '', result: '' },
];
const NOTHING = {
  profile: null,
  miplanIntake: null,
  healthEvents: [],
  meds: [],
  children: [{ name: 'Leo' }],
  limits: { isPregnant: false, takesBloodThinners: false },
};
const taking = (...names: string[]) => ({
  meds: names.map((name) => notedMedication(name, { name, times: [{ hour: 9, minute: 0 }] }, new Date())!),
});
const pregnant = { limits: { isPregnant: true, takesBloodThinners: false } };
const thinned = { limits: { isPregnant: false, takesBloodThinners: true } };

test.each<[string, string, Partial<Parameters<typeof medicationWarning>[1]>, RegExp | null]>([
  ['nothing known', 'Amoxicilina', {}, null],
  ['an allergy to its kind', 'Augmentine 875', { profile: { allergies: 'penicilina' } }, /alergia/],
  ['one noted in Salud', 'Nolotil', { healthEvents: noted('Alergia al Nolotil') }, /alergia/],
  ['one named below it', 'Ibuprofeno', { healthEvents: noted('Alergias', 'Polen, aspirina') }, /alergia/],
  ['another allergy', 'Amoxicilina', { healthEvents: noted('Alergia al polen', 'Ebastina') }, null],
  ['a child’s', 'Amoxicilina', { healthEvents: noted('Alergia a la penicilina de Leo') }, null],
  ['a child’s medicine', 'Amoxicilina Leo', { profile: { allergies: 'penicilina' } }, null],
  ['a pregnancy', 'Isotretinoína', pregnant, /daño al bebé\. /],
  ['one with what nobody leaves out alone', 'Depakine', pregnant, /no la dejes por tu cuenta/i],
  ['one with what is meant for it', 'Clexane', pregnant, null],
  ['a blood thinner', 'Ibuprofeno 600', thinned, /sangrar/],
  ['one with what goes beside it', 'Adiro', thinned, null],
  ['a breast cancer', 'Yasmin', { healthEvents: noted('Cáncer de mama') }, /hormonas/],
  ['one with what is taken for it', 'Tamoxifeno', { healthEvents: noted('Cáncer de mama') }, null],
  ['the same by another name', 'Brilique 90', taking('Adiro', 'Ticagrelor'), /misma medicina que Ticagrelor/],
  ['one that harms the stomach as well', 'Ibuprofeno', taking('Naproxeno'), /parecida/],
  ['one against the same pain', 'Paracetamol', taking('Naproxeno'), null],
  ['the same by its own name', 'Bisoprolol 5 mg', taking('Bisoprolol 2,5 mg'), null],
  ['what is taken beside it', 'Adiro', taking('Ticagrelor', 'Bisoprolol'), null],
  ['a pill for the sugar by its brand', 'Diamicron MR', taking('Gliclazida'), /misma medicina/],
  ['one for the pressure by its brand', 'Tritace', taking('Ramipril', 'Indapamida'), /que Ramipril/],
  ['others for the same illness', 'Indapamida', taking('Ramipril', 'Lantus', 'Gliclazida'), null],
  ['another for the sugar', 'Januvia', taking('Metformina', 'Gliclazida'), null],
  ['an allergy to its kind, by an Irish brand', 'Difene', { profile: { allergies: 'aspirin' } }, /alergia/],
  ['a child’s, of the same kind', 'Propranolol', taking('Sumial Leo'), null],
  ['a mother’s', 'Yasmin', { healthEvents: noted('Mi madre: cáncer de mama') }, null],
])('what is said beside a medicine: %s, %s', (_, name, known, said) => {
  const warning = medicationWarning(name, { ...NOTHING, ...known });
  if (said) expect(warning).toMatch(said);
  else expect(warning).toBeNull();
});
