import { addDays, type DayKey, dayKey, dayOf, minuteOfDay, readClock, readDate } from '#/core/days';
import { t } from '#/i18n/t';
import { isGiven } from './medication';
import type { Pet, PetAppointment, PetMedication } from './record';
import { type PetDoses, vaccineReminderItems } from './vaccines';

/** Something that a pet needs next. */
export type PetNeed = {
  key: string;
  petId: string;
  kind: 'dose' | 'visit' | 'vaccine' | 'deworm';
  day: DayKey;
  /** After midnight; null for what has only its day. */
  minutes: number | null;
  /** "Polivalente (1.ª dosis)" */
  name: string;
  /** One word, for a tag: "Vacuna". */
  word: string;
};

export type PetRecords = PetDoses & {
  meds: readonly PetMedication[];
  visits: readonly PetAppointment[];
};

const LATE = 1440;

const byTime = (a: PetNeed, b: PetNeed) =>
  a.day.localeCompare(b.day) || (a.minutes ?? LATE) - (b.minutes ?? LATE);

/** Each dose the next time it is due. Not everybody ticks what was given, so none is ever late. */
function doses(pet: Pet, meds: readonly PetMedication[], now: Date): PetNeed[] {
  const today = dayKey(now);
  return meds
    .filter(({ petId, active }) => petId === pet.id && active)
    .flatMap((med) =>
      med.times.map((time): PetNeed => {
        const minutes = readClock(time)!;
        const isOpen = minutes >= minuteOfDay(now) && !isGiven(med, today, time);
        const day = isOpen ? today : addDays(today, 1);
        const word = t(`pets.need.${med.unit === 'pastilla' || med.unit === 'gota' ? med.unit : 'dose'}`);
        return { key: `${med.id}:${time}`, petId: pet.id, kind: 'dose', day, minutes, name: med.name, word };
      }),
    );
}

const visits = (pet: Pet, all: readonly PetAppointment[], now: Date): PetNeed[] =>
  all.flatMap((visit): PetNeed[] => {
    const when = readDate(visit.whenISO);
    if (visit.petId !== pet.id || !when) return [];
    // A visit whose hour is still open has only its day.
    const hasHour = visit.whenISO !== dayKey(when);
    if (hasHour ? when < now : dayKey(when) < dayKey(now)) return [];
    const word = t('pets.need.visit');
    const name = visit.reason || word;
    return [
      {
        key: visit.id,
        petId: pet.id,
        kind: 'visit',
        day: dayKey(when),
        minutes: hasHour ? minuteOfDay(when) : null,
        name,
        word,
      },
    ];
  });

const vaccines = (pet: Pet, records: PetDoses, today: DayKey): PetNeed[] =>
  vaccineReminderItems(records, today).flatMap(({ id, name, kind, dueMs }): PetNeed[] => {
    const day = dayOf(dueMs)!;
    if (day < today || !id.startsWith(`petvac:${pet.id}:`)) return [];
    return [{ key: id, petId: pet.id, kind, day, minutes: null, name, word: t(`pets.need.${kind}`) }];
  });

/** All that comes up for a pet, the next first. */
export const needsOf = (pet: Pet, records: PetRecords, now: Date): PetNeed[] =>
  [
    ...doses(pet, records.meds, now),
    ...visits(pet, records.visits, now),
    ...vaccines(pet, records, dayKey(now)),
  ].sort(byTime);

/** The first few of them. A medicine that is given several times a day leaves room for something else. */
export function nextNeeds(needs: readonly PetNeed[], count: number): PetNeed[] {
  if (count < 2) return needs.slice(0, count);
  const others = needs.filter(({ kind }) => kind !== 'dose');
  const most = count - Math.min(1, others.length);
  const given = needs.filter(({ kind }) => kind === 'dose').slice(0, most);
  return [...given, ...others].sort(byTime).slice(0, count);
}

/** Those of several pets, in the order of time. */
export const inTime = (needs: readonly PetNeed[]): PetNeed[] => [...needs].sort(byTime);
