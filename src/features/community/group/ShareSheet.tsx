/*
 * Lets a user pick something of their own to share with a community group, see it in full, and
 * then send it. Two functions prepare the choice, one from current habits and one from a saved
 * plan, and both give the same tagged value, or null when there is nothing to show. The sheet
 * opens for such a value, previews it, and sends it as a published plan or a started challenge
 * according to its tag. After a success the sending id is released, the sheet closes and the group
 * is reloaded, in that order.
 */
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { dayOf } from '#/core/days';
import { facts } from '#/core/text';
import { dayName } from '#/i18n/dayName';
import { isEN } from '#/i18n/language';
import { t } from '#/i18n/t';
import { sharedPlanFromSavedPlan } from '#/rules/community/codes';
import type { CommunitySharedPlan } from '#/rules/community/record';
import { challengeFromPlan, type PlanChallengeSuggestion } from '#/rules/community/together';
import { fittingHabits } from '#/rules/habits/unfit';
import type { SavedPlan } from '#/rules/plan/record';
import { PLAN_KINDS } from '#/rules/plan/saved';
import { createSendingId } from '#/services/community/call';
import { publishSharedPlan } from '#/services/community/groups';
import { problemText } from '#/services/community/problem';
import { startChallenge } from '#/services/community/quickStart';
import { chooseOption } from '#/services/optionSheet';
import { showToast } from '#/services/toast';
import type { AppState } from '#/state/running';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { useOnce } from '#/ui/secondTap';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Words } from '#/ui/text/Words';
import type { GroupLook } from '#/ui/useGroup';
import { useKept } from '#/ui/useKept';
import { groupTitle } from '../titles';
import { opened } from './NewItem';

type PlanText = Pick<CommunitySharedPlan, 'sections' | 'steps'>;

/** Everything that a shared plan says, apart from its title. */
export const PlanContent = ({ sections, steps }: PlanText) => (
  <>
    {sections.map(({ heading, items }, index) => (
      <View key={`${heading}${index}`} style={styles.section}>
        {heading ? <Words as="h4">{heading}</Words> : null}
        {items.map((item, line) => (
          <Words key={`${item}${line}`} tone="secondary">
            {item}
          </Words>
        ))}
      </View>
    ))}
    {steps.map(({ task, minutes }, index) => (
      <Words key={`${task}${index}`}>
        {facts(task, minutes && t('community.plans.minutes', { count: minutes }))}
      </Words>
    ))}
  </>
);

/**
 * The tag decides both the preview and the service that is called, so a third kind needs a branch
 * in each place: the conditions below treat whatever isn't a plan as a challenge.
 */
export type ToShare =
  | { what: 'plan'; plan: ReturnType<typeof sharedPlanFromSavedPlan> }
  | { what: 'challenge'; challenge: PlanChallengeSuggestion };

/** A challenge made from what the user does already. */
export function challengeOfMyPlan({ habits, exercise, fasting, limits }: AppState): ToShare | null {
  // The user's limits are applied before a challenge is looked for. Unfit habits are filtered out,
  // and exercise or fasting is withheld when the limits forbid it, so neither can become the
  // source of a suggestion.
  const challenge = challengeFromPlan({
    habits: fittingHabits(habits, limits),
    exercise: limits.mustNotMoveMore ? undefined : exercise,
    fasting: limits.mustNotFast ? undefined : fasting,
  });
  if (challenge) return { what: 'challenge', challenge };
  showToast({ title: t('community.myPlan.nothing'), message: t('community.myPlan.why'), tone: 'info' });
  return null;
}

/** These hold what the AI wrote about somebody's days. */
const PRIVATE: readonly string[] = [PLAN_KINDS.MOOD, PLAN_KINDS.REVIEW];

/** Asks which of the saved plans to share. */
export async function chooseSavedPlan({ savedPlans }: AppState): Promise<ToShare | null> {
  // Plans without a title are dropped too, since the title is the label in the menu.
  const plans = savedPlans.filter(({ title, kind }) => title && !PRIVATE.includes(kind));
  if (!plans.length) {
    showToast({ message: t('community.plans.none'), tone: 'info' });
    return null;
  }
  // Titles are counted among the plans on offer, not among all the saved ones. With two plans
  // called "Menu" and one called "Trip", both menus get their day added and "Trip" stays as it is.
  const isOnly = ({ title }: SavedPlan) => plans.filter((plan) => plan.title === title).length === 1;
  const dayOfPlan = ({ createdAt }: SavedPlan) => dayName(dayOf(createdAt) ?? '');
  const plan = await chooseOption({
    title: t('community.plans.choose'),
    // A new menu each week has the same title.
    options: plans.map((value) => ({
      value,
      label: isOnly(value) ? value.title : facts(value.title, dayOfPlan(value)),
    })),
  });
  // A dismissed menu gives no plan, and that empty value is passed on, so the caller opens
  // nothing.
  return plan && { what: 'plan', plan: sharedPlanFromSavedPlan(plan) };
}

const challengeTitle = ({ title, titleEN }: PlanChallengeSuggestion) => (isEN() ? titleEN : title);

/** Shows the whole of what the group will read, before it is sent. */
export function ShareSheet({
  toShare,
  look,
  onClose,
}: {
  toShare: ToShare | null;
  look: GroupLook;
  onClose: () => void;
}) {
  // The ref keeps the first sender for as long as the sheet is mounted, so a repeated attempt goes
  // through the same one.
  const sending = useRef(createSendingId()).current;
  const { once, busy } = useOnce();
  // The content comes from this value while visibility follows toShare, so the two can differ when
  // the parent sets toShare to null.
  const shown = useKept(toShare);
  const { group, reload } = look;
  const isOpen = useRef(false);
  // Written at each render so that the callback given to opened below reads the present state. A
  // plain variable would stay as it was when the button was pressed.
  isOpen.current = toShare !== null;
  // This has to stay below the hooks, which must run in the same order at each render.
  if (!shown || !group) return null;

  async function share(groupId: string, thing: ToShare): Promise<void> {
    // The id is derived from the group together with the content, and goes out as the id of the
    // plan or challenge.
    const id = await sending.of([groupId, thing]);
    if (thing.what === 'plan') {
      const answer = await publishSharedPlan(groupId, { ...thing.plan, id });
      if (!answer.ok) return showToast({ message: problemText(answer.error), tone: 'error' });
    } else {
      const { title, titleEN, minPerMember, metric } = thing.challenge;
      const sent = startChallenge(groupId, {
        id,
        title: challengeTitle(thing.challenge),
        minPerMember,
        metric,
        fromPlan: true,
        titleI18n: { es: title, en: titleEN },
      });
      // Without a truthy result the function stops here: the sheet isn't closed from here, and the
      // sending isn't marked as done.
      if (!(await opened(groupId, sent, () => isOpen.current))) return;
    }
    sending.done();
    onClose();
    await reload();
  }

  return (
    <BottomSheet
      visible={toShare !== null}
      onClose={onClose}
      title={t('community.share.title')}
      snapPoints={[700]}
      footer={
        <PrimaryButton
          fullWidth
          size="lg"
          title={t('community.share.do')}
          loading={busy}
          onPress={() => once(() => share(group.id, shown))}
          style={styles.foot}
        />
      }
    >
      <Words tone="secondary">{t('community.share.with', { name: groupTitle(group) })}</Words>
      <Words as="h3" style={styles.title}>
        {shown.what === 'plan' ? shown.plan.title : challengeTitle(shown.challenge)}
      </Words>
      {shown.what === 'plan' ? (
        <PlanContent {...shown.plan} />
      ) : (
        <Words>{t('community.share.perMember', { count: shown.challenge.minPerMember })}</Words>
      )}
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  title: { marginTop: 16, marginBottom: 8 },
  section: { marginBottom: 12, gap: 2 },
  foot: { marginTop: 12 },
});
