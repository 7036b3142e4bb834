import { t } from '#/i18n/t';
import { latestChange } from '#/rules/plan/latestChange';
import { resolveBiText } from '#/rules/today/activity';
import { useApp } from '#/state/app';
import { Remark } from '#/ui/text/Remark';
import { useToday } from '#/ui/useToday';

/** What the assistant has changed in the plan lately, so that nobody wonders where another workout comes from. */
export function LatestChange() {
  const { activityLog } = useApp();
  const change = latestChange(activityLog, useToday());
  return change ? (
    <Remark icon="refresh-circle-outline" name={t('miplan.changed')}>
      {resolveBiText(change.title)}
    </Remark>
  ) : null;
}
