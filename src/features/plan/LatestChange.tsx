import { t } from '#/i18n/t';
import { latestChange } from '#/rules/plan/latestChange';
import { resolveBiText } from '#/rules/today/activity';
import { useApp } from '#/state/app';
import { Remark } from '#/ui/text/Remark';
import { useToday } from '#/ui/useToday';

/** The assistant's latest change to the plan, to explain why, for example, there is another workout. */
export function LatestChange() {
  const { activityLog } = useApp();
  const change = latestChange(activityLog, useToday());
  return change ? (
    <Remark icon="refresh-circle-outline" name={t('miplan.changed')}>
      {resolveBiText(change.title)}
    </Remark>
  ) : null;
}
