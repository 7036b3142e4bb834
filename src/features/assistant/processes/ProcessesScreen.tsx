import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { capitalise } from '#/core/text';
import { moduleOf } from '#/data/modules';
import type { RouteName, ScreenProps } from '#/data/routes';
import { currencySymbol } from '#/i18n/money';
import { pick, pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { type LifeDeadline, upcomingLifeDeadlines } from '#/rules/assistant/caseFile';
import type { ProcessRun } from '#/rules/assistant/record';
import type { QuestionnaireAnswers } from '#/rules/questionnaire/engine';
import { helpIfWorrying } from '#/services/crisisHelp';
import { routeReady } from '#/services/modules';
import { navigate } from '#/services/navigation';
import type { ProcessBlueprint, ProcessPlan } from '#/services/processes/blueprint';
import { buildBlueprints } from '#/services/processes/catalogue';
import { useApp, useLoaded } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { useAccent } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { QuestionnaireRunner } from '#/ui/questions/QuestionnaireRunner';
import { Screen } from '#/ui/screen/Screen';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors, useTheme } from '#/ui/theme';
import { useToday } from '#/ui/useToday';
import { CaseFile, CaseFileSheet } from './CaseFile';
import { PlanReview } from './PlanReview';

const SIGNS: Record<LifeDeadline['source'], string> = {
  process: 'folder-open',
  vehicle: 'car',
  school: 'school',
  meds: 'medkit',
};

const PLACES = { vehicle: 'Vehicles', school: 'SchoolPayments', meds: 'Meds' } as const;

/** The number of days gets smaller for later deadlines. */
const SIZES = [46, 40, 32, 26];

function NextDeadlines({ deadlines }: { deadlines: readonly LifeDeadline[] }) {
  return (
    <View style={styles.ahead}>
      <View style={styles.road} />
      {deadlines.slice(0, SIZES.length).map(({ key, source, title, subtitle, daysLeft }, at) => (
        <View key={key} style={styles.stop}>
          <View style={styles.sign}>
            <View
              style={[
                styles.disc,
                { width: SIZES[at], height: SIZES[at], borderRadius: SIZES[at]! / 2 },
                at === 0 && styles.first,
              ]}
            >
              <Icon name={SIGNS[source]} size={SIZES[at]! * 0.45} color={at === 0 ? '#7A2E12' : '#FFFFFF'} />
            </View>
          </View>
          <Words as="h4" lines={1}>
            {source === 'vehicle' ? subtitle : title}
          </Words>
          <Words as="caption" lines={1}>
            {daysLeft === 0
              ? t('common.today')
              : t(daysLeft < 0 ? 'process.ago' : 'process.days', { count: Math.abs(daysLeft) })}
          </Words>
        </View>
      ))}
    </View>
  );
}

/** The icons of the areas that a process changes, joined by a line. */
function ChangedAreas({ routes }: { routes: readonly RouteName[] }) {
  const { mode } = useTheme();
  const { divider } = useColors();
  return (
    <View style={styles.reach} aria-hidden>
      {routes.map((route, at) => {
        const { icon, section } = moduleOf(route)!;
        return (
          <View key={route} style={styles.reach}>
            {at > 0 ? <View style={[styles.link, { backgroundColor: divider }]} /> : null}
            <Icon name={icon} size={16} color={SECTION_ACCENTS[section][mode]} />
          </View>
        );
      })}
    </View>
  );
}

const SHOWN = 12;

/** Processes that change several areas at once, those already started, and the coming deadlines. */
export function ProcessesScreen(_: ScreenProps<'Processes'>) {
  const { processes, vehicles, school, meds, budget, profile, exercise } = useApp();
  const { accent } = useAccent();
  const today = useToday();
  const isLoaded = useLoaded('processes', 'vehicles', 'school', 'meds');
  const blueprints = useMemo(() => buildBlueprints(currencySymbol(budget.currency)), [budget.currency]);
  const deadlines = useMemo(
    () => upcomingLifeDeadlines({ processes, vehicles, school, meds }, { today }),
    [processes, vehicles, school, meds, today],
  );
  const [askedId, setAsked] = useState<string | null>(null);
  // Looked up anew: the budget's currency may be read only after the tap.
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
    helpIfWorrying(answers.note);
    if (blueprint && plan) setMade({ blueprint, plan, answers });
  }

  const [next] = deadlines;
  const file = next?.source === 'process' && processes.find(({ id }) => next.key === `process:${id}`);
  const route = next && next.source !== 'process' ? PLACES[next.source] : null;
  const place = file
    ? { title: t('process.openFile'), onPress: () => setOpen(file) }
    : route && routeReady(route)
      ? { title: pickText(moduleOf(route)!), onPress: () => navigate(route) }
      : null;
  const [invited] = blueprints;
  const shown = isWhole ? processes : processes.slice(0, SHOWN);
  return (
    <Screen title={t('process.title')}>
      <Hill>
        {next ? (
          <>
            <Words as="h1">{`${capitalise(next.title)}${pick(' ', ': ')}${next.label.replace(/ (?=\S+$)/, '\u00a0')}`}</Words>
            <NextDeadlines deadlines={deadlines} />
            {place ? <PrimaryButton tone="white" trailingIcon="arrow-forward" {...place} /> : null}
          </>
        ) : (
          <>
            <Words as="h1">{t('process.subtitle')}</Words>
            <Words>{t('process.intro')}</Words>
            {isLoaded && invited ? (
              <PrimaryButton
                title={invited.title}
                tone="white"
                trailingIcon="arrow-forward"
                onPress={() => setAsked(invited.id)}
              />
            ) : null}
          </>
        )}
      </Hill>
      {shown.length > 0 ? (
        <>
          <Heading>{t('process.files')}</Heading>
          <Panel plain>
            {shown.map((run, at) => (
              <CaseFile key={run.id ?? at} run={run} today={today} onPress={() => setOpen(run)} />
            ))}
          </Panel>
          {shown.length < processes.length ? (
            <PrimaryButton variant="ghost" title={t('process.allFiles')} onPress={() => setWhole(true)} />
          ) : null}
        </>
      ) : null}
      <Heading>{t(processes.length ? 'process.another' : 'process.start')}</Heading>
      <Panel>
        {blueprints.map((blueprint) => (
          <Thing key={blueprint.id} title={blueprint.title} onPress={() => setAsked(blueprint.id)}>
            <View style={styles.under}>
              <ChangedAreas routes={blueprint.modules} />
            </View>
          </Thing>
        ))}
      </Panel>
      {deadlines.length > SIZES.length ? (
        <>
          <Heading>{t('process.due')}</Heading>
          <Panel plain>
            {deadlines.slice(SIZES.length).map(({ key, source, title, subtitle, label, daysLeft }) => (
              <Thing
                key={key}
                icon={SIGNS[source]}
                title={title}
                note={subtitle}
                trailing={
                  <Words as="caption" tone={daysLeft < 7 ? 'danger' : 'secondary'}>
                    {label}
                  </Words>
                }
              />
            ))}
          </Panel>
        </>
      ) : null}
      <PageSheet visible={asking !== null} onClose={() => setAsked(null)} title={asking?.title ?? ''} bare>
        {asking ? (
          <QuestionnaireRunner<ProcessPlan>
            spec={{
              id: `process-${asking.id}`,
              steps: asking.steps,
              generate: (answers) => asking.generate(answers, { profile, exercise }),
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

const styles = StyleSheet.create({
  ahead: { flexDirection: 'row', gap: 8, marginTop: 4 },
  road: {
    position: 'absolute',
    left: 0,
    right: 0,
    top: SIZES[0]! / 2 - 1.5,
    height: 3,
    backgroundColor: '#FFFFFF38',
  },
  stop: { flex: 1 },
  sign: { height: SIZES[0], justifyContent: 'center', marginBottom: 6 },
  disc: { alignItems: 'center', justifyContent: 'center', backgroundColor: '#AE6A4E' },
  first: { backgroundColor: '#FFFFFF' },
  under: { marginTop: 6 },
  reach: { flexDirection: 'row', alignItems: 'center' },
  link: { width: 16, height: 2 },
});
