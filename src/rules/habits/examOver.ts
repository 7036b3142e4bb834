import { addDays, type DayKey, dayKey, dayOf, lastDays, minuteOfDay } from '#/core/days';
import { rememberFor, rememberText } from '#/core/remember';
import { anyWord, fold, plain, wordsOf } from '#/core/text';
import type { EventLike } from '#/rules/agenda/calendar';
import { shownOn, spanOf } from '#/rules/agenda/day';
import { isMedicalTitle } from '#/rules/agenda/titles';
import { textsOf, type Written, writtenOn } from '#/rules/mood/journal';
import type { JournalEntry, MoodEntry } from '#/rules/mood/record';
import { type KnownByName, whoseIs } from '#/rules/profile/whose';

// Who comes out of an exam isn't called to revise for it that evening, nor to practise driving with the licence in their pocket. For
// the exams that are still to come they go on.

const EXAM = anyWord(
  'examen(es)?|parcial(es)?|selectividad|ebau|evau|pau|oposicion(es)?|exams?|midterms?|finals|(?<!(cup|league|tournament|champions|tennis|match) )final(?= ?$)|final de (?!(?:la|el|los|las|mes|ano|curso|temporada|trimestre|semana|dia|copa|liga|champions|futbol|padel|tenis|baloncesto|mundial|torneo|serie|obra|proyecto)\\b)\\w+|gcses?|a-?levels?',
  '(driving|theory|maths?|\\w+ology|french|spanish|english|history|physics|chemistry|mock) (test|paper)|prueba de (acceso|nivel|\\w+aticas?)',
);
const DRIVING = anyWord(
  'driving|theory test|parking|conducir|conduccion|manej(ar|o)|carnet|carne de (coche|moto)|teoric[oa]|autoescuela|dgt|(examen )?practico',
);
const REVISES = anyWord(
  'repas(ar|o)|estudi(ar|o)|prepar(ar|o) (el|los|mi|mis) \\w+|simulacros?|apuntes',
  'revis(e|ing|ion)(?! (medica|del?|de la)\\b)|study(ing)?|cram(ming)?|past papers?|mock (exams?|papers?)|flash ?cards?',
);
const PRACTISES = anyWord(
  'practi[cs]\\w+|lessons?|clases?|tests?|questions|preguntas|estudiar|study|revise|repasar',
);

/** "Examen hecho!!", "Last exam done", "he terminado los exámenes" */
const DONE =
  '(?:hech[oa]s?|terminad[oa]s?|acabad[oa]s?|pasad[oa]s?|aprobad[oa]s?|superad[oa]s?|done|over|finished|passed)';
const TOLD_OVER = new RegExp(
  `(?<!\\b(?:no|not|nt|never|si|if|until|hasta|cuando|when|casi|almost) (?:\\w+ )?)\\b${DONE}\\b|\\b(?:aprobe|termine|acabe|went (?:ok|okay|well|fine|badly|great)|(?:ha )?sali(?:o|do) (?:muy )?(?:bien|mal|fatal|regular)|sat (?:my|the))\\b`,
);
const TOLD_PASSED =
  /(?<!\b(?:no|not|nt|never|si|if|until|hasta|cuando|when|almost|casi) (?:\w+ )?)\b(?:passed(?! (?:out|by|away|the|on)\b)|aprobad[oa]|aprobe|tengo (?:ya )?(?:el|mi) carnet|got my licen[cs]e)\b/;

/** "Aprobé Anatomía!!", but not "me han aprobado la hipoteca" */
const PASSED_ONE =
  /(?<!\b(?:no|not|never|si|if|until|hasta|cuando|when|casi|almost) (?:\w+ )?)\b(?:aprobe|(?<!\bme )(?:he|hemos) aprobado|(?:^|i |ive |i have )passed(?! (?:out|by|away|the (?!exam|test)|on|a|him|her|it|them)\b))\b/;

/** "All my exams are done!", "He terminado los exámenes" */
const TOLD_ALL_OVER = new RegExp(
  `(?<!\\b(?:no|not|nt|never|si|if|until|till|hasta|cuando|when|casi|almost|after|before) (?:\\w+ ){0,3})\\b(?:${[
    '(?:exams|finals|midterms|gcses|a-?levels) (?:are |is )?(?:all |finally |now )*(?:done|over|finished)',
    '(?:finished|done with|survived) (?:with )?(?:all )?(?:of )?(?:my |the )?(?:exams|finals|midterms|gcses|a-?levels)',
    '(?:last|final) exam (?:is |was )?(?:done|over|finished)|no more exams',
    '(?:terminado|acabado|termine|acabe|terminamos|acabamos)(?: con)?(?: todos)? (?:los|mis) (?:examenes|parciales|finales)',
    '(?:acabaron|terminaron|han (?:acabado|terminado)) (?:ya |por fin )*(?:los|mis) (?:examenes|parciales|finales)',
    'ultimo examen (?:hecho|terminado|acabado)|no mas examenes',
    '(?:took|had|sat|wrote|finished|survived) (?:my|the) (?:very )?(?:last|final) (?:final|exam|midterm)(?= ?$|,| (?:today|yesterday|this|and|at last|ever)\\b)',
    '(?:hice|tuve|rendi|presente|termine|acabe|he (?:hecho|tenido|terminado|acabado)) (?:hoy |ayer )?(?:el|mi) ultimo (?:examen|parcial|final)(?= ?$|,| (?:hoy|ayer|esta|y|de la carrera)\\b)',
  ].join('|')})\\b`,
);

/** What it is about, by the beginnings of its words: "mates" and "Matemáticas", "stats" and "Statistics". */
const GENERAL = anyWord(
  'aprob\\w*|exam\\w*|final(es|s)?|parcial(es)?|midterms?|tests?|papers?|pruebas?|para|from|with|hora|horas|hours?|min\\w*|todos|dias|every|daily|last|ultimo|first|primer|hech[oa]|done|over|passed|went|well|bien',
);
const subjectOf = rememberText((name: string): readonly string[] =>
  wordsOf(name)
    .filter((word) => /^\p{L}{4}/u.test(word) && ![GENERAL, REVISES].some((words) => words.test(word)))
    .map((word) => word.slice(0, 4)),
);

/** The names of exams that are over, and of those that are still to come. */
export type Exams = { over: readonly string[]; ahead: readonly string[] };

function isAbout(habit: string, exam: string): boolean {
  const drives = DRIVING.test(fold(exam));
  if (drives !== DRIVING.test(fold(habit))) return false;
  const [learned, asked] = [subjectOf(habit), subjectOf(exam)];
  return drives || !learned.length || !asked.length || learned.some((word) => asked.includes(word));
}

/** Whether a habit is for an exam that is over, and for no other one. */
export function isForExamOver(habit: string, exams?: Exams): boolean {
  if (!exams?.over.length) return false;
  const said = fold(habit);
  const learns = DRIVING.test(said) ? PRACTISES.test(said) : REVISES.test(said);
  return (
    learns &&
    exams.over.some((exam) => isAbout(habit, exam)) &&
    !exams.ahead.some((exam) => isAbout(habit, exam))
  );
}

type Records = KnownByName & {
  agenda?: readonly EventLike[];
  journal?: readonly JournalEntry[];
  mood?: readonly MoodEntry[];
};

export const isExamTitle = rememberText(
  (title: string): boolean =>
    EXAM.test(fold(title)) && !isMedicalTitle(title) && !/sangre|vista|blood|eye/.test(fold(title)),
);
const examsIn = rememberFor((agenda: readonly EventLike[]): readonly EventLike[] =>
  agenda.filter(({ title }) => title && isExamTitle(title)),
);

const saidIn = rememberFor((written: Written): readonly string[] =>
  textsOf(written)
    .flatMap((text) => text.split(/[.!?;\n]+/))
    .map(plain)
    .filter(Boolean),
);

/** After a driving test that was passed nobody practises for it. After other exams the evening is free. */
const DAYS_PASSED = 30;
/** After another exam that was passed they take a breath. */
const DAYS_OF_REST = 3;
/** After the last exam nobody revises for these days. */
const DAYS_FREE = 14;
/** Exams for which somebody learns already. */
const DAYS_AHEAD = 60;
/** An exam without an hour is over by then. */
const EVENING = 17 * 60;

/** It names no subject: whatever somebody learns was for one of them. */
const ALL_EXAMS = 'Exams';

const NONE: Exams = { over: [], ahead: [] };

export function examsAt(records: Records, now: Date): Exams {
  // Taken one by one: the rest of the app state would be worked out for a copy.
  const { agenda = [], journal = [], mood = [], children, pets, user } = records;
  const known = { children, pets, user };
  const [today, minute] = [dayKey(now), minuteOfDay(now)];
  const isOwn = (said: string) => whoseIs(said, known) === 'mine';
  const exams = examsIn(agenda).filter(({ title = '', childId }) => !childId && isOwn(title));
  const titlesOn = (day: DayKey) => shownOn(exams, day).map(({ title = '' }) => title);
  const toldOn = (day: DayKey) => writtenOn(journal, mood, day).flatMap(saidIn);
  const told = toldOn(today).filter((said) => TOLD_OVER.test(said) && isOwn(said));
  // Once it has begun nobody revises for it any more.
  const hasBegun = (event: EventLike) => minute >= (spanOf(event)?.[0] || EVENING);
  const over = [
    ...shownOn(exams, today)
      .filter((event) => hasBegun(event) || told.length > 0)
      .map(({ title = '' }) => title),
    ...told.filter((said) => EXAM.test(said)),
    // "PASSED!!!" on the day of a driving test is about that one.
    ...lastDays(today, DAYS_OF_REST).flatMap((day) =>
      titlesOn(day).some((title) => DRIVING.test(fold(title)))
        ? []
        : toldOn(day).filter((said) => PASSED_ONE.test(said) && isOwn(said)),
    ),
    ...lastDays(today, DAYS_PASSED).flatMap((day) => {
      const passed = toldOn(day).filter((said) => TOLD_PASSED.test(said) && isOwn(said));
      return passed.length ? [...passed, ...titlesOn(day)].filter((title) => DRIVING.test(fold(title))) : [];
    }),
    ...(lastDays(today, DAYS_FREE).some((day) =>
      toldOn(day).some((said) => TOLD_ALL_OVER.test(said) && isOwn(said)),
    )
      ? [ALL_EXAMS]
      : []),
  ];
  if (!over.length) return NONE;
  const last = addDays(today, DAYS_AHEAD);
  const ahead = exams.filter(({ date }) => {
    const day = dayOf(date) ?? '';
    return day > today && day <= last;
  });
  const later = shownOn(exams, today).filter((event) => !hasBegun(event) && !told.length);
  return { over, ahead: [...ahead, ...later].map(({ title = '' }) => title) };
}
