import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { percentText } from '#/i18n/figure';
import { isEN } from '#/i18n/language';
import { fmtWhole } from '#/i18n/money';
import { t } from '#/i18n/t';
import { adaptPlanInputToAnswers, buildAnalysisLines } from '#/rules/money/advice/intake';
import { buildPlan, type FinancialPlan } from '#/rules/money/advice/plan';
import { gatherFinancialState } from '#/rules/money/advice/state';
import { getSectionAnswers } from '#/rules/questionnaire/section';
import { showToast } from '#/services/toast';
import { newInPlan, takePlan } from '#/state/actions/planner';
import { useApp } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Readings } from '#/ui/charts/Readings';
import { InColumn } from '#/ui/screen/Screen';
import { useOnce } from '#/ui/secondTap';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { CopilotSheet } from '../copilot/CopilotSheet';

/** A plan made from the user's figures and answers. Its goals and limits are only saved if the user approves it. */
export function PlanSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const [isTalking, setTalking] = useState(false);
  const adjust = () => {
    onClose();
    setTalking(true);
  };
  return (
    <>
      <PageSheet
        visible={visible}
        onClose={onClose}
        title={t('moneyHub.plan.title')}
        subtitle={t('moneyHub.plan.subtitle')}
      >
        {visible ? <Plan onClose={onClose} onAdjust={adjust} /> : null}
      </PageSheet>
      <CopilotSheet visible={isTalking} onClose={() => setTalking(false)} />
    </>
  );
}

function Plan({ onClose, onAdjust }: { onClose: () => void; onAdjust: () => void }) {
  const app = useApp();
  const { once } = useOnce();
  // Computed once: approving the plan changes the figures that it was made from.
  const [plan] = useState(() => {
    const input = adaptPlanInputToAnswers(gatherFinancialState(app), getSectionAnswers(app.profile, 'money'));
    return buildPlan(input, { isEN: isEN() });
  });
  const lines = useMemo(() => buildAnalysisLines(plan, gatherFinancialState(app)), [plan, app]);
  if (!plan.steps.length)
    return (
      <EmptyState
        icon="document-text"
        title={t('moneyHub.plan.noData')}
        description={t('moneyHub.plan.noDataWhy')}
        action={{ label: t('moneyHub.plan.gotIt'), onPress: onClose }}
      />
    );

  function approve() {
    const found = newInPlan(app, plan);
    const count = found.goals.length + found.debts.length + found.subs.length;
    onClose();
    if (count) withUndo(app, t('moneyHub.plan.added', { count }), () => takePlan(app, found));
    else showToast({ message: t('moneyHub.plan.there'), tone: 'info' });
  }

  return (
    <>
      <Heading>{t('moneyHub.plan.see')}</Heading>
      <InColumn>
        <View style={styles.lines}>
          {(lines.length ? lines : [plan.note]).map((line) => (
            <Words key={line}>{line}</Words>
          ))}
        </View>
      </InColumn>
      <Summary plan={plan} currency={app.budget.currency} />
      <Heading>{t('moneyHub.plan.steps')}</Heading>
      <Steps plan={plan} currency={app.budget.currency} />
      <Remark icon="bulb-outline">{t(`moneyHub.plan.rung.${plan.summary.rung}`)}</Remark>
      <InColumn>
        <View style={styles.buttons}>
          <PrimaryButton
            leadingIcon="checkmark"
            title={t('moneyHub.plan.approve')}
            onPress={() => once(approve)}
          />
          <PrimaryButton
            variant="secondary"
            leadingIcon="create-outline"
            title={t('moneyHub.plan.adjust')}
            onPress={onAdjust}
          />
        </View>
      </InColumn>
    </>
  );
}

type Shown = { plan: FinancialPlan; currency: string };

function Summary({ plan: { summary }, currency }: Shown) {
  const write = (amount: number) => fmtWhole(amount, currency);
  return (
    <Readings
      items={[
        { label: t('moneyHub.plan.saves'), value: percentText(summary.savingsPct) },
        {
          label: t('moneyHub.plan.surplus'),
          value: write(summary.surplusMonthly),
        },
        { label: t('moneyHub.plan.fund'), value: write(summary.emergencyTarget) },
      ]}
    />
  );
}

function Steps({ plan: { steps }, currency }: Shown) {
  const { ink } = useAccentColours();
  return (
    <Panel plain>
      {steps.map(({ key, title, detail, amount }, at) => (
        <Thing
          key={key}
          leading={
            <Words as="numeric" color={ink} style={styles.number}>
              {at + 1}
            </Words>
          }
          title={title}
          note={detail}
          trailing={amount ? <Words as="h4">{fmtWhole(amount, currency)}</Words> : null}
        />
      ))}
    </Panel>
  );
}

const styles = StyleSheet.create({
  lines: { gap: spacing.xs },
  number: { width: 24 },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm, paddingVertical: spacing.sm },
});
