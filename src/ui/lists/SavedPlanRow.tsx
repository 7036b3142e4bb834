import { facts } from '#/core/text';
import { t } from '#/i18n/t';
import { formatDate } from '#/i18n/time';
import type { SavedPlan } from '#/rules/plan/record';
import { doneCount } from '#/rules/plan/saved';
import { navigate } from '#/services/navigation';
import { SECTION_ACCENTS } from '#/theme/accents';
import { Thing } from '#/ui/surfaces/Thing';
import { useColors } from '#/ui/theme';
import { useToday } from '#/ui/useToday';
import { lookOf } from './savedPlanLook';

/** A saved plan as a row: its name, its date and its progress. */
export function SavedPlanRow({ plan }: { plan: SavedPlan }) {
  const { isDark } = useColors();
  const { icon, section } = lookOf(plan);
  const done = doneCount(plan, useToday());
  const total = plan.steps.length;
  return (
    <Thing
      icon={icon}
      color={SECTION_ACCENTS[section][isDark ? 'dark' : 'light']}
      title={plan.title || t('plans.title')}
      note={facts(formatDate(plan.createdAt), total > 0 && t('plans.row.steps', { done, total }))}
      done={plan.done || (total > 0 && done === total)}
      onPress={() => navigate('PlanDetail', { planId: plan.id })}
    />
  );
}
