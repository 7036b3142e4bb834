import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { DayKey } from '#/core/days';
import { readText } from '#/core/read';
import { capitalise } from '#/core/text';
import { moduleOf } from '#/data/modules';
import type { RouteName, ScreenProps } from '#/data/routes';
import { currencySymbol } from '#/i18n/money';
import { pick, pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import {
  caseTitle,
  expedienteView,
  type LifeDeadline,
  upcomingLifeDeadlines,
} from '#/rules/assistant/caseFile';
import type { ProcessRun } from '#/rules/assistant/record';
import { peopleAtHome } from '#/rules/meals/week';
import type { QuestionnaireAnswers } from '#/rules/questionnaire/engine';
import { helpIfWorrying } from '#/services/crisisHelp';
import { routeVisible } from '#/services/modules';
import { navigate } from '#/services/navigation';
import type { ProcessBlueprint, ProcessPlan } from '#/services/processes/blueprint';
import { buildBlueprints } from '#/services/processes/catalogue';
import { useApp, useLoaded } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccent } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { QuestionnaireRunner } from '#/ui/questions/QuestionnaireRunner';
import { useFrame } from '#/ui/screen/frame';
import { Screen } from '#/ui/screen/Screen';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Hill } from '#/ui/surfaces/Hill';
import { Actions } from '#/ui/surfaces/Letter';
import { FlatPanel, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { CaseFile, CaseFileSheet } from './CaseFile';
import { Flags } from './Flags';
import { PlanReview } from './PlanReview';

const SIGNS: Record<LifeDeadline['source'], string> = {
  process: 'folder-open',
  vehicle: 'car',
  school: 'school',
  meds: 'medkit',
};

const PLACES = { vehicle: 'Vehicles', school: 'SchoolPayments', meds: 'Meds' } as const;

const SHOWN = 12;
/** Dates closer than this, in days, are red. */
const SOON = 7;

/** Processes that change several areas at once, those already started, and the coming deadlines. */
export function ProcessesScreen(_: ScreenProps<'Processes'>) {
  const { processes, vehicles, agenda, trips, school, meds, budget, profile, exercise, children } = useApp();
  const { accent } = useAccent();
  const today = useToday();
  const isLoaded = useLoaded('processes', 'vehicles', 'agenda', 'trips', 'school', 'meds');
  const blueprints = useMemo(() => buildBlueprints(currencySymbol(budget.currency)), [budget.currency]);
  const deadlines = useMemo(
    () => upcomingLifeDeadlines({ processes, vehicles, agenda, trips, school, meds }, { today }),
    [processes, vehicles, agenda, trips, school, meds, today],
  );
  const [askedId, setAsked] = useState<string | null>(null);
  // Looked up on each render, because the budget's currency may be loaded only after the tap.
  const asking = blueprints.find(({ id }) => id === askedId) ?? null;
  const [made, setMade] = useState<{
    blueprint: ProcessBlueprint;
    plan: ProcessPlan;
    answers: QuestionnaireAnswers;
  } | null>(null);
  const [open, setOpen] = useState<ProcessRun | null>(null);
  const [isWhole, setWhole] = useState(false);

  if (made) return <PlanReview {...made} onClose={() => setMade(null)} />;

  function review(plan: ProcessPlan | null, answers: QuestionnaireAnswers) {
    const blueprint = asking;
    setAsked(null);
    helpIfWorrying(readText(answers.note));
    if (blueprint && plan) setMade({ blueprint, plan, answers });
  }

  const reachOf = ({ blueprintId }: ProcessRun) =>
    blueprints.find(({ id }) => id === blueprintId)?.modules ?? [];
  const placeOf = ({ source, key }: LifeDeadline) => {
    const file = source === 'process' && processes.find(({ id }) => key === `process:${id}`);
    if (file) return { title: t('process.openFile'), onPress: () => setOpen(file) };
    const route = source === 'process' ? null : PLACES[source];
    return route && routeVisible(route)
      ? { title: pickText(moduleOf(route)!), onPress: () => navigate(route) }
      : null;
  };
  const isOver = (run: ProcessRun) => expedienteView(run, today).status === 'done';
  const current = processes.find((run) => !isOver(run));
  const underWay = processes.filter((run) => run !== current && !isOver(run));
  const over = processes.filter(isOver);
  const next = current ? null : deadlines[0];
  // Processes that are running already show their date in their own row.
  const told = [current, ...underWay].map((run) => `process:${run?.id}`);
  const later = deadlines.filter((one) => one !== next && !told.includes(one.key));
  const [invited] = blueprints;
  const shownOver = isWhole ? over : over.slice(0, SHOWN);
  const fileOf = (run: ProcessRun, at: number) => (
    <CaseFile key={run.id ?? at} run={run} routes={reachOf(run)} today={today} onPress={() => setOpen(run)} />
  );
  return (
    <Screen title={t('process.title')}>
      <Hill>
        {current ? (
          <Current run={current} routes={reachOf(current)} today={today} onPress={() => setOpen(current)} />
        ) : next ? (
          <>
            <Words as="h1">{`${capitalise(next.title)}${pick(' ', ': ')}${next.label.replace(/ (?=\S+$)/, '\u00a0')}`}</Words>
            {next.subtitle ? <Words>{next.subtitle}</Words> : null}
            <Way place={placeOf(next)} />
          </>
        ) : (
          <>
            {invited ? <HillFlags routes={invited.modules} done={0} /> : null}
            <Words as="h1">{t('process.subtitle')}</Words>
            <Words>{t('process.intro')}</Words>
            {isLoaded && invited ? (
              <Way place={{ title: invited.title, onPress: () => setAsked(invited.id) }} />
            ) : null}
          </>
        )}
      </Hill>
      {underWay.length > 0 ? (
        <>
          <Heading>{t('process.files')}</Heading>
          <Panel>{underWay.map(fileOf)}</Panel>
        </>
      ) : null}
      {later.length > 0 ? (
        <>
          <Heading>{t('process.due')}</Heading>
          <Panel plain>
            {later.map((deadline) => (
              <Thing
                key={deadline.key}
                icon={SIGNS[deadline.source]}
                title={deadline.title}
                note={deadline.subtitle}
                onPress={placeOf(deadline)?.onPress}
                trailing={
                  <Words as="bodySmall" tone={deadline.daysLeft < SOON ? 'danger' : 'secondary'}>
                    {deadline.label}
                  </Words>
                }
                style={styles.row}
              />
            ))}
          </Panel>
        </>
      ) : null}
      <Heading>{t(processes.length ? 'process.another' : 'process.start')}</Heading>
      <Panel>
        {blueprints.map(({ id, title, modules }) => (
          <Thing
            key={id}
            title={title}
            label={[title, ...modules.map((route) => pickText(moduleOf(route)!))].join(', ')}
            onPress={() => setAsked(id)}
            trailing={<Flags routes={modules} />}
            style={styles.row}
          />
        ))}
      </Panel>
      {over.length > 0 ? (
        <>
          <Heading>{t('process.over')}</Heading>
          <FlatPanel>{shownOver.map(fileOf)}</FlatPanel>
          {shownOver.length < over.length ? (
            <PrimaryButton variant="ghost" title={t('process.allFiles')} onPress={() => setWhole(true)} />
          ) : null}
        </>
      ) : null}
      <PageSheet visible={asking !== null} onClose={() => setAsked(null)} title={asking?.title ?? ''} bare>
        {asking ? (
          <QuestionnaireRunner<ProcessPlan>
            name={`process ${asking.id}`}
            spec={{
              id: `process-${asking.id}`,
              steps: asking.steps,
              generate: (answers) =>
                asking.generate(answers, { profile, exercise, people: peopleAtHome({ profile, children }) }),
              generateTitle: t('process.making'),
            }}
            title={asking.title}
            accent={accent}
            onComplete={review}
            onCancel={() => setAsked(null)}
          />
        ) : null}
      </PageSheet>
      <CaseFileSheet run={open} today={today} onClose={() => setOpen(null)} />
    </Screen>
  );
}

/** The flags on a string from one edge of the hill to the other. */
function HillFlags({ routes, done }: { routes: readonly RouteName[]; done: number }) {
  const { width, gutter } = useFrame();
  return (
    <View style={[styles.flags, { marginHorizontal: -(gutter + spacing.cardPad) }]}>
      <Flags routes={routes} done={done} width={width} size={54} sag={26} />
    </View>
  );
}

const Way = ({ place }: { place: { title: string; onPress: () => void } | null }) =>
  place ? (
    <Actions>
      <PrimaryButton tone="white" {...place} />
    </Actions>
  ) : null;

/** The running process and its next step. */
function Current({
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
  const { progressPct, nextStep, expiresLabel, statusLabel } = expedienteView(run, today, useApp());
  const about = capitalise(expiresLabel ?? statusLabel);
  return (
    <>
      {routes.length > 0 ? (
        <HillFlags routes={routes} done={Math.round((progressPct / 100) * routes.length)} />
      ) : null}
      <Words as="h1">{caseTitle(run)}</Words>
      <Words>{nextStep ? `${about}. ${t('process.next')} ${nextStep}` : about}</Words>
      <Way place={{ title: t('process.openFile'), onPress }} />
    </>
  );
}

const styles = StyleSheet.create({
  flags: { marginTop: -6, marginBottom: 2 },
  row: { paddingVertical: 10 },
});
