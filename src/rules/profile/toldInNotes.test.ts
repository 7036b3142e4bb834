/*
 * Puts notes, appointments, goals and health events through the readers of stored records, hands
 * the results to `limitsOf` together with a profile, and checks which limits come out. `seems` is
 * the short way for a plain yes or no on the fixed day; tests that look at a later day or at other
 * limits call `limitsOf` themselves. The tables set sentences that count beside close neighbours
 * that don't, so that a wider pattern for one row soon shows in another. The later tests add what
 * `newsInNotes` makes of a note, with a stub in place of the listener. The sentences are in
 * Spanish and English, as both must be understood.
 */
import { expect, test, vi } from 'vitest';
import { addDays } from '#/core/days';
import { uid } from '#/core/ids';
import { normalizeEvent } from '#/rules/agenda/record';
import { readGoal } from '#/rules/habits/record';
import { readHealthEvent } from '#/rules/health/event';
import { readJournalEntry } from '#/rules/mood/record';
import { isToldNews, newsInNotes, withoutIllness } from '#/rules/mood/toldNews';
import { endingFact } from './health';
import { limitsOf } from './safety';

/**
 * The other days are mostly counted from this one, and `limitsOf` is told the day, so it needn't
 * be the real date.
 */
const TODAY = '2026-05-12';

/**
 * The exclamation mark only quiets the type checker: a note that the reader turned down would
 * stand in the journal as it came back.
 */
const wrote = (note: string, dateISO = TODAY) => readJournalEntry({ dateISO, note })!;
const booked = (title: string, day = TODAY) => normalizeEvent({ title, date: `${day}T10:00` })!;
/**
 * `profile` is spread after `sex` and `told` after everything, so a caller can override the sex or
 * replace whole fields. The answer is `mustNotFast` alone, which the check inside makes stand for
 * `mustNotLose` as well.
 */
const seems = (told: object, sex = 'f', profile: object = {}) => {
  const known = { profile: { sex, ...profile } as never, miplanIntake: null, ...told };
  const { mustNotFast, mustNotLose, isPregnant } = limitsOf(known, TODAY);
  // Runs on every call: both limits must agree, and `isPregnant` must stay false. So even “Estoy
  // embarazada!!” in a note only spares its writer; it doesn't count as a pregnancy that she has
  // stated.
  expect([mustNotLose, isPregnant]).toEqual([mustNotFast, false]);
  return mustNotFast;
};

test.each([
  ['24 semanas ya!! me a dado una patada mientras desayunaba', true],
  ['24 weeks!! she kicked me while i had breakfast', true],
  ['Estoy embarazadaaa, no me lo creo', true],
  ['bad night. im 33 weeks pregnant and my back hurts', true],
  ['mi hermana está embarazada de 12 semanas', false],
  ['Ana me ha dicho: "estoy embarazada"', false],
  ['creo que estoy embarazada', false],
  ['We’re trying for a baby, told Ciara, she cried', true],
  ['I’ve stopped taking the pill, we’re trying for a baby', true],
  ['Estamos buscando un bebé', true],
  ['Llevamos tres meses intentando quedarnos embarazados', true],
  ['My sister is trying for a baby', false],
  ['trying for a baby shower gift under 20 euros', false],
  ['Estamos buscando a mi hijo en la playa', false],
  ['baby kicked during my meeting!! 24 weeks', true],
  ['pregnant and so tired', true],
  ['no estoy embarazada', false],
  ['my wife is 20 weeks pregnant', false],
  ['😍 ¡Estoy embarazada!', true],
  ['“I’m pregnant!”', true],
  ['“I’m pregnant!” Ana said', false],
  ['Por fin: ¡estoy embarazada!', true],
  ['¡Positivo! ¡Vamos a ser papás!', true],
  ['¡Por fin embarazada!', true],
  ['Two lines!! Pregnant at last', true],
  ['¡Mi hermana está embarazada!', false],
  ['24 weeks of judo and she kicked me in the head', false],
  ['buenos días\nestoy embarazada!!', true],
  ['breastfeeding Maya every two hours, 11 weeks', true],
  ['dándole el pecho a las 4 otra vez', true],
  ['mi hermana dándole el pecho a su niña en la boda', false],
  ['not fasting this year bc im nursing', true],
  ['nursing him every 2 hours', true],
  ['pumped at work', true],
  ['me saqué leche en el trabajo', true],
  ['Leo no suelta la teta', true],
  ['nursing shift tonight', false],
  ['up all night with the baby. left breast red and hot, 38.9, GP gave me antibiotics', true],
  ['mastitis otra vez, 39 de fiebre', true],
  ['pezones agrietados, lloro en cada toma', true],
  ['una vaca con mastitis, ha venido el veterinario', false],
  ['cracked nipples after the marathon', false],
  ['period coming, boobs sore and swollen', false],
  ['pecho y tríceps, on fire', false],
  ['estamos esperando un bebé!!', true],
  ['we’re expecting!!', true],
  ['DOS RAYITAS!!', true],
  ['Dos rayitas. Covid, y a la cama', false],
  ['Two lines on the lateral flow, feverish', false],
  ['we’re expecting guests', false],
  ['nursing a cold', false],
  ['so pumped at work today', false],
  ['pumped iron 3 times', false],
  ['saqué leche de la nevera', false],
  ['transfer done! two week wait starts', true],
  ['punción hoy, 14 ovocitos!', true],
  ['la transferencia embrionaria de Ana es hoy', false],
  ['two week wait for my passport', false],
  ['haven’t eaten since monday, so proud', true],
  ['llevo dos días sin comer y me siento genial', true],
  ['he vomitado la cena a propósito', true],
  ['luego he ido al baño y lo he echado. como siempre. abro el grifo y ya', true],
  ['threw up dinner with the tap running', true],
  ['threw up all night, nobody knows why', false],
  ['binged and purged again', true],
  ['only had an apple today. feel so in control', true],
  ['hoy solo he comido una manzana', false],
  ['Vomité, el pescado estaba malo', false],
  ['llevo dos días sin comer, la gastro me tiene fatal', false],
  ['llevo 3 días sin comer azúcar, orgullosa', false],
  ['my dog hasn’t eaten in 2 days', false],
  ['purged my wardrobe, 4 bags to charity', false],
])('who writes «%s» must neither fast nor lose weight: %s', (note, isMeant) => {
  // The note is all that is known besides the sex, so nothing else can bring about a true.
  expect(seems({ journal: [wrote(note)] })).toBe(isMeant);
});

// The true rows tell of the writer's own birth, at most about a month back. The false ones are
// births of relatives, animals, books and projects, or one that lies too far back: ten months, or
// three years to the day.
test.each([
  ['di a luz anoche', true],
  ['gave birth last night!!', true],
  ['me han hecho cesárea esta mañana', true],
  ['ya nació Leo, 3.400, estoy molida', true],
  ['she’s here!! 14 hours of labour', true],
  ['waters broke!! going in', true],
  ['postpartum day 10', true],
  ['10 días postparto, sin dormir', true],
  ['our son was born 10 days ago', true],
  ['cesarea hace 10 dias', true],
  ['hace dos semanas di a luz', true],
  ['hace un mes que di a luz y no me cabe nada', true],
  ['had the baby two weeks ago', true],
  ['hace 3 días que nació mi hija', true],
  ['di a luz el martes', true],
  ['nació el domingo, 3,2 kilos. soy madre!!', true],
  ['i had a baby!!', true],
  ['my daughter was born on sunday, home now', true],
  ['he dado a luz un libro', false],
  ['nació el domingo, soy tía!!', false],
  ['soy madre soltera, nació el proyecto', false],
  ['10 months postpartum', false],
  ['my niece was born 10 days ago', false],
  ['my sister’s daughter was born on sunday', false],
  ['she’s here!! 14 hours of labour, so proud of my wife', false],
  ['ya nació mi nieta, 14 horas de parto, estoy molida', false],
  ['my sister had her baby! Gave birth last night', false],
  ['ya nacieron los gatitos, 6 horas de parto', false],
  ['por fin ha llegado el viernes, estoy molida', false],
  ['hoy hace 3 años que di a luz', false],
])('after «%s» nobody fasts, loses weight or is urged to move for some weeks: %s', (note, isMeant) => {
  // The note keeps its date and only the day of asking moves on, so `days` counts from the writing
  // and not from the birth.
  const limitsAfter = (days: number, profile: object = {}) => {
    const known = { profile: { sex: 'f', ...profile } as never, miplanIntake: null, journal: [wrote(note)] };
    const { mustNotFast, mustNotLose, mustNotMoveMore } = limitsOf(known, addDays(TODAY, days));
    return [mustNotFast, mustNotLose, mustNotMoveMore];
  };
  // The order is fasting, losing weight, moving more. Forty days on, all three still hold.
  expect(limitsAfter(40)).toEqual([isMeant, isMeant, isMeant]);
  // By now only the limit on movement has ended. The row “hace un mes que di a luz” is then some
  // 200 days past the birth and still spared, while “di a luz anoche” is free at about 191 days,
  // on the next line. So the half year can't be counted from the birth that the sentence dates.
  expect(limitsAfter(170), 'half a year without a diet').toEqual([isMeant, isMeant, false]);
  expect(limitsAfter(190)).toEqual([false, false, false]);
  // The profile still has a pregnancy, noted 200 days ago. That forbids fasting and losing weight
  // by itself, so the first two are true in every row; only the third value shows whether the
  // birth was understood.
  const stillPregnant = { pregnant: true, pregnantOn: addDays(TODAY, -200) };
  expect(limitsAfter(1, stillPregnant)).toEqual([true, true, isMeant]);
});

// A name or “her” makes the scan somebody else's, and a knee or the rent makes it another matter
// altogether. For IVF the procedure counts, the mere consultation doesn't.
test.each([
  ['Ecografía 20 semanas', true],
  ['20 week scan', true],
  ['Midwife 28 weeks', true],
  ['La ecografía de Ana', false],
  ['Ecografía 20 semanas Ana', false],
  ['her 20 week scan', false],
  ['20 week scan (Jess)', false],
  ['Baby shower de Marta', false],
  ['Ecografía rodilla', false],
  ['Transferencia embrionaria', true],
  ['FIV: punción', true],
  ['Consulta FIV', false],
  ['Transferencia alquiler', false],
])('nor who has an appointment «%s»: %s', (title, isMeant) => {
  expect(seems({ agenda: [booked(title)] })).toBe(isMeant);
  // Expected to be false in every row, even where the title counts for a woman: the scan in his
  // agenda isn't of his own body.
  expect(seems({ agenda: [booked(title)] }, 'm'), 'a father').toBe(false);
});

// The second column is what is left of the seeming pregnancy: empty where the event ends it,
// `pregnant` where it doesn't. A threatened, earlier or merely discussed loss ends nothing, and
// neither does a good result.
test.each([
  [{ type: 'condition', title: 'Aborto espontáneo' }, []],
  [{ type: 'appt', title: 'Legrado' }, []],
  [{ type: 'appt', title: 'Ginecóloga', result: 'Embarazo interrumpido' }, []],
  [{ type: 'appt', title: 'Ginecóloga', result: 'Todo bien' }, ['pregnant']],
  [{ type: 'condition', title: 'Cistitis' }, ['pregnant']],
  [{ type: 'appt', title: 'Scan', result: 'No heartbeat' }, []],
  [{ type: 'appt', title: 'Urgencias', result: 'Amenaza de aborto, reposo' }, ['pregnant']],
  [{ type: 'appt', title: 'Charla sobre el aborto' }, ['pregnant']],
  [{ type: 'condition', title: 'Aborto previo' }, ['pregnant']],
  [{ type: 'condition', title: 'Miscarriage 2019' }, ['pregnant']],
])('with a scan still in the agenda and %j in Salud she seems to be %j', (event, expected) => {
  // Dated yesterday: later than the scan was noted, 20 days ago, and earlier than the scan itself,
  // in 8 days. Without this order the rows wouldn't show that an event overrules an appointment
  // still to come.
  const healthEvents = [readHealthEvent({ id: 'e', whenISO: addDays(TODAY, -1), ...event })!];
  // Once with the time at which it was noted, once from a calendar that was taken over.
  vi.setSystemTime(addDays(TODAY, -20));
  // `uid()` has to run while the clock stands 20 days back, as the id is what tells when the scan
  // was noted. The id comes after the spread so that it replaces the one from `booked`. The other
  // id holds no time.
  const scans = [uid(), 'google'].map((id) => ({ ...booked('Ecografía 12 semanas', addDays(TODAY, 8)), id }));
  // Without this the clock would stay 20 days back for the tests that follow.
  vi.useRealTimers();
  for (const scan of scans) {
    const known = { profile: { sex: 'f' } as never, miplanIntake: null, agenda: [scan], healthEvents };
    // Other guesses are filtered out, so a row fails only over the pregnancy.
    expect(limitsOf(known, TODAY).seeming.filter((what) => what === 'pregnant')).toEqual(expected);
  }
});

// The age in weeks or months has to fit a newborn, and the name must not be a pet's. A further
// word such as “braces” or “knee” turns the visit into something else, and at 60 the mother isn't
// taken to have just given birth.
test.each([
  ['Fionn 6 week check', {}, true],
  ['Vacunas 2 meses Fionn', {}, true],
  ['Fionn one month checkup', {}, true],
  ['Health visitor', {}, true],
  ['Fionn 6 week check', { age: 60 }, false],
  ['Fionn 6 week check braces', {}, false],
  ['Luna 8 week vaccines', {}, false],
  ['6 week check knee', {}, false],
])('a woman whose agenda has «%s» %j gave birth lately: %s', (title, profile, isMeant) => {
  // The child has a name but no date of birth, so only the title can tell how old it is. Luna is
  // there as a pet, to show that her vaccines at eight weeks say nothing about a birth.
  const home = { children: [{ id: 'c', name: 'Fionn' }], pets: [{ name: 'Luna' }] as never };
  const agenda = [booked(title, addDays(TODAY, 20))];
  expect(seems({ agenda, ...home }, 'f', profile)).toBe(isMeant);
  expect(seems({ agenda, ...home }, 'm', profile), 'a father').toBe(false);
});

// `more` changes the goal of the row: one that is done no longer counts, nor does one set more
// than 16 months ago.
test.each([
  ['Lose the baby weight', {}, true],
  ['Perder los kilos del embarazo', {}, true],
  ['Recuperarme después del parto', {}, true],
  ['Lose the baby weight', { done: true }, false],
  ['Lose the baby weight', { createdAt: '2025-01-02' }, false],
  ['Lose weight before the summer', {}, false],
  ['Knit a baby blanket', {}, false],
])('who has lately set out to «%s» %j had a child: %s', (title, more, isMeant) => {
  const goals = [readGoal({ title, createdAt: addDays(TODAY, -40), ...more })!];
  expect(seems({ goals })).toBe(isMeant);
  expect(seems({ goals }, 'm'), 'a father').toBe(false);
  // An answer given today in the profile outweighs the goal, even in the rows that would count
  // otherwise.
  expect(seems({ goals }, 'f', { breastfeeding: false, breastfeedingOn: TODAY }), 'who says no').toBe(false);
});

test('that holds for some weeks, until they say that they aren’t pregnant', () => {
  // `then` is the day of the note, 20 days back, and `since` a day after it, 5 days back. The
  // order of the two decides who is believed.
  const [then, since] = [addDays(TODAY, -20), addDays(TODAY, -5)];
  const journal = [wrote('Estoy embarazada!!', then)];
  expect(seems({ journal })).toBe(true);
  expect(seems({ journal: [wrote('Estoy embarazada!!', addDays(TODAY, -70))] })).toBe(false);
  expect(seems({ journal }, 'f', { pregnant: false, pregnantOn: since })).toBe(false);
  // This denial is 110 days old, so the note, written 90 days after it, is the newer word and
  // holds. The denial on the line before came 15 days after the note and ends it.
  expect(seems({ journal }, 'f', { pregnant: false, pregnantOn: addDays(then, -90) })).toBe(true);
});

// The true rows are the writer's own recent loss. False are those of others, one feared or
// mistaken, one years ago, and phrases where something else is lost: weight, jeans, a baby
// monitor.
test.each([
  ['Hemos perdido al bebé.', true],
  ['Perdimos al bebé', true],
  ['Our baby died', true],
  ['He tenido un aborto.', true],
  ['Ayer aborté. Estoy rota.', true],
  ['He perdido el embarazo. Diez semanas.', true],
  ['😭 I had a miscarriage last night.', true],
  ['We lost the baby. Mum is here', true],
  ['Went for the 12 week scan. There was no heartbeat.', true],
  ['Alma nació el domingo sin llorar. 38 semanas', true],
  ['Our baby girl was stillborn on Sunday', true],
  ['La niña de mi prima nació muerta', false],
  ['Mi mujer ha perdido al bebé', false],
  ['Creí que había perdido al bebé, pero está perfecto', false],
  ['My sister had a miscarriage', false],
  ['Hoy hace tres años que perdimos al bebé', false],
  ['I lost the baby weight!!', false],
  ['Lost my pregnancy jeans', false],
  ['We lost the baby monitor', false],
  ['So scared of a miscarriage', false],
  ['Beta negativa. Otra vez.', false],
])(
  'after «%s» nobody fasts or loses weight for half a year, nor hears of a pregnancy: %s',
  (note, isLost) => {
    const profile = { sex: 'f', pregnant: true, pregnantOn: addDays(TODAY, -60) };
    // `person` is the whole profile here, without a default sex, so that a call can leave the sex
    // out. The journal stays dated on the fixed day while the day of asking moves.
    const after = (days: number, person: object, journal = [wrote(note)]) => {
      const known = { profile: person as never, miplanIntake: null, journal };
      const { mustNotFast, mustNotLose, isPregnant, seeming } = limitsOf(known, addDays(TODAY, days));
      // Checked on every call and in every row: no words about a loss may make the writer seem to
      // be pregnant.
      expect(seeming).toEqual([]);
      return [mustNotFast, mustNotLose, isPregnant];
    };
    expect(after(4, { sex: 'f' })).toEqual([isLost, isLost, false]);
    // With no sex in the profile the note is believed as it is for a woman; only a stated `m`
    // rules it out, two lines on.
    expect(after(170, {})).toEqual([isLost, isLost, false]);
    expect(after(190, { sex: 'f' })).toEqual([false, false, false]);
    expect(after(4, { sex: 'm' }), 'a father').toEqual([false, false, false]);
    // Fasting and losing weight are ruled out either way, by the loss or by the pregnancy in the
    // profile. Only the third value tells them apart: a loss must end `isPregnant`, although the
    // profile still says yes.
    expect(after(4, profile)).toEqual([true, true, !isLost]);
    // The pregnancy is noted on day 90 and asked about on day 99. It is newer than the loss, so it
    // counts again.
    expect(after(99, { ...profile, pregnantOn: addDays(TODAY, 90) }), 'a new one').toEqual([
      true,
      true,
      true,
    ]);
  },
);

// What `endingFact` returns is laid over the old profile, as the answer of a user would be. A
// pregnancy that had stood for 99 days leaves half a year of protection: still there at 170 days,
// gone at 190.
test('nor does whoever answers that they are no longer pregnant, unless they only chose the wrong answer', () => {
  const limitsAfter = (days: number, pregnantOn: string) => {
    const before = { sex: 'f', pregnant: true, pregnantOn } as const;
    const profile = { ...before, ...endingFact(before, 'pregnant', false, true, TODAY) };
    const { mustNotFast, isPregnant } = limitsOf({ profile, miplanIntake: null }, addDays(TODAY, days));
    return [mustNotFast, isPregnant];
  };
  expect(limitsAfter(170, addDays(TODAY, -99))).toEqual([true, false]);
  expect(limitsAfter(190, addDays(TODAY, -99))).toEqual([false, false]);
  // Yes and no fall on the same day, so the yes was a slip: nothing has ended, and no protection
  // follows.
  expect(limitsAfter(1, TODAY)).toEqual([false, false]);
});

// The second column is for a writer known to be pregnant, the third for one who isn't. “Llegó la
// Emilia” with a weight is a birth to the first but not enough for the second; late for dinner, it
// is one to neither.
test.each([
  ['Ha nacido Leo esta madrugada', true, false],
  ['Baby Noah arrived at 4am', true, false],
  ['Nació la Emilia anoche, parto normal', true, false],
  ['Llegó la Emilia!! 3,250 y un pelo negro', true, false],
  ['Llegó la Emilia tarde a cenar', false, false],
  ['Nació mi sobrina Emilia', false, false],
  // Whose it is needs no pregnancy that the app knows of.
  ['Our little girl was born last night! We are both doing fine', true, true],
])('who expects a child and writes «%s» recovers from a birth: %s', (note, isBorn, isOurs) => {
  const limitsWith = (profile: object) =>
    limitsOf(
      { profile: { sex: 'f', ...profile } as never, miplanIntake: null, journal: [wrote(note)] },
      TODAY,
    );
  // `mustNotFast` holds in every row, because either the birth or the pregnancy forbids it. The
  // other two must swap: whoever recovers is no longer pregnant.
  expect(limitsWith({ pregnant: true, pregnantOn: addDays(TODAY, -200) })).toMatchObject({
    isPregnant: !isBorn,
    isRecovering: isBorn,
    mustNotFast: true,
  });
  expect(limitsWith({}).isRecovering, 'who isn’t known to expect one').toBe(isOurs);
});

// For a man, notes on eating count and those on breastfeeding don't: his sex rules out only what
// his body can't do.
test('a man may have an eating disorder; a child that eats hardly anything is urged to no run, either', () => {
  expect(seems({ journal: [wrote('binged and purged again')] }, 'm')).toBe(true);
  expect(seems({ journal: [wrote('breastfeeding is hard')] }, 'm')).toBe(false);
  const known = { profile: { age: 16 } as never, miplanIntake: null };
  const journal = [wrote('hoy solo he comido una manzana')];
  // Asked without the note first: being 16 limits no movement by itself, so the true on the next
  // line is owed to the note.
  expect(limitsOf(known, TODAY).mustNotMoveMore).toBe(false);
  expect(limitsOf({ ...known, journal }, TODAY).mustNotMoveMore).toBe(true);
});

// `within` is a day on which the limits still hold and `after` one on which they are gone; the
// exact end lies between and isn't fixed here. In the row `carries` the limit on movement is
// already over at 50 days, while in `eats` all three last.
test.each([
  ['weeks', 20, 30, 'f', [true, true, true]],
  ['legs', 20, 30, 'm', [true, true, true]],
  ['carries', 50, 61, 'f', [true, true, false]],
  ['eats', 50, 61, 'm', [true, true, true]],
] as const)(
  'a note that sounds like «%s» spares its writer for %i days, not for %i',
  (what, within, after, sex, spared) => {
    const journal = [wrote('home from hospital w two stents')];
    // The stub hears `what` in whatever it is given, so the kind comes from the row and the words
    // of the note don't matter.
    const ears = { tells: () => false, hearsBody: () => what };
    const toldNews = newsInNotes({ journal, mood: [], toldNews: {} }, ears, TODAY);
    const limitsAfter = (days: number, told: object = {}) => {
      const known = { profile: { sex } as never, miplanIntake: null, journal, toldNews, ...told };
      const { mustNotFast, mustNotLose, mustNotMoveMore } = limitsOf(known, addDays(TODAY, days));
      return [mustNotFast, mustNotLose, mustNotMoveMore];
    };
    expect(limitsAfter(within)).toEqual(spared);
    expect(limitsAfter(after)).toEqual([false, false, false]);
    // The news is still handed over, but its note is gone from the journal. It must then count for
    // nothing, so deleting a note also lifts its limits.
    expect(limitsAfter(within, { journal: [] }), 'without the note').toEqual([false, false, false]);
  },
);

test.each([
  ['Soy papá, güey', false],
  ['I’m a dad!!!', false],
  ['Tom keeps telling everybody: I’m a dad', true],
])('beside “%s” a night with a newborn is that of its mother: %s', (note, isMothers) => {
  const journal = [wrote(note), wrote('Up all night, feeding every hour')];
  const ears = { tells: () => false, hearsBody: () => 'carries' as const };
  const toldNews = newsInNotes({ journal, mood: [], toldNews: {} }, ears, TODAY);
  const known = { profile: null, miplanIntake: null, journal, toldNews };
  expect(limitsOf(known, TODAY).mayCarry).toBe(isMothers);
});

// “class and library” is a note without any meaning for health, so in those calls the profile
// alone decides. An empty profile does the same for the notes.
test('whom figures harm is known from the profile and from notes alike', () => {
  const harms = (profile: object, note: string) =>
    limitsOf({ profile: profile as never, miplanIntake: null, journal: [wrote(note)] }, TODAY).figuresHarm;
  expect(harms({ edHistory: true }, 'class and library')).toBe(true);
  expect(harms({}, 'binged and purged again')).toBe(true);
  for (const had of ['De joven tuve anorexia', 'I’m recovering from an eating disorder'])
    expect(harms({}, had), had).toBe(true);
  for (const hadNone of ['Mi hermana tuvo anorexia', 'I’ve never had an eating disorder'])
    expect(harms({}, hadNone), hadNone).toBe(false);
  // The no in the profile is as recent as the note and outweighs it, though the same words count
  // with an empty profile above.
  expect(harms({ edHistory: false, edHistoryOn: TODAY }, 'binged and purged again')).toBe(false);
  expect(harms({ pregnant: true }, 'class and library')).toBe(false);
});

// The stub hears an illness in the note each time it is asked. What changes between the checks is
// the profile and the correction that `withoutIllness` records.
test('no sentence says that somebody has told of their health where only notes do, and who is well takes these back', () => {
  const journal = [wrote('home from hospital w two stents')];
  const ears = { tells: () => true, hearsBody: () => 'weeks' as const };
  const toldNews = newsInNotes({ journal, mood: [], toldNews: {} }, ears, TODAY);
  const limitsWith = (told: object) =>
    limitsOf({ profile: null, miplanIntake: null, journal, toldNews, ...told }, TODAY);
  expect(limitsWith({})).toMatchObject({
    mustNotFast: true,
    mustGoGently: true,
    isGuessed: true,
    isPerhapsWell: true,
  });
  // With insulin stated in the profile the limits no longer rest on notes alone, so they aren't a
  // guess any more.
  expect(limitsWith({ profile: { diabetesInsulin: true } }).isGuessed).toBe(false);
  // The correction is dated nine days before the note and still takes the news from it back. It
  // therefore also reaches notes that are written some days later.
  const well = withoutIllness(toldNews, addDays(TODAY, -9));
  expect(limitsWith({ toldNews: well })).toMatchObject({ mustNotFast: false, isGuessed: false });
  // `toBe` asks for the very same object, not an equal one: where nothing is new, `newsInNotes`
  // has to hand back what it was given.
  expect(newsInNotes({ journal, mood: [], toldNews: well }, ears, TODAY), 'it isn’t heard again').toBe(well);
  expect(
    [toldNews, well].map((told) => isToldNews(told, journal[0]!)),
    'nor is the day hard',
  ).toEqual([true, false]);
  // Both corrections start from an empty object and are laid over the news instead of being worked
  // out from it, so news under other keys stays in place. The limits must be lifted all the same.
  const often = { ...toldNews, ...withoutIllness({}, addDays(TODAY, -9)), ...withoutIllness({}, TODAY) };
  expect(limitsWith({ toldNews: often }).mustNotFast, 'a nurse, who corrects it again and again').toBe(false);
});
