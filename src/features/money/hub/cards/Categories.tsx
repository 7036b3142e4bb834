import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { parseDay } from '#/core/days';
import { capitalise } from '#/core/text';
import { SAVINGS_KEY } from '#/data/money/categories';
import { CategorySheet } from '#/features/money/budget/CategorySheet';
import { MoveSheet, type MoveTarget } from '#/features/money/budget/MoveSheet';
import { categoryFace } from '#/features/money/categoryFace';
import { percentText } from '#/i18n/figure';
import { fmtWhole } from '#/i18n/money';
import { months, t } from '#/i18n/t';
import { type CategoryProgressItem, categoryProgress } from '#/rules/money/budget/progress';
import { spentLastMonthByNow } from '#/rules/money/budget/summary';
import { findCategory } from '#/rules/money/category';
import type { BudgetCategory } from '#/rules/money/record';
import { leftIn, monthNow } from '#/rules/money/thisMonth/now';
import { useAppLater } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { BarRow } from '#/ui/charts/Limits';
import { NeedleNote } from '#/ui/charts/Progress';
import { Panel } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';
import { useToday } from '#/ui/useToday';

const AT_ONCE = 3;
const FIRST_DAYS = 3;

/** How spending compares with last month's by the same day; nothing where it is about the same. */
function trendInWords({ trend, trendPct }: CategoryProgressItem) {
  if (!trendPct || trend === 'flat') return undefined;
  const [isMore, pct] = [trendPct > 0, Math.abs(trendPct)];
  return {
    text: `${isMore ? '▲' : '▼'}${percentText(pct)}`,
    label: t(isMore ? 'moneyHub.categories.more' : 'moneyHub.categories.less', { pct }),
  };
}

/** The month's limits, the most used up first. A tap edits one. */
export function Categories() {
  const app = useAppLater();
  const { budget } = app;
  const today = useToday();
  const month = monthNow(app, today);
  const [hasAll, setAll] = useState(false);
  const [category, setCategory] = useState<BudgetCategory | null>(null);
  const [moving, setMoving] = useState<MoveTarget | null>(null);
  const share = ({ limit, spent }: CategoryProgressItem) => (limit > 0 ? spent / limit : 0);
  // On the first days a single purchase would be a change of hundreds of percent.
  const prevSpentByKey =
    month.pocket.dayOfMonth > FIRST_DAYS ? spentLastMonthByNow(budget, today) : undefined;
  // Whoever saves more than planned isn't over anything.
  const isSaving = ({ key }: CategoryProgressItem) => key === SAVINGS_KEY;
  const items = categoryProgress(month.categories, { prevSpentByKey })
    .items.map((item) => (isSaving(item) ? { ...item, overBy: 0 } : item))
    .filter(({ hasLimit, spent }) => hasLimit || spent > 0)
    .sort((a, b) => share(b) - share(a) || b.spent - a.spent);
  if (!items.length) return null;
  const write = (amount: number) => fmtWhole(amount, budget.currency);
  const shown = hasAll ? items : items.slice(0, AT_ONCE);

  return (
    <>
      <Heading
        right={
          <NeedleNote>
            {t('budget.lanes.today', { day: month.pocket.dayOfMonth, days: month.pocket.daysInMonth })}
          </NeedleNote>
        }
      >
        {t('moneyHub.categories.title', {
          Month: capitalise(months()[parseDay(today)!.getMonth()] ?? ''),
        })}
      </Heading>
      <Panel>
        {shown.map((item) => {
          const { key, spent, limit, hasLimit, pct, overBy } = item;
          const left = leftIn(month, item);
          const { name: label, icon } = categoryFace(findCategory(month.categories, key)!);
          const missing = Math.max(1, Math.ceil(overBy));
          return (
            <View key={key}>
              <BarRow
                icon={icon}
                title={label}
                value={pct === null ? undefined : percentText(pct)}
                trend={trendInWords(item)}
                share={isSaving(item) ? Math.min(1, share(item)) : share(item)}
                pace={hasLimit ? month.pace : undefined}
                note={hasLimit ? `${write(spent)} / ${write(limit)}` : write(spent)}
                rightNote={
                  !hasLimit || (isSaving(item) && left < 0)
                    ? undefined
                    : overBy > 0
                      ? t('moneyHub.categories.over', { amount: write(overBy) })
                      : t(`moneyHub.categories.${left < 0 ? 'short' : 'left'}`, {
                          amount: write(Math.abs(left)),
                        })
                }
                onPress={() => setCategory(findCategory(month.categories, key) ?? null)}
              />
              {overBy > 0 ? (
                <View style={styles.move}>
                  <PillButton
                    icon="swap-horizontal"
                    title={t('moneyHub.categories.move', { amount: write(missing) })}
                    label={t('moneyHub.categories.moveTo', { amount: write(missing), name: label })}
                    onPress={() => setMoving({ key, overBy: missing })}
                  />
                </View>
              ) : null}
            </View>
          );
        })}
      </Panel>
      {items.length > AT_ONCE ? (
        <View style={styles.more}>
          <PillButton
            icon={hasAll ? 'chevron-up' : 'chevron-down'}
            title={
              hasAll
                ? t('moneyHub.categories.fewer')
                : t('moneyHub.categories.rest', { count: items.length - AT_ONCE })
            }
            onPress={() => setAll(!hasAll)}
          />
        </View>
      ) : null}
      <CategorySheet
        category={category}
        income={month.income}
        onClose={() => setCategory(null)}
        onMissing={(key, overBy) => setMoving({ key, overBy })}
      />
      <MoveSheet target={moving} onClose={() => setMoving(null)} />
    </>
  );
}

const styles = StyleSheet.create({
  move: { flexDirection: 'row', paddingHorizontal: spacing.cardPad, paddingBottom: spacing.md },
  more: { flexDirection: 'row', paddingHorizontal: spacing.cardPad },
});
