import { Children, type ReactNode, useEffect, useRef } from 'react';
import { Animated, Easing, StyleSheet, View } from 'react-native';
import { figure, readFigure, typedForm } from '#/i18n/figure';
import { drawnSign, fmtMoney } from '#/i18n/money';
import { isMotionReduced } from '#/platform/reducedMotion';
import { fontFamilyForWeight } from '#/theme/fonts';
import { dimensions, radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { TextField } from '#/ui/fields/TextField';
import { numberTyped, useTypedText } from '#/ui/fields/useTypedText';
import { NATIVE_DRIVER, useAnimatedValue } from '#/ui/motion';
import { Icon } from '#/ui/text/Icon';
import { useIsTextLarge } from '#/ui/text/textGrowth';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { DraggableList } from './DraggableList';

// The controls for answering a question. Each gets its value and reports the next one; none depends on questionnaires.

type OptionProps = {
  label: string;
  hint?: string;
  /** The name of an icon, or a drawing in its place. */
  icon?: ReactNode;
  selected: boolean;
  onPress: () => void;
  accent?: string;
};

/** An animation that plays when the option is selected. */
function usePop(selected: boolean) {
  const scale = useAnimatedValue(1);
  const was = useRef(selected);
  useEffect(() => {
    const isNew = selected && !was.current;
    was.current = selected;
    if (!isNew || isMotionReduced()) return;
    Animated.sequence([
      Animated.timing(scale, {
        toValue: 1.03,
        duration: 110,
        easing: Easing.out(Easing.quad),
        useNativeDriver: NATIVE_DRIVER,
      }),
      Animated.spring(scale, { toValue: 1, friction: 5, tension: 140, useNativeDriver: NATIVE_DRIVER }),
    ]).start();
  }, [selected, scale]);
  return { transform: [{ scale }] };
}

function OptionRow({
  label,
  hint,
  icon,
  selected,
  onPress,
  accent,
  role,
  mark,
}: OptionProps & { role: 'radio' | 'checkbox'; mark: ReactNode }) {
  const colors = useColors();
  const colours = useAccentColours(accent || colors.primary);
  const pop = usePop(selected);
  return (
    <Animated.View style={pop}>
      <ScalePressable
        role={role}
        aria-label={[label, hint].filter(Boolean).join('. ')}
        aria-checked={selected}
        haptic={10}
        onPress={onPress}
        style={[
          styles.option,
          selected
            ? { backgroundColor: colours.soft, borderColor: colours.accent }
            : { backgroundColor: colors.surface, borderColor: colors.border },
        ]}
      >
        {typeof icon === 'string' ? (
          <Icon name={icon} size={22} color={selected ? colours.ink : colors.textSecondary} />
        ) : (
          icon
        )}
        <View style={styles.words}>
          <Words as="bodyLarge" style={styles.optionLabel}>
            {label}
          </Words>
          {hint ? (
            <Words as="bodySmall" tone="secondary">
              {hint}
            </Words>
          ) : null}
        </View>
        {mark}
      </ScalePressable>
    </Animated.View>
  );
}

/** An option of which only one can be selected. */
export function ChoiceOption({
  drawing,
  ...props
}: OptionProps & {
  /** A drawing in place of the check mark. */
  drawing?: ReactNode;
}) {
  const colors = useColors();
  const { ink } = useAccentColours(props.accent || colors.primary);
  const mark = props.selected ? <Icon name="checkmark-circle" size={24} color={ink} /> : null;
  return <OptionRow {...props} role="radio" mark={drawing ?? mark} />;
}

/** An option of which several can be selected. */
export function MultiOption(props: OptionProps) {
  const colors = useColors();
  const { fill, accent } = useAccentColours(props.accent || colors.primary);
  const mark = (
    <View
      style={[
        styles.box,
        props.selected
          ? { backgroundColor: fill, borderColor: fill }
          : { borderColor: accent, opacity: 0.55 },
      ]}
    >
      {props.selected ? <Icon name="checkmark" size={16} color="#FFFFFF" /> : null}
    </View>
  );
  return <OptionRow {...props} role="checkbox" mark={mark} />;
}

/** A short option on a line with others. */
export function ChoiceChip({
  label,
  icon,
  selected = false,
  onPress,
  accent,
  quick = false,
}: Omit<OptionProps, 'hint' | 'icon' | 'selected'> & {
  icon?: string;
  selected?: boolean;
  /** For a button that fills in an answer, which is always drawn in the accent colour. */
  quick?: boolean;
}) {
  const colors = useColors();
  const colours = useAccentColours(accent || colors.primary);
  const isInk = selected || quick;
  return (
    <ScalePressable
      role={quick ? 'button' : 'checkbox'}
      aria-label={label}
      aria-checked={quick ? undefined : selected}
      aria-selected={(quick && selected) || undefined}
      haptic={10}
      hitSlop={4}
      onPress={onPress}
      style={[
        styles.chip,
        { backgroundColor: selected ? colours.soft : colors.surface },
        { borderColor: selected ? colours.accent : quick ? colours.rim : colors.border },
      ]}
    >
      {icon ? <Icon name={icon} size={18} color={isInk ? colours.ink : colors.textSecondary} /> : null}
      <Words color={isInk ? colours.ink : undefined} style={selected ? styles.chosenLabel : styles.chipLabel}>
        {label}
      </Words>
    </ScalePressable>
  );
}

export const ChipRow = ({ children }: { children: ReactNode }) => (
  <View style={styles.chips}>{children}</View>
);

/** Chips of equal width, two per row. */
export function ChipGrid({ children }: { children: ReactNode }) {
  // Their words wouldn't fit into half the width.
  if (useIsTextLarge()) return <ChipRow>{children}</ChipRow>;
  return (
    <View style={[styles.chips, styles.grid]}>
      {Children.map(children, (chip) => (
        <View style={styles.cell}>{chip}</View>
      ))}
      {/* Fills the last row, so that a single chip doesn't get wider. */}
      {Children.count(children) % 2 ? <View style={styles.cell} /> : null}
    </View>
  );
}

const SCALE = [1, 2, 3, 4, 5];

/** A scale from one to five. */
export function ScaleChoice({
  value,
  onChange,
  accent,
}: {
  value: unknown;
  onChange: (value: number) => void;
  accent?: string;
}) {
  const colors = useColors();
  const { fill } = useAccentColours(accent || colors.primary);
  return (
    <View role="radiogroup" style={styles.scale}>
      {SCALE.map((step) => {
        const selected = step === value;
        return (
          <ScalePressable
            key={step}
            role="radio"
            aria-label={String(step)}
            aria-checked={selected}
            haptic={10}
            onPress={() => onChange(step)}
            style={[
              styles.step,
              selected
                ? { backgroundColor: fill, borderColor: fill }
                : { backgroundColor: colors.surface, borderColor: colors.border },
            ]}
          >
            <Words as="numericLarge" color={selected ? '#FFFFFF' : undefined}>
              {step}
            </Words>
          </ScalePressable>
        );
      })}
    </View>
  );
}

export type RankItem = { key: string; label: string; icon?: string };

/** A list to order by importance. */
export function RankChoice<Item>({
  items,
  itemOf,
  onChange,
  accent,
}: {
  items: readonly Item[];
  /** How to show an item. */
  itemOf: (item: Item, index: number) => RankItem;
  onChange: (items: Item[]) => void;
  accent?: string;
}) {
  const colors = useColors();
  const { ink } = useAccentColours(accent || colors.primary);
  return (
    <DraggableList
      data={items}
      editing
      itemHeight={56}
      gap={10}
      keyExtractor={(item, at) => itemOf(item, at).key}
      labelOf={(item) => itemOf(item, 0).label}
      onReorder={onChange}
      renderItem={(item, at) => {
        const { label, icon } = itemOf(item, at);
        return (
          <View
            style={[
              styles.option,
              styles.rank,
              { backgroundColor: colors.surface, borderColor: colors.border },
            ]}
          >
            <Words as="numeric" color={ink}>
              {at + 1}
            </Words>
            {icon ? <Icon name={icon} size={22} color={ink} /> : null}
            <Words as="bodyLarge" lines={1} style={styles.words}>
              {label}
            </Words>
            <Icon name="reorder-three" size={24} color={colors.textSecondary} />
          </View>
        );
      }}
    />
  );
}

type NumberAnswerProps = {
  /** The typed text, or a suggested value. */
  value: unknown;
  onChange: (value: string | number) => void;
  onSubmit?: () => void;
  prefix?: string;
  suffix?: string;
  placeholder?: string;
  presets?: readonly (string | number)[];
  label: string;
  accent?: string;
};

export function NumberAnswer({
  value,
  onChange,
  onSubmit,
  prefix = '',
  suffix = '',
  placeholder = '0',
  presets,
  label,
  accent,
}: NumberAnswerProps) {
  const { text, type, leave } = useTypedText(
    value,
    typeof value === 'number' ? typedForm(value) : String(value ?? ''),
  );
  return (
    <View style={styles.stack}>
      <TextField
        large
        inputMode="decimal"
        accessibilityLabel={label}
        prefix={prefix}
        suffix={suffix}
        placeholder={placeholder}
        accent={accent}
        value={text}
        onChangeText={(next) => {
          type(numberTyped(next));
          onChange(readFigure(numberTyped(next), { thousands: true }) ?? '');
        }}
        onSubmitEditing={onSubmit}
        onBlur={leave}
      />
      {presets?.length ? (
        <ChipRow>
          {presets.map((preset) => (
            <ChoiceChip
              key={preset}
              quick
              selected={String(preset) === String(value)}
              label={
                prefix && typeof preset === 'number'
                  ? fmtMoney(preset, prefix)
                  : `${typeof preset === 'number' ? figure(preset) : preset}${suffix && ` ${drawnSign(suffix)}`}`
              }
              accent={accent}
              onPress={() => onChange(preset)}
            />
          ))}
        </ChipRow>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  option: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    minHeight: 56,
    paddingVertical: spacing.md,
    paddingHorizontal: spacing.cardPad,
    borderWidth: 1.5,
    borderRadius: radius.lg,
  },
  words: { flex: 1 },
  optionLabel: { fontFamily: fontFamilyForWeight(600) },
  box: {
    width: 24,
    height: 24,
    borderWidth: 2,
    borderRadius: 8,
    alignItems: 'center',
    justifyContent: 'center',
  },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: dimensions.touchMin,
    paddingVertical: spacing.sm,
    paddingHorizontal: spacing.cardPad,
    borderWidth: 1.5,
    borderRadius: radius.pill,
  },
  /** Keeps a name with two lines vertically centred with its neighbour. */
  grid: { alignItems: 'center' },
  cell: { flexGrow: 1, flexBasis: '45%' },
  chipLabel: { fontFamily: fontFamilyForWeight(700) },
  chosenLabel: { fontFamily: fontFamilyForWeight(800) },
  scale: { flexDirection: 'row', gap: spacing.sm },
  step: {
    flex: 1,
    minHeight: 58,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderRadius: radius.lg,
  },
  rank: { flex: 1, paddingVertical: 0 },
  stack: { gap: spacing.md },
});
