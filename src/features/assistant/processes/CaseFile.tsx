import { StyleSheet, View } from 'react-native';
import type { DayKey } from '#/core/days';
import { recordsOf, textOr } from '#/core/read';
import { capitalise } from '#/core/text';
import { t } from '#/i18n/t';
import { caseTitle, expedienteView } from '#/rules/assistant/caseFile';
import type { ProcessRun } from '#/rules/assistant/record';
import { useAppNow } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { InColumn } from '#/ui/screen/Screen';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { RowActions } from '#/ui/surfaces/RowActions';
import { Thing } from '#/ui/surfaces/Thing';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { StepLine, Steps } from '#/ui/time/Steps';

/** With more steps than this, the line of steps has no room for gaps. */
const MOST_STOPS = 8;
const SOON = 3;

/** A process with its steps as a line. A finished one is a simple row. */
export function CaseFile({ run, today, onPress }: { run: ProcessRun; today: DayKey; onPress: () => void }) {
  const { success } = useColors();
  const view = expedienteView(run, today);
  if (view.status === 'done') {
    return (
      <Thing
        leading={<Icon name="checkmark-circle" size={28} color={success} />}
        title={caseTitle(run)}
        note={view.statusLabel}
        onPress={onPress}
      />
    );
  }
  const total = Math.min(run.totalCount ?? 1, MOST_STOPS);
  const isUrgent = view.expiresInDays !== null && view.expiresInDays < SOON;
  return (
    <Tappable
      onPress={onPress}
      accessibilityLabel={[caseTitle(run), view.statusLabel, view.expiresLabel].filter(Boolean).join(', ')}
    >
      <Inset style={styles.file}>
        <View style={styles.line}>
          <Words as="h3" style={styles.grow}>
            {caseTitle(run)}
          </Words>
          <Words as="caption" tone={isUrgent ? 'danger' : 'secondary'}>
            {capitalise(view.expiresLabel ?? view.statusLabel)}
          </Words>
        </View>
        <StepLine
          done={Math.floor((view.progressPct / 100) * total)}
          total={total}
          label={`${view.progressPct} %`}
        />
        {view.nextStep ? (
          <Words as="bodySmall" tone="secondary" lines={1}>
            <Words as="label">{t('process.next')} </Words>
            {view.nextStep}
          </Words>
        ) : null}
      </Inset>
    </Tappable>
  );
}

/** The plan of a process and the result of each step. Deleting it doesn't undo the steps. */
export function CaseFileSheet({
  run,
  today,
  onClose,
}: {
  run: ProcessRun | null;
  today: DayKey;
  onClose: () => void;
}) {
  const app = useAppNow();
  if (!run) return null;
  const { statusLabel, expiresLabel, status } = expedienteView(run, today);
  const steps = recordsOf<{ title: string; detail?: string }>(run.plan?.steps);
  const results = recordsOf(run.results);
  const remove = () => {
    onClose();
    withUndo(app, t('process.deleted'), () => app.removeProcessRun(run));
  };
  const when = status === 'done' ? null : expiresLabel;
  return (
    <PageSheet
      visible
      onClose={onClose}
      title={caseTitle(run)}
      subtitle={[statusLabel, when].filter(Boolean).join(' · ')}
    >
      {run.plan?.summary ? (
        <InColumn>
          <Words tone="secondary">{run.plan.summary}</Words>
        </InColumn>
      ) : null}
      <Steps
        steps={[
          ...(run.actions ?? []).map(({ label, toolId }, at) => ({
            key: `deed${at}`,
            title: label || toolId,
            note: results[at]?.ok ? undefined : t('process.failed'),
            done: results[at]?.ok === true,
          })),
          ...steps.map(({ title, detail }, at) => ({
            key: `step${at}`,
            title: textOr(title),
            note: textOr(detail),
          })),
        ]}
      />
      <Panel plain>
        <RowActions actions={[{ title: t('common.delete'), icon: 'trash', onPress: remove, danger: true }]} />
      </Panel>
    </PageSheet>
  );
}

const styles = StyleSheet.create({
  file: { gap: 10, paddingVertical: spacing.md },
  line: { flexDirection: 'row', alignItems: 'baseline', gap: spacing.sm },
  grow: { flex: 1 },
});
