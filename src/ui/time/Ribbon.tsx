import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { clamp } from '#/core/read';
import { t } from '#/i18n/t';
import { fmtDuration, fmtMinute } from '#/i18n/time';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { percent } from '#/ui/charts/marks';
import { Icon, type IconName } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useTimeColumn } from './timeWidth';

const AN_HOUR = 44;
/** The minimum height of an item, for its icon and two lines of text. */
const LEAST = 52;

/**
 * The height of an item stands for its duration. Beyond two hours it grows more slowly, so that a working day isn't
 * higher than the window.
 */
const lengthOf = (minutes: number) => {
  const hours = minutes / 60;
  return Math.max(LEAST, AN_HOUR * Math.min(2, hours) + 14 * Math.max(0, hours - 2));
};

/** A day as a vertical list of items in order of time. */
export const Ribbon = ({ children }: { children?: ReactNode }) => (
  <View style={styles.ribbon}>{children}</View>
);

type PieceProps = {
  /** Start and end in minutes since midnight. */
  from: number;
  to: number;
  /** The current minute, only for today. A running item is filled up to it. */
  now?: number;
  title: string;
  note?: string;
  /** A problem to show ("Se cruza con Pádel"). */
  warning?: string;
  icon?: IconName | (string & {});
  color?: string;
  /** Whether it is free time. */
  free?: boolean;
  done?: boolean;
  trailing?: ReactNode;
  onPress?: () => void;
  onLongPress?: () => void;
  expanded?: boolean;
  children?: ReactNode;
};

/** An event or a free period. If it is expanded, it is drawn as a `Panel`. */
export function RibbonPiece({
  from,
  to,
  now,
  title,
  note,
  warning,
  icon,
  color,
  free = false,
  done = false,
  trailing,
  onPress,
  onLongPress,
  expanded,
  children,
}: PieceProps) {
  const colors = useColors();
  const isPast = done || (now !== undefined && to <= now);
  const isRunning = !done && now !== undefined && from <= now && now < to;
  const tone = isPast || free ? 'secondary' : undefined;
  const width = useTimeColumn();
  const time = (
    <View style={width ? [styles.time, { width }] : styles.above}>
      {free ? null : (
        <>
          <Words as="h4" tone={warning ? 'danger' : tone}>
            {fmtMinute(from)}
          </Words>
          {to > from ? (
            <Words as="caption" tone="secondary">
              {fmtMinute(to)}
            </Words>
          ) : null}
        </>
      )}
    </View>
  );
  return (
    <Tappable
      accessibilityLabel={[
        `${fmtMinute(from)} – ${fmtMinute(to)}`,
        title,
        note,
        warning,
        done && t('dayTimeline.actions.complete'),
      ]
        .filter(Boolean)
        .join(', ')}
      aria-expanded={expanded}
      onPress={onPress}
      onLongPress={onLongPress}
      scaleTo={0.98}
      ripple={colors.divider}
      style={[styles.piece, { minHeight: lengthOf(to - from) }]}
    >
      {width ? time : null}
      <Strip
        color={color}
        icon={icon}
        look={free ? 'free' : warning ? 'warning' : isPast ? 'past' : isRunning ? 'running' : 'ahead'}
        share={isRunning ? (now - from) / (to - from) : 0}
        length={lengthOf(to - from)}
      />
      <View style={styles.words}>
        {width ? null : time}
        <Words as={free ? 'body' : 'h4'} tone={tone}>
          {title}
        </Words>
        {note ? (
          <Words as="bodySmall" tone="secondary">
            {note}
          </Words>
        ) : null}
        {warning ? (
          <View style={styles.warning}>
            <Icon name="alert-circle" size={14} color={colors.dangerInk} />
            <Words as="bodySmall" tone="danger" style={styles.words}>
              {warning}
            </Words>
          </View>
        ) : null}
        {children}
      </View>
      {trailing}
    </Tappable>
  );
}

const SIGN = 18;
const AIR = 9;

type Look = 'free' | 'warning' | 'past' | 'running' | 'ahead';

function Strip({
  color,
  icon,
  look,
  share,
  length,
}: {
  color?: string;
  icon?: string;
  look: Look;
  share: number;
  length: number;
}) {
  const colors = useColors();
  const colours = useAccentColours(color);
  const { accent } = useAccentColours();
  const isRunning = look === 'running';
  const face = {
    free: { borderWidth: 1, borderStyle: 'dashed', borderColor: colors.borderStrong },
    warning: { borderWidth: 2, borderColor: colors.danger, backgroundColor: colours.soft },
    past: { backgroundColor: colors.surfaceMuted },
    running: { backgroundColor: colours.track },
    ahead: { backgroundColor: color ? colours.track : colors.surfaceMuted },
  } as const;
  const quiet = look === 'past' ? colors.textTertiary : colors.textSecondary;
  // The line for the current time must not cross the icon, so at the beginning of an item the icon moves below it.
  const isEarly = isRunning && share * length < SIGN + 2 * AIR;
  const ink = isRunning && !isEarly ? '#FFFFFF' : look === 'past' || !color ? quiet : colours.ink;
  const at = percent(clamp(share, 0.04, 0.96));
  return (
    <View style={styles.place} aria-hidden>
      <View style={[styles.strip, face[look]]}>
        {isRunning ? <View style={{ height: at, backgroundColor: colours.fill }} /> : null}
        {icon ? (
          <Icon
            name={icon}
            size={SIGN}
            color={ink}
            style={[styles.icon, isEarly && { top: Math.min(length - SIGN - AIR, share * length + AIR) }]}
          />
        ) : null}
      </View>
      {isRunning ? (
        <View style={[styles.needle, { top: at }]}>
          <View style={[styles.gap, { backgroundColor: colors.background }]} />
          <View style={[styles.line, { backgroundColor: colors.text }]} />
          <View style={[styles.dot, { backgroundColor: accent }]} />
        </View>
      ) : null}
    </View>
  );
}

/** Free time between two events. */
export const FreeTime = ({ from, to, ...rest }: Omit<PieceProps, 'title' | 'free'> & { title?: string }) => (
  <RibbonPiece title={t('kit.free', { span: fmtDuration(to - from) })} {...rest} from={from} to={to} free />
);

const WIDTH = 36;

const styles = StyleSheet.create({
  ribbon: { gap: spacing.xs },
  piece: { flexDirection: 'row', gap: spacing.md, paddingHorizontal: spacing.cardPad },
  time: { paddingTop: 6 },
  /** With very large text. */
  above: { flexDirection: 'row', alignItems: 'baseline', gap: spacing.sm },
  place: { width: WIDTH },
  strip: { flex: 1, borderRadius: 14, overflow: 'hidden' },
  icon: { position: 'absolute', top: AIR, alignSelf: 'center', width: WIDTH, textAlign: 'center' },
  words: { flex: 1, paddingTop: 6, paddingBottom: spacing.xs },
  warning: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  needle: { position: 'absolute', left: -7, right: -5, height: 0, justifyContent: 'center' },
  gap: { position: 'absolute', left: 7, right: 5, height: 6 },
  line: { position: 'absolute', left: 0, right: 0, height: 2, borderRadius: 1 },
  dot: { position: 'absolute', left: -3, width: 8, height: 8, borderRadius: 4 },
});
