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
  /** Replaces the change in percent. */
  change?: string;
  /** Replaces the price, for example for an exchange rate. */
  priced?: string;
  /** Replaces both price and change. */
  controls?: ReactNode;
  onPress?: () => void;
};

/** A row for a stock or anything else with a changing price. */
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
      label={onPress && facts(name, note, priced, change)}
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
