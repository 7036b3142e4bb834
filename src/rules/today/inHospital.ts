import { addDays, type DayKey, dayOf, lastDays } from '#/core/days';
import { rememberDays, rememberFor, rememberText } from '#/core/remember';
import { anyWord, fold, hasWord, plain } from '#/core/text';
import { GRIEF } from '#/data/agenda/hardDays';
import { isMedicine } from '#/data/health/medicines';
import { mayFind } from '#/data/health/pattern';
import * as MISSING from '#/data/mood/missingPerson';
import { DRIVES_SOMEBODY } from '#/data/mood/whatIsGone';
import * as SAID from '#/data/mood/whoIsGone';
import { CALLS, TO_UNDO } from '#/data/mood/whoIsGone';
import { FOUND_UNNAMED } from '#/data/pets/missing';
import { isMedicalTitle } from '#/rules/agenda/titles';
import { textsOf, type Written } from '#/rules/mood/journal';
import { toldOn } from '#/rules/mood/talks';
import { MOURNING } from '#/rules/mood/toldNews';
import { isAlsoForLiving } from './doneForLost';
import { isSomebody } from './fate';
import { alsoCalled, isRelative } from './kin';
import { ownChildOf } from './lost';
import { meantBy, withThem } from './namedInTitle';
import { isAbout, isNameOf, type Notes } from './notesAbout';
import { childMeant } from './ownChild';
import { type Place, placeIn, tellsWaking } from './whereabouts';

type Stay = Exclude<Place, 'awake'>;
/** For so many days after a note nobody has to say again that somebody is still there. */
const DAYS: Readonly<Record<Stay, number>> = {
  care: MOURNING,
  missing: MOURNING,
  hospital: 7,
  home: 0,
};

const placeFor = rememberFor((written: Written) =>
  rememberText((names: string): Place | null => {
    const called = names.split(' ');
    if (!isAbout(written, called)) return null;
    return textsOf(written).reduce<Place | null>((known, text) => placeIn(text, called) ?? known, null);
  }),
);

/** Without a word of these nobody is in hospital, or missing. */
const IN_HOSPITAL = [
  ...SAID.IN_CARE,
  ...SAID.IN_HOSPITAL,
  SAID.OUT_OF_CARE.source,
  ...MISSING.MISSING,
  ...MISSING.NOT_THERE,
];
const mayTellOfPatient = rememberFor((written: Written) =>
  textsOf(written).some((text) => mayFind(IN_HOSPITAL, plain(text))),
);

/** "¡Apareció!", "We found him", where they were missing */
const FOUND = new RegExp(FOUND_UNNAMED);
const isFoundIn = rememberFor((written: Written) =>
  textsOf(written).some((text) =>
    plain(text)
      .split(/[.!?¡\n]+ */)
      .some((said) => FOUND.test(said)),
  ),
);

const isWakingIn = rememberFor((written: Written) => textsOf(written).some(tellsWaking));
const tellsHome = (text: string): boolean =>
  plain(text)
    .split(/[.!?¡\n]+ */)
    .some((said) => SAID.HOME_AGAIN.some((words) => words.test(said)));
const isHomeIn = rememberFor((written: Written) => textsOf(written).some(tellsHome));
/** Whether a later note means them without their name: who was missing is found, who lay in a coma wakes up, "He’s home!!" */
const nextPlace = (written: Written, last: Stay | undefined): Place | null => {
  if (last === 'missing') return isFoundIn(written) ? 'home' : null;
  if ((last === 'care' || last === 'hospital') && isHomeIn(written)) return 'home';
  return last === 'care' && isWakingIn(written) ? 'awake' : null;
};

/**
 * Where somebody lies, and since when, as far as the notes tell; null while they tell of nobody. "My son is in a coma" is told
 * of the only son.
 */
const patientsOn = rememberDays(
  (
    journal: Notes['journal'],
    mood: Notes['mood'],
    toldNews: Notes['toldNews'],
    children: Notes['children'] = [],
    day: DayKey,
  ) => {
    const notes = lastDays(day, MOURNING).flatMap((on) =>
      toldOn({ journal, mood, toldNews }, on).map((written) => ({ on, written })),
    );
    if (!notes.some(({ written }) => mayTellOfPatient(written))) return null;
    return rememberText((name: string): { on: DayKey; place: Stay; lastOn: DayKey } | null => {
      const called = alsoCalled(name).join(' ');
      const placeOf = (written: Written) =>
        placeFor(written)(called) ??
        ownChildOf(written).find((own) => own.place && hasWord(childMeant(children, own), name))?.place ??
        null;
      const told: { on: DayKey; place: Stay }[] = [];
      for (const { on, written } of notes) {
        const place = placeOf(written) ?? nextPlace(written, told.at(-1)?.place);
        // "Leo woke up at five" tells nothing of a child that slept at home.
        if (place && place !== 'awake') told.push({ on, place });
        else if (place && ['care', 'hospital'].includes(told.at(-1)?.place ?? ''))
          told.push({ on, place: 'hospital' });
      }
      const last = told.at(-1);
      if (!last || day >= addDays(last.on, DAYS[last.place])) return null;
      const { on } = told[told.findLastIndex(({ place }) => place === 'home') + 1]!;
      return { on, place: last.place, lastOn: last.on };
    });
  },
);

/** What goes on, and more than ever: a visit, a call to whoever can answer, medicines, papers, what is brought, and a prayer. */
const GOES_ON = anyWord(
  'visit\\w*|ver a|hospital|uci|antibiotic\\w*|medic\\w*|doctor\\w*|pastillas?|jarabe|inhalador|insulina|dosis|receta|analitica|cita|revision|terapia|rehabilitacion',
  'llamar|avisar|escribir|preguntar|hablar|decir\\w*|rezar|vela|abraz\\w*|bes\\w*|pagar|papeles|seguro|baja|justificante|pijama|ropa|cosas|regalo|tarta|pastel|torta|flores|tarjeta|cargador|gafas|llevarle|comprarle',
  'see|intensive care|icu|meds?|medicines?|medication|pills?|tablets?|inhaler|insulin|dose|prescription|appointment|check-?up|therapy|physio|surgeon|nurse|consultant|scan',
  'call|ring|phone|text|email|tell|ask|talk|write|pray\\w*|candle|hug|kiss|sit with|read to|pay|papers|paperwork|insurance|sick note|form|pyjamas|pajamas|clothes|things|cake|present|gift|flowers|card|charger|glasses|(?:take|bring) .* to',
);

/** Most are soon home again, which nobody writes down: so many days later a child may wait at the school gate. */
const DAYS_OF_A_LIFT = 5;

/** Whom a talk tells to be home again: "He’s home!!" is said of whoever lay in hospital. */
export function homeIn(said: string, notes: Notes, day: DayKey): string[] {
  const { journal, mood, toldNews, children } = notes;
  const patient = patientsOn(journal, mood, toldNews, children, day);
  if (!patient) return [];
  const named = wordsIn(said).filter(
    (word) => placeIn(said, alsoCalled(word)) === 'home' && patient(fold(word)),
  );
  if (named.length || !tellsHome(said)) return named;
  const written = lastDays(day, MOURNING).flatMap((on) => toldOn(notes, on).flatMap(textsOf));
  return [...new Set(written.flatMap(wordsIn))].filter(
    (word) => isSomebody(word) && (/^\p{Lu}/u.test(word) || isRelative(word)) && patient(fold(word)),
  );
}
const wordsIn = (text: string): string[] => text.match(/\p{L}{2,}/gu) ?? [];

/**
 * Whether something waits because somebody is missing, or lies in hospital, who would take part in it: "Cian's hurling", "Homework with Cian".
 * What was noted since then is meant as it is: "Pick up Cian at noon".
 */
export function waitsForPatient(
  { title, createdAt }: { title: string; createdAt?: string | number | null },
  notes: Notes,
  day: DayKey,
): boolean {
  const { journal, mood, toldNews } = notes;
  const since = patientsOn(journal, mood, toldNews, notes.children, day);
  if (!since) return false;
  const { people, first } = meantBy(title);
  // Any title begins with a capital letter.
  const named = first.filter((name) => isNameOf(notes.children, name));
  const who = [...new Set([...people, ...named])];
  if (!who.length) return false;
  const noted = dayOf(createdAt) ?? '';
  const isLift = DRIVES_SOMEBODY.test(fold(title));
  const patients = who
    .flatMap((name) => name.split(' '))
    .flatMap((name) => {
      const told = since(name);
      const isBackPerhaps =
        isLift && told?.place === 'hospital' && day >= addDays(told.lastOn, DAYS_OF_A_LIFT);
      return told && told.on > noted && !isBackPerhaps ? [{ name, ...told }] : [];
    });
  // Hardly ever anybody is in hospital: only then the title is read closely.
  if (!patients.length) return false;
  // "Collect Conor and Sadhbh": she is well, and waits at the gate.
  if (
    isAlsoForLiving(
      title,
      patients.map(({ name }) => name),
      notes,
      day,
    )
  )
    return false;
  const inCare = patients
    .filter(({ name, place }) => place !== 'hospital' || isMute(name, notes, day))
    .map(({ name }) => name);
  return (
    CALLS.test(withThem(title, inCare)) ||
    (!isMedicine(title) &&
      !isMedicalTitle(title) &&
      ![GOES_ON, TO_UNDO, GRIEF].some((words) => words.test(fold(title))))
  );
}

const CANT_TALK = anyWord(
  '(?:cant|cannot|isnt able to|not able to|not) (?:really |even )?(?:talk(?:ing)?|speak(?:ing)?)',
  'no (?:puede|consigue|logra) (?:ni |casi )?hablar|(?:casi )?no habla',
);
/** Whether a note of these days says of somebody, as after a stroke, that they can't talk. */
const isMute = (name: string, notes: Notes, day: DayKey): boolean =>
  lastDays(day, 3)
    .flatMap((on) => toldOn(notes, on))
    .some(
      (written) =>
        isAbout(written, alsoCalled(name)) && textsOf(written).some((text) => CANT_TALK.test(plain(text))),
    );

/** Whether somebody who lies in hospital is visited, called or brought something: on a hard day, too. */
export function isForPatient(title: string, notes: Notes, day: DayKey): boolean {
  const { journal, mood, toldNews, children } = notes;
  const patient = patientsOn(journal, mood, toldNews, children, day);
  return (
    patient !== null &&
    GOES_ON.test(fold(title)) &&
    meantBy(title).people.some((name) => ['care', 'hospital'].includes(patient(name)?.place ?? ''))
  );
}
