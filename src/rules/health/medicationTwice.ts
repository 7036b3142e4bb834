import { addDays, type DayKey, lastDays } from '#/core/days';
import { rememberFor, rememberNamed } from '#/core/remember';
import { anyWord, plain, wordsOf } from '#/core/text';
import { INSULINS, isAnyOf, isMedicine, isSameSort, WITH_A_MEAL } from '#/data/health/medicines';
import { finds } from '#/data/health/pattern';
import { textsOf, type Written } from '#/rules/mood/journal';
import { toldOn } from '#/rules/mood/talks';
import { whoseIs } from '#/rules/profile/whose';
import { whoseMedicine } from '#/rules/profile/whoseMedicine';
import { type MedsAndNotes, stemOf, stemsOf } from './medicationStopped';
import type { Medication } from './record';

// "Me he tomado dos veces la pastilla de la tensión", in the diary: whoever reads after it that the same pill is missing
// takes a third one.

const PILL =
  '(?:pastillas?|pildoras?|comprimid[oa]s?|capsulas?|medic\\w+|dosis|tomas?|jarabe|gotas|pills?|tablets?|capsules?|meds?|doses?)';
const TOOK =
  '(?:tomad[oa]|tome|tomo|tomarme|puesto|puse|pinchad[oa]|pinche|inyect(?:ad[oa]|e)|dado|di|took|taken|had|injected|given?|gave)';
const TWO =
  '(?:dos veces|(?:el |la |una )(?:doble|dosis doble)|por duplicado|repetid[oa]s?|twice|two times|double (?:the |my |of )?(?:dose|amount|my|the))';
/** Up to the next thing that was done. */
const THEN = '(?:(?! (?:y|and|pero|but|then) )[^,])*';
/** "Dos veces al día" is how it is taken. */
const DAILY = '(?! (?:al|por|cada|a la|a|an|per|each|every|daily|diari\\w+|the usual price))';
const AGAIN = `(?:otra vez|de nuevo|again|a second (?:one|time|dose)|(?:otr[oa]|another)(?= ?$|,| (?:mas|one|${PILL})\\b))`;
const SAME =
  '(?:luego|despues|al rato|mas tarde|then|later|i|me|l[ao]s?|h?e|tomad[oa]s?|tome|vuelto a tomar\\w*|took|taken|had|it|them|one)';
const TWICE = anyWord(
  `${TOOK}\\b${THEN}\\b${TWO}\\b${DAILY}`,
  `${TWO} (?:me |l[ao]s? )*(?:h?e )?${TOOK}\\b`,
  `(?:doble|double) (?:de )?(?:la |my |the )?(?:dosis|dose|dosed)\\b|(?:doblado|duplicado|repetido|repeti|duplique|doble) (?:la |el |las |mi )?(?:dosis|toma|${PILL})\\b|(?:doubled|double) (?:up )?(?:on |my |the )+`,
  `${TOOK}\\b.*\\b(?:y|and|then)(?: ${SAME})* ${AGAIN}(?! a la\\b)`,
  `(?:vuelto a|volvi a) tomar(?:me)?l?[ao]?s?\\b.*\\b(?:sin querer|por error|despiste|sin darme cuenta|cabeza)`,
  `(?:dos|two|2) (?:\\w+ ){1,5}(?:en (?:vez|lugar) de|instead of|rather than) (?:un[oa]?|one|the one)`,
  `(?:dos|two|2) (?:\\w+ )?${PILL}\\b.*\\b(?:por error|sin querer|by mistake|by accident)`,
  `(?:acord\\w+|olvid\\w+|forgot\\w*|forgetting|remember\\w*|reali[sz]\\w+|already)\\b.*\\b${TOOK}\\b.*\\b(?:otra vez|de nuevo|again)`,
  `(?:dos|two|2) (?!dias|noches|semanas|meses|days|nights|weeks|months)(?:\\w+ ){1,4}(?:seguid[oa]s|in a row)`,
  `${PILL}\\b${THEN}\\b(?:dos veces|twice)\\b${DAILY}`,
);
/** Only nearly, or in doubt before it was done; on another day; or as it was prescribed. */
const NOT_SO = anyWord(
  'no (?:me |l[ao]s? )*(?:h?e |voy a |quiero )?(?:tom\\w+|tengo)|casi|(?:para|por) no|antes de|evitar|miedo|puedo|podria|debo|deberia|si (?:me )?(?:tomo|olvido)',
  '(?:olvid\\w+|salt\\w+|forgot|forgotten|missed|skipped) (?:\\w+ ){0,5}(?:dos veces|twice)',
  'didnt|havent|not|nearly|almost|never|so i dont|in case|avoid|can i|could i|should i|if i|afraid|worried about',
  'ayer|anteayer|semana pasada|hace \\w+ (?:dias|semanas|meses|anos)|yesterday|last (?:week|month|year)|(?:days|weeks|months|years) ago',
  '(?:medic[oa]|doctor\\w*|dra?|gp|consultant|cardiolog[oa]|psiquiatra|nurse|enfermer[oa]) .*(?:doble|dobla\\w*|double\\w*|twice|dos veces)|(?:desde|from) (?:hoy|ahora|manana|now|today|tomorrow)',
);

const A_PILL = anyWord(PILL);

/** The sentences that tell of a dose too many. */
const twiceIn = rememberFor((written: Written): readonly string[] =>
  textsOf(written).flatMap((text) =>
    text.split(/[.!?;\n]+(?!\d)/).filter((sentence) => {
      const said = plain(sentence);
      return finds(TWICE, said) && !NOT_SO.test(said) && (A_PILL.test(said) || isMedicine(sentence));
    }),
  ),
);

/** Those that a sentence calls by their names, or else by what they are for. */
function namedIn(meds: readonly Medication[], sentence: string): readonly Medication[] {
  const said = wordsOf(sentence).map(stemOf);
  const named = meds.filter(({ name }) => stemsOf(name).some((stem) => said.includes(stem)));
  return named.length ? named : meds.filter(({ name }) => isSameSort(name, sentence));
}
/** "La pastilla", and no word of which. */
const isAnyPill = (sentence: string): boolean =>
  !wordsOf(sentence).some((word) => isMedicine(word) && !A_PILL.test(word));

const NONE: readonly Medication[] = [];

function foundTwice({ meds, day, ...notes }: MedsAndNotes): readonly Medication[] {
  const told = meds.length ? toldOn(notes, day).flatMap(twiceIn) : [];
  const found = told.flatMap((sentence) => {
    const whose = whoseIs(sentence, notes);
    const theirs = meds.filter(
      (med) => med.name && (med.goesOnSince ?? '') < day && whoseMedicine(med.name, notes) === whose,
    );
    const named = namedIn(theirs, sentence);
    return named.length || !isAnyPill(sentence) ? named : theirs;
  });
  return found.length ? meds.filter((med) => found.includes(med)) : NONE;
}

/**
 * The medicines of which somebody has written on a day that they took too much. Where the note doesn't say which, it may be any.
 * Nobody is asked for more of it that day, unless they say that it was a single dose.
 */
export const takenTwice = rememberNamed(foundTwice);

const [isInsulin, isForAMeal] = [INSULINS, WITH_A_MEAL].map(isAnyOf) as [
  typeof isMedicine,
  typeof isMedicine,
];

/** The insulins of which somebody took too much the day before: they lower the sugar for a day and more. */
export const stillWorking = rememberNamed(({ day, ...notes }: MedsAndNotes): readonly Medication[] => {
  const isLong = ({ name }: Medication) => isInsulin(name) && !isForAMeal(name);
  return notes.meds.some(isLong) ? foundTwice({ ...notes, day: addDays(day, -1) }).filter(isLong) : NONE;
});

/** Whether a double dose of insulin still works on a day, by the notes alone: whoever exercises then may faint. */
export const hasDoubleInsulin = (notes: Omit<MedsAndNotes, 'meds' | 'day'>, day: DayKey): boolean =>
  lastDays(day, 2).some((on) =>
    toldOn(notes, on)
      .flatMap(twiceIn)
      .some(
        (said) => isInsulin(said) && (on === day || !isForAMeal(said)) && whoseIs(said, notes) === 'mine',
      ),
  );

/** For so many days a dose of a weekly medicine is named that was never ticked. */
const DAYS_NAMED = 4;

/** The same medicines. Those that were taken twice in the days before know it: the dose that was left out for it isn't missing. */
export const withTwiceBefore = rememberNamed(({ day, ...notes }: MedsAndNotes): readonly Medication[] => {
  const days = lastDays(addDays(day, -1), DAYS_NAMED).map((on) => ({
    on,
    twice: foundTwice({ ...notes, day: on }),
  }));
  if (days.every(({ twice }) => !twice.length)) return notes.meds;
  return notes.meds.map((med) => {
    const last = days.findLast(({ twice }) => twice.includes(med));
    return last ? { ...med, twiceOn: last.on } : med;
  });
});
