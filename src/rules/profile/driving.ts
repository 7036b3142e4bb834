import { addDays, type DayKey } from '#/core/days';
import { rememberFor } from '#/core/remember';
import { anyWord, plain } from '#/core/text';
import { BROKEN, type Meaning } from '#/data/health/conditions';
import { shownOn } from '#/rules/agenda/day';
import { sedates } from '#/rules/agenda/treatments';
import { textsOf, type Written, writtenOn } from '#/rules/mood/journal';
import type { ToldOfHealth } from './health';
import { ownBodyOn } from './ownBody';

// After these nobody drives yet, whether or not a doctor has said so: who has fainted may faint again.

/** For so many days. The 24 hours after a sedation reach into the next one. */
const DAYS = {
  fainted: 28,
  concussed: 14,
  eyeOperation: 7,
  operation: 2,
  sedated: 2,
  dilatedPupils: 1,
} as const satisfies Partial<Record<Meaning, number>>;
const MEANINGS = Object.keys(DAYS) as (keyof typeof DAYS)[];
/** A broken arm or leg neither steers nor brakes for some weeks. Who wrote "operation" may have had a mole removed. */
const BROKEN_DAYS = 42;
export const LONGEST_BAR = Math.max(BROKEN_DAYS, ...Object.values(DAYS));

const STEERS_OR_BRAKES = anyWord(
  'escayol\\w*|enyes\\w*|yeso|mano|munecas?|brazos?|codo|hombro|clavicula|cadera|pelvis|piernas?|femur|tibia|perone|rodilla|rotula|tobillos?|pie|talon',
  'cast|plaster|hand|wrists?|arms?|elbow|shoulder|collar ?bone|hip|legs?|shin|knees?|kneecap|ankles?|foot|feet|heel',
);
const tellsBrokenLimb = rememberFor((written: Written) => {
  const said = plain(textsOf(written).join('. '));
  return BROKEN.some((words) => STEERS_OR_BRAKES.test(words.exec(said)?.[0] ?? ''));
});

/** A needle or a hot room makes many faint, and doesn't come back by itself. */
const EXPLAINED_DAYS = 2;
const EXPLAINS = anyWord(
  'sangre|analitica|analisis|aguja|vacuna|pinchazo|calor|en ayunas|sin (comer|desayunar)',
  'blood (test|taken|drawn|donation)|(gave|giving|donat\\w+) blood|needle|jab|vaccine|injection|heat|hot|(hadnt|without|not) (eaten|eating|breakfast)',
);
const isExplained = rememberFor((written: Written) => EXPLAINS.test(plain(textsOf(written).join('. '))));

const FAINTED: readonly Meaning[] = ['fainted'];

/** Whether who fainted on a day may faint again on another. */
export function mayFaintAgain(known: ToldOfHealth, on: DayKey, today: DayKey, days: number): boolean {
  if (!ownBodyOn(known, on, FAINTED).size) return false;
  const explained = writtenOn(known.journal ?? [], known.mood ?? [], on).some(isExplained);
  return today < addDays(on, explained ? EXPLAINED_DAYS : days);
}

/** Whether what somebody told of a day, or had done on it, keeps them from driving on another. */
export const barsDriving = (known: ToldOfHealth, on: DayKey, today: DayKey): boolean =>
  (today < addDays(on, DAYS.sedated) &&
    shownOn(known.agenda ?? [], on).some((event) => sedates(event, known))) ||
  [...ownBodyOn(known, on, MEANINGS)].some((what) =>
    what === 'fainted'
      ? mayFaintAgain(known, on, today, DAYS.fainted)
      : today < addDays(on, DAYS[what as keyof typeof DAYS]) ||
        (what === 'operation' &&
          today < addDays(on, BROKEN_DAYS) &&
          writtenOn(known.journal ?? [], known.mood ?? [], on).some(tellsBrokenLimb)),
  );

const DAZED: readonly Meaning[] = ['sedated', 'operation'];

/** Whether an anaesthetic still dazes somebody on that day: nobody signs anything then. */
export const isDazedOn = (known: ToldOfHealth, day: DayKey): boolean =>
  shownOn(known.agenda ?? [], day).some((event) => sedates(event, known)) ||
  ownBodyOn(known, day, DAZED).size > 0;
