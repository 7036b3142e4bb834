/*
 * Runs the therapy rules from spoken words and answers through screening, session and program to
 * the record of what hurts, and pins the values where a judgement tips over. Answers pass through
 * readAssessment first, so the rules get the same shape as stored data. The small builders below
 * put the start on 12 May 2026, and a test moves time by handing in a later day instead of waiting
 * or faking the clock. Programs and care records are passed from call to call, each step working
 * on what the one before returned. Changing a threshold, a phase length or the exercise library
 * will usually show up here as a changed row in a table.
 */
import { expect, test } from 'vitest';
import { THERAPY_EXERCISE_LIBRARY } from '#/data/therapy/exercises';
import { BODY_REGIONS, SLUG_TO_REGION } from '#/data/therapy/regions';
import {
  applyDailyCheck,
  emptyBodyCare,
  mustRest,
  setRedFlag,
  sparedRegions,
  trainingAdjustments,
  trainingLimitationsText,
  upsertRegion,
  withAnswered,
  withoutPastAches,
  withoutStop,
} from './bodyCare';
import {
  adaptProgram,
  buildTherapyProgram,
  dayIndexFor,
  finishProgram,
  hasChangedNothing,
  markDayCompleteIfDone,
  pauseProgram,
  programSummary,
  resolveProgramDay,
  resumeProgram,
  toggleProgramCheck,
  withPregnancyHeeded,
} from './program';
import { readAssessment, readProgram, type TherapyProgram } from './record';
import { knownHistory, therapyScreening } from './screening';
import { buildTherapySession } from './session';
import { parseTherapyUtterance } from './utterance';

/** Late in the evening, when it is the next day already further east. */
const on = (day: number) => new Date(2026, 4, day, 23);
/**
 * The day goes in as it is, without padding, so it needs two digits: the(9) would give
 * "2026-05-9", which is no valid day key.
 */
const the = (day: number) => `2026-05-${day}`;
const told = (more: object) =>
  readAssessment({ region: 'cervical', severity: 4, onset: 'subacute', ...more });

/**
 * A program for a neck with a pain of 4 that is neither new nor chronic, unless the answers say
 * otherwise. 12 May is its day 1, so 14 May is day 3. The throw also narrows the type: after it,
 * the program is known to be there.
 */
const started = (more = {}): TherapyProgram => {
  const built = buildTherapyProgram(told(more), on(12));
  if (!built.allowed) throw new Error('refused');
  return built.program;
};
/**
 * The care record that adaptProgram and finishProgram compare a program with. The severity here is
 * today's pain, while the one given to started is the pain at the beginning.
 */
const hurting = (severity: number, region = 'cervical') =>
  upsertRegion(emptyBodyCare(), { region, severity, now: on(12) });

// Flags are expected in the order of the rules, which need not be that of urgency. A severity of 0
// is a real answer and passes, whereas null ends the screening before any rule is tried. Blood
// thinners alone raise nothing; it takes the swelling as well.
test.each([
  ['nothing else', { severity: 0 }, 'ok', []],
  ['a strong pain that tingles', { severity: 7, neuro: ['tingling'] }, 'block', ['severe_pain', 'tingling']],
  ['the chest', { severity: 8, systemic: ['chest_pain'] }, 'emergency', ['chest_pain', 'severe_pain']],
  ['the bladder', { incontinence: true, bilateralPain: true }, 'emergency', ['cauda_equina_signs']],
  ['blood thinners alone', { history: ['anticoagulants'] }, 'ok', []],
  [
    'a leg that swells with them',
    { history: ['anticoagulants'], swelling: true },
    'block',
    ['anticoagulant_with_swelling'],
  ],
  ['a pregnancy', { history: ['pregnant'] }, 'caution', ['pregnancy_restricted_zone']],
  ['no answer on how much it hurts', { severity: null }, 'block', ['incomplete_assessment']],
])('an ache with %s is judged', (_, more, level, flags) => {
  // Arrays inside toMatchObject have to agree in length and order, so a rule that fires in
  // addition fails the row too.
  expect(therapyScreening(told(more))).toMatchObject({ level, blockedBy: flags });
});

/**
 * Makes a pain new. Without it the onset is "subacute", which is why the same pregnant back is
 * "today" in one row and "nextVisit" in the next.
 */
const today = { onset: 'acute' };
// Rows come in near pairs that differ in one answer. A fever with the default neck is "now", with
// a knee "today". Short breath at an ankle gets to "now" through the swollen leg in the history,
// since an ankle is not part of the trunk. The severity stays at 4 unless given, so the rules for
// severe pain keep out of it.
test.each([
  ['a fever and a stiff neck', { systemic: ['fever'] }, 'now'],
  ['a fever and a sore knee', { region: 'knee', systemic: ['fever'] }, 'today'],
  ['a warm, swollen calf', { region: 'ankle', ...today, history: ['swollen_leg'] }, 'today'],
  [
    'the same, short of breath',
    { region: 'ankle', systemic: ['short_breath'], history: ['swollen_leg'] },
    'now',
  ],
  ['a belly that hurts since today', { region: 'lumbar', ...today, systemic: ['belly_pain'] }, 'today'],
  ['a pregnant back that hurts since today', { region: 'lumbar', ...today, history: ['pregnant'] }, 'today'],
  ['one that has hurt for weeks', { region: 'lumbar', history: ['pregnant'] }, 'nextVisit'],
  [
    'thin bones, and a back that hurts since today',
    { region: 'lumbar', ...today, history: ['osteoporosis'] },
    'soon',
  ],
  ['thin bones, and a back that always hurts', { region: 'lumbar', history: ['osteoporosis'] }, 'nextVisit'],
  ['thin bones, and a knee', { region: 'knee', ...today, history: ['osteoporosis'] }, null],
  ['a tearing pain between the shoulder blades', { region: 'thoracic', ...today, severity: 9 }, 'now'],
  ['cancer some years ago, and a back', { region: 'thoracic', history: ['active_cancer'] }, 'today'],
  ['an artificial hip', { region: 'hip', history: ['prosthesis'] }, 'nextVisit'],
  ['a sprain', { region: 'ankle', ...today, history: ['recent_trauma'] }, 'soon'],
  ['an ankle that carries no weight', { region: 'ankle', ...today, history: ['cant_load'] }, 'today'],
  ['a fall at eighty', { region: 'hip', ...today, history: ['recent_trauma', 'over_70'] }, 'today'],
  ['a neck, and double vision', { ...today, systemic: ['head_signs'] }, 'now'],
  ['a fall with blood thinners', { region: 'hip', history: ['recent_trauma', 'anticoagulants'] }, 'today'],
])('%s: %j is seen %s', (_, more, urgency) => {
  // Several rules may fire for one row, and the most urgent decides: the swollen leg with short
  // breath raises both "today" and "now", and gives "now".
  expect(therapyScreening(told(more)).urgency).toBe(urgency);
});

// The second argument of therapyScreening is merged into the history, so a body known to be old is
// judged as if "over_70" had been among the answers.
test('what is known of a body counts beside the answers', () => {
  const seen = (more: object, known: object) => therapyScreening(told(more), known).urgency;
  expect(seen({ region: 'lumbar', ...today }, { isOld: true })).toBe('soon');
  expect(seen({ region: 'lumbar' }, { isMinor: true })).toBe('nextVisit');
  expect(seen({ region: 'lumbar', ...today }, { isPregnant: true })).toBe('today');
  const known = { hasThinBones: true, takesBloodThinners: true, artificialJoints: ['hip'] };
  // An artificial hip says nothing about a sore knee, so "prosthesis" is left out until the hip
  // itself hurts. The order matters to toEqual: what historyOf yields comes before the rest.
  expect(knownHistory(known, ['knee'])).toEqual(['osteoporosis', 'anticoagulants']);
  expect(knownHistory(known, ['hip'])).toContain('prosthesis');
});

test('every muscle that can be marked gives a whole session in the first days', () => {
  for (const [muscle, region] of Object.entries(SLUG_TO_REGION)) {
    // The pain counts as acute twice over, by its onset and by 6 being at least HIGH_SEVERITY. It
    // must stay below SEVERE, 7, or the screening would refuse and the session would be empty.
    const { exercises } = buildTherapySession(
      told({ region, regions: [region], muscles: [muscle], onset: 'acute', severity: 6 }),
    );
    // Holds even for a muscle that few exercises name: with fewer than three of them, the session
    // falls back on the whole region. The muscle is passed as the message, so a failure tells
    // which one it was.
    expect(exercises.length, muscle).toBeGreaterThanOrEqual(3);
    expect(
      exercises.every(({ acuteOk }) => acuteOk),
      muscle,
    ).toBe(true);
    // A pregnancy restricts the lumbar region. With no other region marked nothing would be left
    // to choose from, and the minimum of three below couldn't be met.
    if (region === 'lumbar') continue;
    // Not new and only a 4, so the pregnancy gives "nextVisit": a caution, with which exercises
    // are still allowed.
    const pregnant = told({ region, regions: [region], muscles: [muscle], history: ['pregnant'] });
    const left = buildTherapySession(pregnant).exercises;
    expect(left.length, muscle).toBeGreaterThanOrEqual(3);
    // No library is handed in, so the exercises come from fitting(told). This reads the English
    // text of the first step, so rewording "Lie on your back" in the data would make the check
    // pass without testing anything.
    expect(left.filter(({ en }) => /^Lie (on your back|with)/.test(en.steps[0]!))).toEqual([]);
  }
  // The session asks for one release, one mobility, two stretches and one activation, which these
  // six can fill before any are filtered out. Adding an exercise to a region means changing this
  // list as well. Sorting makes the order in the library irrelevant.
  for (const region of BODY_REGIONS) {
    const types = THERAPY_EXERCISE_LIBRARY.filter((one) => one.region === region).map(({ type }) => type);
    expect(types.sort(), region).toEqual([
      'activation',
      'activation',
      'mobility',
      'release',
      'stretch',
      'stretch',
    ]);
  }
});

test('a pregnancy noted during a program changes it from that day on', () => {
  const before = started({ region: 'knee' });
  const after = withPregnancyHeeded(before, { isPregnant: true }, the(14));
  // Despite its name it gives one boolean for each day: whether heel slides are part of it.
  const idsOf = ({ days }: TherapyProgram) =>
    days.map(({ exerciseIds }) => exerciseIds.includes('heel_slides'));
  expect(idsOf(before).slice(0, 3)).toEqual([true, true, true]);
  // The pregnancy is noted on 14 May, which is day 3. Days 1 and 2 are past and keep what was
  // planned; the third is the first to change.
  expect(idsOf(after).slice(0, 3)).toEqual([true, true, false]);
  // Compared with toBe, so a second call must hand back the very same object when there is nothing
  // more to change.
  expect(withPregnancyHeeded(after, { isPregnant: true }, the(15))).toBe(after);
});

test('a second region gets its share, and a restricted one none', () => {
  const ids = (more: object) => buildTherapySession(told(more)).exercises.map(({ region }) => region);
  expect(new Set(ids({ regions: ['hip', 'knee'] }))).toEqual(new Set(['hip', 'knee']));
  // Restricted regions are dropped before the first and second are picked, so the hip moves up to
  // first place instead of staying a small addition.
  expect(new Set(ids({ regions: ['lumbar', 'hip'], history: ['pregnant'] }))).toEqual(new Set(['hip']));
});

test('what hurts is spared by the training', () => {
  const care = [
    { region: 'knee', severity: 6 },
    { region: 'hip', severity: 3 },
  ].reduce((all, one) => upsertRegion(all, { ...one, now: on(12) }), emptyBodyCare());
  // The whole sentence is compared, wording and order included. The knee at 6 takes its muscles
  // out of the training, while the hip at 3 only lowers the volume.
  expect(trainingLimitationsText(care, true)).toBe(
    'Active discomfort: knee (6/10), hip (3/10). Do NOT load: quads, hamstrings, calves. Reduce volume: glutes.',
  );
});

// The severity is set to 1 so that the warning sign alone explains the rest. Numbness in a knee
// stops the three muscle groups around it; chest pain is a sign for the whole body and stops all
// eleven.
test.each([
  ['a leg that goes numb', { region: 'knee', neuro: ['numbness'] }, 'knee', 3],
  ['a pain in the chest', { systemic: ['chest_pain'] }, 'of any kind', 11],
])('after %s training rests, however little it hurts', (_, more, named, avoided) => {
  const care = setRedFlag(emptyBodyCare(), told({ ...more, severity: 1 }), on(12));
  expect(trainingAdjustments(care).avoidGroups).toHaveLength(avoided);
  expect(trainingLimitationsText(care, true)).toContain(named);
});

test('a second spot with a warning sign doesn’t lift the stop for the first', () => {
  const [back, ankle] = ['lumbar', 'ankle'].map((region) => told({ region, neuro: ['tingling'] }));
  const both = [back!, ankle!].reduce((care, one) => setRedFlag(care, one, on(12)), emptyBodyCare());
  expect(sparedRegions(both)).toEqual(['ankle', 'lumbar']);
  // The same region told again without any sign, a day later, which is what lifts its stop.
  const fine = (care: typeof both, region: string) => withoutStop(care, told({ region }), on(13));
  expect(sparedRegions(fine(both, 'ankle'))).toEqual(['lumbar']);
  expect(fine(fine(both, 'ankle'), 'lumbar').stop).toBeNull();
});

// The last column holds the regions still stopped, or null where no stop is left at all.
test.each([
  ['another ache leaves a stop for the back', { region: 'ankle' }, ['lumbar']],
  ['the back without signs lifts it', { region: 'lumbar' }, null],
  ['with the back among other regions, too', { regions: ['ankle', 'lumbar'] }, null],
])('%s', (_, answers, stopped) => {
  // Two signs of different reach: the radiating pain belongs to the back, while the fever rests
  // the whole body.
  const back = told({ region: 'lumbar', neuro: ['radiating'], systemic: ['fever'] });
  const care = withoutStop(
    setRedFlag(emptyBodyCare(), back, on(12)),
    told({ ...answers, severity: 1 }),
    on(13),
  );
  expect(care.anyRedFlag).toBe(stopped !== null);
  // Yields null itself when the stop is gone, so one comparison covers both kinds of row.
  expect(care.stop && sparedRegions(care)).toEqual(stopped);
  // The fever was asked again, so the rest of the body may train.
  expect(mustRest(care)).toBe(false);
});

// Undefined stands for an empty list: a pain of 2.4 that gets better leaves no entry behind. A
// pain that gets worse from 9.5 ends at 10, the top of the scale.
test.each([
  ['better', 4, 2],
  ['better', 2.4, undefined],
  ['same', 4, 4],
  ['worse', 9.5, 10],
] as const)('"%s" on a pain of %s leaves %s', (answer, before, after) => {
  expect(applyDailyCheck(hurting(before), 'cervical', answer, on(13)).regions[0]?.severity).toBe(after);
});

// Counted from 12 May, 8 June is 27 days later and 9 June is 28, so the two days lie on either
// side of the limit.
test.each([
  ['is over after four weeks of silence', 'acute', 9, []],
  ['counts until then', 'acute', 8, ['cervical', 'knee']],
  ['goes on where it always hurts', 'chronic', 9, ['cervical']],
])('an ache %s', (_, onset, day, left) => {
  const now = new Date(2026, 4, 12);
  // Only the neck, at index 0, takes the onset of the row; the knee is acute throughout. That is
  // how the chronic row can lose one ache and keep the other.
  const care = ['cervical', 'knee'].reduce(
    (all, region, at) => upsertRegion(all, { region, severity: 6, now, onset: at ? 'acute' : onset }),
    emptyBodyCare(),
  );
  expect(withoutPastAches(care, `2026-06-0${day}`).regions.map(({ region }) => region)).toEqual(left);
  // A stop doesn't run out with the aches: the lumbar region is still spared on 9 June, when both
  // others may be gone.
  const stopped = setRedFlag(care, told({ region: 'lumbar', neuro: ['tingling'] }), now);
  expect(sparedRegions(withoutPastAches(stopped, `2026-06-0${day}`))).toEqual([...left, 'lumbar']);
});

test('a program counts the user’s own days, and stands still while it is paused', () => {
  const program = started();
  expect([dayIndexFor(program, the(12)), dayIndexFor(program, the(13))]).toEqual([1, 2]);
  const paused = pauseProgram(program, null, the(14));
  // Paused on day 3, it is still day 3 on 20 May, and resuming that day goes on from 3, not from
  // 9.
  expect(dayIndexFor(paused, the(20))).toBe(3);
  const resumed = resumeProgram(paused, the(20));
  expect([dayIndexFor(resumed, the(20)), dayIndexFor(resumed, the(21))]).toEqual([3, 4]);
  // A pause made for severity is not undone by resuming, unlike one made without a reason.
  expect(resumeProgram(pauseProgram(program, 'severity', the(14)), the(15)).status).toBe('paused');
});

test('a day is whole once all of it is ticked, and the summary says so', () => {
  const plan = resolveProgramDay(started(), 1)!;
  const ticked = plan.exercises.reduce((all, { id }) => toggleProgramCheck(all, id, the(12)), started());
  const done = markDayCompleteIfDone(ticked, the(12));
  expect(programSummary(done, the(12))).toMatchObject({
    dayIndex: 1,
    todayDone: plan.exercises.length,
    todayTotal: plan.exercises.length,
    adherencePct: 100,
    streak: { current: 1 },
  });
  // A program has to survive being stored as JSON and read back. A new field that readProgram
  // doesn't know would be lost here.
  expect(readProgram(JSON.parse(JSON.stringify(done)))).toEqual(done);
});

// For an acute start, 13 May is day 2 and 14 May day 3, the first on which "better" moves the
// phase on. The severity can outweigh the answer: at 7.5 the program pauses and at 0 it is
// completed, though both rows say "better".
test.each([
  ['too early to go on', 'acute', 13, 'better', 4, 'hold'],
  ['on to the next phase', 'acute', 14, 'better', 4, 'progress'],
  ['nothing before the first phase', 'acute', 14, 'worse', 5, 'hold'],
  ['a pain of 7 waits for a professional', 'acute', 14, 'better', 7.5, 'paused'],
  ['healed', 'acute', 14, 'better', 0, 'completed'],
] as const)('%s', (_, onset, day, feedback, severity, changed) => {
  const program = started({ onset });
  expect(adaptProgram(program, hurting(severity), { feedback, now: on(day) }).changed).toBe(changed);
});

// The program began at 4. On 21 May, its day 10, a pain still at 4 is worth a look even if the
// answer is "better", because the number is what counts; on 15 May, day 4, it is too early to say.
test.each([
  ['still hurts as on the first day', 4, 21, 'better', true],
  ['hurts less', 2, 21, 'better', false],
  ['has hurt as much for a few days only', 4, 15, 'same', false],
] as const)('what %s is for somebody to look at: %s on day %s', (_, severity, day, feedback, advised) => {
  const { program } = adaptProgram(started(), hurting(severity), { feedback, now: on(day) });
  expect(program.professionalNudge).toBe(advised);
  // The next program for it says so from the first day on, also where nobody has answered.
  expect(hasChangedNothing(started(), hurting(severity), the(day))).toBe(advised);
});

test('a first answer on day 11 goes on from the exercises of that day', () => {
  const { changed, program } = adaptProgram(started({ onset: 'acute' }), hurting(3), {
    feedback: 'better',
    now: on(22),
  });
  // "hold" would also fit a program stuck in its first phase, so the phase is checked with it.
  expect([changed, program.phase]).toEqual(['hold', 'loading']);
});

test('a paused program ends when its region heals, and is not adapted before', () => {
  const paused = pauseProgram(started(), null, the(13));
  const after = (severity: number) =>
    adaptProgram(paused, hurting(severity), { feedback: 'better', now: on(14) }).program.status;
  // The same answer on the same day: a 3 leaves the pause alone, while a 0 ends the program from
  // within it.
  expect([after(3), after(0)]).toEqual(['paused', 'completed']);
});

test('in a pregnancy the program is for the first region that may be exercised', () => {
  const regions = { region: 'lumbar', regions: ['lumbar', 'hip'], history: ['pregnant'], severity: 3 };
  expect(started(regions).region).toBe('hip');
  // The screening itself would only urge caution here. The refusal comes from having no region
  // left that may be exercised.
  expect(buildTherapyProgram(told({ ...regions, regions: ['lumbar'] }))).toMatchObject({
    allowed: false,
    reason: 'no_exercises',
  });
});

test('telling the same pain again keeps what was answered today', () => {
  const answered = withAnswered(
    applyDailyCheck(hurting(4), 'cervical', 'better', on(13)),
    'cervical',
    the(13),
  );
  const retold = (day: number) =>
    upsertRegion(answered, { region: 'cervical', severity: 2, now: on(day) }).regions[0]?.trend;
  // The answer "better" had brought 4 down to 2, and telling that same 2 again must not wipe out
  // the trend on 13 May. On the 14th it is a new day, and an unchanged 2 reads as "same".
  expect([retold(13), retold(14)]).toEqual(['better', 'same']);
});

test.each([
  ['me duele el cuello desde hace dos meses', 'subacute'],
  ['hace un mes', 'subacute'],
  ['for three days', 'acute2'],
  ['llevo cuatro meses', 'chronic'],
])('"%s" is understood as %s', (spoken, duration) => {
  expect(parseTherapyUtterance(spoken).duration).toBe(duration);
});

// Numbers that aren't a pain are passed over: the L5, the hour, four hours of walking, two feet.
// Of two ratings for one pain the later wins, but two for different spots give null, since neither
// speaks for both.
test.each([
  ['Me duelen las dos rodillas, ocho de diez', 8],
  ['Hernia en la L5, un 8', 8],
  ['Me duele desde las 3, un 7', 7],
  ['It was a 3 yesterday, today it’s an 8', 8],
  ['He andado 4 horas y me duelen los 2 pies', null],
  ['La rodilla un 3, el hombro 10', null],
])('"%s" tells of a pain of %s', (spoken, severity) => {
  expect(parseTherapyUtterance(spoken).severity).toBe(severity);
});

test('a day that has begun keeps its exercises, unless it hurts more', () => {
  // Ticking an exercise is what makes a day begun. Index 5 is day 6, which is 17 May.
  const begun = toggleProgramCheck(started(), started().days[5]!.exerciseIds[0]!, the(17));
  const planOf = (feedback: 'better' | 'worse') => {
    const { days } = adaptProgram(begun, hurting(4), { feedback, now: on(17) }).program;
    // Day 6 and the one after it. With "better" the begun day stays subacute and loading starts on
    // day 7; with "worse" both fall back to acute at once.
    return days.slice(5, 7).map(({ phase }) => phase);
  };
  expect(planOf('better')).toEqual(['subacute', 'loading']);
  expect(planOf('worse')).toEqual(['acute', 'acute']);
});

// The two directions aren't alike: one point less, from 6 to 5, is still "same", while one point
// more is already "worse".
test.each([
  [4, 'improved'],
  [5, 'same'],
  [7, 'worse'],
  [0, 'resolved'],
])('a pain of 6 that ends at %s is "%s"', (severity, outcome) => {
  expect(finishProgram(started({ severity: 6 }), hurting(severity)).outcome).toBe(outcome);
});

// Regions come in the order in which they are said, and of three the last is dropped. In "del 1 al
// 10, un 8" the scale isn't taken for the pain. Hints keep an order of their own: the fever
// precedes the chest although it is said after it. Where nothing is understood the fields are null
// or empty instead of a guess.
test.each([
  [
    'Me duele mucho la espalda baja desde hace 3 semanas, un 7 de 10',
    { regions: ['lumbar'], muscles: ['lower-back'], symptom: 'soreness', duration: 'subacute', severity: 7 },
  ],
  [
    'Tengo el cuello tenso y me duele la espalda',
    { regions: ['cervical', 'lumbar'], symptom: 'muscle_tension' },
  ],
  ['Me molesta el cuello, del 1 al 10, un 8', { regions: ['cervical'], severity: 8 }],
  [
    'My lower back has been stiff for 2 months, about a 4',
    { duration: 'subacute', symptom: 'stiffness', severity: 4 },
  ],
  ['Me duele la rodilla desde ayer, ocho de diez', { regions: ['knee'], duration: 'acute', severity: 8 }],
  ['hace mucho tiempo que me duele el codo', { regions: ['forearm'], duration: 'chronic', severity: 6 }],
  ['ESPALDA, CUELLO y HOMBRO', { regions: ['lumbar', 'cervical'] }],
  ['Tengo dolor de pecho y fiebre', { muscles: ['chest'], hints: { systemic: ['fever', 'chest_pain'] } }],
  ['Desde ayer no controlo la orina', { hints: { neuro: ['no_control'] } }],
  [
    'No siento la pierna y no la puedo mover',
    { regions: ['knee'], hints: { neuro: ['numbness', 'weakness'] } },
  ],
  [
    'I can’t feel my foot and I wet myself',
    { regions: ['ankle'], hints: { neuro: ['numbness', 'no_control'] } },
  ],
  ['…', { regions: [], symptom: null, duration: null, severity: null }],
])('"%s" is understood', (spoken, understood) => {
  // A row lists just the fields it is about, and others may hold anything; the arrays it does list
  // must match in full.
  expect(parseTherapyUtterance(spoken)).toMatchObject(understood);
});
