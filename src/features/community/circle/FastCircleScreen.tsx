import { useIsFocused } from '@react-navigation/core';
import { LinearGradient } from 'expo-linear-gradient';
import { StatusBar } from 'expo-status-bar';
import { useEffect } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { HOUR } from '#/core/days';
import { noteFailure } from '#/core/failure';
import { own, round } from '#/core/read';
import { PROTOCOLS } from '#/data/fasting/protocols';
import type { ScreenProps } from '#/data/routes';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { fmtTime } from '#/i18n/time';
import { type FastingMember, fastCircleStatus } from '#/rules/community/together';
import { phaseAtHours } from '#/rules/fasting/phases';
import { circleFast, enterCircle, syncCircle } from '#/services/community/circle';
import { problemText } from '#/services/community/problem';
import { chooseOption } from '#/services/optionSheet';
import { showToast } from '#/services/toast';
import { endFast, mayStartFast, startFast } from '#/state/actions/fasting';
import { useApp, useAppNow, useLoaded } from '#/state/app';
import { useStored } from '#/storage/stored';
import { FOOT } from '#/theme/ground';
import { spacing } from '#/theme/tokens';
import { BackButton } from '#/ui/buttons/BackButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { FrameContext, useWindowFrame } from '#/ui/screen/frame';
import { Screen } from '#/ui/screen/Screen';
import { useOnce } from '#/ui/secondTap';
import { CelebrationOverlay } from '#/ui/sheets/CelebrationOverlay';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Edge } from '#/ui/surfaces/Hill';
import { HillContext } from '#/ui/surfaces/hillContext';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useNow } from '#/ui/useNow';
import { type ItemLook, useItem } from '../item/useItem';
import { useReached } from '../item/useReached';
import { initialOf } from '../Person';
import { groupTitle } from '../titles';
import { INK_SOFT, Night, type Satellite } from './Moon';

/** The colours of the phases, brighter for the dark sky. */
const ON_THE_SKY: Readonly<Record<string, string>> = {
  '#F59E0B': '#FBBF24',
  '#84CC16': '#B6E356',
  '#10B981': '#34D399',
  '#0EA5E9': '#5CC8FA',
  '#6366F1': '#93A5FD',
  '#7C3AED': '#A78BFA',
  '#8B5CF6': '#A78BFA',
};
const NOT_JOINED = '#8FA3C8';

const skyColour = (colour: string) => own(ON_THE_SKY, colour) ?? colour;

/** Changes the fasting plan of the circle for all members. */
async function choosePlan({ item, change }: ItemLook): Promise<void> {
  const chosen = await chooseOption({
    title: t('community.fastCircle.plan'),
    options: PROTOCOLS.filter(({ fastHours }) => fastHours !== null).map(({ id, fastHours }) => ({
      value: { protocol: id, hours: fastHours },
      label: `${id} · ${t('community.hours', { hours: fastHours })}`,
    })),
  });
  if (chosen) await change({ payload: { ...item.payload, ...chosen } });
}

/** The user's participation. If they are already fasting when they join, that fast is used; else one of `goalHours`. */
function useOwnFast(look: ItemLook, goalHours: number) {
  const app = useAppNow();
  const { fasting } = useApp();
  const inCircle = useStored(circleFast);
  const isIn = inCircle?.itemId === look.item.id && !inCircle.isOver;
  const isRead = useLoaded('fasting');
  // Sends the end of a fast that couldn't be sent before. While the log is being read, every fast looks ended.
  useEffect(() => {
    if (!isRead) return;
    void syncCircle(() => app.fasting)
      .then(look.reload)
      .catch(noteFailure);
  }, [look.reload, app, isRead]);
  const join = async () => {
    if (!fasting.startedAt) {
      if (!(await mayStartFast(app))) return;
      startFast(app, { goalHours });
    }
    const answer = await enterCircle(look.item, app.fasting);
    if (!answer.ok) showToast({ message: problemText(answer.error), tone: 'error' });
    await look.reload();
  };
  const end = async () => {
    const isSure = await chooseOption({
      title: t('community.fastCircle.endTitle'),
      message: t('community.fastCircle.endBody'),
      icon: 'restaurant-outline',
      options: [{ value: true, label: t('community.fastCircle.end'), tone: 'primary' }],
    });
    if (!isSure) return;
    endFast(app);
    await syncCircle(() => app.fasting);
    await look.reload();
  };
  return { isIn: isIn && Boolean(fasting.startedAt), isRead, join, end };
}

const hoursText = ({ hoursIn }: FastingMember) =>
  t('community.fastCircle.hoursShort', { hours: round(hoursIn, 1) });

function Members({ rows, look }: { rows: readonly FastingMember[]; look: ItemLook }) {
  const colors = useColors();
  return (
    <View style={styles.list}>
      {rows.map((member) => {
        const { userId, joined, pct, done } = member;
        const phase = phaseAtHours(member.hoursIn);
        const name = look.nameOf(userId);
        return (
          <View key={userId} accessible role="img" aria-label={`${name}: ${pct}%`} style={styles.row}>
            <View
              style={[
                styles.dot,
                joined
                  ? { backgroundColor: phase.color }
                  : {
                      backgroundColor: colors.surfaceMuted,
                      borderWidth: 1,
                      borderColor: colors.borderStrong,
                    },
              ]}
            />
            <Words as="h4" lines={1} style={styles.who}>
              {name}
            </Words>
            <Words tone="secondary" style={styles.grow}>
              {!joined
                ? t('community.fastCircle.notJoined')
                : done
                  ? t('community.fastCircle.done')
                  : pickText(phase.name)}
            </Words>
            {joined && <Words as="numeric">{t('community.percent', { pct })}</Words>}
          </View>
        );
      })}
    </View>
  );
}

function Circle({ look }: { look: ItemLook }) {
  const { item, entries, members, memberIds, userId, nameOf, group } = look;
  const { top, bottom } = useSafeAreaInsets();
  const { background } = useColors();
  const frame = useWindowFrame(false);
  const isFocused = useIsFocused();
  const now = useNow();
  const { once, busy } = useOnce();
  const status = fastCircleStatus(item, entries, memberIds, new Date(Math.max(now.getTime(), Date.now())));
  const { isIn, isRead, join, end } = useOwnFast(look, status.hours);
  const { isReached, close } = useReached(status.allDone && status.joinedCount > 1, look.isFresh);

  // The user is first, followed by the others in the order of their progress.
  const rows = [...status.perMember].sort(
    (a, b) => Number(b.userId === userId) - Number(a.userId === userId) || b.pct - a.pct,
  );
  const satellites = rows.map((member): Satellite => {
    const { userId: id, joined, done, pct } = member;
    return {
      id,
      name: nameOf(id),
      initial: initialOf(members.find(({ user_id }) => user_id === id)?.display_name ?? ''),
      told: !joined ? '—' : done ? t('community.fastCircle.full') : hoursText(member),
      color: joined ? skyColour(phaseAtHours(member.hoursIn).color) : NOT_JOINED,
      pct,
      isMe: id === userId,
      hasJoined: joined,
    };
  });
  const mine = rows.find((member) => member.userId === userId);
  const ends = mine?.startedAt ? new Date(Date.parse(mine.startedAt) + status.hours * HOUR) : null;
  const title = !mine?.joined
    ? t('community.fastCircle.youCould')
    : mine.done
      ? t('community.fastCircle.youDone')
      : t('community.fastCircle.youEnd', { time: fmtTime(ends) });
  const action = isIn ? end : join;
  const label = isIn
    ? 'community.fastCircle.end'
    : mine?.joined
      ? 'community.fastCircle.again'
      : 'community.fastCircle.join';

  return (
    <FrameContext.Provider value={frame}>
      {isFocused && <StatusBar style="light" />}
      <ScrollView style={{ backgroundColor: background }} showsVerticalScrollIndicator={false}>
        <LinearGradient colors={['#070D1D', '#12244A', '#25406B']} locations={[0, 0.6, 1]}>
          <HillContext.Provider value={true}>
            <View
              style={[
                styles.head,
                { paddingTop: Math.max(top, spacing.lg) + 6, paddingHorizontal: frame.gutter },
              ]}
            >
              <BackButton />
              <View style={styles.grow}>
                <Words as="h1" role="heading" aria-level={1} lines={2}>
                  {t('community.fastCircle.title')}
                </Words>
                <Words as="bodySmall" color={INK_SOFT}>
                  {t('community.fastCircle.subtitle', {
                    plan: status.protocol,
                    group: groupTitle(group),
                  })}
                </Words>
              </View>
              <RoundButton
                icon="options-outline"
                label={t('community.fastCircle.plan')}
                onPress={() => void choosePlan(look)}
              />
            </View>
            <Night satellites={satellites} share={status.avgPct / 100} />
            <View style={[styles.own, { paddingHorizontal: frame.gutter + spacing.cardPad }]}>
              <View style={styles.grow}>
                <Words as="h2">{title}</Words>
                <Words color={INK_SOFT}>
                  {t(status.allDone ? 'community.fastCircle.fullMoon' : 'community.fastCircle.toFullMoon')}
                </Words>
              </View>
              <PrimaryButton
                variant="secondary"
                title={t(label)}
                loading={busy}
                disabled={!isRead}
                onPress={() => once(action)}
              />
            </View>
          </HillContext.Provider>
          <View style={styles.foot}>
            <Edge path={FOOT} color={background} height={29} />
          </View>
        </LinearGradient>
        <View style={{ paddingHorizontal: frame.gutter, paddingBottom: bottom + spacing.xl }}>
          <Members rows={rows} look={look} />
          <Words as="bodySmall" tone="secondary" center style={styles.note}>
            {t('community.fastCircle.privacy')}
          </Words>
        </View>
      </ScrollView>
      <CelebrationOverlay
        visible={isReached}
        onClose={close}
        title={t('community.fastCircle.fullMoon')}
        value={status.hours}
        unit={t('community.fastCircle.hoursUnit')}
      />
    </FrameContext.Provider>
  );
}

/** A fast shared by several people, drawn as a moon with the members around it. */
export function FastCircleScreen({ route }: ScreenProps<'FastCircle'>) {
  const { groupId, itemId } = route?.params ?? {};
  const { look, shown } = useItem(groupId, itemId);
  if (shown) return <Circle look={shown} />;
  return (
    <Screen title={t('community.fastCircle.title')}>
      {!look.isLoading && (
        <EmptyState
          icon="moon-outline"
          title={t('community.items.missing')}
          description={t(look.problem ? 'community.problem.offline' : 'community.items.missingWhy')}
        />
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: 48 },
  grow: { flex: 1 },
  own: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, paddingBottom: spacing.xl },
  foot: { height: 29, marginBottom: -1 },
  list: { paddingHorizontal: spacing.cardPad },
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 48, gap: spacing.md },
  dot: { width: 12, height: 12, borderRadius: 6 },
  who: { width: 86 },
  note: { marginTop: spacing.lg },
});
