import { StyleSheet } from 'react-native';
import { facts } from '#/core/text';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import type { DayMacros } from '#/rules/meals/dayMacros';
import { navigate } from '#/services/navigation';
import { useAccentColours } from '#/ui/accent';
import { Balance } from '#/ui/food/Balance';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Strong, Words } from '#/ui/text/Words';

/** "1,850 meta + 120 ejercicio − 1,096 comidas" */
function Equation({ macros }: { macros: DayMacros }) {
  const { ink } = useAccentColours();
  const { targetKcal, earnedKcal, consumedKcal, isGuess } = macros;
  const terms = [
    { sign: '', kcal: targetKcal - earnedKcal, what: t('food.diary.goal') },
    ...(earnedKcal ? [{ sign: '+', kcal: earnedKcal, what: t('food.diary.exercise') }] : []),
    {
      sign: '−',
      kcal: consumedKcal,
      what: facts(t('food.diary.eaten'), isGuess && t('meals.macros.estimatedTag')),
    },
  ];
  return (
    <Inset tinted style={styles.sum}>
      <Words as="bodySmall" tone="secondary" center>
        {terms.map(({ sign, kcal, what }) => [
          sign ? <Strong key={sign} color={ink}>{`  ${sign}  `}</Strong> : null,
          <Strong key={what}>{figure(kcal, 0)}</Strong>,
          ` ${what}`,
        ])}
      </Words>
    </Inset>
  );
}

/** The energy of the day and how it is calculated. */
export function DayCard({ macros }: { macros: DayMacros }) {
  const { consumed, target, over } = macros.kcal;
  const isPast = !over && consumed > target;
  return (
    <Panel>
      <Inset>
        <Balance macros={macros} />
      </Inset>
      {macros.hasTarget ? (
        // Where nothing is too much, there is nothing to subtract either.
        isPast ? null : (
          <Equation macros={macros} />
        )
      ) : (
        <Thing
          icon="flag-outline"
          title={t('food.diary.noGoal.title')}
          note={t('food.diary.noGoal.note')}
          onPress={() => navigate('Onboarding')}
        />
      )}
    </Panel>
  );
}

const styles = StyleSheet.create({ sum: { paddingVertical: 11 } });
