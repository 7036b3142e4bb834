import { addDays, type DayKey, dayOf } from '#/core/days';
import { uidTime } from '#/core/ids';
import { rememberFor, rememberText } from '#/core/remember';
import { fold } from '#/core/text';
import { IS_ILL_BY_AGENDA } from '#/data/mood/whoIsGone';
import { FIRST_NAMES } from '#/data/profile/firstNames';
import { WORD_NAMES } from '#/data/profile/wordNames';
import { type EventLike, eventDay } from '#/rules/agenda/calendar';
import { isHardToBear } from '#/rules/agenda/treatments';
import type { JournalEntry } from '#/rules/mood/record';
import { alsoCalled, isRelative } from './kin';

// Many write nothing in a diary when somebody has died, but note the funeral. Its title tells who it was. In the same way a day in
// court tells of a divorce, a date night with whom somebody lives, and an oncologist who is gravely ill.

const RITE =
  '(?:funeral|entierro|sepelio|velatorio|velorio|tanatorio|exequias|incineraci[oó]n|cremaci[oó]n|burial|cremation|wake|memorial|celebration of life)';
/** "Funeral de Pilar", "Entierro mi hermana Pilar", "Misa por papá" */
const RITE_OF = new RegExp(
  `\\b(?:${RITE}(?: service| mass)?|enterrar|misa(?: funeral)?(?= por ))[ :,(–-]+(?:(of|for|de|del|al?|por) )?(.+)`,
  'iu',
);
/** "Margaret’s funeral", "Flowers for my nan's wake" */
const THEIR_RITE = new RegExp(`^(?:.*\\b(?:for|to|at|attend) )?(.+?)(?:['’]s?)? ${RITE}\\b`, 'iu');
const MASS = /\bmisa por /i;
const MERE_WORDS = /^(?:(?:mi|my|our|nuestr[oa]|el|la|the|do[nñ]a?|dear|querid[oa]) )+/iu;
/** "Funeral de Estado", "Burial at Sea" */
const NO_NAME =
  /^(?:estado|state|iglesia|parroquia|san|santa|saint|st|sea|lunes|martes|miercoles|jueves|viernes|sabado|domingo|\w+day)$/;

/** Who is buried, unless it is somebody's father or boss: they are known to others. */
function personIn(said: string, isSure: boolean): string | null {
  const [first = '', next = ''] =
    said
      .trim()
      .replace(MERE_WORDS, '')
      .match(/\p{L}+(?:['’]s)?/gu) ?? [];
  const name = fold(first);
  const isNamed = /^\p{Lu}/u.test(next) && !NO_NAME.test(fold(next));
  if (/['’]s$/.test(first)) return null;
  if (isRelative(first)) {
    const isParent = ['papa', 'mama'].some((parent) => alsoCalled(parent).includes(name));
    // "Funeral padre Ana" is that of Ana's father.
    return /^(?:del?|of)$/i.test(next) || (isNamed && isParent)
      ? null
      : `mi ${name}${isNamed ? ` ${next}` : ''}`;
  }
  const isKnown = FIRST_NAMES.has(name) || WORD_NAMES.has(name);
  return /^\p{Lu}/u.test(first) && (isKnown || (isSure && !NO_NAME.test(name))) ? first : null;
}

const buriedIn = (title: string): string | null => {
  const [, before] = THEIR_RITE.exec(title) ?? [];
  const [, of, after] = RITE_OF.exec(title) ?? [];
  return (before && personIn(before, /['’]s? /.test(title))) || (after ? personIn(after, Boolean(of)) : null);
};

/** Where nobody knows when a funeral was noted, its news is so many days older. */
const DAYS_BEFORE = 1;

/** "Divorce hearing", "Firma del divorcio" */
const DIVORCE = /\bdivor(?:ce|cio)\b/i;
const STEP_OF_DIVORCE =
  /\b(?:court|hearing|trial|papers|lawyer|solicitor|attorney|mediat\w+|sign\w*|judge|final\w*|settlement|decree|juicio|vista|juzgado|abogad[oa]|firma\w*|notari[oa]|mediaci[oó]n|sentencia|papeles|convenio|tr[aá]mites?)(?!\p{L})/iu;
const isOfSomebody = (title: string): boolean =>
  (title.match(/\p{L}+/gu) ?? []).some(
    (word) => isRelative(word) || (/^\p{Lu}/u.test(word) && FIRST_NAMES.has(fold(word))),
  );
const isOwnDivorce = ({ title = '', recur }: EventLike): boolean =>
  DIVORCE.test(title) && STEP_OF_DIVORCE.test(title) && !recur && !isOfSomebody(title);

/** "Date night with Laura", "Cena romántica con Laura" */
const DATE_WITH =
  /\b(?:date night|romantic (?:dinner|meal|evening|weekend|getaway)|anniversary(?: \w+)?|noche de (?:cita|pareja)|(?:cita|cena|escapada|noche) rom[aá]ntica|aniversario) (?:with|con) (\p{L}{3,})$/iu;
const halfIn = (title: string): string | null => {
  const name = DATE_WITH.exec(title.trim())?.[1] ?? '';
  return /^\p{Lu}/u.test(name) && !isRelative(name) ? name : null;
};

type Page = { on: DayKey; note: string };
/** What else an agenda tells of a love: with whom it is, and that it is over, on the day on which that was noted and on its own. */
const pagesOfLove = (event: EventLike): Page[] => {
  const title = event.title ?? '';
  const half = halfIn(title);
  const note = half ? `Cita con mi pareja ${half}` : isOwnDivorce(event) ? 'Nos divorciamos' : '';
  const day = note && eventDay(event);
  if (!day) return [];
  const noted = [dayOf(uidTime(event.id)) ?? addDays(day, -DAYS_BEFORE), day].sort()[0]!;
  return [...new Set(half ? [noted] : [noted, day])].map((on) => ({ on, note }));
};

/** Who sees these is gravely ill: "Visit Dad in the hospice", "Oncólogo Antonio". */
const OF_GRAVELY_ILL =
  /\b(?:hospice|palliative|paliativos|oncolog\w*|chemo\w*|quimio\w*|radiotherapy|radioterapia|icu|uci)\b/;
/** So many days before and after it somebody may be meant by "he’s gone". */
const DAYS_OF_ILLNESS = 6;
const pagesOfIllness = (event: EventLike): Page[] => {
  const title = event.title ?? '';
  if (!OF_GRAVELY_ILL.test(fold(title))) return [];
  const [who, another] = (title.match(/\p{L}{2,}/gu) ?? []).filter(
    (word) => isRelative(word) || (/^\p{Lu}/u.test(word) && FIRST_NAMES.has(fold(word))),
  );
  const day = eventDay(event);
  if (!day || !who || another) return [];
  const noted = dayOf(uidTime(event.id)) ?? '';
  return [[noted, addDays(day, -DAYS_OF_ILLNESS)].sort()[1]!, day].map((on) => ({
    on,
    note: `${who} ${IS_ILL_BY_AGENDA}`,
  }));
};

/** The news as a diary would have it, on the day on which the funeral was noted, or on its own. */
const pageOf = (event: EventLike): Page | null => {
  const who = isHardToBear(event) ? buriedIn(event.title ?? '') : null;
  const day = who && eventDay(event);
  if (!day) return null;
  const noted = dayOf(uidTime(event.id)) ?? addDays(day, -DAYS_BEFORE);
  // A mass may be for somebody who died long ago: nobody rings them, but it is no news.
  const note = MASS.test(event.title ?? '') ? `${who} descansa en paz` : `Hoy ha muerto ${who}`;
  return { on: [noted, day].sort()[0]!, note };
};
const pagesIn = rememberFor((event: EventLike): Page[] => {
  const page = pageOf(event);
  return page ? [page] : [...pagesOfLove(event), ...pagesOfIllness(event)];
});

const pagesOf = rememberFor((agenda: readonly EventLike[]): string => {
  const pages = agenda.flatMap(pagesIn);
  return pages.length ? JSON.stringify(pages) : '';
});

const NONE: readonly never[] = [];

/** One diary for the same funerals, however often the agenda changes: what is read in it is remembered with it. */
const withPages = rememberFor((journal: readonly JournalEntry[]) =>
  rememberText((pages): readonly JournalEntry[] => [
    ...journal,
    ...(JSON.parse(pages) as Page[]).map(
      ({ on, note }): JournalEntry => ({ dateISO: on, good: [], note, mood: null }),
    ),
  ]),
);

/** The diary, and what the agenda tells of funerals, a divorce, a love and an illness as further pages of it. */
export function withFunerals(
  journal: readonly JournalEntry[] = NONE,
  agenda: readonly EventLike[] | null = NONE,
): readonly JournalEntry[] {
  const pages = agenda ? pagesOf(agenda) : '';
  return pages ? withPages(journal)(pages) : journal;
}
