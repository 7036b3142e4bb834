import { listed } from '#/i18n/listed';
import { t } from '#/i18n/t';
import { coachLine } from '#/rules/mood/wellness';
import { activeRoutinePlans, ROUTINE_PLAN_KINDS } from '#/rules/plan/saved';
import { routeVisible } from '#/services/modules';
import { navigate } from '#/services/navigation';
import { chooseOption } from '#/services/optionSheet';
import { useApp } from '#/state/app';
import { slots } from '#/state/slots';
import { HelpLines } from '#/ui/health/HelpLines';
import { useOxygen } from '#/ui/health/useOxygen';
import { useNotices } from '#/ui/sections/notices';
import { Remark } from '#/ui/text/Remark';
import { useHasAI } from '#/ui/useHasAI';
import { noticesOf } from '../notices';
import { useCoachOptions } from '../useCoachOptions';
import { useWellness } from '../useWellness';

/** A summary of the day in one or two sentences. */
export function CoachLine() {
  const { state, doses, left, now } = useWellness();
  const notices = useNotices(noticesOf(state, doses, now, useOxygen().alert, left));
  const options = useCoachOptions({ doses, left, now }, notices);
  // Without a notice, this sentence already stands at the top of the page.
  if (!notices.some(({ isOpen }) => isOpen)) return null;
  return (
    <Remark
      icon="chatbubble-ellipses-outline"
      onPress={routeVisible('DailyCoach') ? () => navigate('DailyCoach', {}) : undefined}
    >
      {coachLine(state, options)}
    </Remark>
  );
}

/** Offers to let the AI write a routine of a kind that the user doesn't follow yet. */
export function BuildRoutine() {
  const { savedPlans } = useApp();
  const followed = activeRoutinePlans(savedPlans).map(({ kind }) => kind);
  const kinds = ROUTINE_PLAN_KINDS.filter((kind) => !followed.includes(kind)) as ('hair' | 'body')[];
  const canWrite = useHasAI();
  if (!kinds.length || !canWrite) return null;
  const name = (kind: 'hair' | 'body') => t(`wellness.kind.${kind}`);
  const open = (wizardKey: string) => navigate('AIWizard', { wizardKey });
  async function choose() {
    if (kinds.length === 1) return open(kinds[0]!);
    const kind = await chooseOption({
      title: t('wellness.build'),
      options: kinds.map((value) => ({ label: name(value), value })),
    });
    if (kind) open(kind);
  }
  return (
    <Remark onPress={() => void choose()}>
      {t('wellness.buildOf', { kinds: listed(kinds.map((kind) => name(kind).toLowerCase())) })}
    </Remark>
  );
}

/** Begins a challenge with the user's group. */
export function Together() {
  const { beginTogether } = slots;
  return beginTogether ? (
    <Remark emoji="🤝" onPress={() => beginTogether({ kind: 'wellnessChallenge' })}>
      {t('community.together.wellnessWhy')}
    </Remark>
  ) : null;
}

/** Opens the list of helplines. It is always there, whatever the user has written. */
export const Help = () => <HelpLines>{t('wellness.help')}</HelpLines>;
