import { useState } from 'react';
import type { ScreenProps } from '#/data/routes';
import { t } from '#/i18n/t';
import { PillChoice } from '#/ui/choices/PillChoice';
import { FootKeys } from '#/ui/fields/FootKeys';
import { Foot, Screen } from '#/ui/screen/Screen';
import { BmiCalc, LoanCalc, PercentCalc, RuleCalc, TipCalc } from './Forms';
import { Scientific } from './Scientific';

const TABS = {
  scientific: { icon: 'calculator-outline', Calculator: Scientific },
  bmi: { icon: 'body-outline', Calculator: BmiCalc },
  tip: { icon: 'restaurant-outline', Calculator: TipCalc },
  loan: { icon: 'card-outline', Calculator: LoanCalc },
  rule: { icon: 'swap-horizontal-outline', Calculator: RuleCalc },
  percent: { icon: 'pricetag-outline', Calculator: PercentCalc },
} as const;
type Tab = keyof typeof TABS;
export const CALCULATORS = Object.keys(TABS) as Tab[];

/** Six calculators, each with a drawing of its result. Nothing is stored. */
export function CalculatorsScreen({
  embedded = false,
}: Partial<ScreenProps<'Calculators'>> & { embedded?: boolean }) {
  const [tab, setTab] = useState<Tab>('scientific');
  const { Calculator } = TABS[tab];
  const tabs = (
    <PillChoice
      short
      label={t('calc.title')}
      options={CALCULATORS.map((key) => ({ key, icon: TABS[key].icon, label: t(`calc.tab.${key}`) }))}
      value={tab}
      onChange={setTab}
    />
  );
  return (
    <FootKeys>
      {(keys) => (
        <Screen
          embedded={embedded}
          section="herramientas"
          title={t('calc.title')}
          footer={embedded || !keys ? undefined : <Foot>{keys}</Foot>}
        >
          <Calculator embedded={embedded} tabs={tabs} />
          {embedded ? keys : null}
        </Screen>
      )}
    </FootKeys>
  );
}
