import { StyleSheet, View } from 'react-native';
import { decimalMark } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { type Calculator, type CalculatorKey, press } from '#/rules/money/calculator';
import { radius } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

const KEYS: readonly CalculatorKey[] = [
  'C',
  'back',
  '÷',
  '×',
  '7',
  '8',
  '9',
  '−',
  '4',
  '5',
  '6',
  '+',
  '1',
  '2',
  '3',
  '=',
  '0',
  '.',
];

const isDigit = (key: string) => /[\d.]/.test(key);

/** A keypad that calculates, shown instead of the normal one. `onDone` closes it; its result stays in the field. */
export function CalculatorPad({
  value,
  onChange,
  onDone,
}: {
  value: Calculator;
  onChange: (value: Calculator) => void;
  onDone: () => void;
}) {
  const colors = useColors();
  const { ink, soft } = useAccentColours();
  return (
    <View style={styles.pad}>
      {KEYS.map((key) => (
        <ScalePressable
          key={key}
          aria-label={key === 'back' ? t('common.delete') : key === '.' ? decimalMark() : key}
          haptic={8}
          dim={0.6}
          onPress={() => onChange(press(value, key))}
          style={[
            styles.key,
            !isDigit(key) && { backgroundColor: key === value.operator ? soft : undefined },
          ]}
        >
          {key === 'back' ? (
            <Icon name="backspace-outline" size={22} color={colors.text} />
          ) : (
            <Words as="numericLarge" color={isDigit(key) ? undefined : ink} style={styles.digit}>
              {key === '.' ? decimalMark() : key}
            </Words>
          )}
        </ScalePressable>
      ))}
      <ScalePressable
        accessibilityLabel={t('budget.register.use')}
        haptic={8}
        onPress={onDone}
        style={[styles.key, styles.wide, { backgroundColor: soft }]}
      >
        <Words as="h4" color={ink}>
          {t('budget.register.use')}
        </Words>
      </ScalePressable>
    </View>
  );
}

const styles = StyleSheet.create({
  pad: { flexDirection: 'row', flexWrap: 'wrap' },
  key: {
    width: '25%',
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.lg,
  },
  wide: { width: '50%' },
  digit: { fontSize: 24, lineHeight: 30 },
});
