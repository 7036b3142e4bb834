/*
 * Takes a purchase paid in instalments from a photo or from typing, through a check, to a saved
 * debt. One draft carries the plan: while it is untouched the user picks a source, and after that
 * the review edits it. During the review, amounts stay in the plan's own currency. On applying
 * they are converted to the budget's currency, the plan is saved, and the draft is cleared. A
 * closing screen then replaces the other steps and works out the effect on all open debts.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { addDays, dayKey } from '#/core/days';
import { uid } from '#/core/ids';
import { withoutId, withPatch } from '#/core/lists';
import { currencySymbol, fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import { formatDate } from '#/i18n/time';
import { type BNPLInstallment, type BNPLPlan, bnplPlan, extraPerMonth } from '#/rules/money/bills/bnpl';
import { currencyNamed } from '#/rules/money/currency';
import type { Budget } from '#/rules/money/record';
import { debtPlan } from '#/rules/money/wealth/debts';
import { failureText, orFailure } from '#/services/ai/ask';
import { needAI } from '#/services/ai/needAI';
import { extractBNPLPlan } from '#/services/ai/vision/bnpl';
import { worthInBudget } from '#/services/money/rates';
import { showToast } from '#/services/toast';
import { applyBNPLPlan, type BNPLApplyResult } from '#/state/actions/bnpl';
import { useApp, useAppNow } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { photograph } from '#/ui/camera/photograph';
import { TextField } from '#/ui/fields/TextField';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';
import { useDraft } from '#/ui/forms/useDraft';
import { InColumn } from '#/ui/screen/Screen';
import { useOnce } from '#/ui/secondTap';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { useKept } from '#/ui/useKept';
import { sayUnread } from '../register/sayUnread';
import { longMonth, timeInWords } from './words';

/**
 * The id lets one row be edited or deleted even if another has the same day and amount.
 */
type Installment = BNPLInstallment & { id: string };
/** The plan as read from the photo or typed. Its name and instalments can be corrected before it is saved. */
type Draft = { read: Partial<BNPLPlan>; name: string; installments: Installment[] };

/**
 * Without a plan this gives an empty draft, both as the starting value and for typing everything
 * by hand.
 */
const draftOf = (plan?: BNPLPlan): Draft => ({
  read: plan ?? {},
  name: plan?.displayName ?? '',
  installments: (plan?.cuotas ?? []).map((one) => ({ ...one, id: uid() })),
});

/**
 * Adds a purchase paid in instalments: its schedule is read from a photo or typed, checked, and saved as a debt with
 * bills.
 */
export function BNPLConfirmSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  return (
    <PageSheet visible={visible} onClose={onClose} title={t('debts.bnpl.title')}>
      {visible ? <Steps onClose={onClose} /> : null}
    </PageSheet>
  );
}

/** The plan in the budget's money, in which all debts are kept. Null if there is no rate for its own. */
async function planInBudget(plan: BNPLPlan, budget: Budget): Promise<BNPLPlan | null> {
  const currency = currencyNamed(plan.moneda || null, budget.currency);
  // The total goes first and the instalments follow. `Promise.all` keeps that order, so three
  // instalments give four results: the first is the total, and the others match the instalments by
  // position.
  const worth = await Promise.all(
    [plan.totalAdeudado, ...plan.cuotas.map(({ monto }) => monto)].map((amount) =>
      worthInBudget(budget, amount, currency),
    ),
  );
  // One amount without a rate stops the whole conversion, since the plan would otherwise mix two
  // currencies. After this check the cast to numbers holds.
  if (worth.includes(null)) return null;
  const [totalAdeudado, ...amounts] = worth as number[];
  const cuotas = plan.cuotas.map((one, at) => ({ ...one, monto: amounts[at]! }));
  // Goes through `bnplPlan` again because the amounts have changed, and may come back as null like
  // any other plan.
  return bnplPlan({ ...plan, moneda: budget.currency, totalAdeudado, cuotas });
}

function Steps({ onClose }: { onClose: () => void }) {
  const app = useAppNow();
  const { draft, isTouched, change, clear } = useDraft<Draft>(draftOf(), 'debt-instalments');
  const [applied, setApplied] = useState<{ plan: BNPLPlan; result: BNPLApplyResult } | null>(null);
  // Must come before the check for an untouched draft. Applying clears the draft, and the source
  // step would otherwise appear in place of the confirmation.
  if (applied) return <Applied {...applied} onClose={onClose} />;
  // A plan that was read and an empty one for typing both go through `change`, which marks the
  // draft as touched and so leads to the review. Discarding clears it and leads back here.
  if (!isTouched) return <Source onPlan={(plan) => change(draftOf(plan))} />;
  return (
    <Review
      draft={draft}
      onChange={change}
      onDiscard={clear}
      onApply={async (read) => {
        const plan = await planInBudget(read, app.budget);
        // Nothing is saved without a rate. The draft isn't cleared either, so the user's
        // corrections are still there for another try.
        if (!plan) return showToast({ message: t('budget.noRate'), tone: 'warn' });
        setApplied({ plan, result: applyBNPLPlan(app, plan) });
        clear();
      }}
    />
  );
}

function Source({ onPlan }: { onPlan: (plan?: BNPLPlan) => void }) {
  const { once, busy } = useOnce();
  // Stopping at the AI check or taking no photo ends this quietly, with both buttons still there.
  // A photo that gives no plan and a call that fails each show a message, the second with the
  // failure's own text where there is one.
  async function read() {
    if (!(await needAI(t('debts.bnpl.byHand')))) return;
    const photo = await photograph({
      title: t('debts.bnpl.title'),
      message: t('debts.bnpl.hint'),
      icon: 'receipt-outline',
    });
    if (!photo) return;
    try {
      const plan = await orFailure((onFailure) => extractBNPLPlan({ base64: photo.base64, onFailure }));
      if (plan) onPlan(plan);
      else sayUnread(t('debts.bnpl.unread'));
    } catch (error) {
      sayUnread(failureText(error, t('debts.bnpl.unread')));
    }
  }
  return (
    <>
      <Remark icon="receipt-outline">{t('debts.bnpl.intro')}</Remark>
      <PrimaryButton
        size="lg"
        fullWidth
        leadingIcon="scan-outline"
        loading={busy}
        title={t('debts.bnpl.read')}
        onPress={() => once(read)}
      />
      <PrimaryButton
        variant="outline"
        fullWidth
        leadingIcon="create-outline"
        title={t('debts.bnpl.type')}
        onPress={() => onPlan()}
      />
    </>
  );
}

function Review({
  draft: { read, name, installments },
  onChange,
  onDiscard,
  onApply,
}: {
  draft: Draft;
  onChange: (part: Partial<Draft>) => void;
  /** Back to the photo. */
  onDiscard: () => void;
  onApply: (plan: BNPLPlan) => Promise<void>;
}) {
  const { budget } = useApp();
  const { once } = useOnce();
  // Null keeps the form closed, 'new' opens it for another instalment, and an instalment opens it
  // for correction.
  const [edited, setEdited] = useState<Installment | 'new' | null>(null);
  const currency = read.moneda || budget.currency;
  const write = (amount: number) => fmtMoney(amount, currency);
  // Built on each render from the corrected name and instalments, while the total stays as it was
  // read. That is why the sum can differ from the total, which the remark below points out. While
  // this is null, the apply button is missing and the heading shows no sum.
  const plan = bnplPlan({ ...read, displayName: name, moneda: currency, cuotas: installments });
  // Sorts a copy, since `sort` changes its array and this one belongs to the draft. ISO days sort
  // correctly as plain strings. The last entry supplies the suggestion for a new instalment: the
  // same amount, 30 days later. With an empty list the suggested day is today and the amount is
  // blank.
  const inOrder = [...installments].sort((a, b) => (a.fechaISO < b.fechaISO ? -1 : 1));
  return (
    <>
      <TextField
        label={t('debts.bnpl.shop')}
        value={name}
        onChangeText={(text) => onChange({ name: text })}
        maxLength={60}
      />
      <Heading>
        {plan
          ? t('debts.bnpl.sum', { count: plan.cuotas.length, amount: write(plan.sumaCuotas) })
          : t('debts.bnpl.installments')}
      </Heading>
      <Panel>
        {inOrder.map((one) => (
          <Thing
            key={one.id}
            title={formatDate(one.fechaISO)}
            trailing={<Words as="numeric">{write(one.monto)}</Words>}
            onPress={() => setEdited(one)}
          />
        ))}
        <Thing icon="add" title={t('debts.bnpl.add')} trailing={null} onPress={() => setEdited('new')} />
      </Panel>
      {plan && !plan.cuadra ? (
        <Remark icon="alert-circle-outline">
          {t('debts.bnpl.off_by', { sum: write(plan.sumaCuotas), total: write(plan.totalAdeudado) })}
        </Remark>
      ) : null}
      {plan ? (
        <PrimaryButton
          size="lg"
          fullWidth
          leadingIcon="checkmark"
          title={t('debts.bnpl.apply', { count: plan.cuotas.length })}
          onPress={() => once(() => onApply(plan))}
        />
      ) : null}
      <PrimaryButton variant="ghost" fullWidth title={t('kit.discard')} onPress={onDiscard} />
      <InstallmentSheet
        of={edited}
        // Instalments are usually a month apart.
        next={addDays(inOrder.at(-1)?.fechaISO ?? dayKey(), inOrder.length ? 30 : 0)}
        usual={inOrder.at(-1)?.monto}
        unit={currencySymbol(currency)}
        onClose={() => setEdited(null)}
        onSave={(id, one) =>
          onChange({
            installments: id ? withPatch(installments, id, one) : [...installments, { ...one, id: uid() }],
          })
        }
        onDelete={(id) => onChange({ installments: withoutId(installments, id) })}
      />
    </>
  );
}

/**
 * The values while the form is being filled in, where null means not entered yet.
 */
type Typed = { monto: number | null; fechaISO: string | null };

function InstallmentSheet({
  of,
  next,
  usual,
  unit,
  onClose,
  onSave,
  onDelete,
}: {
  of: Installment | 'new' | null;
  next: string;
  usual?: number;
  unit: string;
  onClose: () => void;
  onSave: (id: string | null, installment: BNPLInstallment) => void;
  onDelete: (id: string) => void;
}) {
  const shown = useKept(of);
  // Null for a new instalment. This decides the starting values, the button's label, whether
  // deleting is offered, and which id is passed on saving.
  const known = shown && shown !== 'new' ? shown : null;
  const fields: RecordField<Typed>[] = [
    {
      key: 'monto',
      kind: 'amount',
      unit,
      label: t('debts.bnpl.amount'),
      // An amount of 0 is reported as missing too, not just an empty field.
      problem: ({ monto }) => (monto ? null : t('debts.bnpl.missing')),
    },
    {
      key: 'fechaISO',
      kind: 'day',
      icon: 'calendar-outline',
      label: t('debts.bnpl.day'),
      problem: ({ fechaISO }) => (fechaISO ? null : t('debts.bnpl.missingDay')),
    },
  ];
  return (
    <RecordSheet<Typed>
      visible={of !== null}
      onClose={onClose}
      fields={fields}
      initial={{ monto: known?.monto ?? usual ?? null, fechaISO: known?.fechaISO ?? next }}
      action={t(known ? 'common.save' : 'debts.bnpl.add')}
      onSave={({ monto, fechaISO }) => {
        // A null id tells the review to append the instalment instead of changing one. The
        // fallbacks turn the nullable form values into the types that an instalment requires.
        onSave(known?.id ?? null, { monto: monto ?? 0, fechaISO: fechaISO ?? '' });
      }}
      onDelete={
        known
          ? () => {
              // Closing resets the review's `edited`, so it doesn't go on pointing to an
              // instalment that is gone.
              onClose();
              onDelete(known.id);
            }
          : undefined
      }
    />
  );
}

/**
 * Confirms what was added, and tells when all debts will be paid and how much sooner with some extra money each month.
 */
function Applied({
  plan,
  result: { duplicated, debtName: name, paymentsAdded: count },
  onClose,
}: {
  plan: BNPLPlan;
  result: BNPLApplyResult;
  onClose: () => void;
}) {
  const { debts, budget } = useApp();
  // Debts that are paid off are left out. The rest come from the app's state and not from the
  // plan, so the payoff month is about all open debts together.
  const open = debts.filter(({ balance }) => balance > 0);
  // The applied plan is already in the budget's currency, so this amount can be used with the
  // stored debts and written in that currency.
  const extra = extraPerMonth(plan);
  // The same debts are planned twice, without and with the extra amount. If that takes 14 and 11
  // months, the user reads that it is 3 months sooner. With no difference, or without a payoff
  // date, that line is left out.
  const [plain, faster] = [debtPlan(open), debtPlan(open, extra)];
  const sooner = plain.months - faster.months;
  return (
    <>
      <InColumn>
        <View style={styles.applied}>
          <Words as="displayMedium">
            {duplicated ? t('debts.bnpl.known', { name }) : t('debts.bnpl.applied', { name, count })}
          </Words>
          {plain.payoffISO ? (
            <Words tone="secondary">{t('debts.bnpl.free', { month: longMonth(plain.payoffISO) })}</Words>
          ) : null}
          {plain.payoffISO && sooner > 0 ? (
            <Words tone="secondary">
              {t('debts.bnpl.faster', {
                amount: fmtMoney(extra, budget.currency),
                time: timeInWords(sooner),
              })}
            </Words>
          ) : null}
        </View>
      </InColumn>
      <PrimaryButton size="lg" fullWidth title={t('debts.bnpl.done')} onPress={onClose} />
    </>
  );
}

const styles = StyleSheet.create({ applied: { gap: spacing.md, paddingVertical: spacing.lg } });
