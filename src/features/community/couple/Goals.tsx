/*
 * Shows a couple's shared savings goals and lets either side's contribution be recorded. The
 * stored goals go through `coupleGoalsSummary` to become display rows, and tapping a row looks up
 * the stored goal again by id and keeps it in `given`, which opens the contribution sheet. A
 * second sheet adds goals. Writes all go through `change`, which hands a complete new goal list to
 * `changeCoupleBudget`.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { withPatch } from '#/core/lists';
import { round } from '#/core/read';
import { currencySymbol } from '#/i18n/money';
import { t } from '#/i18n/t';
import type { CoupleGoal, Partner } from '#/rules/money/record';
import { type CoupleGoalRow, coupleGoalsSummary } from '#/rules/money/withOthers/couple';
import { chooseOption } from '#/services/optionSheet';
import { changeCoupleBudget, newPlanId } from '#/state/actions/couple';
import { offerUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { RecordSheet } from '#/ui/forms/RecordSheet';
import { Dashed, Inset, Panel } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';
import { Strong, Words } from '#/ui/text/Words';
import { useKept } from '#/ui/useKept';
import { useToday } from '#/ui/useToday';
import { BODY } from '../Person';
import { type CoupleLook, partnerOptions } from './useCouple';

/** A savings goal whose bar fills from both sides. It is reached when the two parts meet. */
function Goal({ row, look, onPress }: { row: CoupleGoalRow; look: CoupleLook; onPress: () => void }) {
  const { track } = useAccentColours();
  const { name, target, remaining, byPerson, monthsLeft, monthlyNeeded, done } = row;
  // The full length of the bar. Normally this is the target, but when more than the target has
  // been put in, the sum takes over so that the two parts still fit. With a target of 100 and
  // parts of 90 and 60, the whole is 150 and the widths are 60% and 40%. The 1 prevents a division
  // by zero when everything is 0.
  const whole = Math.max(target, byPerson.me + byPerson.partner, 1);
  const width = (given: number) => `${(100 * given) / whole}%` as const;
  // One text per person, in the order of `partnerOptions`. The same texts serve the accessibility
  // label and the line under the bar, where the first one grows and so pushes the second to the
  // far edge.
  const given = partnerOptions(look).map(({ key, label }) => `${label} ${look.write(byPerson[key])}`);
  return (
    <Tappable onPress={onPress} scaleTo={0.98} accessibilityLabel={[name, ...given].join(', ')}>
      <Inset style={styles.goal}>
        <View style={styles.line}>
          <Words as="h4" style={styles.grow}>
            {name}
          </Words>
          {done ? (
            <Words as="h4" tone="success">
              {t('couple.goals.done')}
            </Words>
          ) : (
            <Words as="bodySmall" tone="secondary">
              {t('couple.goals.left')}
              <Strong>{look.write(remaining)}</Strong>
            </Words>
          )}
        </View>
        <View style={[styles.track, { backgroundColor: track }]}>
          <View style={[styles.mine, { width: width(byPerson.me) }]} />
          <View style={[styles.theirs, { width: width(byPerson.partner) }]} />
        </View>
        <View style={styles.line}>
          {given.map((text, at) => (
            <Words key={text} as="bodySmall" style={at ? undefined : styles.grow}>
              {text}
            </Words>
          ))}
        </View>
        {monthsLeft !== null && !done && (
          <Words as="bodySmall" tone="secondary">
            {t('couple.goals.pace', { amount: look.write(monthlyNeeded), count: monthsLeft })}
          </Words>
        )}
      </Inset>
    </Tappable>
  );
}

/**
 * What the form holds while a goal is being entered. `target` is null until a number is given, and
 * an empty `deadline` means no deadline; saving turns it into null.
 */
type NewGoal = { name: string; target: number | null; deadline: string };
/**
 * One contribution as entered in the sheet: how much, and from which of the two.
 */
type Gift = { amount: number | null; who: Partner };

/** The savings goals of the couple. */
export function Goals({ look }: { look: CoupleLook }) {
  const { app } = look;
  const { goals } = app.coupleBudget;
  // These rows carry computed values such as `remaining` and `monthlyNeeded`. The sheet and the
  // delete step need the stored goal, so a press finds it in `goals` by id; if there is none,
  // `given` becomes null and the sheet stays closed.
  const { rows } = coupleGoalsSummary(goals, useToday());
  const [isNew, setNew] = useState(false);
  // The goal that receives the contribution. It also controls the sheet: non-null opens it, null
  // closes it.
  const [given, setGiven] = useState<CoupleGoal | null>(null);
  const shown = useKept(given);
  const unit = currencySymbol(look.currency);
  // Takes the list from `app` at the moment of the call, not the `goals` picked out during render.
  // This matters for the undo in the contribution sheet, which runs later and should build on what
  // `app` holds by then.
  const change = (next: (goals: CoupleGoal[]) => CoupleGoal[]) =>
    changeCoupleBudget(app, { goals: next(app.coupleBudget.goals) });

  // Adds `amount` to one person's part and leaves the other's alone. A negative amount takes money
  // back, which is how undo works. The result can't fall below 0 (20 with -50 gives 0), and
  // rounding to two decimals keeps sums such as 0.1 + 0.2 at 0.3.
  const put = (id: string, who: Partner, amount: number) =>
    change((all) =>
      withPatch(all, id, ({ contributions }) => ({
        contributions: { ...contributions, [who]: round(Math.max(0, contributions[who] + amount), 2) },
      })),
    );
  const remove = async ({ id, name }: CoupleGoal) => {
    const isSure = await chooseOption({
      title: t('couple.goals.remove', { name }),
      options: [{ value: true, label: t('common.delete'), icon: 'trash-outline', tone: 'destructive' }],
    });
    // Without a confirmation the contribution sheet stays open on the same goal.
    if (!isSure) return;
    change((all) => all.filter((goal) => goal.id !== id));
    // Closes the contribution sheet, which would otherwise still refer to the deleted goal.
    setGiven(null);
  };
  return (
    <>
      <Heading
        right={rows.length ? t('couple.goals.new') : undefined}
        onPress={rows.length ? () => setNew(true) : undefined}
      >
        {t('couple.goals.title')}
      </Heading>
      {rows.length ? (
        <Panel>
          {rows.map((row) => (
            <Goal
              key={row.id}
              row={row}
              look={look}
              onPress={() => setGiven(goals.find(({ id }) => id === row.id) ?? null)}
            />
          ))}
        </Panel>
      ) : (
        <Dashed label={t('couple.goals.create')} onPress={() => setNew(true)}>
          <Words tone="secondary">{t('couple.goals.why')}</Words>
        </Dashed>
      )}
      <RecordSheet<NewGoal>
        visible={isNew}
        onClose={() => setNew(false)}
        initial={{ name: '', target: null, deadline: '' }}
        draftName="coupleGoal"
        fields={[
          {
            key: 'name',
            kind: 'title',
            label: t('couple.goals.what'),
            placeholder: t('couple.goals.name'),
            missing: t('couple.goals.nameMissing'),
          },
          {
            key: 'target',
            kind: 'number',
            thousands: true,
            unit,
            icon: 'flag-outline',
            label: t('couple.goals.target'),
            // Null, 0 and negative numbers all give the message. The `target!` in `onSave` relies
            // on this check, since the draft starts with null.
            problem: ({ target }) => (target && target > 0 ? null : t('couple.goals.targetMissing')),
          },
          {
            key: 'deadline',
            kind: 'day',
            clearable: true,
            icon: 'calendar-outline',
            label: t('couple.goals.deadline'),
          },
        ]}
        action={t('couple.goals.create')}
        onSave={({ name, target, deadline }) =>
          change((all) => [
            ...all,
            {
              id: newPlanId(app, 'goal', name),
              name: name.trim(),
              target: target!,
              deadline: deadline || null,
              contributions: { me: 0, partner: 0 },
            },
          ])
        }
      />
      <RecordSheet<Gift>
        visible={given !== null}
        onClose={() => setGiven(null)}
        initial={{ amount: null, who: 'me' }}
        fields={[
          {
            key: 'amount',
            kind: 'amount',
            unit,
            label: t('couple.goals.amount', { name: shown?.name ?? '' }),
            // A contribution must be above 0. Negative amounts reach `put` through undo, not
            // through this field.
            problem: ({ amount }) => (amount && amount > 0 ? null : t('couple.expense.missing')),
          },
          { key: 'who', kind: 'choice', label: t('couple.goals.who'), options: partnerOptions(look) },
        ]}
        action={t('couple.goals.give')}
        onSave={({ amount, who }) => {
          // Narrows both values for the calls below; `given` is null whenever no goal is selected.
          if (!given || !amount) return;
          put(given.id, who, amount);
          // Undo subtracts the same amount instead of restoring the old total, so a later
          // contribution survives. From 40, adding 25 gives 65; if 10 more follows, undoing the 25
          // leaves 50. The closure holds its own `given`, so it still knows the goal after the
          // sheet has closed.
          offerUndo(t('couple.goals.given', { amount: look.write(amount), name: given.name }), () =>
            put(given.id, who, -amount),
          );
        }}
        onDelete={shown ? () => void remove(shown) : undefined}
      />
    </>
  );
}

/**
 * In `track`, `space-between` pins the two parts to opposite ends, so the gap between them is what
 * is still missing. Just the inner ends of the parts are rounded there; the outer ones are clipped
 * to the track's shape by `overflow`.
 */
const styles = StyleSheet.create({
  goal: { gap: spacing.sm },
  line: { flexDirection: 'row', alignItems: 'baseline', gap: spacing.sm },
  grow: { flex: 1 },
  track: {
    height: 14,
    borderRadius: 7,
    flexDirection: 'row',
    justifyContent: 'space-between',
    overflow: 'hidden',
  },
  mine: { backgroundColor: BODY.me, borderTopRightRadius: 7, borderBottomRightRadius: 7 },
  theirs: { backgroundColor: BODY.here, borderTopLeftRadius: 7, borderBottomLeftRadius: 7 },
});
