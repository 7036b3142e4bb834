import { useState } from 'react';
import { noteFailure } from '#/core/failure';
import { capitalise, facts } from '#/core/text';
import { isEN } from '#/i18n/language';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { longDate } from '#/i18n/time';
import { shareText } from '#/platform/shareText';
import { questionOf } from '#/rules/community/deck';
import { questionGate, statusNow, weeklyDigest } from '#/rules/community/pulse';
import { madeFor } from '#/rules/community/purpose';
import { CONSENT_KEYS, type CommunityConsent, type CommunitySharedPlan } from '#/rules/community/record';
import { reunionStatus } from '#/rules/community/together';
import { coupleSpace } from '#/services/community/couple';
import { deleteSharedPlan, leaveGroup } from '#/services/community/groups';
import { refreshGroups } from '#/services/community/myGroups';
import { problemText } from '#/services/community/problem';
import { shoppingGroup } from '#/services/community/sharedShopping';
import { leave, navigate } from '#/services/navigation';
import { chooseOption } from '#/services/optionSheet';
import { reminders } from '#/services/reminders/registry';
import { showToast } from '#/services/toast';
import { useStored } from '#/storage/stored';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { InColumn } from '#/ui/screen/Screen';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import type { GroupLook } from '#/ui/useGroup';
import { useKept } from '#/ui/useKept';
import { useToday } from '#/ui/useToday';
import { idsOf } from '../names';
import { groupTitle, itemTitle } from '../titles';
import { PlanContent } from './ShareSheet';
import { STATUS_SIGNS } from './status';

export type TouchSheet = 'today' | 'deck' | 'consent' | 'reunion';

/** Small interactions that keep the group in touch. */
export function KeepInTouch({
  look,
  consent,
  onOpen,
  onStatus,
}: {
  look: GroupLook;
  consent: CommunityConsent;
  onOpen: (sheet: TouchSheet) => void;
  onStatus: () => void;
}) {
  const { ink } = useAccentColours();
  const today = useToday();
  const { group, items, members, userId, checkins } = look;
  const money = useStored(coupleSpace);
  const shopping = useStored(shoppingGroup);
  const reunions = items.flatMap((item) => {
    const status = item.type === 'reunion' ? reunionStatus(item) : null;
    return status && !status.isOver ? [{ item, status }] : [];
  });
  const gate = questionGate(checkins, userId, today);
  const status = statusNow(members.find(({ user_id }) => user_id === userId));
  const shared = CONSENT_KEYS.filter((key) => consent[key]).length;
  const note = (words: string) => (
    <Words as="h4" color={ink}>
      {words}
    </Words>
  );
  return (
    <>
      <Heading>{t('community.near.title')}</Heading>
      <Panel plain>
        {reunions.length ? (
          reunions.map(({ item, status: { dateISO, place, daysLeft, arrived } }) => (
            <Thing
              key={item.id}
              icon="heart-circle-outline"
              title={itemTitle(item)}
              note={facts(capitalise(longDate(new Date(dateISO))), place)}
              trailing={
                <Words as="h4">
                  {arrived ? t('community.reunion.now') : t('community.reunion.days', { count: daysLeft })}
                </Words>
              }
              onPress={() => navigate('CommunityItem', { groupId: item.group_id, itemId: item.id })}
            />
          ))
        ) : (
          <Thing
            icon="heart-circle-outline"
            title={t('community.reunion.itemTitle')}
            note={t('community.reunion.none')}
            onPress={() => onOpen('reunion')}
          />
        )}
        {group && (money ? money.groupId === group.id : madeFor(group) === 'ours') && (
          <Thing
            icon="wallet-outline"
            title={t('couple.title')}
            onPress={() => navigate('CoupleFinance', money ? undefined : { code: group.join_code })}
          />
        )}
        {group && (shopping === group.id || madeFor(group) === 'shopping') && (
          <Thing
            icon="cart-outline"
            title={t('community.shopping.name')}
            onPress={() => void shoppingGroup.set(group.id).then(() => navigate('SharedShopping'))}
          />
        )}
        <Thing
          icon="help-circle-outline"
          title={t('community.today.title')}
          note={pickText(questionOf(today))}
          trailing={
            gate.iAnswered || gate.partnerAnsweredCount
              ? note(
                  t('community.today.count', {
                    count: gate.partnerAnsweredCount + Number(gate.iAnswered),
                  }),
                )
              : undefined
          }
          onPress={() => onOpen('today')}
        />
        <Thing icon="chatbubbles-outline" title={t('community.deck.title')} onPress={() => onOpen('deck')} />
        <Thing
          icon="happy-outline"
          title={t('community.status.title')}
          trailing={status ? note(`${STATUS_SIGNS[status]}  ${t(`community.status.${status}`)}`) : undefined}
          onPress={onStatus}
        />
        <Thing
          icon="eye-outline"
          title={t('community.consent.title')}
          trailing={note(t('community.left.of', { done: shared, total: CONSENT_KEYS.length }))}
          onPress={() => onOpen('consent')}
        />
      </Panel>
    </>
  );
}

/** A summary of the week in one sentence, which can be shared outside the group. */
export function Week({ look, streak }: { look: GroupLook; streak: number }) {
  const { group, days, cheers, members } = look;
  const week = weeklyDigest(group, days, {
    lang: isEN() ? 'en' : 'es',
    cheers,
    memberIds: idsOf(members),
    streak,
  });
  if (!week) return null;
  return (
    <>
      <Heading
        right={t('community.week.share')}
        onPress={() => void shareText(week.shareText).catch(() => null)}
      >
        {t('community.week.title')}
      </Heading>
      <InColumn>
        <Words>{week.highlight}</Words>
        <Words tone="secondary">{facts(...week.achievements.map(({ text }) => text))}</Words>
      </InColumn>
    </>
  );
}

/** Plans that members have shared with the group. */
export function SharedPlans({ look, nameOf }: { look: GroupLook; nameOf: (id: string) => string }) {
  const { plans, userId, reload } = look;
  const [open, setOpen] = useState<CommunitySharedPlan | null>(null);
  const shown = useKept(open);
  if (!plans.length && !shown) return null;
  const remove = async (id: string) => {
    const answer = await deleteSharedPlan(id);
    if (!answer.ok) return showToast({ message: problemText(answer.error), tone: 'error' });
    setOpen(null);
    await reload();
  };
  return (
    <>
      {plans.length > 0 && (
        <>
          <Heading>{t('community.plans.title')}</Heading>
          <Panel plain>
            {plans.map((plan) => (
              <Thing
                key={plan.id}
                icon="albums-outline"
                title={plan.title}
                note={
                  plan.created_by === userId
                    ? t('community.plans.own')
                    : t('community.plans.from', { name: nameOf(plan.created_by) })
                }
                onPress={() => setOpen(plan)}
              />
            ))}
          </Panel>
        </>
      )}
      <BottomSheet
        visible={open !== null}
        onClose={() => setOpen(null)}
        title={shown?.title ?? ''}
        snapPoints={[700]}
      >
        {shown && <PlanContent {...shown} />}
        {shown && shown.created_by === userId && (
          <PrimaryButton
            variant="ghost"
            title={t('community.plans.remove')}
            onPress={() => void remove(shown.id)}
          />
        )}
      </BottomSheet>
    </>
  );
}

/** Asks before leaving the group. The user's shared progress is deleted, common activities stay. */
export async function askToLeave({ group }: GroupLook): Promise<void> {
  if (!group) return;
  const isSure = await chooseOption({
    title: t('community.leave.title', { name: groupTitle(group) }),
    message: t(group.kind === 'pair' ? 'community.leave.pair' : 'community.leave.body'),
    icon: 'exit-outline',
    options: [{ value: true, label: t('community.leave.do'), tone: 'destructive' }],
  });
  if (!isSure) return;
  const answer = await leaveGroup(group.id);
  if (!answer.ok) return showToast({ message: problemText(answer.error), tone: 'error' });
  // The group's meetings aren't announced any more.
  void refreshGroups()
    .then(() => reminders.arm())
    .catch(noteFailure);
  leave('CommunityGroup');
}
