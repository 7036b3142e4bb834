import { addDays, type DayKey, dayOf, lastDays } from '#/core/days';
import { uidTime } from '#/core/ids';
import { rememberFor } from '#/core/remember';
import { anyWord, fold } from '#/core/text';
import type { AgendaEvent } from '#/rules/agenda/record';
import { textsOf, type Written, writtenOn } from '#/rules/mood/journal';
import type { JournalEntry, MoodEntry } from '#/rules/mood/record';
import { lostChildOn } from '#/rules/today/lost';
import type { UserProfile } from './record';

// Some tell of their pregnancy only in the diary, or by the appointments they note. Only what can hardly mean anything else
// is believed: a sister's pregnancy, or a wife's scan, limits nobody.

/** In folded text, without apostrophes. It has to begin what is said: "Ana: estoy embarazada", "I dreamt I'm pregnant". */
const SAID = new RegExp(
  `^(${[
    '(hoy |ya |por fin |que )*estoy (\\w+ )?embarazada+(?! de (?!\\w+ (semanas|meses)|gemel|melliz))',
    '(hoy |ya )*estoy de \\w+ (semanas|meses)(?= (y|ya|de embarazo)\\b|\\W*$)',
    '(omg |so |and |today )*(im|i am) ((so|very|really|officially|actually|finally|still|\\w+ (weeks|wks|months)) )*pregnant(?! with (?!twins|triplets|my|our|a)\\b)',
    '\\d+ (weeks|wks|months) pregnant|(im|i am) \\d+ (weeks|wks|months) (gone|along)',
  ].join('|')})\\b`,
);
/** Told by somebody else, or not meant. */
const OF_OTHERS = anyWord(
  'dij\\w+|dice\\w*|dicho|solt[oa]|said|says|told|call(s|ed)|jk|joking|kidding|broma',
);

/** "24 weeks!!", but not "24 weeks sober" … */
const WEEKS =
  /^\d\d( ?\+ ?\d| ?(semanas?|sem|weeks?|wks?))\b( ya| hoy| already| today)*(?! ?(\d|\w+ (old|sober|clean)|de|sin|of|sober|clean|old|postpartum|without|until|till|to|para|hasta|desde|since|tiene|in)\b)/;
/** … and the child moves. */
const KICKS = anyWord(
  'me (h?a |da |dio )?(dado |dando )?(una? )?patad(it)?as?',
  'pataditas?',
  'da(r|ndo)? patadas',
  '(she|he|baby|bub|bump|little one)( is|s)? (\\w+ )?kick(s|ed|ing)',
);

const isCarrying = rememberFor((written: Written): 'said' | 'meant' | null => {
  const texts = textsOf(written).map((text) => fold(text).replace(/['’]/g, ''));
  const sentences = texts.flatMap((text) => text.match(/[^.!?\n]+[.!?\n]*/g) ?? []);
  const isSaid = sentences.some(
    (sentence) =>
      !sentence.includes('?') &&
      !OF_OTHERS.test(sentence) &&
      sentence.split(/[,;(]/).some((part) => SAID.test(part.trim())),
  );
  if (isSaid) return 'said';
  return texts.some((text) => WEEKS.test(text) && KICKS.test(text)) ? 'meant' : null;
});

const SCAN = '(ecografia|eco|scan|ultrasound|ultrasonido|matrona|midwife)';
/** All that it is called, but for the place: who notes "20 week scan Jess" goes there with her. */
const APPOINTMENT = new RegExp(
  `^(mi |my )?(${[
    `${SCAN}( de)?( las?)? (\\d+ (semanas|sem|weeks|wks)|semana \\d+)`,
    `\\d+ ?(weeks?|wks?) ${SCAN}`,
    '(ecografia|eco) morfologica|(anomaly|anatomy|nuchal|dating) scan',
    '(control|consulta|revision|visita|cita) (de|del) embarazo',
    '(antenatal|prenatal|pregnancy) (appointment|visit|check ?up|scan|ultrasound)',
  ].join('|')})( (\\d|en|at|hospital|clinica|clinic|st|dra?)\\b.*)?$`,
);

/** An appointment after which nobody expects the child any more. */
const LOSS = anyWord(
  '(?<!amenaza de )aborto|legrado|perdida gestacional|interrupcion del embarazo',
  'miscarriage|abortion|stillbirth|d ?& ?c',
);

const meantBy = rememberFor(({ title, childId }: AgendaEvent): 'child' | 'loss' | null => {
  const said = fold(title);
  if (LOSS.test(said)) return 'loss';
  return !childId && APPOINTMENT.test(said.replace(/[^a-z0-9]+/g, ' ').trim()) ? 'child' : null;
});

/** Between two scans are eight weeks. */
const RECENT_DAYS = 60;

export type Noted = {
  profile: UserProfile | null;
  agenda?: readonly AgendaEvent[];
  journal?: readonly JournalEntry[];
  mood?: readonly MoodEntry[];
};

/**
 * Whether notes or appointments of these weeks say that their writer is pregnant. What was noted before the child was lost,
 * or before they answered that they aren't pregnant, no longer counts.
 */
export function seemsPregnant(
  { profile, agenda = [], journal = [], mood = [] }: Noted,
  today: DayKey,
): boolean {
  if (profile?.sex === 'm') return false;
  const isWoman = profile?.sex === 'f';
  const [from, until] = [addDays(today, -RECENT_DAYS), addDays(today, RECENT_DAYS)];
  const near = agenda.filter(({ date }) => date >= from && (dayOf(date) ?? '') <= until);
  const over = [
    profile?.pregnant === false && profile.pregnantOn,
    lostChildOn({ journal, mood }, today),
    ...near.filter((event) => meantBy(event) === 'loss').map(({ date }) => dayOf(date)),
  ];
  const holds = (day: DayKey) => over.every((end) => !end || day > end);
  return (
    (isWoman &&
      near.some(
        (event) => meantBy(event) === 'child' && holds(dayOf(uidTime(event.id)) ?? dayOf(event.date)!),
      )) ||
    lastDays(today, RECENT_DAYS).some(
      (day) =>
        holds(day) &&
        writtenOn(journal, mood, day).some((written) => {
          const told = isCarrying(written);
          return told === 'said' || (told === 'meant' && isWoman);
        }),
    )
  );
}
