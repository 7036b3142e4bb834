import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { figure, percentText, signed } from '#/i18n/figure';
import { fmtMoney, resolveCurrency } from '#/i18n/money';
import { t } from '#/i18n/t';
import { CM_PER_IN, heightToCm, isImperial, weightDisplay, weightToKg, weightUnitLabel } from '#/i18n/units';
import { bmi, bmiPart, loan, percentChange, percentOff, ruleOfThree, tip } from '#/rules/tools/formulas';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PillChoice } from '#/ui/choices/PillChoice';
import { useFootKeys } from '#/ui/fields/FootKeys';
import { HeightField } from '#/ui/fields/HeightField';
import { AmountField } from '#/ui/fields/LargeAmount';
import { Stepper } from '#/ui/fields/Stepper';
import { Hill } from '#/ui/surfaces/Hill';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { OnPaper } from '#/ui/surfaces/Paper';
import { BigMoney } from '#/ui/text/BigMoney';
import { BigNumber } from '#/ui/text/BigNumber';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { BmiDial, LoanMonths, PriceTag, RuleSlope, TipTable } from './drawings';

type Typed = number | null;
export type CalculatorProps = { embedded: boolean; tabs: ReactNode };

/** A label with its number at the end of the line. */
function Row({
  label,
  value,
  onChange,
  unit,
  money,
}: {
  label: string;
  value: Typed;
  onChange: (value: Typed) => void;
  unit?: string;
  money?: boolean;
}) {
  const { ink } = useAccentColours();
  const isOpen = useFootKeys()?.open?.label === label;
  return (
    <Inset style={styles.row}>
      <Words as="h4" color={isOpen ? ink : undefined} style={styles.grow}>
        {label}
      </Words>
      <AmountField
        size="numericLarge"
        thousands={money}
        label={label}
        unit={unit}
        placeholder="—"
        value={value}
        onChange={onChange}
      />
    </Inset>
  );
}

/** Lets a drawing be as wide as the window, or as the card in a widget. */
const Wide = ({ embedded, children }: { embedded: boolean; children: ReactNode }) => (
  <View style={embedded ? styles.inCard : styles.wide}>{children}</View>
);

const SMALLEST_CM = 50;

export function BmiCalc({ embedded, tabs }: CalculatorProps) {
  const { profile } = useApp();
  const units = profile?.units;
  const [weight, setWeight] = useState<Typed>(() =>
    profile?.weightKg ? Number(weightDisplay(profile.weightKg, units)) : null,
  );
  const [cm, setCm] = useState<Typed>(() => profile?.heightCm || null);
  // "1,75" is a height in metres. "17" is only half of one.
  const height = heightToCm(cm);
  const value = bmi(weightToKg(weight, units), height && height >= SMALLEST_CM ? height : null);
  return (
    <>
      <Hill embedded={embedded}>
        <Wide embedded={embedded}>
          <BmiDial value={value} />
          <View style={styles.onDial}>
            <Words as="numericGiga" aria-live="polite">
              {value === null ? '—' : figure(value, 1)}
            </Words>
            <Words as={value === null ? 'body' : 'h2'} center>
              {value === null ? t('calc.bmi.none') : t(`calc.bmi.part.${bmiPart(value)}`)}
            </Words>
          </View>
        </Wide>
      </Hill>
      {tabs}
      <Panel plain>
        <Row label={t('calc.bmi.weight')} unit={weightUnitLabel(units)} value={weight} onChange={setWeight} />
        {isImperial(units) ? (
          <Inset style={styles.row}>
            <Words as="h4" style={styles.grow}>
              {t('calc.bmi.height')}
            </Words>
            <HeightField
              inRow
              inches={cm && cm / CM_PER_IN}
              onChange={(inches) => setCm(inches && inches * CM_PER_IN)}
            />
          </Inset>
        ) : (
          <Row label={t('calc.bmi.height')} unit="cm" value={cm} onChange={setCm} />
        )}
      </Panel>
    </>
  );
}

const PERCENTS = [10, 12, 15, 18, 20];

function useMoney() {
  const { budget } = useApp();
  const { symbol } = resolveCurrency(budget.currency);
  return { symbol, write: (amount: number) => fmtMoney(amount, budget.currency) };
}

export function TipCalc({ embedded, tabs }: CalculatorProps) {
  const { symbol, write } = useMoney();
  const [bill, setBill] = useState<Typed>(null);
  const [percent, setPercent] = useState<Typed>(15);
  const [people, setPeople] = useState(1);
  const split = tip(bill, percent, people);
  const keys = useFootKeys();
  return (
    <>
      <Hill embedded={embedded}>
        <View>
          <Words as="h4">{t('calc.tip.title')}</Words>
          {split ? <BigMoney amount={split.tip} currency={symbol} /> : <BigNumber>—</BigNumber>}
        </View>
        <Wide embedded={embedded}>
          <TipTable
            people={people}
            isSmall={Boolean(keys?.open)}
            each={split ? write(split.perPerson) : ''}
            total={split ? write(split.total) : '—'}
          />
        </Wide>
      </Hill>
      {tabs}
      <Panel plain>
        <Row money label={t('calc.tip.bill')} unit={symbol} value={bill} onChange={setBill} />
        <Row label={t('calc.tip.percent')} unit="%" value={percent} onChange={setPercent} />
        <Inset>
          <PillChoice
            label={t('calc.tip.percent')}
            options={PERCENTS.map((key) => ({ key, label: `${key}\u00a0%` }))}
            value={percent}
            onChange={(chosen) => {
              setPercent(chosen);
              keys?.setOpen(null);
            }}
            spread
          />
        </Inset>
        <Inset style={styles.row}>
          <Words as="h4" style={styles.grow}>
            {t('calc.tip.people')}
          </Words>
          <Stepper label={t('calc.tip.people')} value={people} least={1} most={99} onChange={setPeople} />
        </Inset>
      </Panel>
    </>
  );
}

const UNLIT_LOAN = Array.from({ length: 36 }, (_, month) => 0.3 - month / 130);

export function LoanCalc({ embedded, tabs }: CalculatorProps) {
  const { symbol, write } = useMoney();
  const [amount, setAmount] = useState<Typed>(null);
  const [rate, setRate] = useState<Typed>(null);
  const [months, setMonths] = useState<Typed>(null);
  const plan = loan(amount, rate, months && Math.min(months, 600));
  return (
    <>
      <Hill embedded={embedded}>
        <View>
          <Words as="h4">{t('calc.loan.title')}</Words>
          {plan ? <BigMoney amount={plan.monthly} currency={symbol} /> : <BigNumber>—</BigNumber>}
        </View>
        <Wide embedded={embedded}>
          <View style={!plan && styles.unlit}>
            <LoanMonths interest={plan?.interest ?? UNLIT_LOAN} />
          </View>
        </Wide>
        {plan ? (
          <View style={styles.sums}>
            <View style={styles.pale} />
            <Words as="h4" style={styles.grow}>
              {t('calc.loan.interest', { amount: write(plan.totalInterest) })}
            </Words>
            <Words as="h4">{t('calc.loan.total', { amount: write(plan.total) })}</Words>
          </View>
        ) : null}
      </Hill>
      {tabs}
      <Panel plain>
        <Row money label={t('calc.loan.amount')} unit={symbol} value={amount} onChange={setAmount} />
        <Row label={t('calc.loan.rate')} unit="%" value={rate} onChange={setRate} />
        <Row label={t('calc.loan.months')} unit={t('calc.loan.unit')} value={months} onChange={setMonths} />
      </Panel>
    </>
  );
}

export function RuleCalc({ embedded, tabs }: CalculatorProps) {
  const [a, setA] = useState<Typed>(null);
  const [b, setB] = useState<Typed>(null);
  const [c, setC] = useState<Typed>(null);
  const x = ruleOfThree(a, b, c);
  const cell = (label: string, value: Typed, onChange: (value: Typed) => void) => (
    <View style={styles.cell}>
      <AmountField size="numericLarge" label={label} placeholder="—" value={value} onChange={onChange} />
    </View>
  );
  const line = (first: string, left: ReactNode, right: ReactNode) => (
    <Inset style={styles.row}>
      <Words as="h4" tone="secondary" style={styles.word}>
        {first}
      </Words>
      {left}
      <Words as="h4" tone="secondary">
        {t('calc.rule.are')}
      </Words>
      {right}
    </Inset>
  );
  return (
    <>
      <Hill embedded={embedded}>
        <View>
          <Words as="h4">{t('calc.rule.title')}</Words>
          <BigNumber>{x === null ? '—' : figure(x, 4)}</BigNumber>
        </View>
        <Wide embedded={embedded}>
          <View style={embedded ? null : styles.raised}>
            {a && b && c && x && a > 0 && b > 0 && c > 0 ? (
              <RuleSlope a={a} b={b} c={c} x={x} />
            ) : (
              <View style={styles.unlit}>
                <RuleSlope isUnlit a={2} b={2} c={3} x={3} />
              </View>
            )}
          </View>
        </Wide>
      </Hill>
      {tabs}
      <Panel plain>
        {line(t('calc.rule.when'), cell(t('calc.rule.when'), a, setA), cell(t('calc.rule.are'), b, setB))}
        {line(
          t('calc.rule.so'),
          cell(t('calc.rule.so'), c, setC),
          <Words as="numericLarge" lines={1} style={styles.cell}>
            {x === null ? '—' : figure(x, 4)}
          </Words>,
        )}
      </Panel>
    </>
  );
}

export function PercentCalc({ embedded, tabs }: CalculatorProps) {
  const { symbol, write } = useMoney();
  const [price, setPrice] = useState<Typed>(null);
  const [off, setOff] = useState<Typed>(null);
  const [before, setBefore] = useState<Typed>(null);
  const [now, setNow] = useState<Typed>(null);
  const result = percentOff(price, off);
  const change = percentChange(before, now);
  return (
    <>
      <Hill embedded={embedded}>
        <Wide embedded={embedded}>
          <PriceTag
            percent={result ? Math.min(100, off ?? 0) : 0}
            saved={result ? write(result.saved) : ''}
          />
          <View style={styles.onTag}>
            <OnPaper>
              <Words tone="secondary">{t('calc.percent.pay')}</Words>
              {price === null ? (
                <BigNumber size="numericHuge">—</BigNumber>
              ) : (
                <BigMoney size="numericHuge" amount={result?.final ?? price} currency={symbol} />
              )}
            </OnPaper>
          </View>
        </Wide>
      </Hill>
      {tabs}
      <Panel plain>
        <Row money label={t('calc.percent.price')} unit={symbol} value={price} onChange={setPrice} />
        <Row label={t('calc.percent.off')} unit="%" value={off} onChange={setOff} />
      </Panel>
      <Heading
        right={
          <Words
            as="h3"
            tone={change === null ? 'tertiary' : change < 0 ? 'danger' : 'success'}
            aria-live="polite"
          >
            {change === null ? '—' : percentText(signed(change, 2))}
          </Words>
        }
      >
        {t('calc.percent.changed')}
      </Heading>
      <Panel plain>
        <Row label={t('calc.percent.before')} value={before} onChange={setBefore} />
        <Row label={t('calc.percent.now')} value={now} onChange={setNow} />
      </Panel>
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: 58 },
  grow: { flex: 1 },
  wide: { marginHorizontal: -spacing.xl, marginTop: -spacing.sm, marginBottom: -spacing.sm },
  inCard: { marginHorizontal: -spacing.sm },
  onDial: { position: 'absolute', left: 0, right: 0, top: 118, alignItems: 'center' },
  onTag: { position: 'absolute', left: '20%', right: '42%', top: 38 },
  sums: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.sm },
  pale: { width: 12, height: 12, borderRadius: 4, backgroundColor: 'rgba(255,255,255,0.42)' },
  word: { width: 84 },
  cell: { flex: 1, minWidth: 0 },
  raised: { marginTop: -58 },
  unlit: { opacity: 0.4 },
});
