import type { DayKey } from '#/core/days';
import { recordsOf, textOr } from '#/core/read';
import { capitalise, facts } from '#/core/text';
import type { RouteName } from '#/data/routes';
import { t } from '#/i18n/t';
import { caseTitle, expedienteView } from '#/rules/assistant/caseFile';
import type { ProcessRun } from '#/rules/assistant/record';
import { useApp } from '#/state/app';
import { withUndo } from '#/state/undo';
import { InColumn } from '#/ui/screen/Screen';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Panel } from '#/ui/surfaces/Panel';
import { RowActions } from '#/ui/surfaces/RowActions';
import { Thing } from '#/ui/surfaces/Thing';
import { Words } from '#/ui/text/Words';
import { Steps } from '#/ui/time/Steps';
import { Flags } from './Flags';

/** A process with a flag for each section that it changes. */
export function CaseFile({
  run,
  routes,
  today,
  onPress,
}: {
  run: ProcessRun;
  routes: readonly RouteName[];
  today: DayKey;
  onPress: () => void;
}) {
  const { status, statusLabel, expiresLabel, nextStep, progressPct } = expedienteView(run, today, useApp());
  const isOver = status === 'done';
  return (
    <Thing
      title={caseTitle(run)}
      note={isOver ? statusLabel : facts(capitalise(expiresLabel ?? statusLabel), nextStep)}
      label={[caseTitle(run), statusLabel, ...(isOver ? [] : [expiresLabel, nextStep])]
        .filter(Boolean)
        .join(', ')}
      done={isOver}
      onPress={onPress}
      trailing={<Flags routes={routes} done={Math.round((progressPct / 100) * routes.length)} />}
    />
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
  const app = useApp();
  if (!run) return null;
  const { statusLabel, expiresLabel, status } = expedienteView(run, today, app);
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
