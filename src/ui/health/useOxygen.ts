import { type Spo2Alert, spo2Alert } from '#/rules/mood/oxygen';
import { wellnessAnalysisOpts } from '#/rules/questionnaire/section';
import { useApp } from '#/state/app';
import { useToday } from '../useToday';

/** The result for the oxygen levels of the last nights, the same on every page. */
export function useOxygen(): Spo2Alert {
  const { healthDaily, profile } = useApp();
  const { respCondition } = wellnessAnalysisOpts(profile);
  return spo2Alert(healthDaily, { today: useToday(), respCondition });
}
