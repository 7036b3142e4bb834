import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { readClock } from '#/core/days';
import { capitalise } from '#/core/text';
import { fmtTime, uses24h } from '#/i18n/time';
import type { PlanStep } from '#/rules/freeday/plan';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { FIRST_STOP } from './Meadow';

const SWING = 12;
const DOT = 14;
const TOP = 14;
const LONGEST_TITLE = 44;

/** "Mañana tranquila: desayuna sin prisa." has a title and a note; most steps are one sentence and have no note. */
function parts(text: string): [title: string, note: string] {
  const cut = /^(.{6,44}?)(?:: |\. )(.+)$/s.exec(text);
  return cut && cut[1]!.length <= LONGEST_TITLE
    ? [cut[1]!, capitalise(cut[2]!)]
    : [text.replace(/\.$/, ''), ''];
}

const stopAt = (place: number) => FIRST_STOP + (place % 2 ? SWING : 0);

/** The steps of the day as stops along the path. */
export function WaySteps({ steps }: { steps: readonly PlanStep[] }) {
  return (
    <View>
      {steps.map((step, at) => (
        <Stop key={`${step.time}${step.text}`} step={step} place={at} isLast={at === steps.length - 1} />
      ))}
    </View>
  );
}

function Stop({ step, place, isLast }: { step: PlanStep; place: number; isLast: boolean }) {
  const { background } = useColors();
  const { accent, track, ink } = useAccentColours();
  const [height, setHeight] = useState(0);
  const [title, note] = parts(step.text);
  const [here, next] = [stopAt(place), stopAt(place + 1)];
  const time = readClock(step.time) === null ? step.time : fmtTime(step.time);
  return (
    <View style={styles.stop} onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}>
      {place === 0 ? <View style={[styles.arrival, { backgroundColor: track }]} /> : null}
      {!isLast && height > 0 ? (
        <Svg width={80} height={height + TOP} style={styles.way} aria-hidden>
          <Path
            d={`M${here} ${TOP}C${here} ${height / 2} ${next} ${height / 2} ${next} ${height + TOP}`}
            stroke={track}
            strokeWidth={13}
            fill="none"
          />
        </Svg>
      ) : null}
      <View
        style={[styles.dot, { left: here - DOT / 2 - 3, backgroundColor: accent, borderColor: background }]}
      />
      <Words as="numeric" color={ink} lines={1} style={[styles.time, { width: uses24h() ? 60 : 82 }]}>
        {time}
      </Words>
      <View style={styles.words}>
        <Words as="h3">{title}</Words>
        {note ? <Words tone="secondary">{note}</Words> : null}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  stop: {
    flexDirection: 'row',
    minHeight: 71,
    paddingLeft: 78,
    paddingRight: spacing.xl,
    paddingBottom: spacing.lg,
  },
  way: { position: 'absolute', left: 0, top: 0 },
  /** The part of the path between the picture and the first stop. */
  arrival: { position: 'absolute', top: -1, left: FIRST_STOP - 6.5, width: 13, height: TOP },
  dot: {
    position: 'absolute',
    top: TOP - DOT / 2 - 3,
    width: DOT + 6,
    height: DOT + 6,
    borderRadius: DOT,
    borderWidth: 3,
  },
  time: { paddingTop: 4 },
  words: { flex: 1, paddingTop: 2 },
});
