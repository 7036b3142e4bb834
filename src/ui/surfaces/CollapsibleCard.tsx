import { type ReactNode, useState } from 'react';
import { Animated, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { motion, radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { FadeInUp, useFollowing } from '#/ui/motion';
import { FILL } from '#/ui/screen/layout';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { Card } from './Card';

type Props = {
  title: string;
  subtitle?: string;
  icon?: string;
  accent?: string;
  /** Shown beside the title: a number or an amount. */
  count?: string | number | null;
  defaultOpen?: boolean;
  /** If given, the caller opens and closes the card. */
  open?: boolean;
  onToggle?: (open: boolean) => void;
  right?: ReactNode;
  /** Shown while the card is closed. */
  summary?: ReactNode;
  style?: StyleProp<ViewStyle>;
  bodyStyle?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** A card that expands when its title is tapped. */
export function CollapsibleCard({
  title,
  subtitle,
  icon = 'ellipse-outline',
  accent,
  count,
  defaultOpen = false,
  open,
  onToggle,
  right,
  summary,
  style,
  bodyStyle,
  children,
}: Props) {
  const colors = useColors();
  const { ink, soft } = useAccentColours(accent || colors.primary);
  const [ownOpen, setOwnOpen] = useState(defaultOpen);
  const isOpen = open ?? ownOpen;
  const turn = useFollowing(isOpen ? 1 : 0, motion.duration.fast);
  const hasCount = count !== undefined && count !== null && count !== '';

  const toggle = () => {
    if (open === undefined) setOwnOpen(!isOpen);
    onToggle?.(!isOpen);
  };

  return (
    <Card padded={false} style={style}>
      <View style={styles.head}>
        {/* The tappable area is below the text, so that `right` can contain buttons. */}
        <ScalePressable
          aria-label={title}
          aria-expanded={isOpen}
          ripple={colors.divider}
          scaleTo={1}
          haptic={8}
          onPress={toggle}
          style={FILL}
        />
        <View style={[styles.sign, styles.untouched, { backgroundColor: soft }]}>
          <Icon name={icon} size={18} color={ink} />
        </View>
        <View style={[styles.words, styles.untouched]}>
          <Words as="h4" lines={2}>
            {title}
          </Words>
          {subtitle ? (
            <Words as="bodySmall" tone="secondary" lines={1}>
              {subtitle}
            </Words>
          ) : null}
        </View>
        {hasCount ? (
          <View style={[styles.count, styles.untouched, { backgroundColor: soft }]}>
            <Words as="caption" color={ink}>
              {String(count)}
            </Words>
          </View>
        ) : null}
        {right}
        <Animated.View
          style={{
            transform: [
              { rotate: turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '180deg'] }) },
            ],
          }}
        >
          <Icon name="chevron-down" size={18} color={colors.textTertiary} />
        </Animated.View>
      </View>
      {isOpen ? (
        <FadeInUp distance={6} style={[styles.body, bodyStyle]}>
          {children}
        </FadeInUp>
      ) : summary ? (
        <View style={[styles.body, bodyStyle]}>{summary}</View>
      ) : null}
    </Card>
  );
}

const styles = StyleSheet.create({
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: 60,
    paddingVertical: spacing.md,
    paddingHorizontal: spacing.cardPad,
  },
  sign: { width: 36, height: 36, borderRadius: 18, alignItems: 'center', justifyContent: 'center' },
  words: { flex: 1 },
  untouched: { pointerEvents: 'none' },
  count: { paddingVertical: 4, paddingHorizontal: 10, borderRadius: radius.pill },
  body: { gap: spacing.md, paddingHorizontal: spacing.cardPad, paddingBottom: spacing.cardPad },
});
