import { StyleSheet, View } from 'react-native';
import { addDays, type DayKey, parseDay } from '#/core/days';
import { sum } from '#/core/stats';
import { capitalise } from '#/core/text';
import type { ScreenProps } from '#/data/routes';
import { countWord } from '#/i18n/countWord';
import { rangeWords } from '#/i18n/rangeWords';
import { t, weekdays } from '#/i18n/t';
import { ownCurrency } from '#/rules/money/currency';
import { bestDay, type DayOfWeek, weekForAI } from '#/rules/mood/week';
import { makePlan, PLAN_KINDS, plansByKind } from '#/rules/plan/saved';
import { aiWeeklyNarrative } from '#/services/ai/prompts/plans';
import { navigate } from '#/services/navigation';
import { savePlan } from '#/state/actions/savedPlans';
import { useApp, useLoaded } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { AIButton } from '#/ui/buttons/AIButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Readings } from '#/ui/charts/Readings';
import { Pill } from '#/ui/choices/Pill';
import { LowForLong } from '#/ui/health/HelpLines';
import { SavedPlanRow } from '#/ui/lists/SavedPlanRow';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Answer, Thinking } from '#/ui/talk/Talk';
import { BigNumber } from '#/ui/text/BigNumber';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useToday } from '#/ui/useToday';
import { useAiText } from './useAiText';
import { useWeek } from './useWeek';
import { Columns, Letters, lowerUnder, SmallColumns, useSunAt } from './week/Columns';
import { type Headline, headlineOf, highlightsOf, readingsOf } from './week/figures';

const MOST_PLANS = 3;
/** With fewer activities than this, the review adds that it doesn't say much yet. */
const LITTLE = 5;

function sentenceOf(
  days: readonly DayOfWeek[],
  best: DayOfWeek | null,
  today: DayKey,
): [title: string, text: string] {
  const busy = days.filter(({ count }) => count > 0);
  if (!busy.length) return [t('week.empty'), t('week.emptyText')];
  // Without a best day, the things of the whole week are told.
  const told = best ? [best] : busy;
  const count = sum(told.map((day) => day.count));
  const words = capitalise(countWord(count));
  return [
    !best
      ? t(busy.length > 1 ? 'week.span' : 'week.empty')
      : best.day === today
        ? t('week.bestToday')
        : t('week.best', { day: weekdays('long')[parseDay(best.day)!.getDay()] }),
    t(told.some(({ isTrained }) => isTrained) ? 'week.thingsTrained' : 'week.things', { count, words }),
  ];
}

/** The AI's summary of the week. Each day's summary is stored as a plan, so that earlier ones can be read again. */
function useSummary(today: DayKey, week: ReturnType<typeof useWeek>['metrics']) {
  const app = useApp();
  const kept = plansByKind(app.savedPlans, PLAN_KINDS.REVIEW);
  const ofToday = kept.find(({ meta }) => meta.weekUntil === today);
  const written = useAiText(async () => {
    const said = (await aiWeeklyNarrative(weekForAI(week, ownCurrency(app.budget)))).trim();
    if (!said) return '';
    const plan = makePlan({
      kind: PLAN_KINDS.REVIEW,
      title: rangeOf(today),
      meta: { weekUntil: today },
      sections: [{ heading: '', items: [said] }],
      source: 'ai',
    });
    savePlan(app, { ...plan, id: ofToday?.id ?? plan.id });
    return said;
  }, t('week.error'));
  return {
    ...written,
    text: written.text || (ofToday?.sections[0]?.items.join('\n') ?? ''),
    earlier: kept.filter((plan) => plan !== ofToday),
  };
}

const rangeOf = (today: DayKey) => rangeWords(addDays(today, -6), today);

const Figure = ({ value, unit, label }: Headline) => (
  <View style={styles.figure}>
    <BigNumber size="numericHuge" unit={unit}>
      {value}
    </BigNumber>
    <Words as="bodySmall" tone="secondary">
      {label}
    </Words>
  </View>
);

/** A review of the last seven days in all areas. The headline names the best day. */
export function WeeklyReviewScreen({ embedded = false }: ScreenProps<'WeeklyReview'>) {
  const today = useToday();
  const { modules } = useColors();
  const { limits } = useApp();
  const isRead = useLoaded('habits', 'exercise', 'water', 'mood', 'budget', 'cleaning', 'selfcare', 'agenda');
  const { metrics, days, budget } = useWeek(today);
  const best = bestDay(days);
  const sun = useSunAt(days, best);
  const { text, busy, request, earlier } = useSummary(today, metrics);
  const [title, explained] = sentenceOf(days, best, today);
  const headline = headlineOf(metrics);
  const readings = readingsOf(metrics, budget, headline);
  const highlights = highlightsOf(metrics, budget, limits);
  const hasData = headline.length + readings.length > 0;
  return (
    <Screen
      embedded={embedded}
      section="inicio"
      title={t('week.title')}
      subtitle={rangeOf(today)}
      sun={sun}
      lower={lowerUnder(days)}
    >
      {isRead && (
        <View>
          {embedded ? null : <Columns week={days} best={best} />}
          <Hill rise={8} embedded={embedded}>
            {embedded ? <SmallColumns week={days} /> : <Letters week={days} />}
            <Words as="displayMedium" role="heading" aria-level={2} style={styles.sentence}>
              {title}
            </Words>
            <Words as="body">{explained}</Words>
            {hasData && !text && !busy ? (
              <AIButton tone="white" title={t('week.tell')} onPress={request} style={styles.button} />
            ) : null}
            {days.some(({ count }) => count > 0) ? null : (
              <PrimaryButton
                tone="white"
                title={t('activity.firstGlass')}
                onPress={() => navigate('Water')}
                style={styles.button}
              />
            )}
          </Hill>
        </View>
      )}
      {busy ? <Thinking>{t('week.telling')}</Thinking> : null}
      {text && !busy ? (
        <Answer>
          <Words as="bodyLarge">{text}</Words>
          <PrimaryButton
            variant="secondary"
            size="sm"
            leadingIcon="refresh"
            title={t('week.again')}
            onPress={request}
            style={styles.button}
          />
        </Answer>
      ) : null}
      {isRead && <LowForLong />}
      {headline.length > 0 && (
        <InColumn>
          <View style={styles.headline}>
            {headline.map((one) => (
              <Figure {...one} key={one.key} />
            ))}
          </View>
        </InColumn>
      )}
      {readings.length > 0 && <Readings items={readings} />}
      {highlights.length > 0 && (
        <>
          <Heading>{t('week.highlights')}</Heading>
          <InColumn>
            <View style={styles.highlights}>
              {highlights.map(({ key, icon, module, label }) => (
                <Pill
                  key={key}
                  icon={icon}
                  tone="tinted"
                  tint={modules[module].from}
                  label={label}
                  style={styles.highlight}
                />
              ))}
            </View>
          </InColumn>
        </>
      )}
      {hasData && sum(days.map(({ count }) => count)) < LITTLE ? (
        <InColumn>
          <Words as="bodySmall" tone="secondary">
            {t('week.little')}
          </Words>
        </InColumn>
      ) : null}
      {earlier.length > 0 && (
        <>
          <Heading
            right={earlier.length > MOST_PLANS ? t('week.allPlans') : undefined}
            onPress={
              earlier.length > MOST_PLANS
                ? () => navigate('PlanHistory', { kind: PLAN_KINDS.REVIEW, title: t('week.plans') })
                : undefined
            }
          >
            {t('week.plans')}
          </Heading>
          <Panel plain>
            {earlier.slice(0, MOST_PLANS).map((plan) => (
              <SavedPlanRow key={plan.id} plan={plan} />
            ))}
          </Panel>
        </>
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({
  sentence: { marginTop: spacing.sm },
  button: { alignSelf: 'flex-start', marginTop: spacing.xs },
  headline: { flexDirection: 'row', gap: spacing.lg },
  figure: { flex: 1 },
  highlights: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  highlight: { maxWidth: '100%' },
});
