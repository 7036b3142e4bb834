import { t } from '#/i18n/t';
import { cantWait } from '#/rules/pets/cantWait';
import { type Pet, SEVERITIES, type Severity } from '#/rules/pets/record';
import { addSymptom } from '#/state/actions/pets';
import { useApp } from '#/state/app';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';
import { VetNow } from '#/ui/VetNow';

type Draft = { note: string; severity: Severity };

const DRAFT: Draft = { note: '', severity: 'mild' };

/** The form of a symptom. `openedISO` is the time at which the form was opened. */
export function SymptomSheet({
  pet,
  openedISO,
  onClose,
}: {
  pet: Pet;
  openedISO: string | null;
  onClose: () => void;
}) {
  const app = useApp();
  const isUrgent = (note: unknown) => cantWait(note, pet.species, [pet.name]);
  const fields: RecordField<Draft>[] = [
    {
      key: 'note',
      kind: 'title',
      label: t('pets.symptoms.what'),
      placeholder: t('pets.symptoms.placeholder'),
      missing: t('pets.symptoms.missing'),
      // "No orina desde ayer" isn't mild. It can still be changed by hand.
      sets: (note, draft) =>
        isUrgent(note) === isUrgent(draft.note) ? {} : { severity: isUrgent(note) ? 'critical' : 'mild' },
    },
    {
      key: 'severity',
      kind: 'choice',
      label: t('pets.symptoms.severity'),
      options: SEVERITIES.map((key) => ({ key, label: t(`pets.symptoms.${key}`) })),
    },
  ];
  return (
    <RecordSheet
      visible={openedISO !== null}
      onClose={onClose}
      fields={fields}
      initial={DRAFT}
      intro={({ note }) => isUrgent(note) && <VetNow onLeave={onClose} />}
      draftName={`symptom-${pet.id}`}
      action={t('pets.symptoms.save')}
      follows={({ note, severity }) =>
        severity === 'critical' && !isUrgent(note) ? t('pets.symptoms.criticalWhy') : null
      }
      onSave={({ note, severity }) =>
        addSymptom(app, {
          petId: pet.id,
          note: note.trim(),
          severity,
          dateISO: openedISO ?? new Date().toISOString(),
        })
      }
    />
  );
}
