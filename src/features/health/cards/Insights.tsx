import { startTransition, useEffect, useMemo, useState } from 'react';
import { round } from '#/core/read';
import { capitalise, facts } from '#/core/text';
import { figure, percentText } from '#/i18n/figure';
import { isEN } from '#/i18n/language';
import { pick, type TextPair } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { whenIdle } from '#/platform/idle';
import { type BestDayFactor, type BestDayProfile, bestDayProfile } from '#/rules/health/bestDay';
import { readinessLabel } from '#/rules/health/labels';
import { type MetabolicEstimate, type MetabolicMethod, metabolismOf } from '#/rules/health/metabolic';
import type { Readiness } from '#/rules/health/readiness';
import { factorsInWords, readinessPresent } from '#/rules/health/readinessShown';
import { withWrittenNights } from '#/rules/health/sleepStats';
import {
  type MoodDriversResult,
  type WellbeingCorrelationResult,
  wellbeingCorrelations,
  wellbeingDrivers,
} from '#/rules/mood/drivers';
import { useApp, useLoaded } from '#/state/app';
import { Panel } from '#/ui/surfaces/Panel';
import { Strong } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { useReadiness } from '../health/useHealth';
import { InsightCard } from './InsightCard';
import { signalSign } from './signs';

const ownData = () => t('health.insights.ownData');

const MORNINGS = {
  descansado: 'sunny-outline',
  normal: 'partly-sunny-outline',
  cansado: 'cloudy-outline',
} as const;

function ReadinessCard({ data }: { data: Readiness }) {
  const { isHard, isNightDoubted } = useApp().dayNow;
  const isPlain = data.label !== 'cansado' && (isHard || isNightDoubted);
  return (
    <InsightCard
      icon={MORNINGS[data.label]}
      title={t('health.insights.morning')}
      value={capitalise(
        facts(!isPlain && readinessLabel(data.label), t('health.insights.recovery', { score: data.score })),
      )}
      lead={factorsInWords(readinessPresent(data).top3)}
      foot={t('health.advice')}
    />
  );
}

const METHODS: Readonly<Record<MetabolicMethod, TextPair>> = {
  empirical: { es: 'Aprendido de tus datos', en: 'Learned from your data' },
  'measured-activity': { es: 'Actividad medida', en: 'Measured activity' },
  formula: { es: 'Estimación', en: 'Estimate' },
};

function MetabolicCard({ data }: { data: MetabolicEstimate }) {
  const { method, confidence, tdee, note } = data;
  const name = pick(METHODS[method].es, METHODS[method].en);
  return (
    <InsightCard
      icon="flame-outline"
      title={t('health.insights.metabolism')}
      value={t(method === 'empirical' ? 'health.insights.usesLearned' : 'health.insights.uses', {
        kcal: figure(tdee, 0),
      })}
      subtitle={method === 'empirical' ? `${name} · ${percentText(round(confidence * 100))}` : name}
      lead={note}
      foot={t('health.advice')}
    />
  );
}

function liftOf({ lift, dir, binary }: BestDayFactor): string | null {
  if (lift === null) return null;
  if (dir === 'flat') return t('health.insights.sameAsOthers');
  const isMore = dir === 'up';
  if (binary) {
    return isMore ? t('health.insights.moreOften') : t('health.insights.lessOften');
  }
  const pct = figure(Math.abs(lift), 0);
  return t(`health.insights.${isMore ? 'more' : 'less'}`, { pct });
}

const NAMED = 4;

function BestDayCard({ profile: { topDays, factors } }: { profile: BestDayProfile }) {
  const phrases = factors
    .slice(0, NAMED)
    .map(({ phrase }, at) => (at ? phrase.charAt(0).toLowerCase() + phrase.slice(1) : phrase));
  return (
    <InsightCard
      icon="star-outline"
      title={t('health.insights.bestDay')}
      value={phrases[0]}
      subtitle={t('health.insights.bestDayFrom', { topDays })}
      lead={[<Strong key="when">{t('health.insights.bestDays')}</Strong>, ` ${phrases.join(', ')}`]}
      rows={factors.map((factor) => ({
        key: factor.key,
        icon: signalSign(factor.key),
        phrase: factor.phrase,
        note: liftOf(factor),
      }))}
      foot={ownData()}
    />
  );
}

function MoodDriversCard({ result: { pairs, drivers } }: { result: MoodDriversResult }) {
  return (
    <InsightCard
      icon="pulse-outline"
      title={t('health.insights.drivers')}
      value={drivers[0] && capitalise(drivers[0].phrase)}
      subtitle={t('health.insights.driversFrom', { pairs })}
      rows={drivers.map(({ key, phrase, strength, dir }) => ({
        key,
        phrase,
        strength,
        icon: signalSign(key),
        effect: dir === 'up' ? t('health.insights.moodUp') : t('health.insights.moodDown'),
      }))}
      foot={ownData()}
    />
  );
}

function WellbeingLinksCard({ result: { days, links } }: { result: WellbeingCorrelationResult }) {
  return (
    <InsightCard
      icon="git-compare-outline"
      title={t('health.insights.links')}
      value={links[0]?.phrase}
      subtitle={t('health.insights.linksFrom', { days })}
      rows={links.map(({ driver, outcome, phrase, strength, dir }) => ({
        key: `${driver} ${outcome}`,
        phrase,
        strength,
        icon: signalSign(driver),
        effect: dir === 'up' ? t('health.insights.rises') : t('health.insights.dips'),
      }))}
      foot={t('health.insights.linksNote')}
    />
  );
}

function useMetabolism(readinessScore: number | undefined) {
  const { safeProfile: profile, healthDaily, body, foodLog, meals } = useApp();
  const { weightLog } = body;
  const today = useToday();
  const en = isEN();
  return useMemo(
    () => metabolismOf(foodLog, meals, { profile, healthDaily, weightLog, readinessScore, today, isEN: en }),
    [profile, healthDaily, weightLog, foodLog, meals, readinessScore, today, en],
  );
}

/**
 * Counts up to `most`, one step each time the app is idle. Each card that reads years of records waits for its own
 * step, so that the screen opens at once and a tap never waits for all of them.
 */
function useTurns(most: number): number {
  const [turns, setTurns] = useState(0);
  useEffect(
    () => (turns < most ? whenIdle(() => startTransition(() => setTurns(turns + 1))) : undefined),
    [turns, most],
  );
  return turns;
}

/** What the app has found out about the user, one line each. Results based on too few days are left out. */
export function Insights() {
  const { mood, water, habits, workoutLog, fasting, budget, foodLog, meals, journal } = useApp();
  const { healthDaily: watched, sleep, limits } = useApp();
  const healthDaily = withWrittenNights(watched, sleep);
  useLoaded('foodLog');
  const readiness = useReadiness();
  const metabolism = useMetabolism(readiness?.score);
  const turns = useTurns(3);
  const days = { healthDaily, mood, water, habits, workoutLog, fasting, budget, foodLog, meals, journal };
  const bestDay = turns > 0 ? bestDayProfile(days, limits) : null;
  const drivers = turns > 1 ? wellbeingDrivers({ ...days, limits }) : null;
  const links = turns > 2 ? wellbeingCorrelations({ ...days, limits }) : null;
  const cards = [
    readiness && <ReadinessCard key="readiness" data={readiness} />,
    // What a pregnancy or breastfeeding takes isn't in it.
    metabolism.available && !limits.mustNotLose && <MetabolicCard key="metabolism" data={metabolism} />,
    bestDay?.available && <BestDayCard key="best" profile={bestDay} />,
    drivers?.available && <MoodDriversCard key="drivers" result={drivers} />,
    links?.available && <WellbeingLinksCard key="links" result={links} />,
  ].filter(Boolean);
  return cards.length ? <Panel plain>{cards}</Panel> : null;
}
