import { addDays, type DayKey } from '#/core/days';
import { rememberFor } from '#/core/remember';
import { anyWord, fold } from '#/core/text';
import { TOMORROW } from '#/data/agenda/hardDays';
import type { EventLike } from '#/rules/agenda/calendar';
import { shownOn, spanOf, statusOf } from '#/rules/agenda/day';
import type { EmptyStomach } from '#/rules/agenda/emptyStomach';
import { textsOf, type Written, writtenOn } from '#/rules/mood/journal';
import type { JournalEntry, MoodEntry } from '#/rules/mood/record';
import { type KnownByName, whoseIs } from '#/rules/profile/whose';

// Many write only in the diary that a blood test wants them with an empty stomach: "Mañana análisis, en ayunas desde las
// diez". That is no fast of a day: after the test they eat.

const TEST = anyWord(
  'analisis|analitica|extraccion|(examen(es)?|pruebas?) de (la )?(sangre|glucosa)|pinch(arme|an|azo)|sangre(?=.{0,20} ayunas)|eco(grafia)?|tiroides|(sacan|sacar\\w*|saquen|sacarme) (la )?sangre|glucosa|colesterol|laboratorio|tomas? de muestras?|hemograma|perfil lipidico|gl[iu]cemia',
  'bloods?|blood ?(tests?|work|draw)|lab ?(tests?|work)|labs|glucose|cholesterol|ultrasound|thyroid',
);
const WITHOUT_FOOD = anyWord(
  '(en )?ayun(as|o|ar)|sin (comer|cenar|desayun\\w+)|(nada|no) (de |puedo )?(com\\w+|cen\\w+|desayun\\w+)',
  "fast(ing|ed)?|empty stomach|nothing (to eat )?(after|from|since|until|till)|nothing to eat|(no|without) (food|eating|breakfast)|(can'?t|cannot|not|don'?t) eat",
);
const IS_OVER = anyWord(
  'hech[oa]s?|ya (esta|he|me)|resultados?|(me )?(han sacado|sacaron)|tras|despues',
  'done|over|results?|after(?! \\w+ (tonight|pm)| (\\d|ten|nine|eight|midnight))|had|went',
);

/** "Listo el pinchazo", "Bloods done" */
const IS_DONE = anyWord(
  'hech[oa]s?|list[oa]s?(?! para)|ya esta|ya me han?|(me )?(han sacado|sacaron|pincharon|han pinchado)|done|over|finished|had (my|the) (blood|lab)\\w*',
);
/** Who eats has it behind them. */
const EATS_AGAIN = anyWord(
  '(ahora|ya|por fin)( \\w+)? a (desayunar|comer)|(he|por fin|ya) desayun\\w+|desayune',
  '(had|having|finally) (my |a |some )?breakfast|finally eating|breakfast (now|at last)',
);
const tellsDone = rememberFor((written: Written): boolean =>
  textsOf(written)
    .map(fold)
    .some((text) => (TEST.test(text) && IS_DONE.test(text) && !TOMORROW.test(text)) || EATS_AGAIN.test(text)),
);

/** "Fasting glucose in the morning, so no dinner after 8" */
const EVE = anyWord('(?<!early )in the morning|tonight|esta noche');

/** For which day a note tells of a test without food. */
const toldIn = rememberFor((written: Written): 'today' | 'tomorrow' | null => {
  const told = textsOf(written)
    .map((text) => fold(text).replaceAll('’', "'"))
    .find((text) => TEST.test(text) && WITHOUT_FOOD.test(text));
  if (!told) return null;
  return TOMORROW.test(told) || EVE.test(told) ? 'tomorrow' : 'today';
});

type Records = KnownByName & {
  agenda?: readonly EventLike[];
  journal?: readonly JournalEntry[];
  mood?: readonly MoodEntry[];
};

const notesOf = ({ journal = [], mood = [] }: Records, day: DayKey) => writtenOn(journal, mood, day);

/** Whether the notes of a day speak of food that is left out for a test, not for a faith or by choice. */
export const tellsTest = (records: Records, day: DayKey): boolean =>
  notesOf(records, day).some((note) => toldIn(note) !== null);

/** By then a test is over whose hour nobody knows. */
const NOON = 12 * 60;
/** As long before it nobody eats. */
const BEFORE = 8 * 60;

/** The hours of a day that notes keep free of food for a test: until it is over, by the hour that the agenda has. */
export function emptyForTest(records: Records, day: DayKey): EmptyStomach | null {
  const isOwn = (text: string) => whoseIs(text, records) === 'mine';
  if (notesOf(records, day).some((note) => tellsDone(note) && textsOf(note).every(isOwn))) return null;
  const isOver = (texts: readonly string[]) => texts.some((text) => IS_OVER.test(fold(text)));
  const isFor = (on: DayKey, when: 'today' | 'tomorrow') =>
    notesOf(records, on).some((note) => {
      const texts = textsOf(note);
      return toldIn(note) === when && texts.every(isOwn) && !(when === 'today' && isOver(texts));
    });
  if (!isFor(day, 'today') && !isFor(addDays(day, -1), 'tomorrow')) return null;
  const tests = shownOn(records.agenda ?? [], day).filter(
    ({ title = '', childId }) => !childId && TEST.test(fold(title)) && !isOver([title]) && isOwn(title),
  );
  if (!tests.length) return { why: 'emptying', from: 0, at: NOON, until: NOON };
  const [next] = tests
    .filter((event) => statusOf(event) === 'live')
    .map((event) => spanOf(event) ?? ([NOON, NOON] as const))
    .sort(([one], [other]) => one - other);
  return next ? { from: next[0] - BEFORE, at: next[0], until: next[1] } : null;
}
