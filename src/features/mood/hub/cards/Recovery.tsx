import { isEN } from '#/i18n/language';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { lastNightScore } from '#/rules/health/sleepScore';
import { recoverySeries, resilience } from '#/rules/mood/resilience';
import { wellnessAnalysisOpts } from '#/rules/questionnaire/section';
import { useApp } from '#/state/app';
import { useOxygen } from '#/ui/health/useOxygen';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';

/** Sleep, recovery and oxygen, from the data of last night and the last weeks. */
export function Recovery() {
  const { healthDaily, sleep, profile } = useApp();
  const today = useToday();
  const { sleepGoalHours } = wellnessAnalysisOpts(profile);
  const night = lastNightScore(healthDaily, profile?.age, today);
  const { learning, missing, levelLabel, trend } = resilience(
    recoverySeries(healthDaily, sleep, sleepGoalHours, today),
    { today },
  );
  const oxygen = useOxygen();
  const lines = [
    night && t('wellness.night', { score: night.score }),
    learning
      ? t('wellness.learning', { count: missing })
      : [
          t('wellness.resilience', { level: (isEN() ? levelLabel.en : levelLabel.es).toLowerCase() }),
          trend !== 'flat' && t(`wellness.recovery.${trend}`),
        ]
          .filter(Boolean)
          .join(', '),
    oxygen.reason !== 'no-data' && pickText(oxygen.label),
  ];
  return lines.map((line) =>
    line ? (
      <Words key={line} as="bodySmall">
        {line}
      </Words>
    ) : null,
  );
}
