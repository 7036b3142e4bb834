/*
 * Draws a bottom sheet that gives an overrun budget category part of another category's limit. The
 * list of possible donors is worked out again on each render from the typed amount, and a tap on
 * one of them runs the move as an undoable change. A refused move leaves the sheet open with the
 * reason under the list. A successful one closes it and shows a toast whose button takes the move
 * back.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { facts } from '#/core/text';
import { currencySymbol, fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import { type DonorCategory, type MoveReason, suggestDonors } from '#/rules/money/budget/moves';
import { categoryName } from '#/rules/money/category';
import { afterBills, monthNow } from '#/rules/money/thisMonth/now';
import { showToast } from '#/services/toast';
import { moveLimit } from '#/state/actions/budget';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { AmountField } from '#/ui/fields/LargeAmount';
import { useOnce } from '#/ui/secondTap';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useKept } from '#/ui/useKept';
import { useToday } from '#/ui/useToday';

/** A category that needs more than its limit, and by how much. */
export type MoveTarget = { key: string; overBy: number };

/** Covers what a category is over by with part of another one's limit. The total of all limits stays the same. */
export function MoveSheet({ target, onClose }: { target: MoveTarget | null; onClose: () => void }) {
  // Visibility follows `target` but the content follows this kept value, so the two can differ
  // while the sheet closes. The key below joins category and excess: a change in either mounts
  // `Donors` afresh, with a new amount and no old refusal.
  const shown = useKept(target);
  return (
    <BottomSheet visible={target !== null} onClose={onClose} accessibilityLabel={t('budget.move.title')}>
      {shown ? <Donors key={`${shown.key} ${shown.overBy}`} target={shown} onClose={onClose} /> : null}
    </BottomSheet>
  );
}

function Donors({ target, onClose }: { target: MoveTarget; onClose: () => void }) {
  const app = useApp();
  const { budget } = app;
  const { currency } = budget;
  const { once } = useOnce();
  const [amount, setAmount] = useState<number | null>(target.overBy);
  const [refusal, setRefusal] = useState<{ reason: MoveReason; from: string } | null>(null);
  const categories = afterBills(monthNow(app, useToday()));
  // An empty field counts as 0. Categories that can't cover the amount are asked for too, so they
  // can be listed with what they have to spare.
  const donors = suggestDonors({ categories }, target.key, amount ?? 0, { includeInsufficient: true });
  const nameOf = (key: string) => categoryName(budget.categories, key);
  const name = nameOf(target.key);

  function move(from: DonorCategory) {
    // `undoable` returns the function that takes the move back, so the outcome of `moveLimit` has
    // to leave the callback through this object.
    const result = { reason: null as MoveReason | null, moved: 0 };
    const takeBack = app.undoable(() =>
      Object.assign(result, moveLimit(app, from.key, target.key, amount ?? 0)),
    );
    if (result.reason) {
      setRefusal({ reason: result.reason, from: nameOf(from.key) });
      return;
    }
    onClose();
    // The toast names the amount that the action reports as moved, not the one in the field.
    const moved = { amount: fmtMoney(result.moved, currency), from: nameOf(from.key), to: name };
    showToast({
      tone: 'success',
      message: t('budget.move.done', moved),
      action: { label: t('common.undo'), onPress: takeBack },
    });
  }

  return (
    <View style={styles.sheet}>
      <View>
        <Words as="h3">{t('budget.move.lead', { name })}</Words>
        <Words tone="secondary">{t('budget.move.hint')}</Words>
      </View>
      <AmountField
        value={amount}
        onChange={setAmount}
        thousands
        unit={currencySymbol(currency)}
        label={t('budget.move.amount')}
      />
      {donors.length ? (
        <Panel>
          {donors.map((donor) => {
            const slack = fmtMoney(donor.slack, currency);
            // With an empty field or 0 no row can be tapped, even if the donor counts as covering
            // it. With 20 typed, a donor that covers 20 gets the arrow and the tap, and the others
            // are drawn as done.
            const isAble = donor.coversAmount && (amount ?? 0) > 0;
            const note = donor.coversAmount
              ? t('budget.move.spare', { amount: slack, pct: donor.slackPct })
              : t('budget.move.only', { amount: slack });
            return (
              <Thing
                key={donor.key}
                title={nameOf(donor.key)}
                note={note}
                label={facts(
                  t('budget.move.from', { amount: fmtMoney(amount, currency), name: nameOf(donor.key) }),
                  note,
                )}
                onPress={isAble ? () => once(() => move(donor)) : undefined}
                trailing={isAble ? <Icon name="arrow-forward" size={20} /> : null}
                done={!isAble}
              />
            );
          })}
        </Panel>
      ) : (
        <Words>{t('budget.move.nobody')}</Words>
      )}
      {refusal ? (
        <Words tone="danger" aria-live="polite">
          {t(`budget.move.refused.${refusal.reason}`, { name: refusal.from })}
        </Words>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({ sheet: { gap: spacing.md } });
