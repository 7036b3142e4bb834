import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import type { CommunityItem, ItemType } from '#/rules/community/record';
import {
  challengeStatus,
  fastCircleStatus,
  fastingNow,
  goalProgress,
  partyRsvp,
  planMerge,
  potSplit,
} from '#/rules/community/together';
import { navigate } from '#/services/navigation';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PillButton } from '#/ui/buttons/PillButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Bar } from '#/ui/charts/Progress';
import { Dashed, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Icon, type IconName } from '#/ui/text/Icon';
import { Strong, Words } from '#/ui/text/Words';
import type { GroupLook } from '#/ui/useGroup';
import { currencyOf, moneyOf } from '../money';
import { idsOf, ofMembers } from '../names';
import { itemTitle } from '../titles';

export const ITEM_ICONS: Partial<Record<ItemType, IconName>> = {
  goal: 'flag-outline',
  plan: 'list-outline',
  trip: 'airplane-outline',
  party: 'wine-outline',
  challenge: 'trophy-outline',
  reminder: 'notifications-outline',
  fast_circle: 'moon-outline',
  reunion: 'heart-circle-outline',
  touch_codes: 'hand-left-outline',
};

/** Types of items that are shown elsewhere on the screen. */
const ELSEWHERE: readonly ItemType[] = ['feed', 'reunion', 'touch_codes'];

type Standing = { share?: number; before?: string; figure?: string };

/** The group's progress with an item, as text and as a bar. */
function standingOf(item: CommunityItem, look: GroupLook): Standing {
  const entries = look.entries.filter(({ item_id }) => item_id === item.id);
  const members = idsOf(look.members);
  const left = (count: number) => t('community.left.before', { count });
  switch (item.type) {
    case 'goal': {
      const { target, total, pct, done, byUser } = goalProgress(item, entries, members);
      const rest = Math.max(0, target - total);
      if (rest) return { share: pct / 100, before: left(rest), figure: moneyOf(rest, currencyOf(item)) };
      // The whole amount is there, but somebody hasn't given anything yet.
      const givers = members.filter((id) => (byUser[id] ?? 0) > 0).length;
      return {
        share: 1,
        figure: done
          ? t('community.left.done')
          : t('community.left.of', { done: givers, total: members.length }),
      };
    }
    case 'trip': {
      const { target, pot, pctFunded } = potSplit(item, entries, members);
      const rest = Math.max(0, target - pot);
      return rest
        ? { share: pctFunded / 100, before: left(rest), figure: moneyOf(rest, currencyOf(item)) }
        : { share: 1, figure: t('community.left.done') };
    }
    case 'plan': {
      const { total, done, pct } = planMerge(item, entries);
      return total
        ? { share: pct / 100, figure: t('community.left.of', { done, total }) }
        : { figure: t('community.left.empty') };
    }
    case 'challenge': {
      const { teamTarget, teamTotal, teamPct } = challengeStatus(item, entries, members);
      const rest = teamTarget - teamTotal;
      return rest
        ? { share: teamPct / 100, before: left(rest), figure: t('community.left.days', { count: rest }) }
        : { share: 1, figure: t('community.left.done') };
    }
    case 'fast_circle': {
      const fasting = fastingNow(fastCircleStatus(item, entries, members));
      return { figure: fasting ? t('community.left.fasting', { count: fasting }) : '' };
    }
    case 'party': {
      const { myAnswer, counts } = partyRsvp(item, ofMembers(entries, members), look.userId);
      return { figure: myAnswer ? t('community.left.going', { count: counts.yes }) : undefined };
    }
    default:
      return {};
  }
}

function Row({ item, look }: { item: CommunityItem; look: GroupLook }) {
  const { ink } = useAccentColours();
  const { share, before, figure } = standingOf(item, look);
  const open = () => navigate('CommunityItem', { groupId: item.group_id, itemId: item.id });
  const title = itemTitle(item);
  const icon = ITEM_ICONS[item.type] ?? 'ellipse-outline';
  if (item.type === 'party' && figure === undefined) {
    const ask = <PillButton filled title={t('community.party.ask')} onPress={open} />;
    return <Thing icon={icon} title={title} trailing={null} action={ask} onPress={open} />;
  }
  return (
    <ScalePressable onPress={open} scaleTo={0.98} style={[styles.row, share === undefined && styles.low]}>
      <Icon name={icon} size={20} color={ink} style={styles.icon} />
      <View style={styles.words}>
        <View style={styles.line}>
          <Words as="h4" style={styles.title}>
            {title}
          </Words>
          {figure ? (
            <Words as="bodySmall" tone="secondary">
              {before ? `${before} ` : ''}
              <Strong>{figure}</Strong>
            </Words>
          ) : null}
        </View>
        {share !== undefined && <Bar share={share} style={styles.bar} />}
      </View>
    </ScalePressable>
  );
}

/** The shared activities of the group, with their progress. */
export function Activities({ look, onAdd }: { look: GroupLook; onAdd: () => void }) {
  const items = look.items.filter(({ type }) => !ELSEWHERE.includes(type));
  return (
    <>
      <Heading right={t('common.add')} onPress={onAdd}>
        {t('community.inHand.title')}
      </Heading>
      {items.length ? (
        <Panel>
          {items.map((item) => (
            <Row key={item.id} item={item} look={look} />
          ))}
        </Panel>
      ) : (
        <Dashed onPress={onAdd}>
          <Words tone="secondary">{t('community.inHand.empty')}</Words>
        </Dashed>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: spacing.md,
    paddingHorizontal: spacing.cardPad,
    paddingVertical: spacing.md,
  },
  low: { alignItems: 'center' },
  icon: { width: 24, marginTop: 1 },
  words: { flex: 1 },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacing.sm },
  title: { flexShrink: 1 },
  bar: { marginTop: 8, marginBottom: 4 },
});
