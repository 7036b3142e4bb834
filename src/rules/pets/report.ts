import { type DayKey, dayKey, readDate } from '#/core/days';
import { facts } from '#/core/text';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { formatTime, writeDate } from '#/i18n/time';
import type { UserProfile } from '#/rules/profile/record';
import type { PrintableDoc } from '#/rules/records/printed';
import { doseText } from './medication';
import type { Pet, PetMedication, PetSymptom } from './record';
import { dueVaccines, type PetDoses } from './vaccines';
import { petWeight, weightChange } from './weight';
import { ageText } from './words';

const dateText = (value: string): string => {
  const date = readDate(value);
  return date ? writeDate(date, { day: 'numeric', month: 'long', year: 'numeric' }) : '';
};

const medLine = (med: PetMedication): string => {
  const { name, timesPerDay, times, withFood } = med;
  return facts(
    name,
    doseText(med),
    t('pets.meds.timesPerDay', { count: timesPerDay }),
    times.map(formatTime).join(', '),
    withFood && t('meds.withFood'),
  );
};

/** All that a vet asks about a pet, on one page. */
export function petReport(
  pet: Pet,
  {
    meds,
    symptoms,
    units,
    doses,
  }: {
    meds: readonly PetMedication[];
    symptoms: readonly PetSymptom[];
    units?: UserProfile['units'];
    doses: PetDoses;
  },
  today: DayKey = dayKey(),
): PrintableDoc {
  const weight = weightChange(pet.weightLog, units);
  const [first] = pet.weightLog;
  const since =
    first && weight?.before
      ? `${petWeight(first.kg, units)} (${dateText(first.dateISO)}) → ${petWeight(weight.last.kg, units)}`
      : weight && petWeight(weight.last.kg, units);
  const age = ageText(pet.birthdateISO, today);
  const due = dueVaccines(pet, today, doses).filter(({ status }) => status === 'due');
  return {
    title: `${pet.name} · ${t('petReport.kicker')}`,
    fields: [
      { label: t('pets.field.species'), value: t(`pets.species.${pet.species}`) },
      ...(pet.breed ? [{ label: t('pets.field.breed'), value: pet.breed }] : []),
      ...(age ? [{ label: t('petReport.age'), value: age }] : []),
      ...(pet.birthdateISO ? [{ label: t('petReport.birthdate'), value: dateText(pet.birthdateISO) }] : []),
      ...(pet.microchip ? [{ label: t('pets.field.microchip'), value: pet.microchip }] : []),
      { label: t('pets.field.allergies'), value: pet.allergies.join(', ') || t('petReport.none') },
    ],
    sections: [
      { heading: t('petReport.weight'), body: since || t('petReport.noWeight') },
      {
        heading: t('pets.symptoms.title'),
        body:
          symptoms
            .map(({ dateISO, severity, note }) =>
              facts(dateText(dateISO), t(`pets.symptoms.${severity}`), note),
            )
            .join('\n') || t('petReport.noSymptoms'),
      },
      {
        heading: t('pets.meds.title'),
        body:
          meds
            .filter(({ active }) => active)
            .map(medLine)
            .join('\n') || t('petReport.noMeds'),
      },
      ...(due.length
        ? [{ heading: t('petReport.next'), body: due.map(({ name }) => pickText(name)).join('\n') }]
        : []),
    ],
  };
}
