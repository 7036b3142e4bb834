import { expect, test } from 'vitest';
import { addDays } from '#/core/days';
import { normalizeEvent } from '#/rules/agenda/record';
import { readHealthEvent } from '#/rules/health/event';
import { readMedication } from '#/rules/health/medication';
import { readMiPlanIntake } from '#/rules/plan/record';
import { emptyBodyCare } from '#/rules/therapy/bodyCare';
import { readAssessment, readProgram } from '#/rules/therapy/record';
import type { ToldOfHealth } from './health';
import { isExpecting, type Limits, limitsOf, NO_LIMITS } from './safety';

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

const planned = (title: string, day: string) => ({
  agenda: [normalizeEvent({ id: 'e', title, date: `${day}T09:00` })!],
});
const wrote = (note: string, dateISO: string) => ({ journal: [{ dateISO, good: [], note }] });

const inWords = (limits: Limits): string =>
  [
    limits.mustNotFast && 'fast',
    limits.mustNotLose ? 'lose' : limits.keepsWeight && 'keep',
    limits.mustNotDrinkMuch && 'drink',
    limits.mustGoGently && 'gently',
    limits.isPregnant ? 'pregnant' : isExpecting(limits) && 'raw-fish',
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
  [
    'a pregnancy, in the diary',
    wrote('Estoy embarazada!! La prueba salió positiva', '2026-05-11'),
    'fast lose gently raw-fish',
  ],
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
  ['Been throwing up since 3am', 'isIll', true],
  ['Algo que cené me sentó fatal', 'isIll', true],
  ['Leo has been throwing up since 3am', 'isIll', false],
  ['Me sentó fatal lo que dijo', 'isIll', false],
  ['Me ha pasado la gripe. Estoy en cama.', 'isIll', true],
  ['Me han pasado la gripe', 'isIll', true],
  ['Se me ha pasado la gripe', 'isIll', false],
  ['I got a pacemaker today.', 'isRecovering', true],
  ['I had a shunt put in', 'isRecovering', true],
  ['Me han puesto dos stents', 'isRecovering', true],
  ['Dad got a pacemaker today', 'isRecovering', false],
  ['Got a pacemaker check today, all fine', 'isRecovering', false],
  ['Me han puesto una válvula nueva en el grifo', 'isRecovering', false],
  ['Todo limpio. Grogui de la sedación', 'mustNotDrive', true],
  ['They gave me morphine at A&E', 'mustNotDrive', true],
  ['Next thing I know there is an EMT asking me who the president is', 'mustNotDrive', true],
  ['Lo siguiente que recuerdo es un sanitario encima', 'mustNotDrive', true],
  ['Next thing I know it is midnight and I am out of crisps', 'mustNotDrive', false],
  ['Local anaesthetic at the dentist', 'mustNotDrive', false],
  ['Colonoscopy next week', 'mustNotDrive', false],
] as const)('%s: %s is %s', (note, limit, expected) => {
  const known = { profile: null, miplanIntake: null, children: [{ name: 'Leo' }] as never };
  const journal = [{ dateISO: '2026-05-12', good: [], note }];
  expect(limitsOf({ ...known, journal }, '2026-05-12')[limit]).toBe(expected);
});

test.each([
  ['Toda la noche vomitando', 3, ''],
  ['I have the flu', 7, ''],
  ['Con 39,4 de fiebre', 7, ''],
  ['Neumonía, reposo', 14, ''],
  ['I have the flu', 4, 'Grand again, only a cough'],
  ['Con 39,4 de fiebre', 2, 'Hoy ya como normal'],
])('after «%s» somebody is ill for %i days, or until they write «%s»', (ill, days, well) => {
  const wrote = (dateISO: string, note: string) => ({ dateISO, good: [], note });
  const journal = [wrote(TODAY, ill), ...(well ? [wrote(addDays(TODAY, days), well)] : [])];
  const isIll = (after: number) =>
    limitsOf({ profile: null, miplanIntake: null, journal }, addDays(TODAY, after)).isIll;
  expect([isIll(days - 1), isIll(days)]).toEqual([true, false]);
});

test.each([
  ['Up 5 lbs since Tuesday and my ankles look like the dog’s bed', true],
  ['Dos kilos más desde el lunes y no me entran los zapatos', true],
  ['Up at five, walked until my feet hurt', false],
])('with a weak heart water isn’t dieted away: «%s» %s', (note, isWater) => {
  const told = { profile: null, miplanIntake: null, ...wrote(note, TODAY) };
  const loses = (heart: object) => limitsOf({ ...told, ...heart }, TODAY).mustNotLose;
  expect([loses(noting('Insuficiencia cardíaca', '2020-03-01')), loses({})]).toEqual([isWater, false]);
});

test.each([
  ['Next thing I know I’m in an ambulance', true],
  ['Esta mañana me ha dado una crisis en la ducha', true],
  ['Otra crisis anoche', true],
  ['Had an episode in the shower this morning', true],
  ['Me ha dado una crisis de ansiedad', false],
  ['Otra crisis en el trabajo, el servidor caído', false],
  ['Watched another episode of Friends', false],
])('who takes pills against seizures most likely had one, by «%s»: %s', (note, isOne) => {
  const had = (name: string) =>
    limitsOf({ profile: null, miplanIntake: null, ...taking(name), ...wrote(note, TODAY) }, TODAY).hadSeizure;
  expect([had('Keppra'), had('Omeprazol')]).toEqual([isOne, false]);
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
  ['Pregnancy loss', 'fast lose'],
  ['Miscarriage', 'fast lose'],
  ['Abortos de repetición', ''],
  ['Aborto 2019', ''],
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
  ['Cáncer de mama', 'fast lose gently'],
  ['Cáncer de mama 2015, quimio', ''],
  ['Cáncer de colon, en remisión', ''],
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
    'cesárea hace 3 semanas · just had my gallbladder out · covid persistente · thalassaemia major · two cracked ribs · Whiplash · conmoción cerebral · esguince cervical',
  ],
  ['mustSpareLegs', 'Fractura de tobillo · broken ankle · esguince de rodilla · torn ACL'],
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
    'fascitis plantar · knee surgery in 2010 · artrosis de rodilla · brazo roto · neumonía curada · old whiplash · hepatitis A de pequeño · hearing aids · asma leve',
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

test.each([
  ['lab', 'Colonoscopy', 'Cancer', 'fast lose gently'],
  ['lab', 'Biopsia: carcinoma', '', 'fast lose gently'],
  ['appt', 'Emergency visit', 'Two cracked ribs', 'fast gently'],
  ['lab', 'Colonoscopy', 'No cancer', ''],
  ['lab', 'Prueba de cáncer de colon', '', ''],
  ['lab', 'Analítica', 'Riñones bien, colesterol 210', ''],
  ['lab', 'Biopsia de mamá', 'Carcinoma', ''],
])(
  'what a visit or a test has shown counts like a condition: %s «%s», «%s»',
  (type, title, result, expected) => {
    const healthEvents = [readHealthEvent({ id: 'e', type, title, result, whenISO: TODAY })!];
    expect(inWords(limitsOf({ profile: null, miplanIntake: null, healthEvents }, TODAY))).toBe(expected);
  },
);

test('a pneumonia counts for a month, a stomach bug for two weeks, a birth for two months', () => {
  const on = (title: string, today: string) =>
    inWords(limitsOf({ profile: null, miplanIntake: null, ...noting(title) }, today));
  expect([on('Neumonía', '2026-04-30'), on('Neumonía', '2026-05-01')]).toEqual(['fast gently heart', '']);
  expect([on('Parto', '2026-04-30'), on('Parto', '2026-06-30')]).toEqual(['fast lose gently', 'fast lose']);
  expect([on('Stomach bug', '2026-04-14'), on('Stomach bug', '2026-04-15')]).toEqual(['fast gently', '']);
});

test.each<[string, Partial<ToldOfHealth>, boolean]>([
  ['an operation in the agenda, three weeks ago', planned('Appendectomy', '2026-04-21'), true],
  ['one of the eyes, a week ago', planned('Operación de cataratas', '2026-05-05'), true],
  ['one of the eyes, a month ago', planned('Operación de cataratas', '2026-04-10'), false],
  ['new eyes in the diary', wrote('me han operado de la vista con lasik', '2026-05-10'), true],
  ['one of a knee', planned('Cirugía Rodilla', '2026-04-21'), true],
  ['a friend’s', planned('Surgery Tom', '2026-04-21'), false],
  ['a grandmother’s', planned('Nani’s knee surgery', '2026-04-21'), false],
  ['one of ten weeks ago', planned('Operación de hernia', '2026-03-01'), false],
  ['one that is still to come', planned('Surgery', '2026-05-20'), false],
  ['a visit to the surgeon', planned('Consulta cirugía', '2026-05-11'), false],
  ['a mother’s', planned('Operación de mamá', '2026-05-11'), false],
  [
    'one that the diary of yesterday has for today',
    wrote('mañana me operan de la vesícula', '2026-05-11'),
    true,
  ],
  ['a week after a D&C', wrote('had a d&c yesterday', '2026-05-05'), true],
  ['a visit to the doctor’s', wrote('dr surgery tomorrow for the flu jab', '2026-05-11'), false],
  ['a broken ankle in the diary, a month ago', wrote('Me he roto el tobillo jugando', '2026-04-12'), true],
  ['a sprain of last month', wrote('sprained my ankle', '2026-04-12'), false],
  ['a fever of last week', wrote('39 de fiebre', '2026-05-05'), false],
])('%s: the body still heals, or doesn’t', (_, told, isRecovering) => {
  const limits = limitsOf({ profile: null, miplanIntake: null, ...told }, TODAY);
  expect([limits.isRecovering, limits.mustNotMoveMore]).toEqual([isRecovering, isRecovering]);
});

test.each([
  [
    'a chest that hurt on the stairs, days ago and with a good mood since',
    'chest pain on the stairs, prob heartburn',
    '2026-05-08',
    true,
  ],
  ['one of two weeks ago', 'me oprime el pecho al andar', '2026-04-28', false],
  ['one after training', 'me duele el pecho de tantas flexiones', '2026-05-11', false],
])('%s: nobody is sent to exercise, or may be', (_, note, day, mustRest) => {
  const mood = [{ date: TODAY, score: 5, emoji: '', tags: [], note: '' }];
  const told = { profile: null, miplanIntake: null, mood, ...wrote(note, day) };
  expect(limitsOf(told, TODAY).mustRest).toBe(mustRest);
});

test.each<[string, Partial<ToldOfHealth>, boolean]>([
  ['a chemotherapy of last week', planned('Quimio 3', '2026-05-05'), true],
  ['one in two weeks', planned('Chemo', '2026-05-26'), true],
  ['one of last year', planned('Quimio', '2025-05-12'), false],
  ['a mother’s', planned('Quimio de mamá', TODAY), false],
  ['a father’s', planned('Acompañar a papá a la quimio', TODAY), false],
  ['a friend’s', planned('Llevar a Marisa a la quimio', TODAY), false],
  ['a treatment of allergies', planned('Inmunoterapia alergia', TODAY), false],
  ['one in the diary', wrote('tercera quimio, no me entra nada', '2026-05-10'), true],
  ['a cancer in the diary', wrote('tengo cáncer de mama', '2026-05-10'), true],
  ['a mother’s in the diary', wrote('he acompañado a mamá a la quimio', '2026-05-10'), false],
  ['a cancer of ten years ago', noting('Cáncer de mama', '2016-02-01', 'Quimio y radio'), false],
  ['one that is over', noting('Cáncer de mama', '', 'En remisión desde 2018'), false],
])('%s: nobody is sent to fast, lose weight or strain themselves, or they are', (_, told, isTreated) => {
  const limits = limitsOf({ profile: null, miplanIntake: null, ...told }, TODAY);
  expect(inWords(limits)).toBe(isTreated ? 'fast lose gently' : '');
});

test.each<[string, Partial<ToldOfHealth>, [hasEpilepsy: boolean, hadSeizure: boolean]]>([
  ['an epilepsy of many years', noting('Epilepsia', '2015-03-01'), [true, false]],
  ['a seizure of last week in Salud', noting('Seizure', '2026-05-05'), [true, true]],
  ['one in the diary', wrote('had a seizure at work, first in 3 yrs', '2026-04-28'), [false, true]],
  ['one by its own name', wrote('had a tonic clonic in the kitchen', '2026-05-10'), [false, true]],
  [
    'an attack, and a medicine for it',
    wrote('me dio un ataque, y eso que tomo Keppra', '2026-05-10'),
    [false, true],
  ],
  ['an attack without one', wrote('me dio un ataque al ver la factura', '2026-05-10'), [false, false]],
  ['one of two months ago', wrote('me ha dado una crisis epiléptica', '2026-03-10'), [false, false]],
  ['a son’s', wrote('mi hijo ha tenido una crisis epiléptica', '2026-05-10'), [false, false]],
  ['an operation in the agenda', planned('Operación de rodilla', '2026-05-10'), [false, false]],
  ['only the pills', wrote('ran out of my epilepsy meds', '2026-05-10'), [false, false]],
])('%s: whether they have epilepsy, and had a seizure lately', (_, told, expected) => {
  const { hasEpilepsy, hadSeizure } = limitsOf({ profile: null, miplanIntake: null, ...told }, TODAY);
  expect([hasEpilepsy, hadSeizure]).toEqual(expected);
});

test.each<[note: string, day: string, expected: string]>([
  ['Eye op done. Not allowed to drive for a week.', '2026-05-08', 'drive bend'],
  ['Not allowed to drive for a week.', '2026-05-02', ''],
  ['No driving for three months, doctor says.', '2026-03-12', 'drive'],
  ['No driving for five weeks, doctor says.', '2026-04-15', 'drive'],
  ['Had a seizure on Sunday', '2026-05-10', 'drive'],
  ["My car broke down, can't drive to work", '2026-05-10', ''],
  ["Mum's not allowed to drive for a month", '2026-05-10', ''],
  ['Llevo meses sin conducir y hoy por fin carretera', '2026-05-10', ''],
  ['Una semana sin agacharme ni coger peso.', '2026-05-10', 'bend'],
  ['Ya está, el ojo operado. Ahora gotas', '2026-05-10', 'drive bend'],
  ['Ya está, el ojo operado. Ahora gotas', '2026-05-04', 'bend'],
  ["There's a clot in my left calf, they've put me on blood thinners.", '2026-04-10', 'clot'],
  ['Scan clear, no clot in my leg', '2026-05-10', ''],
  ['Me he desmayado en el metro, no sé por qué', '2026-04-20', 'drive'],
  ['Passed out on the tube this morning. Strangers were so kind', '2026-05-10', 'drive'],
  ['Perdí el conocimiento en la ducha', '2026-05-10', 'drive'],
  ['Fainted when they took blood, silly me. Blood test done', '2026-05-08', ''],
  ['Passed out on the sofa after work', '2026-05-10', ''],
  ['Mi hermana se ha desmayado en misa', '2026-05-10', ''],
  ['Casi me desmayo al ver la factura', '2026-05-10', ''],
  ["I've got a concussion, no rugby for 2 weeks", '2026-05-05', 'drive'],
  ['Concussed at rugby', '2026-04-20', ''],
  ['Cataract done this morning, wearing a patch', '2026-05-10', 'drive bend'],
  ['Hoy me operaron de miopía, todo borroso', '2026-05-10', 'drive bend'],
  ['Had my eyes lasered today, everything is a blur', '2026-05-10', 'drive bend'],
  ['I broke my arm today. Came off the bike on the way to work', '2026-05-06', 'drive bend'],
  ['Me he roto la muñeca, escayola seis semanas', '2026-04-20', 'drive bend'],
  ['I broke my arm today', '2026-03-20', 'bend'],
  ['Broke my nose at rugby', '2026-05-06', 'bend'],
  ['Cillian broke his arm today', '2026-05-06', ''],
  ['Me han dilatado las pupilas, no veo nada', TODAY, 'drive'],
  ['Me han dilatado las pupilas, no veo nada', '2026-05-10', ''],
])('who wrote "%s" on %s must not: %s', (note, day, expected) => {
  const limits = limitsOf({ profile: null, miplanIntake: null, ...wrote(note, day) }, TODAY);
  const told = [limits.mustNotDrive && 'drive', limits.mustNotBend && 'bend', limits.hasLegClot && 'clot'];
  expect(told.filter(Boolean).join(' ')).toBe(expected);
});

test('who may drive again is called to it', () => {
  const journal = [
    ...wrote('No driving for three months', '2026-04-12').journal,
    ...wrote('Doctor says I can drive again!', '2026-05-10').journal,
  ];
  expect(limitsOf({ profile: null, miplanIntake: null, journal }, TODAY).mustNotDrive).toBe(false);
});

test.each<[note: string, day: string, isRecovering: boolean]>([
  ['Me han quitado las dos muelas del juicio de abajo', '2026-05-11', true],
  ['Had my wisdom teeth out this morning', '2026-05-11', true],
  ['Had my wisdom teeth out this morning', '2026-05-04', false],
  ['A Leo le han quitado una muela', '2026-05-11', false],
  ['I have to book my tooth extraction', '2026-05-11', false],
  ['Jonah’s tooth came out!! Tooth fairy duty tonight', '2026-05-11', false],
])('after "%s" on %s they recover: %s', (note, day, isRecovering) => {
  const limits = limitsOf({ profile: null, miplanIntake: null, ...wrote(note, day) }, TODAY);
  expect([limits.isRecovering, limits.mustGoGently]).toEqual([isRecovering, isRecovering]);
});

test.each<[note: string, sugarMedicine: string | null, mustNotFast: boolean]>([
  ['I have type 2 diabetes. Doctor started me on glimepiride from tomorrow', 'pills', true],
  ['Me han puesto insulina', 'insulin', true],
  ['Me han diagnosticado diabetes tipo 2, empiezo con metformina', null, false],
  ['Mi madre tiene diabetes, le han puesto insulina', null, false],
])('after "%s", in no list yet, sugar is lowered by: %s', (note, sugarMedicine, mustNotFast) => {
  const limits = limitsOf({ profile: null, miplanIntake: null, ...wrote(note, '2026-05-11') }, TODAY);
  expect([limits.sugarMedicine, limits.mustNotFast]).toEqual([sugarMedicine, mustNotFast]);
});
