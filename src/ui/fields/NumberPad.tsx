import { StyleSheet, View } from 'react-native';
import { decimalMark } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { radius } from '#/theme/tokens';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { afterKey, BACK } from './padKeys';
import { useKeyboard } from './useKeyboard';

const KEYS = ['1', '2', '3', '4', '5', '6', '7', '8', '9', '.', '0', BACK];

/** The keys for a `LargeAmount`. The phone's keyboard would cover the text that explains what the amount changes. */
export function NumberPad({
  value,
  onChange,
  decimals = 2,
}: {
  /** The text typed so far, with a point as decimal mark. */
  value: string;
  onChange: (typed: string) => void;
  decimals?: number;
}) {
  const colors = useColors();
  const keys = useKeyboard((typed) => {
    const key = typed === 'Backspace' ? BACK : typed === ',' ? '.' : typed;
    if (!KEYS.includes(key)) return false;
    onChange(afterKey(value, key, { decimals }));
    return true;
  });
  const sign = (key: string) => (key === '.' ? decimalMark() : key);
  return (
    <View ref={keys} style={styles.pad}>
      {KEYS.map((key) => (
        <ScalePressable
          key={key}
          aria-label={key === BACK ? t('common.delete') : sign(key)}
          haptic={8}
          scaleTo={0.92}
          dim={0.5}
          disabled={key === '.' && decimals === 0}
          onPress={() => onChange(afterKey(value, key, { decimals }))}
          onLongPress={key === BACK ? () => onChange('') : undefined}
          style={styles.key}
        >
          {key === BACK ? (
            <Icon name="backspace-outline" size={24} color={colors.text} />
          ) : (
            <Words as="numericLarge" style={styles.digit}>
              {key === '.' && decimals === 0 ? '' : sign(key)}
            </Words>
          )}
        </ScalePressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  pad: { flexDirection: 'row', flexWrap: 'wrap' },
  key: {
    width: '33.33%',
    minHeight: 56,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.lg,
  },
  digit: { fontSize: 26, lineHeight: 32 },
});
