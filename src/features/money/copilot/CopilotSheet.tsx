/*
 * Shows a financial plan computed from the stored records, together with what the user has
 * described in free text. The AI turns that text into a loose record, which is kept as a draft and
 * merged into the plan's input on each render. Records in the plan that the app doesn't have yet
 * are offered for adding, and confirming them drops the draft. Below that stands a list of
 * suggestions, also exported for use on its own, whose entries either change the data with an undo
 * or open another screen.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { DAY } from '#/core/days';
import { listOr } from '#/core/read';
import { facts, fold } from '#/core/text';
import { isEN } from '#/i18n/language';
import { fmtMoney, fmtWhole } from '#/i18n/money';
import { t } from '#/i18n/t';
import { buildPlan, type FinancialPlan, type PlanInput } from '#/rules/money/advice/plan';
import { scan } from '#/rules/money/advice/scan';
import { FINANCIAL_SLICES, gatherFinancialState } from '#/rules/money/advice/state';
import { type MoneySuggestion, suggestionToAction } from '#/rules/money/advice/suggestions';
import { readPositive } from '#/rules/money/amount';
import { readDebt, readSubscription } from '#/rules/money/record';
import { readRecords } from '#/rules/readOnce';
import { orToast } from '#/services/ai/ask';
import { hasAI } from '#/services/ai/hasAI';
import { aiFinanceExtract } from '#/services/ai/prompts/moneyReading';
import { routeVisible } from '#/services/modules';
import { open } from '#/services/navigation';
import { showToast } from '#/services/toast';
import { newInPlan, type Proposed, takePlan, takeSuggestion } from '#/state/actions/planner';
import { useApp, useAppLater, useLoaded } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PillButton } from '#/ui/buttons/PillButton';
import { dropDraft, useDraft } from '#/ui/forms/useDraft';
import { InColumn } from '#/ui/screen/Screen';
import { useOnce } from '#/ui/secondTap';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Facts } from '#/ui/surfaces/Fold';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Composer } from '#/ui/talk/Composer';
import { Proposal } from '#/ui/talk/Proposal';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Remark } from '#/ui/text/Remark';
import { GoalSheet, type NewGoal } from '../goals/GoalSheet';

/**
 * The user's finances as one plan: where they stand and what to do first. It can include what they describe in their
 * own words.
 */
export function CopilotSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  // The content is only mounted while the sheet is visible, so a closed sheet computes no plan.
  // Component state starts anew at each opening; what must outlast that is kept in drafts.
  return (
    <PageSheet
      visible={visible}
      onClose={onClose}
      title={t('budget.copilot.title')}
      subtitle={hasAI() ? t('budget.copilot.subtitle') : undefined}
    >
      {visible ? <Copilot onClose={onClose} /> : null}
    </PageSheet>
  );
}

/**
 * The AI's answer with unchecked fields. `withAnswer` passes each value through a reader or a type
 * check before the plan uses it.
 */
type Said = Record<string, unknown>;

/** What was told about one's situation, until it is added. */
const TOLD = 'money-told';
const NOTHING: { said: Said | null } = { said: null };

/** The stored figures, replaced by those that the user has described. */
function withAnswer(known: PlanInput, said: Said | null): PlanInput {
  if (!said) return known;
  // What is stored already would otherwise be owed or saved for twice.
  const isNewTo =
    (list: readonly { name: string }[] = []) =>
    ({ name }: { name: string }) =>
      !list.some((one) => fold(one.name) === fold(name));
  // A goal told without a usable amount stays in the list, and `Additions` later asks for the
  // amount. A deadline that isn't a string becomes null.
  const goals = listOr<Said>(said.goals).map(({ title, target, saved, deadlineISO }) => ({
    name: String(title ?? ''),
    target: readPositive(target),
    saved: readPositive(saved),
    deadlineISO: typeof deadlineISO === 'string' ? deadlineISO : null,
    monthlyContribution: 0,
  }));
  // The stored input is spread first, so later properties win. Spreading `false` adds nothing: if
  // an income of 3000 was told but no expenses, the income becomes 3000 and the stored expenses
  // stay. Single figures are replaced, while the lists are the stored records followed by the new
  // ones.
  return {
    ...known,
    ...(readPositive(said.incomeMonthly) > 0 && { incomeMonthly: readPositive(said.incomeMonthly) }),
    ...(readPositive(said.monthlyExpenses) > 0 && { monthlyExpenses: readPositive(said.monthlyExpenses) }),
    ...(readPositive(said.savedTotal) > 0 && { emergencyFund: readPositive(said.savedTotal) }),
    debts: [...(known.debts ?? []), ...readRecords(said.debts, readDebt).filter(isNewTo(known.debts))],
    goals: [...(known.goals ?? []), ...goals.filter(isNewTo(known.goals))],
    subscriptions: [
      ...(known.subscriptions ?? []),
      ...readRecords(said.subscriptions, readSubscription)
        .filter(({ name, amount }) => name && amount > 0)
        .filter(isNewTo(known.subscriptions)),
    ],
  };
}

function Copilot({ onClose }: { onClose: () => void }) {
  const app = useApp();
  const { currency } = app.budget;
  // Kept for a day, so that closing the sheet doesn't lose what was told. `Additions` drops this
  // draft by the same key, `TOLD`.
  const { draft, change } = useDraft(NOTHING, TOLD, { keptFor: DAY });
  const { said } = draft;
  // The told records are part of this plan, and `newInPlan` picks out of it those to offer below.
  const plan = buildPlan(withAnswer(gatherFinancialState(app), said), { isEN: isEN() });
  return (
    <>
      <Remark>{plan.note}</Remark>
      {hasAI() ? <Description onSaid={(said) => change({ said })} /> : null}
      {said ? <Additions found={newInPlan(app, plan)} currency={currency} /> : null}
      <Figures plan={plan} currency={currency} />
      {plan.steps.length ? (
        <>
          <Heading>{t('budget.copilot.steps')}</Heading>
          <Panel plain>
            {plan.steps.map(({ key, title, detail }) => (
              <Thing key={key} title={title} note={detail} />
            ))}
          </Panel>
        </>
      ) : null}
      <Suggestions onClose={onClose} />
    </>
  );
}

/** The field for describing one's situation. It keeps its own state, so that typing doesn't compute the plan again. */
function Description({ onSaid }: { onSaid: (said: Said) => void }) {
  const { once, busy } = useOnce();
  const { draft, change, clear } = useDraft({ text: '' }, 'money-copilot');
  async function understand() {
    const read = await orToast(() => aiFinanceExtract(draft.text), t('budget.copilot.unread'));
    // Without an answer the text stays in the field, so the user can send it again. It is cleared
    // only after the answer has been handed on.
    if (!read) return;
    onSaid(read);
    clear();
  }
  return (
    <InColumn>
      <Composer
        text={draft.text}
        onText={(text) => change({ text })}
        onSend={() => once(understand)}
        busy={busy}
        placeholder={t('budget.copilot.tell')}
      />
    </InColumn>
  );
}

/**
 * A surplus of zero or less is left out, and then only the monthly expenses and the emergency
 * target are shown.
 */
function Figures({ plan: { summary }, currency }: { plan: FinancialPlan; currency: string }) {
  const write = (amount: number) => fmtWhole(amount, currency);
  return (
    <Facts
      items={[
        { label: t('budget.copilot.month'), value: write(summary.monthlyExpenses) },
        ...(summary.surplusMonthly > 0
          ? [{ label: t('budget.copilot.surplus'), value: write(summary.surplusMonthly) }]
          : []),
        { label: t('budget.health.fund'), value: write(summary.emergencyTarget) },
      ]}
    />
  );
}

/** Goals, debts and subscriptions that the user mentioned but hasn't stored in the app yet. */
function Additions({ found, currency }: { found: Proposed; currency: string }) {
  const app = useApp();
  // The list as it stood at confirmation. Once the records are stored, `found` may no longer
  // contain them; this copy keeps the rows on screen, marked as done.
  const [taken, setTaken] = useState<Proposed | null>(null);
  /** Goals that were told without an amount: the user types it in their form. */
  const [unpriced, setUnpriced] = useState<readonly NewGoal[]>([]);
  const { goals, debts, subs } = taken ?? found;
  const write = (amount: number) => (amount > 0 ? fmtMoney(amount, currency) : '');
  // Each key is the property name in `Proposed`, a space and the record's name, such as "debts
  // Car". `take` builds the same keys to find the records again, so the prefixes here must match
  // those names. They also keep a goal and a debt of the same name apart.
  const deeds = [
    ...goals.map(({ name, target }) => ({
      key: `goals ${name}`,
      title: name,
      note: facts(t('budget.copilot.goal'), write(target)),
    })),
    ...debts.map(({ name, balance }) => ({
      key: `debts ${name}`,
      title: name,
      note: facts(t('budget.copilot.debt'), write(balance)),
    })),
    ...subs.map(({ name, amount }) => ({
      key: `subs ${name}`,
      title: name,
      note: facts(t('budget.copilot.sub'), write(amount)),
    })),
  ];

  function take(keys: string[]) {
    const chosen = <T extends { name: string }>(kind: keyof Proposed, list: T[]) =>
      list.filter(({ name }) => keys.includes(`${kind} ${name}`));
    // Chosen goals split in two: those with a target above zero are stored now, and the rest go to
    // the goal form one by one.
    const wanted = chosen('goals', found.goals);
    const whole = {
      goals: wanted.filter(({ target }) => target > 0),
      debts: chosen('debts', found.debts),
      subs: chosen('subs', found.subs),
    };
    // Counts only what can be stored at once. With one debt and one goal without an amount it is
    // 1: the debt is added and the form opens for the goal. With such goals alone it is 0, so
    // there is no write and no undo.
    const count = whole.goals.length + whole.debts.length + whole.subs.length;
    if (count)
      withUndo(
        app,
        t('budget.copilot.added', { count }),
        () => void takePlan(app, whole),
        () => setTaken(null),
      );
    setUnpriced(
      wanted
        .filter(({ target }) => target <= 0)
        .map(({ name, deadlineISO }) => ({ title: name, deadlineISO })),
    );
    // Set after `withUndo`, whose last callback clears it again so that the proposal can be
    // confirmed once more.
    setTaken(found);
    dropDraft(TOLD);
  }
  /** What was left without an amount is proposed again. */
  const next = () => {
    // Runs whenever the goal form closes, whether or not a goal was saved. The form shows the
    // first entry, so dropping that one brings up the next. With two goals, the first closing
    // leaves one, and the second empties the list and returns to the current `found`.
    setUnpriced(unpriced.slice(1));
    if (unpriced.length === 1) setTaken(null);
  };
  return (
    <>
      {deeds.length ? (
        <Proposal deeds={deeds} onConfirm={take} done={taken !== null} />
      ) : (
        <Remark icon="checkmark-circle-outline">{t('budget.copilot.nothingNew')}</Remark>
      )}
      <GoalSheet of={unpriced[0] ?? null} onClose={next} />
    </>
  );
}

/** What the planner suggests now, each with a button that does it. */
export function Suggestions(props: { onClose?: () => void; most?: number }) {
  // All records must be loaded first, because the list is only computed once.
  return useLoaded(...FINANCIAL_SLICES) ? <Suggested {...props} /> : null;
}

function Suggested({ onClose, most }: { onClose?: () => void; most?: number }) {
  const app = useAppLater();
  const { ink } = useAccentColours();
  const { once } = useOnce();
  const options = { isEN: isEN() };
  // Gathered on each render, unlike the suggestions below, which are scanned once from the first
  // state. Without `most`, the slice keeps the whole list.
  const state = gatherFinancialState(app);
  // Computed once: an applied suggestion stays where it is, with a tick, so that the rows don't move under the finger.
  const [suggestions] = useState(() => scan(state, options).slice(0, most));
  const [taken, setTaken] = useState<readonly string[]>([]);
  if (!suggestions.length) return null;

  function take({ key, title }: MoneySuggestion, action: ReturnType<typeof suggestionToAction>) {
    if (!action.applicable) return;
    // An action of this kind only leads to another screen. The sheet around the list, if there is
    // one, is closed before navigating, and the suggestion isn't ticked.
    if (action.actionType === 'sheet') {
      onClose?.();
      open(action.route);
      return;
    }
    // The cast keeps the type `boolean`. TypeScript doesn't track the assignment inside the
    // callback and would otherwise treat the value as `false` in the checks below.
    let hasChanged = false as boolean;
    const takeBack = app.undoable(() => {
      hasChanged = takeSuggestion(app, action.mutations);
    });
    // Ticked even if nothing had to change. In that case the toast has another message and offers
    // no undo.
    setTaken([...taken, key]);
    showToast({
      title,
      message: t(hasChanged ? 'budget.copilot.applied' : 'budget.copilot.there'),
      tone: hasChanged ? 'success' : 'info',
      ...(hasChanged && {
        action: {
          label: t('common.undo'),
          // The toast can be tapped after further suggestions were taken, so the key is removed
          // from the latest list and not from the one seen here. Undoing the first of two leaves
          // the second ticked.
          onPress: () => {
            takeBack();
            setTaken((keys) => keys.filter((one) => one !== key));
          },
        },
      }),
    });
  }

  return (
    <>
      <Heading>{t('budget.copilot.suggestions')}</Heading>
      <Panel>
        {suggestions.map((suggestion) => {
          const { key, title, detail } = suggestion;
          // Worked out anew on each render from the gathered state, although the list itself stays
          // fixed.
          const action = suggestionToAction(suggestion, state, options);
          // An action that opens a screen gets its button only if that screen's route is visible;
          // one that applies a change doesn't depend on a route. The cast only satisfies the type
          // checker.
          const isThere =
            action.applicable && (action.actionType === 'apply' || routeVisible(action.route as 'Debt'));
          const isDone = taken.includes(key);
          return (
            <Thing
              key={key}
              title={title}
              note={detail}
              done={isDone}
              trailing={isDone ? <Icon name="checkmark-circle" size={22} color={ink} /> : null}
            >
              {isThere && !isDone ? (
                <View style={styles.action}>
                  <PillButton
                    icon={action.icon}
                    title={action.label}
                    onPress={() => once(() => take(suggestion, action))}
                  />
                </View>
              ) : null}
            </Thing>
          );
        })}
      </Panel>
    </>
  );
}

const styles = StyleSheet.create({ action: { flexDirection: 'row', marginTop: spacing.xs } });
