import { useEffect, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Path, Stop } from 'react-native-svg';
import { addDays } from '#/core/days';
import { t } from '#/i18n/t';
import { groupStreak } from '#/rules/community/pulse';
import type { CommunityGroup } from '#/rules/community/record';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { FILL } from '#/ui/screen/layout';
import { useScene } from '#/ui/screen/scene';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useGroup } from '#/ui/useGroup';
import { useToday } from '#/ui/useToday';
import { groupTitle } from '../titles';
import { Fire, type Guest, NewFire, SEATS } from './Fire';

const TREES = [
  [30, 240, 1],
  [48, 248, 0.75],
  [392, 60, 0.9],
  [374, 70, 0.65],
  [226, 88, 0.6],
  [392, 306, 0.8],
  [214, 300, 0.8],
  [232, 308, 0.6],
] as const;
const TREE = 'M0 -34L10 -16H6L14 -2H2.5V6H-2.5V-2H-14L-6 -16H-10Z';

/** The position of a fire: two per row, alternately at the left and right. */
const placeOf = (at: number) => ({
  x: at % 2 ? 290 : 116,
  y: (at % 2 ? 204 : 126) + 226 * Math.floor(at / 2),
});

/** The height of the sky above a fire. */
const ABOVE = 101;

const PARTS = ['members', 'days'] as const;

/** The size of a fire grows up to a streak of this many days. */
const HIGHEST = 10;

/** Who of a group was active today, and the size of its fire. Null if nobody was active for two days. */
function useFire({ id, kind, created_at }: CommunityGroup) {
  const { members, days, userId } = useGroup(id, PARTS);
  const today = useToday();
  return useMemo(() => {
    const since = addDays(today, -1);
    const here = new Set(days.filter(({ date_key }) => date_key === today).map(({ user_id }) => user_id));
    const guests = members.map(
      ({ user_id }): Guest => (user_id === userId ? 'me' : here.has(user_id) ? 'here' : 'away'),
    );
    const isLit = days.some(({ date_key }) => date_key >= since) || created_at.slice(0, 10) >= since;
    const streak = groupStreak(
      kind,
      days,
      members.map(({ user_id }) => user_id),
      today,
    );
    return { guests, height: isLit ? 1 + Math.min(streak, HIGHEST) / (4 * HIGHEST) : null };
  }, [members, days, userId, today, kind, created_at]);
}

function Place({
  group,
  at,
  onOpen,
  onLit,
}: {
  group: CommunityGroup;
  at: number;
  onOpen: (group: CommunityGroup) => void;
  onLit: (id: string, isLit: boolean) => void;
}) {
  const { box, scale } = useScene();
  const { x, y } = placeOf(at);
  const { guests, height } = useFire(group);
  const isLit = height !== null;
  useEffect(() => onLit(group.id, isLit), [group.id, isLit, onLit]);
  const name = groupTitle(group);
  const more = guests.length - SEATS;
  return (
    <ScalePressable
      accessibilityLabel={`${name}, ${t('community.code')}: ${group.join_code}`}
      onPress={() => onOpen(group)}
      haptic={10}
      style={[box(x, y - ABOVE, 170), styles.place]}
    >
      <View style={[styles.fire, { height: (ABOVE + 34) * scale }]}>
        <Fire name={group.id} guests={guests.slice(0, SEATS)} height={height} scale={scale * 1.1} />
      </View>
      <Words as="h4" center lines={1}>
        {more > 0 ? `${name} · +${more}` : name}
      </Words>
      <Words as="caption" center style={styles.code}>
        {group.join_code}
      </Words>
    </ScalePressable>
  );
}

/** The user's groups as campfires in a valley, and a place for a new one. */
export function Camp({
  groups,
  onOpen,
  onNew,
  onLit,
}: {
  groups: readonly CommunityGroup[];
  onOpen: (group: CommunityGroup) => void;
  onNew: () => void;
  onLit: (id: string, isLit: boolean) => void;
}) {
  const { box, scale, width } = useScene();
  const { hill } = useAccentColours();
  const { isDark } = useColors();
  const isFirst = groups.length === 0;
  const last = placeOf(Math.max(0, groups.length - 1));
  // At the right it is beside the last fire, at the left below it.
  const next = placeOf(groups.length);
  const free = isFirst ? { x: 206, y: 150 } : groups.length % 2 ? { x: 314, y: last.y + 4 } : next;
  const height = (isFirst ? 250 : Math.max(free.y, last.y) + 98) * scale;
  const drawn = (height / scale) | 0;
  return (
    <View style={{ height, marginBottom: -1 }}>
      <Svg
        width={width}
        height={height}
        viewBox={`0 0 412 ${drawn}`}
        preserveAspectRatio="none"
        style={FILL}
        aria-hidden
      >
        <Defs>
          <LinearGradient id="fold" x1="0" y1="0" x2="0" y2="1">
            <Stop offset="0" stopColor="#0A2E2E" stopOpacity={0.22} />
            <Stop offset="1" stopColor="#0A2E2E" stopOpacity={0} />
          </LinearGradient>
        </Defs>
        <Path d={`M0 46C88 26 152 74 250 58S362 24 412 32V${drawn}H0Z`} fill={hill} />
        {drawn > 300 && <Path d={`M0 256C120 224 230 286 412 220V${drawn}H0Z`} fill="url(#fold)" />}
        {TREES.filter(([, y]) => y < drawn - 40).map(([x, y, size]) => (
          <Path
            key={`${x} ${y}`}
            transform={`translate(${x} ${y}) scale(${size})`}
            d={TREE}
            fill="#0B4744"
            opacity={isDark ? 0.75 : 0.6}
          />
        ))}
      </Svg>
      {groups.map((group, at) => (
        <Place key={group.id} group={group} at={at} onOpen={onOpen} onLit={onLit} />
      ))}
      <ScalePressable
        onPress={onNew}
        haptic={10}
        style={[box(free.x, free.y - (isFirst ? 50 : 26), 170), styles.place]}
      >
        <NewFire scale={scale * (isFirst ? 1.5 : 1)} />
        <Words as="h4" center>
          {t(isFirst ? 'community.camp.first' : 'community.camp.another')}
        </Words>
      </ScalePressable>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { alignItems: 'center', minHeight: 110 },
  fire: { alignItems: 'center', justifyContent: 'flex-start', pointerEvents: 'none' },
  code: { letterSpacing: 1.6 },
});
