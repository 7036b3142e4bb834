import { View } from 'react-native';
import { capitalise, facts } from '#/core/text';
import type { ScreenProps } from '#/data/routes';
import { t } from '#/i18n/t';
import { longDate } from '#/i18n/time';
import type { CommunityItem } from '#/rules/community/record';
import { fastCircleStatus, fastingNow, reunionStatus, touchMeaning } from '#/rules/community/together';
import { changeItem, deleteItem } from '#/services/community/items';
import { problemText } from '#/services/community/problem';
import { leave, navigate } from '#/services/navigation';
import { chooseOption } from '#/services/optionSheet';
import { showToast } from '#/services/toast';
import { forgetFund } from '#/state/actions/travel';
import { type AppState, useAppNow } from '#/state/app';
import { offerUndo } from '#/state/undo';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { Screen } from '#/ui/screen/Screen';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Skeleton } from '#/ui/surfaces/Skeleton';
import { Thing } from '#/ui/surfaces/Thing';
import { BigNumber } from '#/ui/text/BigNumber';
import { Words } from '#/ui/text/Words';
import { groupTitle, itemTitle } from '../titles';
import { CREW } from './Boat';
import { Challenge } from './Challenge';
import { Goal } from './Goal';
import { Party } from './Party';
import { Plan } from './Plan';
import { Trip } from './Trip';
import { type ItemLook, useItem } from './useItem';

const KINDS = {
  goal: 'goal',
  plan: 'plan',
  trip: 'trip',
  party: 'party',
  challenge: 'challenge',
  reminder: 'reminder',
  fast_circle: 'fast_circle',
  reunion: 'reunion',
} as const;

/** How much lower the hill begins, to leave room for the drawing of this type. */
function roomFor({ item, memberIds }: ItemLook) {
  if (item.type === 'goal') return { lower: 280, sun: { x: 70, y: 150, r: 16 } };
  if (item.type !== 'challenge') return {};
  // The drawing of a large group is higher, so the sun sets behind the hill.
  const isLarge = memberIds.length > CREW;
  return { lower: isLarge ? 56 : 96, sun: { x: 330, y: isLarge ? 111 : 126, r: 16 } };
}

function Reunion({ look: { item } }: { look: ItemLook }) {
  const status = reunionStatus(item);
  if (!status) return null;
  const when = new Date(status.dateISO);
  return (
    <Hill>
      {status.isOver ? null : status.arrived ? (
        <Words as="displayMedium">{t('community.reunion.now')}</Words>
      ) : (
        <BigNumber unit={t('community.reunion.unit', { count: status.daysLeft })}>
          {status.daysLeft}
        </BigNumber>
      )}
      <Words as={status.isOver ? 'displayMedium' : 'bodyLarge'} color="#FFFFFF">
        {facts(capitalise(longDate(when)), status.place)}
      </Words>
    </Hill>
  );
}

function Circle({ look: { item, entries, memberIds } }: { look: ItemLook }) {
  const status = fastCircleStatus(item, entries, memberIds);
  const fasting = fastingNow(status);
  return (
    <Hill>
      <Words as="displayMedium">{t('community.fastCircle.cardTitle')}</Words>
      <Words>
        {fasting
          ? t('community.fastCircle.cardNow', { count: fasting, pct: status.avgPct })
          : t('community.fastCircle.cardDesc')}
      </Words>
      <View style={{ flexDirection: 'row' }}>
        <PrimaryButton
          tone="white"
          leadingIcon="planet-outline"
          title={t('community.fastCircle.open')}
          onPress={() => navigate('FastCircle', { groupId: item.group_id, itemId: item.id })}
        />
      </View>
    </Hill>
  );
}

function TouchCodes({ look: { item } }: { look: ItemLook }) {
  return (
    <Panel plain>
      {Object.keys(item.payload).map((code) => (
        <Thing key={code} icon="hand-left-outline" title={code} note={touchMeaning(item, code)} />
      ))}
    </Panel>
  );
}

const CARDS: Partial<Record<CommunityItem['type'], (props: { look: ItemLook }) => React.ReactNode>> = {
  goal: Goal,
  plan: Plan,
  trip: Trip,
  party: Party,
  challenge: Challenge,
  fast_circle: Circle,
  reunion: Reunion,
  touch_codes: TouchCodes,
};

/** Every member can archive an item; only its creator can delete it. */
async function manage(app: AppState, { item, userId, change, reload }: ItemLook): Promise<void> {
  const choice = await chooseOption<'archive' | 'delete'>({
    title: itemTitle(item),
    message: t('community.items.archiveBody'),
    options: [
      { value: 'archive', label: t('community.items.archive'), icon: 'archive-outline', tone: 'primary' },
      ...(item.created_by === userId
        ? [
            {
              value: 'delete' as const,
              label: t('community.items.delete'),
              icon: 'trash-outline',
              tone: 'destructive' as const,
            },
          ]
        : []),
    ],
  });
  if (choice === 'archive' && (await change({ status: 'archived' }))) {
    leave('CommunityItem');
    offerUndo(t('community.items.archived', { title: itemTitle(item) }), async () => {
      const answer = await changeItem({ ...item, status: 'archived' }, { status: item.status });
      if (!answer.ok) showToast({ message: problemText(answer.error), tone: 'error' });
      await reload();
    });
  }
  if (choice !== 'delete') return;
  const isSure = await chooseOption({
    title: t('community.items.deleteTitle'),
    message: t('community.items.deleteBody'),
    icon: 'trash-outline',
    options: [{ value: true, label: t('community.items.delete'), tone: 'destructive' }],
  });
  if (!isSure) return;
  const answer = await deleteItem(item.id);
  if (!answer.ok) return showToast({ message: problemText(answer.error), tone: 'error' });
  forgetFund(app, item.id);
  leave('CommunityItem');
  await reload();
}

/** A shared activity of a group. */
export function ItemScreen({ route }: ScreenProps<'CommunityItem'>) {
  const app = useAppNow();
  const { groupId, itemId } = route?.params ?? {};
  const { look, shown } = useItem(groupId, itemId);
  if (!shown) {
    // What was known before may lack an activity that was just made.
    const isAsking = look.isLoading || (itemId && groupId && !look.isFresh && !look.problem);
    return (
      <Screen title={t('community.title')}>
        {isAsking ? (
          <Skeleton height={240} />
        ) : (
          <EmptyState
            icon="people-outline"
            title={t('community.items.missing')}
            description={t(look.problem ? 'community.problem.offline' : 'community.items.missingWhy')}
          />
        )}
      </Screen>
    );
  }
  const { item, group } = shown;
  const Card = CARDS[item.type];
  const kind = Object.hasOwn(KINDS, item.type) ? KINDS[item.type as keyof typeof KINDS] : 'plan';
  return (
    <Screen
      title={itemTitle(item)}
      subtitle={t('community.items.ofGroup', {
        kind: t(`community.items.${kind}`),
        group: groupTitle(group),
      })}
      {...roomFor(shown)}
      right={
        <RoundButton
          icon="ellipsis-horizontal"
          label={t('community.items.more')}
          onPress={() => void manage(app, shown)}
        />
      }
    >
      {Card && <Card look={shown} />}
      {shown.problem && (
        <Words as="bodySmall" tone="secondary" center>
          {t('community.lastSeen')}
        </Words>
      )}
    </Screen>
  );
}
