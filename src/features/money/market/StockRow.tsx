import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { facts } from '#/core/text';
import { Thing } from '#/ui/surfaces/Thing';
import { Words } from '#/ui/text/Words';
import { changeText, priceText, toneOf } from './words';

type Props = {
  name: string;
  note?: string;
  price: number | null | undefined;
  currency: string;
  changePct: number | null | undefined;
  /** In place of the change in percent, where that alone doesn't say it. */
  change?: string;
  /** Where the price has a form of its own, such as a rate. */
  priced?: string;
  /** In place of price and change. */
  controls?: ReactNode;
  onPress?: () => void;
};

/** A share, or whatever else has a price that changes. */
export function StockRow({
  name,
  note,
  price,
  currency,
  changePct,
  change = changeText(changePct),
  priced = priceText(price, currency),
  controls,
  onPress,
}: Props) {
  return (
    <Thing
      title={name}
      note={note}
      label={onPress && facts(name, priced, change)}
      onPress={onPress}
      trailing={
        controls ?? (
          <View style={styles.figures}>
            <Words as="h4">{priced}</Words>
            <Words as="caption" tone={toneOf(changePct)}>
              {change}
            </Words>
          </View>
        )
      }
    />
  );
}

const styles = StyleSheet.create({ figures: { alignItems: 'flex-end' } });
