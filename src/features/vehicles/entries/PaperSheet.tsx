import { useMemo } from 'react';
import { type DayKey, dayOf } from '#/core/days';
import { t } from '#/i18n/t';
import {
  DOCUMENT_KINDS,
  type DocumentKind,
  type Vehicle,
  type VehicleDocument,
} from '#/rules/vehicles/record';
import { paperKind } from '#/rules/vehicles/words';
import { removeDocument, saveDocument } from '#/state/actions/vehicles';
import { useApp } from '#/state/app';
import { withUndo } from '#/state/undo';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';
import { useCanRemind } from '#/ui/useCanRemind';

type Draft = { kind: DocumentKind; label: string; expires: DayKey | null; remind: boolean };

/** The form of a vehicle's document. The app reminds the user before it expires, unless they turn that off. */
export function PaperSheet({
  vehicle,
  opened,
  onClose,
}: {
  vehicle: Vehicle;
  /** "new", or the document to edit. */
  opened: VehicleDocument | 'new' | null;
  onClose: () => void;
}) {
  const app = useApp();
  const { canRemind, allow } = useCanRemind();
  const paper = opened === 'new' ? null : opened;
  const initial = useMemo<Draft>(
    () => ({
      kind: paper?.kind ?? 'insurance',
      label: paper?.label ?? '',
      expires: dayOf(paper?.expiryISO),
      remind: paper?.remind !== false,
    }),
    [paper],
  );
  const fields: RecordField<Draft>[] = [
    {
      key: 'kind',
      kind: 'choice',
      label: t('vehicles.field.paper'),
      options: DOCUMENT_KINDS.map((key) => ({ key, label: paperKind(key) })),
    },
    { key: 'label', kind: 'text', icon: 'create-outline', label: t('vehicles.field.paperName') },
    {
      key: 'expires',
      kind: 'day',
      icon: 'calendar-outline',
      label: t('vehicles.field.expires'),
      clearable: true,
    },
    {
      key: 'remind',
      kind: 'switch',
      icon: 'notifications-outline',
      label: t('vehicles.field.remind'),
      hint: t('vehicles.field.remindHint'),
      when: ({ expires }) => expires !== null,
    },
  ];
  const remove = () => {
    if (!paper) return;
    onClose();
    withUndo(app, t('vehicles.entry.removed'), () => removeDocument(app, vehicle.id, paper.id));
  };
  return (
    <RecordSheet
      visible={opened !== null}
      onClose={onClose}
      fields={fields}
      initial={initial}
      draftName={`paper-${vehicle.id}`}
      edited={paper?.id}
      action={t(paper ? 'vehicles.save.edit' : 'vehicles.entry.paper')}
      follows={({ expires, remind }) =>
        canRemind && expires && remind ? t('vehicles.field.remindHint') : null
      }
      onSave={({ expires, label, ...draft }) => {
        saveDocument(app, vehicle.id, {
          ...draft,
          ...(paper && { id: paper.id }),
          label: label.trim() || null,
          expiryISO: expires,
        });
        if (expires && draft.remind) void allow(t('vehicles.road.prime'));
      }}
      onDelete={paper ? remove : undefined}
    />
  );
}
