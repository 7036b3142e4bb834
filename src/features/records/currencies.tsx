import { StyleSheet, View } from 'react-native';
import { CURRENCIES } from '#/i18n/money';
import { pick } from '#/i18n/pick';
import { spacing } from '#/theme/tokens';
import type { FormField } from '#/ui/forms/FormRow';
import { ChoiceRow } from '#/ui/settings/ChoiceRow';

/** A form field for choosing a currency by its symbol. */
export const currencyField = <Key extends string>(key: Key, label: string): FormField & { key: Key } => ({
  key,
  kind: 'own',
  label,
  render: (value, change) => (
    <View style={styles.setting}>
      <ChoiceRow
        icon="cash-outline"
        title={label}
        options={CURRENCIES.map(({ symbol, name, nameEN }) => ({ key: symbol, label: pick(name, nameEN) }))}
        value={value as string}
        onChange={change}
      />
    </View>
  ),
});

/** A setting has the padding of a card, which a sheet has already. */
const styles = StyleSheet.create({ setting: { marginHorizontal: -spacing.cardPad } });
