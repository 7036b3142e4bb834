/*
 * Shows the form for adding or editing a pet's medication and turns its draft into the record to
 * save. The draft holds the number of doses as text, because choices have text keys, and `timesOf`
 * derives the hours from it. The preview of the alarms and the saving both use `timesOf`, so the
 * hours that are announced are those that get stored.
 */
import { useMemo } from 'react';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { formatTime } from '#/i18n/time';
import { painkillerNote } from '#/rules/pets/medication';
import { PET_MED_UNITS, type PetMedication } from '#/rules/pets/record';
import { doseTimes, type PetMedForm, removePetMed, savePetMed } from '#/state/actions/pets';
import { useApp } from '#/state/app';
import { withUndo } from '#/state/undo';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';
import { useCanRemind } from '#/ui/useCanRemind';
import { VetNow } from '#/ui/VetNow';

/**
 * `often` stands in for `timesPerDay` while the form is open and is turned back into a number on
 * saving.
 */
type Draft = Omit<PetMedForm, 'timesPerDay'> & { often: string };

/**
 * Starts without hours: the length 0 doesn't match '1', so `timesOf` distributes them until real
 * ones are known.
 */
const DRAFT: Draft = { name: '', dose: '', unit: 'mg', often: '1', times: [], withFood: false };
const OFTEN = ['1', '2', '3', '4'];

/** The hours that are known stay as long as there are so many doses. Others are evenly distributed over the day. */
const timesOf = ({ often, times }: Draft): string[] =>
  times.length === Number(often) ? times : doseTimes(Number(often));

/** The form of a pet's medication. */
export function MedSheet({
  petId,
  opened,
  onClose,
}: {
  /**
   * Also part of the draft's name, so that unfinished entries for one pet are kept apart from
   * those for another.
   */
  petId: string;
  /** "new", or the medication to edit. */
  opened: PetMedication | 'new' | null;
  onClose: () => void;
}) {
  const app = useApp();
  const { canRemind, allow } = useCanRemind();
  // Null both for a new medication and for a closed sheet; visibility therefore depends on
  // `opened`, not on this.
  const med = opened === 'new' ? null : opened;
  // Stays the same object until another medication is opened, so drawing the form again doesn't
  // hand it new start values.
  const initial = useMemo<Draft>(
    () =>
      med
        ? {
            name: med.name,
            dose: med.dose,
            unit: med.unit,
            often: String(med.timesPerDay),
            times: med.times,
            withFood: med.withFood,
          }
        : DRAFT,
    [med],
  );
  const fields: RecordField<Draft>[] = [
    {
      key: 'name',
      kind: 'title',
      label: t('pets.meds.name'),
      placeholder: t('pets.meds.namePlaceholder'),
      missing: t('pets.meds.missingName'),
    },
    {
      key: 'often',
      kind: 'choice',
      label: t('pets.meds.often'),
      missing: t('pets.meds.missingOften'),
      options: OFTEN.map((key) => ({ key, label: key })),
    },
    {
      key: 'dose',
      kind: 'text',
      icon: 'eyedrop-outline',
      label: t('pets.meds.dose'),
      placeholder: `${t('pets.meds.dose')}: ${t('pets.meds.dosePlaceholder').toLowerCase()}`,
    },
    {
      key: 'unit',
      kind: 'choice',
      label: t('pets.meds.unit'),
      options: PET_MED_UNITS.map((key) => ({ key, label: t(`pets.unit.${key}`) })),
      // A unit means nothing without an amount, so it is asked for once the dose holds more than
      // spaces.
      when: ({ dose }) => dose.trim() !== '',
    },
    {
      key: 'withFood',
      kind: 'switch',
      icon: 'restaurant-outline',
      label: t('pets.meds.withFood'),
      hint: t('pets.meds.withFoodHint'),
    },
  ];
  // Closes the sheet before removing, so that it doesn't stay open on a medication that is gone.
  const remove = () => {
    if (!med) return;
    onClose();
    withUndo(app, t('pets.meds.removed', { name: med.name }), () => removePetMed(app, med.id));
  };
  return (
    <RecordSheet
      visible={opened !== null}
      onClose={onClose}
      fields={fields}
      initial={initial}
      intro={({ name }) => {
        // Vets prescribe some of them to dogs, so it can still be saved.
        const note = painkillerNote(name);
        return note && <VetNow why={pickText(note)} onLeave={onClose} />;
      }}
      draftName={`petMed-${petId}`}
      edited={med?.id}
      action={t(med ? 'pets.meds.edit' : 'pets.meds.save')}
      follows={(draft) =>
        canRemind && draft.often
          ? t('pets.meds.alarms', { times: timesOf(draft).map(formatTime).join(', ') })
          : null
      }
      onSave={(draft) => {
        // `often` is taken out because the record knows only `timesPerDay`. Example: a medication
        // at 07:00 and 19:00 whose choice changes from '2' to '3' has two hours for three doses,
        // so `doseTimes(3)` replaces them. If only the name changes, 07:00 and 19:00 stay.
        const { often, ...fields } = draft;
        savePetMed(app, petId, med?.id ?? null, {
          ...fields,
          name: draft.name.trim(),
          dose: draft.dose.trim(),
          timesPerDay: Number(often),
          times: timesOf(draft),
        });
        // The page says that alarms can't ring, so nobody is asked again for a changed dose.
        if (!med) void allow(t('pets.meds.prime'));
      }}
      onDelete={med ? remove : undefined}
    />
  );
}
