import { t } from '#/i18n/t';
import { SEVERITIES, type Severity } from '#/rules/pets/record';
import { addSymptom } from '#/state/actions/pets';
import { useApp } from '#/state/app';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';

type Draft = { note: string; severity: Severity };

const DRAFT: Draft = { note: '', severity: 'mild' };

/** The form of a symptom. `openedISO` is the time at which the form was opened. */
export function SymptomSheet({
  petId,
  openedISO,
  onClose,
}: {
  petId: string;
  openedISO: string | null;
  onClose: () => void;
}) {
  const app = useApp();
  const fields: RecordField<Draft>[] = [
    {
      key: 'note',
      kind: 'title',
      label: t('pets.symptoms.what'),
      placeholder: t('pets.symptoms.placeholder'),
      missing: t('pets.symptoms.missing'),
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
      draftName={`symptom-${petId}`}
      action={t('pets.symptoms.save')}
      follows={({ severity }) => (severity === 'critical' ? t('pets.symptoms.criticalWhy') : null)}
      onSave={({ note, severity }) =>
        addSymptom(app, {
          petId,
          note: note.trim(),
          severity,
          dateISO: openedISO ?? new Date().toISOString(),
        })
      }
    />
  );
}
