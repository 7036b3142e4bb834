import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { dayKey } from '#/core/days';
import { cut, facts, typedSince } from '#/core/text';
import { t } from '#/i18n/t';
import {
  type FeedMoment,
  MOMENT_LENGTH,
  momentsFeed,
  myReactionFor,
  REACTION_EMOJIS,
} from '#/rules/community/moments';
import { groupStreak } from '#/rules/community/pulse';
import { createSendingId } from '#/services/community/call';
import type { GroupPart } from '#/services/community/live';
import { postMoment } from '#/services/community/moments';
import { primaryGroup } from '#/services/community/primary';
import { problemText } from '#/services/community/problem';
import { navigate } from '#/services/navigation';
import { showToast } from '#/services/toast';
import { noteInGroup } from '#/state/actions/groups';
import { useAppNow } from '#/state/app';
import { useStored } from '#/storage/stored';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PillButton } from '#/ui/buttons/PillButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { useLine } from '#/ui/forms/useLine';
import { useOnce } from '#/ui/secondTap';
import { Composer } from '#/ui/talk/Composer';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { type GroupLook, useGroup } from '#/ui/useGroup';
import { WidgetShell } from '#/ui/widgets/WidgetShell';
import { momentTime, react } from './group/Moments';
import { idsOf, namesOf } from './names';
import { groupTitle } from './titles';

const COLOR = '#0E9F6E';
const PARTS: readonly GroupPart[] = ['group', 'members', 'items', 'entries', 'days'];
const MOST = 8;

function Moment({ moment, look, name }: { moment: FeedMoment; look: GroupLook; name: string }) {
  const { border } = useColors();
  const { accent } = useAccentColours();
  const mine = myReactionFor(moment, look.userId);
  return (
    <View style={styles.moment}>
      <Words allowFontScaling={false} style={styles.emoji}>
        {moment.emoji}
      </Words>
      <View style={styles.grow}>
        <Words as="bodySmall" tone="secondary">
          {facts(name, moment.dateKey === dayKey() ? t('common.today').toLowerCase() : momentTime(moment))}
        </Words>
        <Words lines={2}>{moment.text}</Words>
        {moment.userId !== look.userId && (
          <View style={styles.reactions}>
            {REACTION_EMOJIS.slice(0, 3).map((emoji) => (
              <ScalePressable
                key={emoji}
                accessibilityLabel={emoji}
                aria-selected={emoji === mine}
                hitSlop={6}
                onPress={() => void react(look, moment.id, emoji)}
                style={[styles.reaction, { borderColor: emoji === mine ? accent : border }]}
              >
                <Words allowFontScaling={false}>{emoji}</Words>
              </ScalePressable>
            ))}
          </View>
        )}
      </View>
    </View>
  );
}

/** The latest messages of the group, and a field for a new one. */
function Expanded({ look, moments }: { look: GroupLook; moments: readonly FeedMoment[] }) {
  const [text, setText] = useLine(`moment ${look.group?.id} home`);
  const sending = useRef(createSendingId('moment')).current;
  const { once, busy } = useOnce();
  const app = useAppNow();
  const nameOf = namesOf(look.members, look.userId);
  const share = () =>
    once(async () => {
      const groupId = look.group?.id ?? '';
      const id = await sending.of([groupId, text]);
      const answer = await postMoment(groupId, { text, id });
      if (!answer.ok)
        return showToast({
          title: t('community.error.title'),
          message: problemText(answer.error),
          tone: 'error',
        });
      noteInGroup(app, 'moment', id);
      sending.done();
      setText((now) => typedSince(text, now));
      await look.reload();
    });
  return (
    <View style={styles.expanded}>
      <Composer
        text={text}
        onText={(next) => setText(cut(next, MOMENT_LENGTH))}
        onSend={share}
        busy={busy}
        placeholder={t('community.moments.placeholder')}
      />
      {moments.length ? (
        moments.map((moment) => (
          <Moment key={moment.id} moment={moment} look={look} name={nameOf(moment.userId)} />
        ))
      ) : (
        <Words tone="secondary">{t('community.moments.empty')}</Words>
      )}
      <PillButton
        title={t('community.widget.open')}
        onPress={() =>
          look.group && navigate('CommunityGroup', { groupId: look.group.id, group: look.group })
        }
      />
    </View>
  );
}

/** The group that the user opened last, as a widget on the home. */
export function CommunityWidget() {
  const primary = useStored(primaryGroup);
  const look = useGroup(primary?.groupId, PARTS);
  const { members, days, userId, isFresh } = look;
  // If the user has left the group or was removed, the widget offers to join another one.
  const isGone = isFresh && primary !== null && !members.some(({ user_id }) => user_id === userId);
  useEffect(() => {
    if (isGone) void primaryGroup.set(null);
  }, [isGone]);

  if (!primary || isGone) {
    return (
      <WidgetShell
        iconName="people"
        color={COLOR}
        title={t('community.title')}
        subtitle={t('community.live.alone')}
        renderExpanded={
          <View style={styles.expanded}>
            <Words>{t('community.widget.none')}</Words>
            <PillButton title={t('community.share.toCommunity')} onPress={() => navigate('Community')} />
          </View>
        }
      >
        <Words as="bodySmall" tone="secondary" lines={2}>
          {t('community.live.aloneText')}
        </Words>
      </WidgetShell>
    );
  }
  const moments = momentsFeed(look.items, look.entries, members, { limit: MOST });
  const today = moments.filter(({ dateKey }) => dateKey === dayKey()).length;
  const streak = groupStreak(primary.kind, days, idsOf(members));
  const [newest] = moments;
  return (
    <WidgetShell
      iconName="people"
      color={COLOR}
      title={primary.name ? groupTitle(primary) : t('community.title')}
      subtitle={t('community.live.title')}
      renderExpanded={<Expanded look={look} moments={moments} />}
    >
      <Words as="bodySmall" tone="secondary" lines={2}>
        {look.isLoading
          ? t('community.live.loading')
          : `🔥 ${streak} · ${t('community.widget.today', { count: today })}`}
      </Words>
      {newest && <Words lines={1}>{`${newest.emoji} ${newest.text}`}</Words>}
    </WidgetShell>
  );
}

const styles = StyleSheet.create({
  expanded: { gap: spacing.md },
  moment: { flexDirection: 'row', gap: spacing.md },
  emoji: { fontSize: 20, lineHeight: 28, width: 26 },
  grow: { flex: 1 },
  reactions: { flexDirection: 'row', gap: spacing.sm, marginTop: 4 },
  reaction: {
    height: 32,
    minWidth: 44,
    borderRadius: 16,
    borderWidth: 1.5,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
