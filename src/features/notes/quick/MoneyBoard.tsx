/*
 * Shows what an expense does to its category before it is saved. Categories lets the user pick
 * one, Ledger shows the budget of that category with the new amount already taken off, and placeOf
 * tells the screen where the connecting line should cross the strip. All three read the same quick
 * object, and a tap writes the category back to it, which updates the ledger and the line
 * together.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { dayOf, monthOf } from '#/core/days';
import { clamp } from '#/core/read';
import { categoryLook } from '#/data/money/categories';
import { dayWithin } from '#/i18n/dayName';
import { fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import { countedUnder } from '#/rules/money/budget/summary';
import { catDisplayLabel, usualName } from '#/rules/money/category';
import { leftIn, monthNow } from '#/rules/money/thisMonth/now';
import { beyondPlans } from '#/rules/money/thisMonth/planned';
import { useApp } from '#/state/app';
import { onHill } from '#/theme/tokens';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { BOARD, INK, PAPER, SOFT } from './board';
import type { QuickAdd } from './useQuickAdd';

/** How many categories fit side by side. The others can be scrolled to. */
const IN_SIGHT = 6;

/** The categories, the most used first. */
export function Categories({ quick, width }: { quick: QuickAdd; width: number }) {
  // Each category takes a sixth of the given width, whatever the length of the list. The same
  // division is in placeOf, so the line meets the middle of the icon.
  const wide = width / IN_SIGHT;
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} style={styles.line}>
      {quick.usual.map((category) => {
        const isChosen = category.key === quick.category;
        const color = isChosen ? INK : '#FFFFFF';
        // Falls back to the key, so that neither the label nor the spoken name is empty when the
        // category has no label.
        const name = catDisplayLabel(category) || category.key;
        return (
          <ScalePressable
            key={category.key}
            accessibilityLabel={name}
            aria-selected={isChosen}
            haptic={8}
            onPress={() => quick.setCategory(category.key)}
            style={[styles.category, { width: wide }, isChosen && styles.chosen]}
          >
            <Icon name={categoryLook(category.key).icon} size={22} color={color} />
            <Words as="caption" lines={1} color={color} maxFontSizeMultiplier={1.1}>
              {name}
            </Words>
          </ScalePressable>
        );
      })}
    </ScrollView>
  );
}

/** The position of the selected category, where the line from the sentence passes. Null if it isn't visible. */
export function placeOf(quick: QuickAdd, width: number): number | null {
  // Searches the same list, in the same order, that Categories draws.
  const at = quick.usual.findIndex(({ key }) => key === quick.category);
  // Gives the middle of the column: with a width of 360, the third category (index 2) is at 60 ×
  // 2.5 = 150. An index of 6 or more, or a category that isn't in the list, gives null.
  return at >= 0 && at < IN_SIGHT ? (width / IN_SIGHT) * (at + 0.5) : null;
}

/**
 * One line for an expense, new or existing. Long titles shrink and the note takes the space left
 * over, so the sum keeps its full width.
 */
function Row({
  title,
  note,
  sum,
  isNew = false,
}: {
  title: string;
  note: string;
  sum: string;
  isNew?: boolean;
}) {
  const color = isNew ? '#FFFFFF' : INK;
  return (
    <View style={[styles.row, { backgroundColor: isNew ? PAPER.fresh : PAPER.old }]}>
      <Words as="h4" lines={1} color={color} style={styles.title}>
        {title}
      </Words>
      <Words as="bodySmall" lines={1} color={isNew ? '#FFFFFF' : SOFT} style={styles.note}>
        {note}
      </Words>
      <Words as="h4" color={color}>
        {sum}
      </Words>
    </View>
  );
}

/** What is left in the category, and the last expenses in it. */
export function Ledger({ quick }: { quick: QuickAdd }) {
  const app = useApp();
  const { budget } = app;
  const today = useToday();
  const month = monthNow(app, today);
  const { amount, category, note } = quick;
  const { categories, expenses, currency } = budget;
  const money = (sum: number) => fmtMoney(sum, currency);
  // Undefined when the category has no limit above zero. Then the board shows just its name,
  // without a balance or a bar.
  const limited = month.categories.find(({ key, limit }) => key === category && limit > 0);
  // The day named in the sentence, or today if it names none.
  const day = quick.said.spentOn ?? today;
  // The limit is compared with this month, so an expense dated in another month takes nothing off.
  // Otherwise beyondPlans decides how much of the amount counts against the category, which can
  // differ from the amount itself.
  const added =
    amount && monthOf(day) === monthOf(today)
      ? beyondPlans(app, { note, amount, category }, today).ofCategory
      : 0;
  // May fall below zero. The heading then changes to the text for overspending and shows the sum
  // without its sign.
  const left = limited ? leftIn(month, limited) - added : 0;
  // Part of the limit as a width, held between 0 and 100%. With a limit of 200, 80 left and 30
  // added, the bar shows 60% spent and 15% new, and the heading says 50. The fallback of 1 avoids
  // a division by zero when there is no limit.
  const share = (sum: number) => `${100 * clamp(sum / (limited?.limit || 1), 0, 1)}%` as const;
  // Compares the category that an expense is counted under, not the one stored on it, so expenses
  // filed under another key can appear here too. The order of the list is kept.
  const last = expenses.filter((expense) => countedUnder(categories, expense.category) === category);
  // The new expense takes one row, so there are at most three rows with or without an amount.
  const shown = last.slice(0, amount ? 2 : 3);
  // The selected category may be absent from the usual ones, and then usualName supplies its name.
  const name = catDisplayLabel(quick.usual.find(({ key }) => key === category)) || usualName(category);
  // The new row stands above the existing ones and, like them, falls back to the category name
  // when it has no note.
  return (
    <View style={[BOARD, styles.ledger]}>
      {limited ? (
        <>
          <View style={styles.head}>
            <Words as="h3" color={INK}>
              {t(left < 0 ? 'quickAdd.over' : 'quickAdd.left', { amount: money(Math.abs(left)) })}
            </Words>
            <Words as="bodySmall" color={SOFT}>
              {t('quickAdd.of', { amount: money(limited.limit) })}
            </Words>
          </View>
          <View style={styles.bar}>
            <View
              style={{ width: share(limited.limit - leftIn(month, limited)), backgroundColor: '#CDB88D' }}
            />
            <View style={{ width: share(Math.max(0, added)), backgroundColor: PAPER.fresh }} />
          </View>
        </>
      ) : (
        <Words as="h3" color={INK}>
          {name}
        </Words>
      )}
      <View style={styles.rows}>
        {amount ? <Row isNew title={note || name} note={dayWithin(day, today)} sum={money(amount)} /> : null}
        {shown.map((expense) => (
          <Row
            key={expense.id}
            title={expense.note || name}
            note={dayWithin(dayOf(expense.date) ?? today, today)}
            sum={money(expense.amount)}
          />
        ))}
      </View>
    </View>
  );
}

/**
 * The negative margin of rows cancels the padding of each row (50 - 14 + 14), so the titles line
 * up with the heading while their background reaches further left. The strip is 8 wider on each
 * side than its container, which is why it is given 16 more width.
 */
const styles = StyleSheet.create({
  line: { flexGrow: 0, marginHorizontal: -8 },
  category: {
    height: 60,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    paddingHorizontal: 2,
  },
  chosen: { backgroundColor: onHill.now },
  ledger: { paddingTop: 14, paddingLeft: 50, paddingRight: 16, gap: 8 },
  head: { flexDirection: 'row', alignItems: 'baseline', flexWrap: 'wrap', gap: 6 },
  bar: {
    flexDirection: 'row',
    gap: 2,
    height: 12,
    borderRadius: 6,
    overflow: 'hidden',
    backgroundColor: PAPER.old,
  },
  rows: { gap: 4, marginTop: 8, marginLeft: -14 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    height: 44,
    paddingHorizontal: 14,
    borderRadius: 12,
  },
  title: { flexShrink: 1 },
  note: { flex: 1 },
});
