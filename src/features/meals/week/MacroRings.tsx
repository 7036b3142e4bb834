import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { clamp, round } from '#/core/read';
import { figure, percentText } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { useAccentColours } from '#/ui/accent';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { Ring } from '#/ui/charts/Progress';
import { useIsTextLarge } from '#/ui/text/textGrowth';
import { Words } from '#/ui/text/Words';

export type MacroRingItem = {
  key: string;
  label: string;
  value: number;
  /** 0 if there is no goal; then the ring is drawn full. */
  goal: number;
  unit?: string;
  color?: string;
};

const LEAST = 48;
const MOST = 72;
const GAP = 6;

function One({ item, size, onPress }: { item: MacroRingItem; size: number; onPress?: () => void }) {
  const { key, label, value, goal, unit = '', color } = item;
  const { ink } = useAccentColours(color);
  const isLarge = useIsTextLarge();
  const share = goal > 0 ? Math.min(1, value / goal) : 1;
  const written = [figure(value, 0), unit].join(' ').trim();
  const of =
    goal > 0 ? t('meals.macros.of', { goal: `${figure(goal, 0)}${unit === 'g' ? ' g' : ''}` }) : unit;
  const spoken = `${label}: ${written}${goal > 0 ? ` ${of}, ${percentText(round(share * 100))}` : ''}`;
  return (
    <Tappable
      accessible
      accessibilityLabel={spoken}
      aria-label={spoken}
      onPress={onPress}
      style={[styles.one, isLarge && styles.half]}
    >
      <Ring size={size} thickness={Math.round(size / 10)} share={share} color={color}>
        <Words as="numeric" maxFontSizeMultiplier={1.1} color={key === 'kcal' || goal > 0 ? undefined : ink}>
          {figure(value, 0)}
        </Words>
      </Ring>
      <View style={styles.names}>
        <Words as="caption" lines={1} color={ink}>
          {label}
        </Words>
        <Words as="caption" tone="secondary" lines={1}>
          {of}
        </Words>
      </View>
    </Tappable>
  );
}

/** A ring for each value of the day. Those without value and goal are left out. */
export function MacroRings({
  items,
  onPressItem,
}: {
  items: readonly MacroRingItem[];
  onPressItem?: (key: string) => void;
}) {
  const isLarge = useIsTextLarge();
  const [room, setRoom] = useState(0);
  const shown = items.filter(({ value, goal }) => value > 0 || goal > 0);
  if (!shown.length) return null;
  const fitting = Math.floor((room - GAP * (shown.length - 1)) / shown.length);
  const size = room ? clamp(fitting, LEAST, MOST) : MOST;
  return (
    <View
      style={[styles.row, isLarge && styles.wrapping]}
      onLayout={({ nativeEvent }) => setRoom((last) => nativeEvent.layout.width || last)}
    >
      {shown.map((item) => (
        <One key={item.key} item={item} size={size} onPress={onPressItem && (() => onPressItem(item.key))} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: GAP },
  wrapping: { flexWrap: 'wrap', rowGap: 16 },
  one: { flex: 1, alignItems: 'center', gap: 6 },
  half: { flexBasis: '45%' },
  names: { alignItems: 'center' },
});
