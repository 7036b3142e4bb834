import { useEffect, useRef } from 'react';
import { t } from '#/i18n/t';
import { ownCurrency } from '#/rules/money/currency';
import type { Trip } from '#/rules/travel/record';
import { fundOf, isShared } from '#/rules/travel/share';
import { createSendingId } from '#/services/community/call';
import { createItem } from '#/services/community/items';
import { knownGroups, refreshGroups } from '#/services/community/myGroups';
import { routeVisible } from '#/services/modules';
import { navigate } from '#/services/navigation';
import { chooseOption } from '#/services/optionSheet';
import { showToast } from '#/services/toast';
import { changeTrip } from '#/state/actions/travel';
import { useApp, useAppNow } from '#/state/app';
import { useStored } from '#/storage/stored';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { useNewest } from '#/ui/useNewest';

const MOST_SPACES = 3;

/** A shared fund for the trip, into which a couple pays and from which expenses are settled. */
export function Fund({ trip }: { trip: Trip }) {
  const app = useAppNow();
  const { budget } = useApp();
  const groups = useStored(knownGroups);
  const sending = useRef(createSendingId()).current;
  const { ask, busy } = useNewest();
  // The fund of a group that the user has left can't be opened any more. It is there again if they come back.
  const isLost = groups !== null && !groups.some(({ id }) => id === trip.communityGroupId);
  const hasFund = isShared(trip) && !isLost;
  const isOffered = routeVisible('CommunityItem');
  useEffect(() => {
    if (isOffered && !hasFund) void refreshGroups();
  }, [isOffered, hasFund]);
  if (!isOffered) return null;

  const { communityGroupId: groupId, communityItemId: itemId } = trip;
  if (hasFund && groupId && itemId) {
    return (
      <Panel>
        <Thing
          icon="heart-outline"
          title={t('travel.fund.sharedTitle')}
          note={t('travel.fund.sharedBody')}
          onPress={() => navigate('CommunityItem', { groupId, itemId })}
        />
      </Panel>
    );
  }
  const spaces = (groups ?? []).filter(({ kind }) => kind === 'pair').slice(0, MOST_SPACES);
  if (!spaces.length) {
    return (
      <Panel>
        <Thing
          icon="people-outline"
          title={t('travel.fund.nobodyTitle')}
          note={t(groups?.length ? 'travel.fund.groupBody' : 'travel.fund.nobodyBody')}
          onPress={() => navigate('Community')}
        />
      </Panel>
    );
  }
  const share = async () => {
    const [only] = spaces;
    const space =
      spaces.length === 1
        ? only!.id
        : await chooseOption({
            title: t('travel.fund.with'),
            message: t('travel.fund.withBody'),
            icon: 'share-social',
            options: spaces.map(({ id, name }) => ({
              label: name || t('travel.fund.ourSpace'),
              icon: 'people',
              value: id,
            })),
          });
    if (!space) return;
    const fund = { type: 'trip', ...fundOf(trip, ownCurrency(budget)) } as const;
    const answer = await createItem(space, { ...fund, id: await sending.of([space, fund]) });
    if (!answer.ok) {
      showToast({ tone: 'error', title: t('travel.fund.failed'), message: t('travel.fund.failedBody') });
      return;
    }
    sending.done();
    const place = { groupId: space, itemId: answer.item.id };
    changeTrip(app, trip.id, {
      communityGroupId: place.groupId,
      communityItemId: place.itemId,
    });
    navigate('CommunityItem', place);
  };
  return (
    <Panel>
      <Thing
        icon="people-outline"
        title={t('travel.fund.title')}
        note={busy ? t('travel.fund.checking') : t('travel.fund.body')}
        onPress={busy ? undefined : () => void ask(share)}
      />
    </Panel>
  );
}
