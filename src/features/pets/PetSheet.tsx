import { useMemo } from 'react';
import { dayKey, dayOf } from '#/core/days';
import { round } from '#/core/read';
import { hasAnyWord } from '#/core/text';
import { t } from '#/i18n/t';
import { isImperial, KG_PER_LB, weightUnit } from '#/i18n/units';
import { isAllergy, PET_KINDS, type Pet } from '#/rules/pets/record';
import { askForNamed } from '#/state/actions/named';
import { removePet, savePet } from '#/state/actions/pets';
import { useApp } from '#/state/app';
import { withUndo } from '#/state/undo';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';

type Draft = {
  name: string;
  species: Pet['species'];
  breed: string;
  birthdate: string | null;
  allergies: string;
  microchip: string;
  /** The weight of a bag of food, in the user's unit. */
  bag: number | null;
  bagDays: number | null;
};

const DRAFT: Draft = {
  name: '',
  species: 'dog',
  breed: '',
  birthdate: null,
  allergies: '',
  microchip: '',
  bag: null,
  bagDays: null,
};

const draftOf = (pet: Pet, unitKg: number): Draft => ({
  name: pet.name,
  species: pet.species,
  breed: pet.breed,
  birthdate: dayOf(pet.birthdateISO),
  allergies: pet.allergies.join(', '),
  microchip: pet.microchip,
  bag: pet.food ? round(pet.food.bagGrams / 1000 / unitKg, 2) : null,
  bagDays: pet.food ? round(pet.food.bagGrams / pet.food.gramsPerDay) : null,
});

/** The form of a pet. */
export function PetSheet({
  visible,
  pet,
  onClose,
  onRemoved,
}: {
  visible: boolean;
  pet?: Pet | null;
  onClose: () => void;
  onRemoved?: () => void;
}) {
  const app = useApp();
  const { units } = app.profile ?? {};
  const unitKg = isImperial(units) ? KG_PER_LB : 1;
  const initial = useMemo(() => (pet ? draftOf(pet, unitKg) : DRAFT), [pet, unitKg]);
  const isOther = ({ species }: Draft) => species === 'other';
  const fields: RecordField<Draft>[] = [
    {
      key: 'name',
      kind: 'title',
      label: t('pets.field.name'),
      placeholder: t('pets.field.namePlaceholder'),
      missing: t('pets.field.missingName'),
    },
    {
      key: 'species',
      kind: 'choice',
      label: t('pets.field.species'),
      options: PET_KINDS.map((key) => ({ key, label: t(`pets.species.${key}`) })),
    },
    {
      key: 'breed',
      kind: 'text',
      icon: 'paw-outline',
      label: t('pets.field.animal'),
      when: isOther,
    },
    {
      key: 'birthdate',
      kind: 'day',
      icon: 'gift-outline',
      label: t('pets.field.birthdate'),
      clearable: true,
      problem: ({ birthdate }) => (birthdate && birthdate > dayKey() ? t('pets.field.future') : null),
    },
    {
      key: 'allergies',
      kind: 'text',
      icon: 'alert-circle-outline',
      label: t('pets.field.allergies'),
      placeholder: `${t('pets.field.allergies')}: ${t('pets.field.allergiesPlaceholder').toLowerCase()}`,
    },
    {
      key: 'breed',
      kind: 'text',
      icon: 'paw-outline',
      label: t('pets.field.breed'),
      more: true,
      when: (draft) => !isOther(draft),
    },
    {
      key: 'bag',
      kind: 'number',
      icon: 'nutrition-outline',
      label: t('pets.field.bag'),
      unit: weightUnit(units),
      more: true,
    },
    {
      key: 'bagDays',
      kind: 'number',
      icon: 'calendar-outline',
      label: t('pets.field.bagDays'),
      unit: t('pets.field.days'),
      when: ({ bag }) => Boolean(bag),
      problem: ({ bag, bagDays }) => (bag && !bagDays ? t('pets.field.bagNeedsDays') : null),
    },
    {
      key: 'microchip',
      kind: 'text',
      icon: 'barcode-outline',
      label: t('pets.field.microchip'),
      more: true,
    },
  ];
  const save = (draft: Draft) => {
    savePet(app, pet?.id ?? null, {
      name: draft.name.trim(),
      species: draft.species,
      breed: draft.breed.trim(),
      birthdateISO: draft.birthdate ?? '',
      microchip: draft.microchip.trim(),
      allergies: draft.allergies
        .split(/[,;\n]/)
        .map((allergy) => allergy.trim())
        .filter(isAllergy),
      // The field rounds the weight. Unchanged, it is still the same bag, which was opened a while ago.
      bagGrams:
        draft.bag === initial.bag
          ? (pet?.food?.bagGrams ?? null)
          : draft.bag && round(draft.bag * unitKg * 1000),
      bagDays: draft.bagDays,
    });
  };
  const remove = async () => {
    if (!pet) return;
    onClose();
    const visits = app.petAppointments.filter(({ petId }) => petId === pet.id);
    const dropNamed = await askForNamed(app, pet.name, {
      // A child of the same name keeps its own.
      names: app.children.some((child) => hasAnyWord(child.name, [pet.name])) ? [] : [pet.name],
      source: `pet:${pet.id}`,
      events: visits.flatMap(({ agendaId }) => agendaId ?? []),
    });
    if (!dropNamed) return;
    onRemoved?.();
    withUndo(app, t('pets.removed', { name: pet.name }), () => {
      removePet(app, pet.id);
      dropNamed();
    });
  };
  return (
    <RecordSheet
      visible={visible}
      onClose={onClose}
      fields={fields}
      initial={initial}
      draftName="pet"
      edited={pet?.id}
      action={t(pet ? 'pets.save.edit' : 'pets.save.add')}
      onSave={save}
      onDelete={pet ? remove : undefined}
    />
  );
}
