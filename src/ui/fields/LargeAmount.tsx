import { type ReactNode, useRef } from 'react';
import { Animated, StyleSheet, TextInput, useWindowDimensions, View } from 'react-native';
import { numberOr } from '#/core/read';
import { decimalMark, figure, readFigure, typedForm } from '#/i18n/figure';
import { fmtMoney } from '#/i18n/money';
import { dimensions, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { useLoop } from '#/ui/motion';
import { useFrame } from '#/ui/screen/frame';
import { fitting, type NumberSize } from '#/ui/text/BigNumber';
import { MAX_FONT_SCALE, Words } from '#/ui/text/Words';
import { useTheme } from '#/ui/theme';
import { BARE_INPUT } from './bareInput';
import { useTypedText } from './useTypedText';

/** What is typed on the keys, as it will be read: "132500." is "132.500,". */
export function writeTyped(typed: string): string {
  const [whole = '', rest] = typed.split('.');
  return figure(Number(whole) || 0, 0) + (rest === undefined ? '' : decimalMark() + rest);
}

/**
 * The amount that a sheet is about, typed on a `NumberPad` below it. `right` holds other ways to say it: the
 * microphone, a receipt.
 */
export function LargeAmount({
  value,
  currency,
  unit,
  label,
  right,
}: {
  /** As `NumberPad` gives it, with a point as the decimal mark. */
  value: string;
  /** Amounts of money have the sign of their currency … */
  currency?: string;
  /** … others a unit. */
  unit?: string;
  label: string;
  right?: ReactNode;
}) {
  const { typography, colors } = useTheme();
  const { width } = useFrame();
  const { fontScale } = useWindowDimensions();
  const [before = '', after = ''] =
    currency === undefined ? ['', unit ?? ''] : fmtMoney(1, currency).split('1');
  const text = before + writeTyped(value);
  const room = width - 2 * spacing.xl - (right ? 2 * dimensions.touchMin + spacing.lg : spacing.sm);
  const size = fitting('numericGiga', text + after, room / Math.min(fontScale, MAX_FONT_SCALE), typography);
  const spoken = currency === undefined ? `${text} ${after}` : fmtMoney(numberOr(value, 0), currency);
  return (
    <View style={styles.line}>
      <View accessible aria-live="polite" aria-label={`${label}: ${spoken}`} style={styles.amount}>
        <Words as={size} lines={1} color={value ? undefined : colors.textTertiary} style={styles.whole}>
          {text}
        </Words>
        <Caret height={typography[size].fontSize ?? 0} />
        {after.trim() ? (
          <Words as={size === 'numericGiga' ? 'numericHuge' : 'numericLarge'} tone="secondary" lines={1}>
            {after.trim()}
          </Words>
        ) : null}
      </View>
      {right}
    </View>
  );
}

/** Says that the keys below write here. */
function Caret({ height }: { height: number }) {
  const { accent } = useAccentColours();
  const opacity = useLoop(
    1,
    [
      { to: 1, ms: 500 },
      { to: 0, ms: 80 },
      { to: 0, ms: 420 },
      { to: 1, ms: 80 },
    ],
    { still: 1 },
  );
  return <Animated.View style={[styles.caret, { height: height * 0.9, backgroundColor: accent, opacity }]} />;
}

/** An amount typed on the phone's own keyboard, large and without a box, with its unit right behind it. */
export function AmountField({
  value,
  onChange,
  unit,
  label,
  size = 'numericHuge',
  thousands,
  autoFocus,
  placeholder = '0',
}: {
  value: number | null | undefined;
  /** Null when nothing is typed that is a number. */
  onChange: (value: number | null) => void;
  unit?: string;
  label: string;
  size?: NumberSize;
  /** Where nobody types three decimals: "1.200" is 1200 everywhere. */
  thousands?: boolean;
  autoFocus?: boolean;
  /** What will stand here if nothing is typed. */
  placeholder?: string;
}) {
  const { typography, colors } = useTheme();
  const { accent } = useAccentColours();
  const field = useRef<TextInput>(null);
  const { text, type, leave } = useTypedText(value, value == null ? '' : typedForm(value));
  return (
    <View
      style={[styles.field, size === 'numeric' && styles.inRow]}
      onTouchEnd={() => field.current?.focus()}
    >
      <View>
        {/* A field is as wide as it is told. The same words, unseen, tell it. */}
        <Words as={size} lines={1} aria-hidden style={[styles.whole, styles.unseen]}>
          {text || placeholder}
        </Words>
        <TextInput
          ref={field}
          autoFocus={autoFocus}
          selectTextOnFocus
          inputMode="decimal"
          value={text}
          onChangeText={(next) => {
            const kept = next.replace(/[^\d.,]/g, '');
            type(kept);
            onChange(readFigure(kept, { thousands }));
          }}
          onBlur={leave}
          aria-label={unit ? `${label}, ${unit}` : label}
          placeholder={placeholder}
          placeholderTextColor={colors.textTertiary}
          selectionColor={accent}
          cursorColor={accent}
          maxFontSizeMultiplier={MAX_FONT_SCALE}
          // The foot of a comma reaches below its line, and a field hides what does.
          style={[
            typography[size],
            { lineHeight: 1.3 * (typography[size].fontSize ?? 0) },
            styles.input,
            BARE_INPUT,
          ]}
        />
      </View>
      {unit ? (
        <Words as={size === 'numericHuge' || size === 'numericGiga' ? 'h3' : 'h4'} tone="secondary">
          {unit}
        </Words>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  amount: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 3, minHeight: 56 },
  whole: { paddingRight: 4, paddingBottom: 6, marginBottom: -6 },
  caret: { width: 3, borderRadius: 2, marginRight: spacing.xs },
  field: { flexDirection: 'row', alignItems: 'baseline', gap: 4, minHeight: dimensions.touchMin },
  inRow: { alignItems: 'center' },
  unseen: { opacity: 0, minWidth: 24 },
  input: { position: 'absolute', top: -6, left: 0, right: -6, bottom: -6, padding: 0, margin: 0 },
});
