import type { DayKey } from '#/core/days';
import { listed } from '#/i18n/listed';
import { t } from '#/i18n/t';
import { whoseMedicine } from '#/rules/profile/whoseMedicine';
import type { DayNow } from '#/rules/today/dayNow';
import { isKeptThinned } from './medicationBleeding';
import { isNeeded } from './medicationCaution';
import {
  insulinsStillWorking,
  medsAfterBlow,
  medsAfterDrink,
  medsBleedingTogether,
  medsFeedingCancer,
  medsHarmingUnborn,
  medsTakenTwice,
  medsWhenDizzy,
  medsWhenIll,
  painkillersBleedingTogether,
} from './medicationInDoubt';
import { waitText } from './medicationWords';
import type { Medication } from './record';

type Records = Parameters<typeof medsTakenTwice>[0] & { dayNow: Pick<DayNow, 'isSugarLow'> };

const namesOf = (meds: readonly Medication[]): string => listed(meds.map(({ name }) => name));

/** Among them some may be such that nobody leaves out of their own accord: these are named for it. */
function warnOf(
  what: 'unborn' | 'bleeds',
  meds: readonly Medication[],
  isNeeded: (name: string) => boolean,
): string {
  const needed = namesOf(meds.filter(({ name }) => isNeeded(name)));
  return t(needed ? `meds.${what}.homeNeeded` : `meds.${what}.home`, { names: namesOf(meds), needed });
}

const named = (meds: readonly Medication[]) => ({ names: namesOf(meds) });

/** What whoever is ill or got dizzy asks before the next dose, of all their medicines or of these. */
export function unwellWarning(
  state: Records,
  today: DayKey,
  among: readonly Medication[] = state.meds ?? [],
): string | null {
  const ofThese = ({ id }: Medication) => among.some((med) => med.id === id);
  const paused = medsWhenIll(state, today).filter(ofThese);
  if (paused.length) return t('meds.ill.home', named(paused));
  const lowering = medsWhenDizzy(state, today).filter(ofThese);
  return lowering.length ? t('meds.dizzy.home', named(lowering)) : null;
}

/**
 * What can't wait until somebody opens their medicines: a dose too many, a blow to the head, a child to come, thinned blood, a drink, a dizzy
 * spell.
 */
export function medsWarning(state: Records, today: DayKey): string | null {
  const twice = medsTakenTwice(state, today);
  if (twice.length) return t('meds.tooMuch.home', named(twice));
  const hit = medsAfterBlow(state, today);
  if (hit.length) return t('meds.blow.home', named(hit));
  const working = insulinsStillWorking(state, today);
  if (working.length) return t('meds.tooMuch.works', named(working));
  // Also while no dose is near: who fasts and feels it reads what to do now.
  const isMine = ({ name }: Medication) => whoseMedicine(name, state) === 'mine';
  const low = state.dayNow.isSugarLow && waitText((state.meds ?? []).filter(isMine), { isSugarLow: true });
  if (low) return low;
  const hormones = medsFeedingCancer(state, today);
  if (hormones.length) return t('meds.hormones.home', named(hormones));
  const harming = medsHarmingUnborn(state, today);
  if (harming.length) return warnOf('unborn', harming, isNeeded);
  const bleeding = medsBleedingTogether(state, today);
  if (bleeding.length) return warnOf('bleeds', bleeding, isKeptThinned);
  const told = painkillersBleedingTogether(state, today);
  if (told.length) return t('meds.bleeds.home', { names: listed([...told]) });
  const afterDrink = medsAfterDrink(state, today);
  if (afterDrink.length) return t('meds.drink.home', named(afterDrink));
  return unwellWarning(state, today);
}
