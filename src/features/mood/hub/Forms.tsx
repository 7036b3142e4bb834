import { useMemo } from 'react';
import { t } from '#/i18n/t';
import { ROUTINES, routineName } from '#/rules/habits/selfCare';
import { addStep } from '#/state/actions/selfCare';
import { useApp } from '#/state/app';
import { WeightSheet } from '#/ui/body/WeightSheet';
import { RecordSheet } from '#/ui/forms/RecordSheet';
import { DaySheet } from '#/ui/health/CycleDaySheet';
import { EventSheet } from '#/ui/health/EventSheet';
import { MedicationSheet, newMedication } from '#/ui/health/MedicationSheet';
import { NightSheet } from '#/ui/health/NightSheet';
import { PeriodSheet } from '#/ui/health/PeriodSheet';
import { useNights } from '#/ui/health/useNights';
import type { LogKind } from './kinds';

/** A new object for each opening, so that opening the same form again starts with a new record. */
export type OpenedForm = { kind: LogKind };

type Props = { opened: OpenedForm | null; onClose: () => void };

function StepSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const app = useApp();
  return (
    <RecordSheet<{ name: string; routine: (typeof ROUTINES)[number] }>
      visible={visible}
      onClose={onClose}
      draftName="selfcare"
      initial={{ name: '', routine: ROUTINES[0]! }}
      fields={[
        {
          key: 'name',
          kind: 'title',
          label: t('wellness.logKind.selfcare'),
          missing: t('wellness.noStep'),
        },
        {
          key: 'routine',
          kind: 'choice',
          label: t('wellness.routine'),
          options: ROUTINES.map((key) => ({ key, label: routineName(key) })),
        },
      ]}
      action={t('wellness.log')}
      onSave={({ name, routine }) => void addStep(app, routine, name)}
    />
  );
}

/** The forms of the different areas. */
export function Forms({ opened, onClose }: Props) {
  const kind = opened?.kind;
  // biome-ignore lint/correctness/useExhaustiveDependencies: each opening is about another medication
  const medication = useMemo(newMedication, [opened]);
  const { today, draftOn } = useNights();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the form keeps what it was opened with
  const night = useMemo(() => draftOn(today), [today, opened]);
  return (
    <>
      <NightSheet night={kind === 'sleep' ? night : null} onClose={onClose} />
      <WeightSheet visible={kind === 'body'} onClose={onClose} />
      <MedicationSheet opened={kind === 'med' ? medication : null} onClose={onClose} />
      <EventSheet visible={kind === 'health'} event={null} onClose={onClose} />
      <PeriodSheet opened={kind === 'period' ? 'new' : null} onClose={onClose} />
      <DaySheet visible={kind === 'feel'} onClose={onClose} />
      <StepSheet visible={kind === 'selfcare'} onClose={onClose} />
    </>
  );
}
