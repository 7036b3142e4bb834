import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { dayOf } from '#/core/days';
import { fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import type { SchoolPayment } from '#/rules/household/record';
import { dueWords, pencilsOf, schoolName, schoolNote } from '#/rules/household/schoolWords';
import { total } from '#/rules/money/amount';
import { removeSchoolPayment } from '#/state/actions/household';
import { paySchool, unpaySchool } from '#/state/actions/money';
import { type AppState, useApp, useAppNow, useLoaded } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Segments } from '#/ui/choices/Segments';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { useOnce } from '#/ui/secondTap';
import { Hill } from '#/ui/surfaces/Hill';
import { BigNumber } from '#/ui/text/BigNumber';
import { Icon } from '#/ui/text/Icon';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useCanRemind } from '#/ui/useCanRemind';
import { useToday } from '#/ui/useToday';
import { TickList } from '../TickList';
import { TickRow } from '../TickRow';
import { Ruler } from './Ruler';
import { CATEGORY_ICONS, SchoolSheet } from './SchoolSheet';

const FILTERS = ['pending', 'paid', 'all'] as const;
type Filter = (typeof FILTERS)[number];

/** How many completed payments are shown at first. */
const SOME = 20;

/** Marks a payment as paid or not paid. */
function toggle(app: AppState, payment: SchoolPayment): void {
  const name = schoolName(payment);
  withUndo(app, t(payment.paid ? 'schoolPayments.undone' : 'schoolPayments.done', { name }), () =>
    (payment.paid ? unpaySchool : paySchool)(app, payment.id),
  );
}

const remove = (app: AppState, payment: SchoolPayment) =>
  withUndo(app, t('schoolPayments.removed'), () => removeSchoolPayment(app, payment.id));

/** The next payment first. Those without a date are last. */
const dueOrder = (a: SchoolPayment, b: SchoolPayment) =>
  (a.dueDate || '9').localeCompare(b.dueDate || '9') || a.id.localeCompare(b.id);

/** A ruler, drawn instead of the hill's curved edge. */
function Crest() {
  const { hill } = useAccentColours();
  return <View style={[styles.crest, { backgroundColor: hill }]} />;
}

function Reminders({ of }: { of: SchoolPayment }) {
  const count = of.notificationIds.length;
  if (of.paid || !count) return null;
  return (
    <View accessible role="img" aria-label={t('schoolPayments.a11y.remindersScheduled', { count })}>
      <Icon name="notifications" size={14} />
    </View>
  );
}

/** The payments for the school: the next one in large type, the others as pencils on a ruler and in a list. */
export function SchoolPaymentsScreen() {
  const app = useAppNow();
  const { school, children, budget } = useApp();
  const isRead = useLoaded('school', 'budget', 'children');
  const today = useToday();
  const { isDark, modules } = useColors();
  const { canRemind, allow } = useCanRemind();
  const [filter, setFilter] = useState<Filter>('all');
  const { once } = useOnce();
  const [most, setMost] = useState(SOME);
  const [edited, setEdited] = useState<SchoolPayment | 'new' | null>(null);
  const { pending, paid, pencils } = useMemo(
    () => ({
      pending: school.filter((payment) => !payment.paid).sort(dueOrder),
      paid: school
        .filter((payment) => payment.paid)
        .sort((a, b) => (b.paidDate ?? '').localeCompare(a.paidDate ?? '')),
      pencils: pencilsOf(school, children, today),
    }),
    [school, children, today],
  );
  const [next, ...others] = pending;
  const money = ({ amount, currency }: Pick<SchoolPayment, 'amount' | 'currency'>) =>
    fmtMoney(amount, currency ?? budget.currency);
  const left = total(pending.map(({ amount }) => amount));
  const shown = paid.slice(0, most);
  const listed = { pending: others, paid: shown, all: [...others, ...shown] }[filter];

  return (
    <Screen
      accent={isDark ? '#6A73E0' : modules.school.from}
      title={t('schoolPayments.title')}
      subtitle={
        isRead && school.length
          ? left
            ? t('schoolPayments.left', { amount: money({ amount: left }) })
            : t('schoolPayments.nothingLeft')
          : undefined
      }
      right={<RoundButton icon="add" label={t('schoolPayments.add')} onPress={() => setEdited('new')} />}
    >
      <Ruler pencils={pencils} today={today} currency={budget.currency} />
      <Hill crest={<Crest />}>
        {next ? (
          <View style={styles.next}>
            <ScalePressable
              accessibilityLabel={`${schoolName(next)}, ${money(next)}, ${dueWords(dayOf(next.dueDate), today)}`}
              dim={0.8}
              onPress={() => setEdited(next)}
              style={styles.grow}
            >
              <BigNumber unit={dueWords(dayOf(next.dueDate), today)} style={styles.due}>
                {money(next)}
              </BigNumber>
              <View style={styles.name}>
                <Words style={styles.shrink}>{schoolName(next)}</Words>
                <Reminders of={next} />
              </View>
            </ScalePressable>
            <PrimaryButton
              tone="white"
              leadingIcon="checkmark"
              title={t('schoolPayments.paid')}
              accessibilityLabel={`${t('schoolPayments.markPaid')}: ${schoolName(next)}`}
              onPress={() => once(() => toggle(app, next))}
            />
          </View>
        ) : (
          <>
            <Words as="displayMedium" role="heading" aria-level={2}>
              {isRead ? t(school.length ? 'schoolPayments.hill.nothing' : 'schoolPayments.hill.empty') : ' '}
            </Words>
            {isRead && (
              <PrimaryButton
                tone="white"
                leadingIcon="add"
                title={t(school.length ? 'schoolPayments.add' : 'schoolPayments.addFirst')}
                onPress={() => setEdited('new')}
                style={styles.first}
              />
            )}
          </>
        )}
      </Hill>
      {next?.dueDate && !canRemind && (
        <Remark icon="notifications-off-outline" onPress={() => allow()}>
          {t('schoolPayments.remindersOff')}
        </Remark>
      )}
      {school.length > 0 && (
        <>
          <Segments
            segments={FILTERS.map((key) => ({ key, label: t(`schoolPayments.filter.${key}`) }))}
            value={filter}
            onChange={setFilter}
          />
          <TickList
            key={filter}
            rows={listed.map((payment) => ({ id: payment.id, done: payment.paid, payment }))}
            draw={({ id, done, payment }) => (
              <TickRow
                key={id}
                icon={CATEGORY_ICONS[payment.category]}
                title={schoolName(payment)}
                note={schoolNote(payment, children, today)}
                done={done}
                figure={{
                  text: money(payment),
                  node: (
                    <View style={styles.amount}>
                      <Reminders of={payment} />
                      <Words as="numeric" tone={done ? 'secondary' : undefined}>
                        {money(payment)}
                      </Words>
                    </View>
                  ),
                }}
                onTick={() => toggle(app, payment)}
                more={{ label: t('cleaning.edit'), open: () => setEdited(payment) }}
              />
            )}
          />
          {filter !== 'pending' && paid.length > most && (
            <PrimaryButton
              variant="ghost"
              title={t('schoolPayments.earlier')}
              onPress={() => setMost(most + 5 * SOME)}
              style={styles.earlier}
            />
          )}
          {!listed.length && filter !== 'all' && !(filter === 'pending' && next) && (
            <InColumn>
              <Words tone="secondary">{t(`schoolPayments.empty.${filter}`)}</Words>
            </InColumn>
          )}
        </>
      )}
      <SchoolSheet of={edited} onClose={() => setEdited(null)} onRemove={(payment) => remove(app, payment)} />
    </Screen>
  );
}

const styles = StyleSheet.create({
  crest: { height: 20 },
  earlier: { alignSelf: 'center' },
  next: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.md },
  /** The width that the amount and its weekday need. With less, the button goes below. */
  grow: { flexGrow: 1, flexShrink: 1, flexBasis: 200 },
  /** Lets "venció hace 3 días" continue on a second line instead of being cut off. */
  due: { flexWrap: 'wrap' },
  name: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  shrink: { flexShrink: 1 },
  first: { alignSelf: 'flex-start' },
  amount: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
