import { type DayKey, dayOf } from '#/core/days';
import { uidTime } from '#/core/ids';
import { remember, rememberFor } from '#/core/remember';
import { answerFor, hasAnswers, isNewSince } from '#/rules/mood/answers';
import type { JournalEntry, MoodEntry } from '#/rules/mood/record';
import type { ToldNews } from '#/rules/mood/toldNews';
import { withSalud } from '#/rules/profile/notedInSalud';
import type { UserProfile } from '#/rules/profile/record';
import type { Limits } from '#/rules/profile/safety';
import type { KnownByName } from '#/rules/profile/whose';
import { whoseMedicine } from '#/rules/profile/whoseMedicine';
import { hasMiscarried } from '#/rules/today/lostChild';
import { withoutTheirMeds } from '#/rules/today/medsOfDead';
import { isFinished } from './medication';
import { bleedsTogether, isKeptThinned, painkillersTold } from './medicationBleeding';
import {
  bleedsAfterBlow,
  harmingUnborn,
  isNeeded,
  isPausedWhenIll,
  notAfterDrink,
} from './medicationCaution';
import { withoutChildVitamins } from './medicationDay';
import { feedsCancer } from './medicationHormones';
import { isPausedWhenDry, losesWater, lowersWhenDizzy } from './medicationPressure';
import { perhapsStopped } from './medicationStopped';
import { stillWorking, takenTwice, withTwiceBefore } from './medicationTwice';
import type { HealthEvent, Medication } from './record';

// Which medicines ring on a day, and which of them nobody is told to take before they have checked.

type Records = KnownByName & {
  meds?: readonly Medication[];
  journal?: readonly JournalEntry[];
  mood?: readonly MoodEntry[];
  toldNews?: ToldNews;
  healthEvents?: readonly HealthEvent[];
  profile?: Partial<UserProfile> | null;
  limits?: Partial<Limits>;
};

const NO_MEDS: readonly Medication[] = [];

const medsLeft = rememberFor((meds: readonly Medication[]) =>
  remember(
    (
      journal: Records['journal'],
      mood: Records['mood'],
      toldNews: Records['toldNews'],
      children: Records['children'],
      user: Records['user'],
      day: DayKey,
    ) => {
      const notes = { journal, mood, toldNews };
      const leftBy = (told: typeof notes) => {
        const left = withoutTheirMeds(meds, { ...told, children, user }, day);
        return hasMiscarried(told, day) ? withoutChildVitamins(left) : left;
      };
      const left = leftBy(notes);
      if (!hasAnswers(toldNews)) return left;
      // Who has said that they still want one is reminded of it until they tell of another loss.
      const isLeft = (med: Medication) => {
        const answer = answerFor(med.name, dayOf(med.notedAt ?? uidTime(med.id)), toldNews);
        if (!answer) return left.includes(med);
        const isGone = (told: typeof notes) => !leftBy(told).includes(med);
        return answer.isWanted && (left.includes(med) || !isNewSince(notes, answer, isGone));
      };
      return meds.every(isLeft) ? meds : meds.filter(isLeft);
    },
  ),
);

/** The medicines that still ring on a day, also those that may be stopped: a note may be misread. */
export function medsThatRing(state: Records, day: DayKey): readonly Medication[] {
  const { journal, healthEvents, meds = NO_MEDS, mood, toldNews, children, user } = state;
  return medsLeft(meds)(withSalud(journal, healthEvents), mood, toldNews, children, user, day);
}

const withNotes = (
  { meds = NO_MEDS, journal, mood, toldNews, children, pets, user }: Records,
  day: DayKey,
) => ({ meds, journal, mood, toldNews, children, pets, user, day });

/** Those that may be stopped, by the notes, or that somebody is allergic to. */
export const medsStopped = (state: Records, day: DayKey): readonly Medication[] =>
  perhapsStopped({
    ...withNotes(state, day),
    healthEvents: state.healthEvents,
    allergies: state.profile?.allergies,
  });

/** Those that can harm a child to come, if there may be one. */
export const medsHarmingUnborn = (state: Records, day: DayKey): readonly Medication[] => {
  const { meds = NO_MEDS, children, pets, user } = state;
  const found = harmingUnborn({ meds, children, pets, user, day });
  // Hardly anybody takes one: only then it is asked whether they may be pregnant.
  return found.length && (state.limits?.isPregnant || state.limits?.mayCarry) ? found : NO_MEDS;
};

/** The painkillers that can make them bleed beside what thins their blood. */
export const medsBleedingTogether = (state: Records, day: DayKey): readonly Medication[] =>
  bleedsTogether({ ...withNotes(state, day), isThinned: state.limits?.takesBloodThinners });

/** Those that only stand in a note. */
export const painkillersBleedingTogether = (state: Records, day: DayKey): readonly string[] =>
  painkillersTold({ ...withNotes(state, day), isThinned: state.limits?.takesBloodThinners });

/** The pill and other hormones, by which a breast cancer may grow. */
export const medsFeedingCancer = (state: Records, day: DayKey): readonly Medication[] =>
  feedsCancer({ ...withNotes(state, day), journal: withSalud(state.journal, state.healthEvents) });

/** Those of which they have written today that they took too much. */
export const medsTakenTwice = (state: Records, day: DayKey): readonly Medication[] =>
  takenTwice(withNotes(state, day));

/** Those that make somebody ill who has written these days that they drank. */
export const medsAfterDrink = (state: Records, day: DayKey): readonly Medication[] =>
  notAfterDrink(withNotes(state, day));

/** Those with which a doctor looks at the blow to the head that they have written of. */
export const medsAfterBlow = (state: Records, day: DayKey): readonly Medication[] =>
  bleedsAfterBlow(withNotes(state, day));

/** Those that may lower their blood pressure too far: they have written that they got dizzy. */
export const medsWhenDizzy = (state: Records, day: DayKey): readonly Medication[] =>
  lowersWhenDizzy(withNotes(state, day));

const pausedWhenIll = rememberFor((meds: readonly Medication[]) =>
  remember((isDry: boolean, day: DayKey) =>
    meds.filter(
      (med) => !isFinished(med, day) && (isPausedWhenIll(med.name) || (isDry && isPausedWhenDry(med.name))),
    ),
  ),
);

/** Those that can harm whoever is ill now, as they drink too little or bring it up again. */
export const medsWhenIll = (state: Records, day: DayKey): readonly Medication[] =>
  state.limits?.isIll && state.meds?.length
    ? pausedWhenIll(state.meds)(losesWater(withNotes(state, day), day), day).filter(
        ({ name }) => whoseMedicine(name, state) === 'mine',
      )
    : NO_MEDS;

/** The insulins of which yesterday's double dose still works. */
export const insulinsStillWorking = (state: Records, day: DayKey): readonly Medication[] =>
  stillWorking(withNotes(state, day));

/** These medicines without a word of the doses that were left out in the last days, after too much of them. */
export const afterTwice = (meds: readonly Medication[], state: Records, day: DayKey) =>
  withTwiceBefore({ ...withNotes(state, day), meds });

/** Of these the next dose waits until a doctor was asked. */
const mayWait = rememberFor((meds: readonly Medication[]) => meds.filter(({ name }) => !isNeeded(name)));
const mayWaitThinned = rememberFor((meds: readonly Medication[]) =>
  meds.filter(({ name }) => !isKeptThinned(name)),
);

const join = (some: readonly Medication[], others: readonly Medication[]) =>
  others.length ? [...some, ...others.filter((med) => !some.includes(med))] : some;
const [withHarming, withBleeding, withHormones] = [remember(join), remember(join), remember(join)];

/**
 * Those that somebody may no longer take: stopped by the notes, dangerous in a pregnancy or beside another, or something they are
 * allergic to. They ring, and ask.
 */
export const medsInDoubt = (state: Records, day: DayKey): readonly Medication[] =>
  withHormones(
    withBleeding(
      withHarming(medsStopped(state, day), mayWait(medsHarmingUnborn(state, day))),
      mayWaitThinned(medsBleedingTogether(state, day)),
    ),
    medsFeedingCancer(state, day),
  );

/**
 * Why a medicine is in doubt: it may have been stopped, it harms a child to come, or makes somebody bleed. Of those that do, some are
 * "needed" or "thinned": nobody leaves them out before a doctor has said so.
 */
export type Doubt = 'stopped' | 'unborn' | 'needed' | 'bleeds' | 'thinned' | 'hormones';

/** Whether nobody is told to take it before they have asked. */
export const isAskedFirst = (doubt: Doubt): doubt is Exclude<Doubt, 'needed' | 'thinned'> =>
  doubt !== 'needed' && doubt !== 'thinned';

export function doubtAbout(
  { id, name }: Pick<Medication, 'id' | 'name'>,
  state: Records,
  day: DayKey,
): Doubt | null {
  const isAmong = (meds: readonly Medication[]) => meds.some((med) => med.id === id);
  if (isAmong(medsStopped(state, day))) return 'stopped';
  if (isAmong(medsFeedingCancer(state, day))) return 'hormones';
  if (isAmong(medsHarmingUnborn(state, day))) return isNeeded(name) ? 'needed' : 'unborn';
  if (!isAmong(medsBleedingTogether(state, day))) return null;
  return isKeptThinned(name) ? 'thinned' : 'bleeds';
}

const both = remember((meds: readonly Medication[], others: readonly Medication[]) =>
  others.length ? meds.filter((med) => others.includes(med)) : NO_MEDS,
);

/**
 * Those of them that the day's lists ask about, in place of naming what to take: a note may be misread, and with the notices
 * off nothing else would remind somebody of a medicine that they need.
 */
export const medsToAskAbout = (state: Records, day: DayKey): readonly Medication[] =>
  both(medsThatRing(state, day), medsInDoubt(state, day));

const leaveOut = (meds: readonly Medication[], others: readonly Medication[]) =>
  others.length ? meds.filter((med) => !others.includes(med)) : meds;
const [withoutDoubtful, withoutTwice, withoutAfterDrink] = [
  remember(leaveOut),
  remember(leaveOut),
  remember(leaveOut),
];

/** Those that somebody is told to take: not what a doctor may have stopped, a third pill after two, or Antabuse after a drink. */
export function medsToTake(state: Records, day: DayKey): readonly Medication[] {
  const sure = withoutDoubtful(medsThatRing(state, day), medsInDoubt(state, day));
  const harmless = withoutAfterDrink(sure, medsAfterDrink(state, day));
  return afterTwice(withoutTwice(harmless, medsTakenTwice(state, day)), state, day);
}
