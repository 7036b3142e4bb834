import { useMemo } from 'react';
import { t } from '#/i18n/t';
import type { Pet } from '#/rules/pets/record';
import { petWeight, unitFor, weighingUnits } from '#/rules/pets/weight';
import { useApp } from '#/state/app';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';

type Draft = { weight: number | null; unit: string };

/** Logs today's weight of a pet, in kilograms, or in grams for a small one such as a canary. */
export function WeighSheet({ pet, visible, onClose }: { pet: Pet; visible: boolean; onClose: () => void }) {
  const { addPetWeight, profile } = useApp();
  const units = weighingUnits(profile?.units);
  const last = pet.weightLog.at(-1);
  const usual = last ? unitFor(last.kg, profile?.units) : units[0];
  const initial = useMemo<Draft>(() => ({ weight: null, unit: usual.unit }), [usual.unit]);
  const fieldIn = ({ unit }: (typeof units)[number]): RecordField<Draft> => ({
    key: 'weight',
    kind: 'amount',
    // Only grams come in thousands.
    thousands: unit === 'g',
    label: t('pets.weight.label'),
    unit,
    missing: t('pets.weight.missing'),
    when: (draft) => draft.unit === unit,
    problem: ({ weight }) => (weight && weight > 0 ? null : t('pets.weight.missing')),
  });
  return (
    <RecordSheet
      visible={visible}
      onClose={onClose}
      fields={[
        ...units.map(fieldIn),
        {
          key: 'unit',
          kind: 'choice',
          label: t('pets.weight.inUnit'),
          options: units.map(({ unit }) => ({ key: unit, label: unit })),
        },
      ]}
      initial={initial}
      action={t('pets.weight.save')}
      follows={() => last && t('pets.weight.last', { weight: petWeight(last.kg, profile?.units) })}
      onSave={({ weight, unit }) =>
        addPetWeight(pet.id, (weight ?? 0) * units.find((one) => one.unit === unit)!.kg)
      }
    />
  );
}
