import { StyleSheet, View } from 'react-native';
import { radius } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

/** The options of a question, all equally wide. If `value` is a list, several can be chosen. */
export function Tiles<Value extends string | boolean>({
  label,
  options,
  value,
  onChange,
}: {
  /** The question, for screen readers. */
  label: string;
  options: readonly { value: Value; label: string }[];
  value: Value | undefined | readonly Value[];
  onChange: (value: Value) => void;
}) {
  const { accent, soft, ink } = useAccentColours();
  const { surfaceMuted } = useColors();
  const isList = Array.isArray(value);
  /** With many options each needs a full line, otherwise words would be broken on a narrow phone. */
  const isFull = options.length > 3;
  return (
    <View role={isList ? 'group' : 'radiogroup'} aria-label={label} style={styles.row}>
      {options.map((option) => {
        const isChosen = isList ? value.includes(option.value) : option.value === value;
        return (
          <ScalePressable
            key={String(option.value)}
            role={isList ? 'checkbox' : 'radio'}
            aria-checked={isChosen}
            accessibilityLabel={option.label}
            haptic={8}
            onPress={() => onChange(option.value)}
            style={[
              styles.tile,
              isFull && styles.full,
              isChosen
                ? { backgroundColor: soft, borderColor: accent }
                : { backgroundColor: surfaceMuted, borderColor: 'transparent' },
            ]}
          >
            <Words
              as="h4"
              center
              lines={3}
              color={isChosen ? ink : undefined}
              maxFontSizeMultiplier={isFull ? 1 : 1.15}
            >
              {option.label}
            </Words>
          </ScalePressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 6 },
  tile: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 46,
    paddingHorizontal: 3,
    paddingVertical: 6,
    borderWidth: 1.5,
    borderRadius: radius.lg,
  },
  full: { paddingHorizontal: 0 },
});
