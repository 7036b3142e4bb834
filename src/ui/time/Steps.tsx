import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { dimensions, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { spokenParts, Tappable } from '#/ui/buttons/ScalePressable';
import { Tick } from '#/ui/choices/Tick';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

export type Step = {
  key: string;
  title: string;
  note?: string;
  /** Shown at the end of the row: a date or a duration. */
  right?: string;
  /** For a step that is overdue or urgent. Marks the text at the end of the row or, without one, the note. */
  warns?: boolean;
  done?: boolean;
  color?: string;
  /** Called to tick the step. Without it the step can't be ticked and has a small ring. */
  onTick?: () => void;
  onPress?: () => void;
  /** Shown below the text. */
  more?: ReactNode;
};

const BIG = 32;
const SMALL = 14;

/**
 * A list of steps connected by a line, which is coloured up to the last completed one. `dotted` is for a plan that
 * isn't confirmed yet.
 */
export function Steps({ steps, dotted = false }: { steps: readonly Step[]; dotted?: boolean }) {
  return (
    <View role="list" style={styles.steps}>
      {steps.map((step, at) => (
        <Row
          key={step.key}
          step={step}
          dotted={dotted}
          leadsOn={at < steps.length - 1}
          // The line is coloured if the steps at both of its ends are done.
          isBehind={Boolean(step.done && steps[at + 1]?.done)}
          swing={at % 2 === 0 ? 1 : -1}
        />
      ))}
    </View>
  );
}

function Row({
  step,
  dotted,
  leadsOn,
  isBehind,
  swing,
}: {
  step: Step;
  dotted: boolean;
  leadsOn: boolean;
  isBehind: boolean;
  swing: number;
}) {
  const { title, note, right, warns, done = false, color, onTick, onPress, more } = step;
  const colors = useColors();
  const { ink } = useAccentColours(color);
  const side = onTick ? BIG : SMALL;
  const parts = spokenParts(
    {
      role: onPress ? 'button' : 'listitem',
      accessibilityLabel: [title, note, right].filter(Boolean).join(', '),
    },
    Boolean(onPress && onTick),
  );
  return (
    <Tappable {...parts.row} onPress={onPress} scaleTo={0.98} ripple={colors.divider} style={styles.row}>
      <View style={styles.path}>
        {onTick ? (
          <Tick done={done} size={BIG} label={title} color={color} onPress={onTick} />
        ) : (
          <View
            style={[styles.ring, { borderColor: ink, backgroundColor: done ? ink : colors.background }]}
          />
        )}
        {leadsOn ? <Connection dotted={dotted} isBehind={isBehind} swing={swing} /> : null}
      </View>
      <View {...parts.words} style={[styles.words, { paddingTop: (side - TITLE) / 2 + (onTick ? 0 : 3) }]}>
        <View style={styles.line}>
          <Words as="h4" tone={done && !dotted ? 'secondary' : undefined} style={styles.grow}>
            {title}
          </Words>
          {right ? (
            <Words as="caption" tone={warns ? 'danger' : 'secondary'}>
              {right}
            </Words>
          ) : null}
        </View>
        {note ? (
          <Words as="bodySmall" tone={warns && !right ? 'danger' : 'secondary'}>
            {note}
          </Words>
        ) : null}
        {more}
      </View>
    </Tappable>
  );
}

/** The line between two steps, as long as the text between them is high. */
function Connection({ dotted, isBehind, swing }: { dotted: boolean; isBehind: boolean; swing: number }) {
  const { accent, ink, track } = useAccentColours();
  const [height, setHeight] = useState(0);
  if (!dotted) return <View style={[styles.solid, { backgroundColor: isBehind ? accent : track }]} />;
  const middle = BIG / 2;
  const bend = middle + 7 * swing;
  return (
    <View style={styles.dots} onLayout={(event) => setHeight(event.nativeEvent.layout.height)} aria-hidden>
      {height > 0 ? (
        <Svg width={BIG} height={height}>
          <Path
            d={`M${middle} 3C${bend} ${height * 0.3} ${bend} ${height * 0.7} ${middle} ${height - 3}`}
            stroke={ink}
            strokeWidth={2.6}
            strokeLinecap="round"
            strokeDasharray={[0.1, 6.4]}
            fill="none"
          />
        </Svg>
      ) : null}
    </View>
  );
}

/** The height of the first line of text, to which the mark is aligned. */
const TITLE = 20;

const styles = StyleSheet.create({
  steps: { paddingHorizontal: spacing.cardPad },
  row: { flexDirection: 'row', gap: spacing.md, minHeight: dimensions.touchMin },
  path: { width: BIG, alignItems: 'center' },
  ring: { width: SMALL, height: SMALL, marginTop: 3, borderWidth: 3, borderRadius: SMALL / 2 },
  solid: { flex: 1, width: 2.5 },
  dots: { flex: 1, width: BIG },
  words: { flex: 1, paddingBottom: 14 },
  line: { flexDirection: 'row', alignItems: 'baseline', gap: spacing.sm },
  grow: { flex: 1 },
});
