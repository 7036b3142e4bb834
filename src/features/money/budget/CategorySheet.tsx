/*
 * Lets somebody change a category's limit, name and emoji, and leads on to moving money when the
 * limit can't be met. The typed values live in the form's own state and reach the app only through
 * `save`, which stores the limit that fits the plan rather than the one typed. Whatever is missing
 * then goes to `onMissing`, after `onClose`. Overspending of the saved limit has a shortcut to the
 * same callback that skips saving.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { round } from '#/core/read';
import { categoryLook } from '#/data/money/categories';
import { currencySymbol, fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import { money } from '#/rules/money/amount';
import { fittingLimit } from '#/rules/money/budget/moves';
import { catDisplayLabel } from '#/rules/money/category';
import type { BudgetCategory } from '#/rules/money/record';
import { leftIn, monthNow } from '#/rules/money/thisMonth/now';
import { showToast } from '#/services/toast';
import { editCategory } from '#/state/actions/budget';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { PillChoice } from '#/ui/choices/PillChoice';
import { AmountField } from '#/ui/fields/LargeAmount';
import { TextField } from '#/ui/fields/TextField';
import { useOnce } from '#/ui/secondTap';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Words } from '#/ui/text/Words';
import { useKept } from '#/ui/useKept';
import { useToday } from '#/ui/useToday';

const EMOJI = ['🍽️', '🏠', '💡', '🚗', '🎉', '👕', '💊', '💰', '📚', '🎁', '✈️', '🐾', '📱', '⚽'];

type Props = {
  category: BudgetCategory | null;
  /** The income of the month. */
  income: number;
  onClose: () => void;
  /** Called if this category needs money from another one: with that category's key and the missing amount. */
  onMissing: (key: string, amount: number) => void;
};

/** The form for a category's limit, name and emoji. */
export function CategorySheet({ category, ...props }: Props) {
  // Visibility follows `category`, while the content follows the kept value. The form is keyed by
  // the category, so a different one mounts a fresh form and its fields start from that category's
  // own values instead of those typed for the last one.
  const shown = useKept(category);
  return (
    <BottomSheet
      visible={category !== null}
      onClose={props.onClose}
      accessibilityLabel={t('budget.category.title')}
    >
      {shown ? <Form key={shown.key} category={shown} {...props} /> : null}
    </BottomSheet>
  );
}

function Form({ category, income, onClose, onMissing }: Props & { category: BudgetCategory }) {
  const app = useApp();
  const { currency } = app.budget;
  const { once } = useOnce();
  // Stands in wherever the typed name is empty: in the heading, in the toast and as the
  // placeholder.
  const name = catDisplayLabel(category);
  // A saved limit of 0 starts as null, which is an empty field. `wanted` turns null back into 0,
  // and that is treated as having no limit.
  const [limit, setLimit] = useState<number | null>(category.limit || null);
  const [label, setLabel] = useState(name);
  const [emoji, setEmoji] = useState(category.emoji ?? '');
  // Goes from false to true and never back while the form is mounted. Name and emoji are saved
  // together with the limit even if their fields were never opened, then with the values they
  // started with.
  const [hasMore, setMore] = useState(false);
  const { key, spent } = category;
  const wanted = round(limit ?? 0);
  // Worked out with the typed limit instead of the saved one, so the text below the field follows
  // the typing. It can be negative although `spent` is within the limit: with 100 wanted, 80 spent
  // and -10 left, the text is the `short` one, while 120 spent and a negative rest gives `over`.
  const left = leftIn(monthNow(app, useToday()), { key, limit: wanted, spent });

  // If `fittingLimit` answers with a limit of 250 and an `overBy` of 50, then 250 is saved, the
  // toast names 50 and `onMissing` gets 50. With nothing over, it ends after closing.
  function save() {
    const { limit: fits, overBy } = fittingLimit(app.budget, key, wanted, income);
    editCategory(app, key, { limit: fits, label, emoji });
    // Has to come before `onMissing`. In `BudgetSheets` both write the same cell, so closing last
    // would wipe out the move sheet that was just requested.
    onClose();
    if (overBy <= 0) return;
    showToast({
      message: t('budget.category.overPlan', { name: label || name, amount: fmtMoney(overBy, currency) }),
      tone: 'info',
    });
    onMissing(key, overBy);
  }

  return (
    <View style={styles.form}>
      <View>
        <Words as="h3">{label || name}</Words>
        <Words tone="secondary">{t('budget.category.spent', { amount: fmtMoney(spent, currency) })}</Words>
      </View>
      <AmountField
        value={limit}
        onChange={setLimit}
        thousands
        unit={currencySymbol(currency)}
        label={t('budget.category.limit')}
      />
      <Words tone={wanted > 0 && left < 0 ? 'danger' : 'secondary'} aria-live="polite">
        {wanted <= 0
          ? t('budget.category.noLimit')
          : t(`budget.category.${left >= 0 ? 'left' : spent > wanted ? 'over' : 'short'}`, {
              amount: fmtMoney(Math.abs(left), currency),
            })}
      </Words>
      {spent > category.limit && category.limit > 0 ? (
        <PillButton
          icon="swap-horizontal"
          title={t('budget.move.cover', { amount: fmtMoney(money(spent - category.limit), currency) })}
          onPress={() => {
            // Closes first for the same reason as in `save`. The amount is measured against the
            // saved limit and rounded up to a whole one, so that it covers the excess entirely:
            // 112.30 spent of 100 shows 12.30 on the button and asks for 13. What was typed in the
            // form isn't saved on this path.
            onClose();
            onMissing(key, Math.max(1, Math.ceil(spent - category.limit)));
          }}
        />
      ) : null}
      {hasMore ? (
        <>
          <TextField
            label={t('budget.category.name')}
            value={label}
            onChangeText={setLabel}
            maxLength={40}
            placeholder={name}
          />
          <PillChoice
            label={t('budget.category.emoji')}
            value={emoji}
            onChange={setEmoji}
            options={[
              { key: '', label: t('budget.category.noEmoji'), icon: categoryLook(key).icon },
              ...EMOJI.map((sign) => ({ key: sign, label: sign })),
            ]}
          />
        </>
      ) : (
        <PillButton title={t('budget.category.rename')} onPress={() => setMore(true)} />
      )}
      <PrimaryButton
        size="lg"
        fullWidth
        leadingIcon="checkmark"
        title={t('common.save')}
        onPress={() => once(save)}
      />
    </View>
  );
}

const styles = StyleSheet.create({ form: { gap: spacing.md, alignItems: 'stretch' } });
