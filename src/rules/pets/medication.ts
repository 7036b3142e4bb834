import type { DayKey } from '#/core/days';
import { fold } from '#/core/text';
import type { TextPair } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { minutesApart, SAME_DOSE } from '#/rules/health/medication';
import { lookupPetFood } from './petFood';
import type { PetMedication } from './record';

const BARE = /^(?:\d+(?:[.,/]\d+)?(?: ?[½¼¾])?|[½¼¾])$/;
/** "Media", "a quarter of a": the unit is still to be named. */
const SHARE = /^(?:un[ao]?|media|medio|(?:un )?cuarto de|one|half(?: an?)?|a quarter(?: of an?)?)$/;

/** "5 mg", "media pastilla"; "2 UI" and "Media pastilla" already say all. */
export function doseText({ dose, unit }: Pick<PetMedication, 'dose' | 'unit'>): string {
  const said = fold(dose);
  const isCounted = unit === 'pastilla' || unit === 'gota';
  if (!BARE.test(said) && !(isCounted && SHARE.test(said))) return dose.trim();
  const isMany = Number(said.replace(',', '.')) > 1;
  return `${dose.trim()} ${t(isCounted && isMany ? `pets.units.${unit}` : `pets.unit.${unit}`)}`;
}

/** As much as a week of a medicine that is given four times a day. */
const MOST_GIVEN = 28;

export const isGiven = ({ given }: PetMedication, day: DayKey, time: string): boolean =>
  given?.includes(`${day} ${time}`) ?? false;

/** The medicine after a tap on one of its doses. */
export function withTick(med: PetMedication, day: DayKey, time: string): PetMedication {
  const dose = `${day} ${time}`;
  const others = (med.given ?? []).filter((one) => one !== dose);
  return { ...med, given: isGiven(med, day, time) ? others : [...others, dose].slice(-MOST_GIVEN) };
}

/** The medicine at other hours. What was given today counts for the nearest one, or somebody would give it again. */
export function withTimes(med: PetMedication, times: string[], today: DayKey): PetMedication {
  const atNewHour = (dose: string) => {
    const [day, time = ''] = dose.split(' ');
    const [nearest] = [...times].sort((a, b) => minutesApart(a, time) - minutesApart(b, time));
    const isSame = day === today && nearest && minutesApart(nearest, time) <= SAME_DOSE;
    return isSame ? `${day} ${nearest}` : dose;
  };
  return { ...med, times, given: med.given && [...new Set(med.given.map(atNewHour))] };
}

/** Painkillers of people, by the beginnings of their names. */
const PAINKILLERS =
  /\b(?:paracetamol|acetaminof|acetaminoph|apiretal|gelocatil|efferalgan|termalgin|panadol|tylenol|calpol|ibuprof|dalsy|junifen|nurofen|advil|motrin|espidifen|neobrufen|aspirin|adiro\b|naproxen|aleve\b|antalgin)/;

/** What to know before an animal gets a painkiller that is made for people. */
export const painkillerNote = (name: unknown): TextPair | null =>
  PAINKILLERS.test(fold(name)) ? (lookupPetFood('paracetamol')?.note ?? null) : null;
