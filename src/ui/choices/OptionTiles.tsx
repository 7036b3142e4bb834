/*
 * Draws a row of equally wide tiles that together form one choice. The parent owns the selection:
 * `chosen` comes in, a tap on another tile goes out through `onChoose`, and the highlight moves
 * only when the parent passes the new key back. The fixed styles are built from the theme by
 * `makeStyles`, while the colours that depend on the selection are added to each tile during
 * rendering.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import { vibrate } from '#/platform/haptics';
import { radius, spacing, type Theme } from '#/theme/tokens';
import { chosenButton } from '#/ui/buttons/ScalePressable';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors, useThemedStyles } from '#/ui/theme';

/**
 * The keys must be unique within a list: they identify the tiles for React and decide which one is
 * selected.
 */
export type OptionTile<Key extends string> = { key: Key; icon: string; label: string; desc: string };

/** A few options side by side, each with an icon, one of which is selected. */
export function OptionTiles<Key extends string>({
  options,
  chosen,
  spoken,
  onChoose,
}: {
  options: readonly OptionTile<Key>[];
  chosen: Key;
  /** What a screen reader says for an option. */
  spoken: (option: OptionTile<Key>) => string;
  onChoose: (key: Key) => void;
}) {
  const styles = useThemedStyles(makeStyles);
  const colors = useColors();
  return (
    <View role="radiogroup" style={styles.row}>
      {options.map((option) => {
        // If `chosen` matches no option, no tile is highlighted and a tap on any of them is
        // reported.
        const isChosen = option.key === chosen;
        const choose = () => {
          // A tap on the selected tile ends here, so it neither vibrates nor reports a key that
          // the parent already has.
          if (isChosen) return;
          vibrate(10);
          onChoose(option.key);
        };
        return (
          <Pressable
            key={option.key}
            role="button"
            aria-label={spoken(option)}
            {...chosenButton(isChosen)}
            onPress={choose}
            style={({ pressed }) => [styles.tile, isChosen && styles.chosen, pressed && { opacity: 0.88 }]}
          >
            <View style={[styles.sign, isChosen && { backgroundColor: colors.primary }]}>
              <Icon name={option.icon} size={20} color={isChosen ? colors.textInverse : colors.primary} />
            </View>
            <Words
              as="h4"
              lines={1}
              maxFontSizeMultiplier={1.1}
              color={isChosen ? colors.primaryDark : colors.text}
            >
              {option.label}
            </Words>
            <Words as="caption" lines={2} center color={isChosen ? colors.primaryDark : colors.textSecondary}>
              {option.desc}
            </Words>
            {isChosen && (
              <View style={styles.check}>
                <Icon name="checkmark-circle" size={16} color={colors.primary} />
              </View>
            )}
          </Pressable>
        );
      })}
    </View>
  );
}

/**
 * `flex: 1` gives the tiles equal widths whatever their texts. The check mark is positioned
 * absolutely, so the content of a tile doesn't shift when it appears.
 */
const makeStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', gap: spacing.sm },
    tile: {
      flex: 1,
      alignItems: 'center',
      gap: spacing.xs,
      paddingVertical: spacing.md,
      paddingHorizontal: spacing.xs,
      borderRadius: radius.lg,
      borderWidth: 1.5,
      borderColor: colors.border,
      backgroundColor: colors.surface,
    },
    chosen: { borderColor: colors.primary, backgroundColor: colors.primarySoft },
    sign: {
      width: 40,
      height: 40,
      borderRadius: 20,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colors.surfaceMuted,
    },
    check: { position: 'absolute', top: 6, right: 6 },
  });
