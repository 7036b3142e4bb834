import { StyleSheet, View } from 'react-native';
import { facts } from '#/core/text';
import { currencySymbol, fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import { type CostRow, isGuess, knownIndex } from '#/rules/meals/cost';
import { fmtQty } from '#/rules/meals/quantity';
import { hasAI } from '#/services/ai/hasAI';
import { spacing } from '#/theme/tokens';
import { AIButton } from '#/ui/buttons/AIButton';
import { PillButton } from '#/ui/buttons/PillButton';
import { AmountField } from '#/ui/fields/LargeAmount';
import { TextField } from '#/ui/fields/TextField';
import { useDraft } from '#/ui/forms/useDraft';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { BigNumber } from '#/ui/text/BigNumber';
import { Words } from '#/ui/text/Words';
import type { useCost } from './useCost';

/** The place while it is typed. */
const NOTHING = { typed: null as string | null };

function Price({
  row,
  currency,
  onPrice,
}: {
  row: CostRow;
  currency: string;
  onPrice: (row: CostRow, price: number | null) => void;
}) {
  const { name, amount, price, edited, estimated } = row;
  const tag = edited ? t('locationCost.editedTag') : estimated ? t('locationCost.approxTag') : '';
  const note = facts(fmtQty(amount), tag);
  return (
    <View style={styles.row}>
      <View style={styles.name}>
        <Words as="h4">{name}</Words>
        {note ? (
          <Words as="bodySmall" tone="secondary">
            {note}
          </Words>
        ) : null}
      </View>
      <AmountField
        size="numericLarge"
        unit={currencySymbol(currency)}
        label={t('locationCost.priceForA11y', { name })}
        value={price || null}
        onChange={(typed) => typed !== price && onPrice(row, typed)}
      />
    </View>
  );
}

/** The estimated cost of the list. The user's city, their own prices and the AI make it more accurate. */
export function CostSheet({
  visible,
  onClose,
  cost,
}: {
  visible: boolean;
  onClose: () => void;
  cost: ReturnType<typeof useCost>;
}) {
  const { estimate, region, isLocating, isAsking, findCity, refine, setPrice, setPlace } = cost;
  const { draft, change, clear } = useDraft(NOTHING, 'shopping-place');
  const { typed } = draft;
  const place = [region?.city || region?.region, region?.country].filter(Boolean).join(', ');
  const leave = () => {
    if (typed !== null) setPlace(typed);
    clear();
  };
  const hasUnknown = estimate.perItem.some(({ estimated }) => estimated);
  return (
    <BottomSheet visible={visible} onClose={onClose} title={t('locationCost.title')}>
      <View style={styles.sheet}>
        {!isGuess(estimate) && <BigNumber>{fmtMoney(estimate.total, estimate.currency)}</BigNumber>}
        <Words as="bodySmall" tone="secondary">
          {t(knownIndex(region) === null ? 'locationCost.whichCountry' : 'locationCost.disclaimer')}
        </Words>
        <TextField
          label={t('locationCost.cityLabel')}
          placeholder={t('locationCost.cityPlaceholder')}
          value={typed ?? place}
          onChangeText={(text) => change({ typed: text })}
          onBlur={leave}
          onSubmitEditing={leave}
        />
        <View style={styles.tools}>
          <PillButton
            icon="location-outline"
            title={t(isLocating ? 'locationCost.detecting' : 'locationCost.detect')}
            onPress={isLocating ? undefined : findCity}
          />
        </View>
        {estimate.perItem.map((row, at) => (
          <Price key={`${row.name} ${at}`} row={row} currency={estimate.currency} onPrice={setPrice} />
        ))}
        {hasAI() && hasUnknown && (
          <AIButton
            variant="secondary"
            loading={isAsking}
            title={t(isAsking ? 'locationCost.refining' : 'locationCost.refineAI')}
            onPress={refine}
          />
        )}
      </View>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  sheet: { gap: spacing.md, paddingBottom: spacing.lg },
  tools: { flexDirection: 'row' },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: 52 },
  name: { flex: 1 },
});
