import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { WEEKDAYS } from '#/core/days';
import { t } from '#/i18n/t';
import { dishesOf } from '#/rules/meals/eaten';
import { missingOn } from '#/rules/meals/shopping';
import type { Written } from '#/services/guides/write';
import { showTransferToast, type TransferSummary } from '#/services/transferToast';
import { replaceWeek } from '#/state/actions/meals';
import { addMissing } from '#/state/actions/shopping';
import { useApp } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { useBuyWeek } from '#/ui/food/useBuyWeek';
import { useOnce } from '#/ui/secondTap';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';

/**
 * The buttons below a plan. Routines are saved automatically; a shopping list or a week of meals can be transferred to
 * its screen.
 */
export function UsePlan({
  written,
  accent,
  onUsed,
  onDone,
}: {
  written: Written;
  accent: string;
  /** The plan is now where it belongs, and needn't be written again. */
  onUsed: () => void;
  onDone: () => void;
}) {
  const app = useApp();
  const { ink, fill } = useAccentColours(accent);
  const [isUsed, setUsed] = useState(false);
  const { once } = useOnce();
  const buy = useBuyWeek();
  const tell = (summary: TransferSummary) => showTransferToast({ ...summary, toneColor: fill });

  const setTaken = () => {
    setUsed(true);
    onUsed();
  };
  const addItems = () => {
    if (written.kind !== 'shopping') return;
    const added = addMissing(app, written.items);
    tell({
      added: added.length,
      skipped: written.items.length - added.length,
      messageKey: 'transfer.addedToShopping',
      targetRoute: 'Shopping',
      highlight: added.map(({ id }) => id),
    });
    setTaken();
  };
  const takeWeek = () => {
    if (written.kind !== 'week') return;
    const { week } = written;
    const count = WEEKDAYS.flatMap((day) => dishesOf(week[day])).length;
    // The way back matters more than a way there: the dishes of the old week are gone otherwise.
    withUndo(
      app,
      { tone: 'success', color: fill, message: t('transfer.addedToMeals', { count }) },
      () => replaceWeek(app, week),
      () => setUsed(false),
    );
    setTaken();
  };
  const missing = written.kind === 'shopping' ? missingOn(app.shopping, written.items).length : 0;
  const first =
    written.kind === 'shopping'
      ? { title: t('guides.addItems', { count: missing }), onPress: addItems }
      : { title: t('guides.useWeek'), onPress: takeWeek };
  const hasAll = written.kind === 'shopping' && !missing;
  const isOver = written.kind === 'plan' || isUsed || hasAll;

  return (
    <>
      {written.kind === 'plan' && (
        <View style={styles.saved}>
          <Icon name="checkmark-circle" size={18} color={ink} />
          <Words>{t('guides.saved')}</Words>
        </View>
      )}
      {hasAll && !isUsed && (
        <Words as="bodySmall" center tone="secondary">
          {t('transfer.nothingNew')}
        </Words>
      )}
      {written.kind === 'week' && (
        <PrimaryButton
          fullWidth
          variant="secondary"
          tint={accent}
          title={t('guides.buyWeek')}
          onPress={() => buy(written.week, fill)}
        />
      )}
      <PrimaryButton
        size="lg"
        fullWidth
        tint={accent}
        title={isOver ? t('guides.done') : first.title}
        onPress={isOver ? onDone : () => once(first.onPress)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  saved: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: spacing.sm },
});
