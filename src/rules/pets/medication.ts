import type { DayKey } from '#/core/days';
import { fold } from '#/core/text';
import type { TextPair } from '#/i18n/pick';
import { t } from '#/i18n/t';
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

/** Painkillers of people, by the beginnings of their names. */
const PAINKILLERS =
  /\b(?:paracetamol|acetaminof|acetaminoph|apiretal|gelocatil|efferalgan|termalgin|panadol|tylenol|calpol|ibuprof|dalsy|junifen|nurofen|advil|motrin|espidifen|neobrufen|aspirin|adiro\b|naproxen|aleve\b|antalgin)/;

/** What to know before an animal gets a painkiller that is made for people. */
export const painkillerNote = (name: unknown): TextPair | null =>
  PAINKILLERS.test(fold(name)) ? (lookupPetFood('paracetamol')?.note ?? null) : null;
