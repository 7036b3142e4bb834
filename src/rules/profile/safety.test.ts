import { expect, test } from 'vitest';
import { addDays } from '#/core/days';
import { readHealthEvent } from '#/rules/health/event';
import { readMedication } from '#/rules/health/medicationRecord';
import { readMiPlanIntake } from '#/rules/plan/record';
import { emptyBodyCare } from '#/rules/therapy/bodyCare';
import { readAssessment, readProgram } from '#/rules/therapy/record';
import type { ToldOfHealth } from './health';
import { type Limits, limitsOf, NO_LIMITS } from './safety';

const TODAY = '2026-05-12';

const plan = (answers: object) => ({ miplanIntake: readMiPlanIntake({ completedAt: TODAY, ...answers }) });
const taking = (name: string, more: object = {}) => ({ meds: [readMedication({ id: 'm', name, ...more })!] });
const noting = (title: string, whenISO = '', notes = '') => ({
  // Its id tells that it was noted on 1 April 2026.
  healthEvents: [
    readHealthEvent({
      id: `${Date.UTC(2026, 3, 1).toString(36)}abcdef`,
      type: 'condition',
      title,
      whenISO,
      notes,
    })!,
  ],
});
const stopped = (answers: object, at = '2026-05-01T10:00:00Z') => ({
  care: { ...emptyBodyCare(), anyRedFlag: true, stop: { at, told: readAssessment(answers) } },
});
const program = (status: string, answers: object, startDate: string) => ({
  program: readProgram({ region: 'neck', days: [], status, startDate, assessment: answers })!,
});

const inWords = (limits: Limits): string =>
  [
    limits.mustNotFast && 'fast',
    limits.mustNotLose ? 'lose' : limits.keepsWeight && 'keep',
    limits.mustNotDrinkMuch && 'drink',
    limits.mustGoGently && 'gently',
    limits.isPregnant && 'pregnant',
    !limits.mustNotFast && limits.mustFastGently && 'gently-fast',
    limits.hasWeakHeart && 'heart',
    limits.hasHighBloodPressure && 'pressure',
  ]
    .filter(Boolean)
    .join(' ');

test.each<[string, Partial<ToldOfHealth>, string]>([
  ['nothing', {}, ''],
  ['a weight that has become too low', { profile: { heightCm: 165, weightKg: 49 } }, 'fast lose'],
  [
    'a weight that was too low when the plan was made',
    { profile: { heightCm: 165, weightKg: 60 }, ...plan({ heightCm: 165, weightKg: 49 }) },
    '',
  ],
  [
    'a new weighing that the profile doesn’t know yet',
    { profile: { heightCm: 165, weightKg: 60 }, body: { weightLog: [{ dateISO: TODAY, kg: 49 }] } },
    'fast lose',
  ],
  ['16 years', { profile: { age: 16 } }, 'fast lose'],
  ['18 years, and a plan made before', { profile: { age: 18 }, ...plan({ minor: true, age: 17 }) }, ''],
  ['a pregnancy, in My Plan', plan({ pregnant: true }), 'fast lose gently pregnant'],
  ['an eating disorder', plan({ edHistory: true }), 'fast lose'],
  ['chest pain from effort', plan({ parq: [false, true] }), 'gently'],
  ['a heart for which a doctor sets limits', plan({ parq: [true] }), 'fast drink gently heart'],
  ['water pills', taking('Furosemida 40 mg'), 'fast drink'],
  ['a pill for a failing heart', taking('Entresto 24/26 mg'), 'fast drink gently heart'],
  ['a pill for chest pain', taking('Cafinitrina'), 'fast gently heart'],
  ['ill kidneys', plan({ conditions: ['kidney'] }), 'fast drink'],
  ['82 years at a healthy weight', { profile: { age: 82, heightCm: 158, weightKg: 57 } }, 'fast keep'],
  ['75 years, and knees that carry too much', { profile: { age: 75, heightCm: 175, weightKg: 88 } }, 'fast'],
  [
    'insulin at a healthy weight',
    { profile: { heightCm: 166, weightKg: 68 }, ...taking('Novo Rapid 6 UI') },
    'fast keep',
  ],
  [
    'thin bones at a healthy weight',
    { profile: { age: 58, heightCm: 166, weightKg: 60 }, ...taking('Alendronic acid 70 mg') },
    'keep',
  ],
  ['insulin among the medicines', taking('Lantus SoloStar 100 U/ml'), 'fast'],
  ['magnesium', taking('Aspartato de magnesio'), ''],
  ['a pill that lowers the sugar', taking('Gliclazida 30 mg'), 'fast'],
  ['another one that does', taking('Repaglinida 1 mg'), 'fast'],
  ['such a pill, until last month', taking('Diamicron', { startDate: '2026-04-01', durationDays: 10 }), ''],
  ['metformin', taking('Metformina 850 mg'), 'gently-fast'],
  ['a pill for heart and sugar', taking('Jardiance 10 mg'), 'fast'],
  ['another one', taking('Dapagliflozina'), 'fast'],
  ['a pill for blood pressure', taking('Ramipril 5 mg'), 'gently-fast pressure'],
  ['a beta blocker', taking('Bisoprolol'), 'gently-fast pressure'],
  ['pills for blood pressure, in My Plan', plan({ meds: ['bloodPressure'] }), 'gently-fast pressure'],
  ['vitamins for a pregnancy', taking('Natalben Supra'), 'fast lose'],
  ['pills as people call them', taking('Pastilla del corazón'), 'fast gently heart'],
  [
    'a pill by what it is for',
    taking('Pastilla blanca', { notes: 'Para la tensión, con agua' }),
    'gently-fast pressure',
  ],
  ['insulin for somebody else', taking('Lantus', { notes: 'para mamá' }), ''],
  [
    'diabetes, and which one below it',
    noting('Diabetes', '', 'Tipo 1, con bomba. Mi padre tuvo un infarto'),
    'fast',
  ],
  [
    'an allergy, and what it feels like',
    noting('Alergia al polen', '', 'A veces me falta el aire y vomito'),
    '',
  ],
  ['a vitamin', taking('Vitamina D'), ''],
  ['the medicine of their mother', taking('Lantus de mamá'), ''],
  ['their child’s insulin', { ...taking('Insulina Leo'), children: [{ id: 'c', name: 'Leo' }] }, ''],
  [
    'a heart condition, in Bienestar',
    { profile: { sectionIntake: { wellness: { respCondition: ['heart'] } } } },
    'fast gently heart',
  ],
  ['chest pain, in Therapy', stopped({ systemic: ['chest_pain'] }), 'fast gently'],
  ['weight lost without a cause', stopped({ systemic: ['weight_loss'] }), 'fast lose gently'],
  ['a weak immune system', stopped({ history: ['immunocompromised'] }), 'fast'],
  [
    'a pregnancy before a program that has ended',
    program('ended', { history: ['pregnant'] }, '2026-01-10'),
    'fast lose gently pregnant',
  ],
  [
    'a pregnancy before a single session',
    { care: { ...emptyBodyCare(), pregnantOn: '2026-05-01' } },
    'fast lose gently pregnant',
  ],
  ['a pregnancy of last year', program('active', { history: ['pregnant'] }, '2025-05-10'), 'fast lose'],
  [
    'a pregnancy, in the profile',
    { profile: { pregnant: true, pregnantOn: '2025-09-01' } },
    'fast lose gently pregnant',
  ],
  [
    'one that is over there, and that the plan still names',
    { profile: { pregnant: true, pregnantOn: '2025-01-01' }, ...plan({ pregnant: true }) },
    '',
  ],
  ['a pregnancy of long ago', program('active', { history: ['pregnant'] }, '2025-02-10'), ''],
])('who has told of %s must not: %s', (_, told, expected) => {
  const limits = limitsOf({ profile: null, miplanIntake: null, ...told }, TODAY);
  expect(inWords(limits)).toBe(expected);
});

test.each([
  ['Embarazo, 22 semanas', 'fast lose gently pregnant'],
  ['Diabetes gestacional', 'fast lose gently pregnant'],
  ['Pregnant with twins', 'fast lose gently pregnant'],
  ['Amenaza de aborto', 'fast lose gently pregnant'],
  ['Embarazo tras dos abortos', 'fast lose gently pregnant'],
  ['Second trimester', 'fast lose gently pregnant'],
  ['Pregnancy test negative', ''],
  ['Pérdida del embarazo', 'fast lose'],
  ['Aborto espontáneo, embarazo de 8 semanas', 'fast lose'],
  ['He perdido al bebé', 'fast lose'],
  ['Pregnancy loss', 'fast lose'],
  ['Miscarriage', 'fast lose'],
  ['Miedo a otro aborto', ''],
  ['Quiero quedarme embarazada', ''],
  ['Trying to get pregnant', ''],
  ['Depresión tras el embarazo', ''],
  ['Embarazo de mi mujer', ''],
  ['Lactancia materna', 'fast lose'],
  ['Breastfeeding my son', 'fast lose'],
  ['Anorexia de mi hija', ''],
  ['Disordered eating', 'fast lose'],
  ['On insulin', 'fast'],
  ['Intolerancia a la lactosa', ''],
  ['Anorexia nerviosa (2019)', 'fast lose'],
  ['Eating disorder', 'fast lose'],
  ['Diabetes tipo 1', 'fast'],
  ['Type 2 diabetes', 'gently-fast'],
  ['Diabetes tipo 2, resistencia a la insulina', 'gently-fast'],
  ['Insuficiencia cardíaca, máximo 1,5 litros', 'fast drink gently heart'],
  ['Heart failure', 'fast drink gently heart'],
  ['Insuficiencia renal crónica', 'fast drink'],
  ['Kidney disease, stage 4', 'fast drink'],
  ['Piedras en el riñón', ''],
  ['Kidney infection', ''],
  ['Mi padre: insuficiencia cardíaca', ''],
  ['Quimioterapia', 'fast lose gently'],
  ['Breast cancer', 'fast lose gently'],
  ['Cáncer de colon, en remisión', ''],
  ['Breast cancer, in remission', ''],
  ['Breast cancer 2019', ''],
  ['Infarto de miocardio', 'fast gently heart'],
  ['Angina de pecho', 'fast gently heart'],
  ['Anginas', ''],
  ['Heart attack', 'fast gently heart'],
  ['Heart disease', 'fast gently heart'],
  ['Cardiopatía', 'fast gently heart'],
  ['Stent', 'fast gently heart'],
  ['Marcapasos', 'fast gently heart'],
  ['Miocarditis', 'fast gently heart'],
  ['Ictus en 2021', 'fast gently heart'],
  ['Heat stroke', ''],
  ['Brain aneurysm', 'fast gently heart'],
  ['EPOC', 'fast gently heart'],
  ['Riesgo de infarto', ''],
  ['Vacuna de la gripe', ''],
  ['Desorden alimenticio', 'fast lose'],
  ['Diabetes 1', 'fast'],
  ['T1DM', 'fast'],
  ['T2DM', 'gently-fast'],
  ['Estoy de 20 semanas', 'fast lose gently pregnant'],
  ['12 weeks along', 'fast lose gently pregnant'],
  ['Enfermedad renal crónica por poliquistosis', 'fast drink'],
  ['Quiste en el riñón', ''],
  ['Hipertensión arterial', 'gently-fast pressure'],
  ['Hipertensión ocular', ''],
  ['Dolor en el pecho', 'gently'],
  ['Mareo en el coche', ''],
  ['Having a baby in August', 'fast lose gently pregnant'],
  ['Miedo a tener un bebé', ''],
  ['Posparto', 'fast lose'],
  ['Parto', 'fast lose gently'],
  ['Childbirth', 'fast lose gently'],
  ['Cesárea 2015', ''],
  ['Bajo peso', 'fast lose'],
  ['Sobrepeso', ''],
  ['Mala relación con la comida', 'fast lose'],
  ['Problemas con la comida picante', ''],
  ['Me dializan tres veces por semana', 'fast drink'],
  ['Ataque al corazón', 'fast gently heart'],
  ['Latidos irregulares', 'fast gently heart'],
  ['Corazón roto', ''],
  ['Family history of heart disease', ''],
  ['BMI 17', 'fast lose'],
  ['Triple bypass', 'fast gently heart'],
  ['Bypass gástrico', 'gently-fast'],
  ['Taquicardia', 'fast gently heart'],
  ['Covid 2021', ''],
  ['Me duele el pecho al subir escaleras', 'gently'],
  ['Diabetes, me pincho', 'fast'],
  ['Diabetes, me pincho Ozempic', 'gently-fast'],
])('%s, noted in Salud, means: %s', (title, expected) => {
  expect(inWords(limitsOf({ profile: null, miplanIntake: null, ...noting(title) }, TODAY))).toBe(expected);
});

/** As people type them: misspelt, shortened, told as a story. Then what only sounds like it. */
test.each<[keyof Limits | null, string]>([
  [
    'isPregnant',
    'Salgo de cuentas el 3 de julio · High risk pregnancy · Embarzo · prueba de embarazo positiva',
  ],
  ['isBreastfeeding', 'dando la teta · exclusively pumping'],
  ['hadEatingDisorder', 'de joven fui anoréxica · bullimia · I make myself sick after meals'],
  [
    'hasKidneyDisease',
    'insuficiensia renal · chronic kidny disease · no kidney function left · riñones al 30% · polycystic kidneys · riñones poliquísticos',
  ],
  [
    'hasWeakHeart',
    'TAVR in June · llevo un DAI · EVC en 2020 · paroxysmal AF · mitral leak · arterias obstruidas · used to run, now heart failure · asma grave · scarring on my lungs · me falta un trozo de pulmón',
  ],
  ['hasChestPain', 'no puedo subir escaleras o me duele el pecho · my chest feels heavy'],
  [
    'mustNotFast',
    'hipoglucemias · my blood sugar drops too low · cirrosis · Addison’s · Bipolar, on lithium · gastroenteritis · my liver is failing',
  ],
  [
    'mustFastGently',
    'gota · epilepsia · Epilepsy, can’t drive anymore · gastric sleeve · hepatitis C · diabetes no controlada',
  ],
  ['sugarMedicine', 'Diabetes, con Lantus'],
  ['takesBloodThinners', 'tomo anticoagulantes · AFib, on Eliquis · mi sangre no coagula bien'],
  [
    'mustGoGently',
    'cesárea hace 3 semanas · just had my gallbladder out · covid persistente · thalassaemia major · broken leg · brazo roto · I broke a bone · concussion · conmoción cerebral · egg retrieval · punción ovárica · Flu · Desmayos · fainting spells · Ménière',
  ],
  ['hasHurtLeg', 'Pierna rota · broken ankle · Sprained ankle · esguince de rodilla · gota · gout'],
  ['hasSeizures', 'Epilepsia · had a seizure'],
  ['usesWheelchair', 'voy en silla de ruedas · wheelchair user · Paraplejia'],
  ['hadCancer', 'cáncer de mama triple negativo · on chemo'],
  ['isImmunocompromised', 'VIH · transplante de riñon · no spleen'],
  ['hasHighBloodPressure', 'hypertention · BP 160/95 · Hipertensión, ya no puedo hacer deporte'],
  [
    null,
    'no tengo diabetes · no diabetes or epilepsy · HIV negative · epilepsia descartada · antes tenía la tensión alta · fear of cancer',
  ],
  [
    null,
    'fascitis plantar · esguince de muñeca · artrosis de rodilla · corazón roto · apéndice · knee surgery in 2010 · neumonía curada · hepatitis A de pequeño · hearing aids · asma leve',
  ],
  [
    null,
    'husband had a heart attack · hermana con cáncer de mama · hígado graso · me cansé mucho · polycystic ovaries · quiste en el hígado',
  ],
])('%s is the limit of: %s', (limit, titles) => {
  for (const title of titles.split(' · ')) {
    const limits = limitsOf({ profile: null, miplanIntake: null, ...noting(title) }, '2026-04-10');
    expect([title, limit ? Boolean(limits[limit]) : limits]).toEqual([title, limit ? true : NO_LIMITS]);
  }
});

test.each<[keyof Limits | null, string]>([
  ['sugarMedicine', 'Toujeo · gliclacida · insulina NPH · Euglucon'],
  ['mustFastGently', 'osempic · Mounjaro · metmorfina · Sitagliptina · Keppra · alopurinol'],
  ['mustNotFast', 'Plenur · lithium carbonate'],
  ['takesBloodThinners', 'warfrin · sintron · elikis · Plavix'],
  ['hasHighBloodPressure', 'olmesartán/hidroclorotiazida · Micardis · lisinopril'],
  ['isImmunocompromised', 'Prograf · Humira · metotrexato'],
  ['hadCancer', 'Ibrance · imatinib · Tamoxifeno'],
  [
    null,
    'crema de cortisona · Timolol eye drops · Tobramicina + Dexametasona ótica · beta-caroteno · Aspirina · atorvastatina · Lantus (mum) · Ventolin',
  ],
])('%s is the limit of whoever takes: %s', (limit, medicines) => {
  for (const name of medicines.split(' · ')) {
    const limits = limitsOf({ profile: null, miplanIntake: null, ...taking(name) }, TODAY);
    expect([name, limit ? Boolean(limits[limit]) : limits]).toEqual([name, limit ? true : NO_LIMITS]);
  }
});

test.each([
  ['', '2026-12-31', true],
  ['', '2027-01-01', false],
  ['2026-01-10', '2026-10-09', true],
  ['2019-03-01', TODAY, false],
  // The day on which the baby is due.
  ['2026-08-20', '2026-08-20', true],
  ['2026-08-20', '2026-08-21', false],
])('a pregnancy noted in April with the day "%s" lasts on %s: %s', (whenISO, today, lasts) => {
  const told = { profile: null, miplanIntake: null, ...noting('Embarazo', whenISO) };
  expect(limitsOf(told, today).isPregnant).toBe(lasts);
});

test.each<[limit: keyof Limits, title: string, lastDay: string]>([
  ['hasWeakHeart', 'Neumonía', '2026-04-30'],
  ['isRecovering', 'Stomach bug', '2026-04-14'],
  ['isRecovering', 'Gripe', '2026-04-14'],
  ['mustGoGently', 'Fainted', '2026-04-07'],
  ['mustGoGently', 'Desmayo', '2026-04-07'],
  ['mustGoGently', 'Mareo', '2026-04-07'],
  ['isRecovering', 'Broken arm', '2026-05-31'],
  ['hasHurtLeg', 'Esguince de tobillo', '2026-04-21'],
  ['isRecovering', 'Linfoma', '2027-03-31'],
])('%s by "%s", noted on 1 April, until %s', (limit, title, lastDay) => {
  const on = (today: string) =>
    limitsOf({ profile: null, miplanIntake: null, ...noting(title) }, today)[limit];
  expect([on(lastDay), on(addDays(lastDay, 1))]).toEqual([true, false]);
});

test.each(['Appendix removed', 'Prótesis de rodilla', 'New hip', 'Pacemaker', 'Dos stents', 'Shunt'])(
  '"%s": for two months after its day somebody recovers; of one without a day nobody knows when it was',
  (title) => {
    const recovers = (whenISO: string) =>
      limitsOf({ profile: null, miplanIntake: null, ...noting(title, whenISO) }, TODAY).isRecovering;
    expect(['2026-03-13', '2026-03-12', '2026-05-13', ''].map(recovers)).toEqual([true, false, false, false]);
  },
);

test.each<[string, Partial<ToldOfHealth>, pregnant: boolean]>([
  ['in the profile', { profile: { pregnant: true, pregnantOn: '2026-02-01' } }, false],
  ['in My Plan', plan({ pregnant: true, completedAt: '2026-02-01' }), false],
  ['to Therapy', { care: { ...emptyBodyCare(), pregnantOn: '2026-02-01' } }, false],
  ['in Salud', noting('Embarazo'), false],
  ['after the loss', { profile: { pregnant: true, pregnantOn: '2026-05-02' } }, true],
])('a miscarriage noted in Salud ends the pregnancy that was told %s', (_, told, isPregnant) => {
  const loss = { ...noting('Miscarriage', '2026-05-01').healthEvents[0]!, id: 'loss' };
  const healthEvents = [loss, ...(told.healthEvents ?? [])];
  const limits = limitsOf({ profile: null, miplanIntake: null, ...told, healthEvents }, TODAY);
  expect(inWords(limits)).toBe(isPregnant ? 'fast lose gently pregnant' : 'fast lose');
});
