import { type DayKey, dayKey } from '#/core/days';
import { MODULES } from '#/data/modules';
import type { RouteName } from '#/data/routes';
import { figure } from '#/i18n/figure';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { fmtTime } from '#/i18n/time';
import { glassesOn, waterGoal } from '#/rules/food/water';
import { phaseName } from '#/rules/health/cycleForecast';
import { cycleToday } from '#/rules/health/cycleToday';
import { todayScore } from '#/rules/health/dayScore';
import { readingOf } from '#/rules/health/lastNight';
import type { WellnessState } from '#/rules/health/wellnessState';
import { homeReadiness } from '#/rules/home/readiness';
import type { SectionPanel } from '#/rules/profile/section';
import { wellnessAnalysisOpts } from '#/rules/questionnaire/section';
import { routeVisible } from '#/services/modules';
import type { AppState } from '#/state/running';
import { slots } from '#/state/slots';

type Area = {
  key: string;
  route: RouteName;
  icon: string;
  title?: string;
  /** Today's value and its unit, or false if it is unknown. */
  says: [figure: string, unit: string] | false;
};

const of100 = (score: number): [string, string] => [figure(score), t('wellness.of100')];

/**
 * The areas of the section with today's value of each. Their keys are those of the cards, so the user arranges both at
 * once. Areas that aren't available yet are left out.
 */
export function areasOf(
  app: AppState,
  { journal, body, cycle }: WellnessState,
  today: DayKey,
): SectionPanel[] {
  const { water, todayItems, healthLive, profile } = app;
  const ready = homeReadiness(app, new Date());
  const { medsAffectingHR } = wellnessAnalysisOpts(profile);
  const day = todayScore({
    ...app,
    healthLive: readingOf(healthLive, today),
    today,
    medsAffectingHR,
  });
  const { phase } = cycleToday(app.cycle, today, app.limits);
  // The layout that follows from the answers hides the cycle from everybody else.
  const followsCycle = app.userBlueprint !== null && !app.hiddenModules.includes('Cycle');
  const steps = todayItems.selfcare;
  const isFresh = healthLive?.at && dayKey(healthLive.at) === today;
  const areas: Area[] = [
    {
      key: 'journal',
      route: 'Journal',
      icon: 'book-outline',
      says: journal.streakDays > 0 && [
        figure(journal.streakDays),
        t('wellness.inRow', { count: journal.streakDays }),
      ],
    },
    {
      key: 'selfcare',
      route: 'SelfCare',
      icon: 'flower-outline',
      says: steps.length > 0 && [
        figure(steps.filter(({ done }) => done).length),
        t('wellness.ofTotal', { total: steps.length }),
      ],
    },
    {
      key: 'hydration',
      route: 'Water',
      icon: 'water-outline',
      says: [
        figure(glassesOn(water, today)),
        waterGoal(water)
          ? t('wellness.glasses', { count: waterGoal(water) })
          : t('water.unit', { count: glassesOn(water, today) }),
      ],
    },
    {
      key: 'cycle',
      route: 'Cycle',
      icon: 'ellipse-outline',
      says: cycle.dayInCycle !== null && [
        t('wellness.cycleDay', { day: cycle.dayInCycle }),
        phase ? t('wellness.phase', { phase: phaseName(phase).toLowerCase() }) : '',
      ],
    },
    {
      key: 'body',
      route: 'Body',
      icon: 'body-outline',
      // As in the widget: after an eating disorder nobody is shown their weight unasked.
      says: body.weightDisplay !== null &&
        !app.limits.hadEatingDisorder && [figure(body.weightDisplay, 1), body.weightUnit],
    },
    {
      key: 'health-readiness',
      route: 'Health',
      icon: 'pulse-outline',
      title: t('wellness.energy'),
      says: ready !== null && of100(ready.score),
    },
    {
      key: 'day-score',
      route: 'Health',
      icon: 'speedometer-outline',
      title: t('wellness.day'),
      says: day !== null && of100(day.score),
    },
    {
      key: 'health-device',
      route: 'Health',
      icon: 'watch-outline',
      title: t('wellness.device'),
      says: isFresh
        ? ['', t('wellness.connected', { time: fmtTime(healthLive!.at) })]
        : ['', t('wellness.connect')],
    },
  ];
  return (
    areas
      // The cycle is there for who has noted a period or said that they want to follow it. Where there is no health store nothing can be connected.
      .filter(
        ({ key, route, says }) =>
          routeVisible(route) &&
          (key !== 'cycle' || says || followsCycle) &&
          (key !== 'health-device' || slots.health),
      )
      .map(({ key, route, icon, title = pickText(MODULES[route]), says }, order) => ({
        key,
        icon,
        title,
        order,
        visible: false,
        ...(says ? { ...(says[0] && { figure: says[0] }), summary: says[1] } : { summary: '–' }),
        cta: { route },
      }))
  );
}
