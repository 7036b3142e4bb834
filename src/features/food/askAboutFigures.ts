import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { impossibleFigures, kcalOfKj, possibleKcal } from '#/rules/food/plausible';
import type { FoodBasis, Per100 } from '#/rules/food/record';
import { chooseOption } from '#/services/optionSheet';

/** What to do with the typed values: save them, convert the energy from kilojoules, or let the user correct them. */
export type Figures = 'fine' | 'kilojoules' | 'wrong';

/** If the values are impossible for 100 g of a food, asks the user about them. */
export async function askAboutFigures(per100: Per100, unit: FoodBasis): Promise<Figures> {
  const impossible = impossibleFigures(per100);
  if (!impossible.length) return 'fine';
  const { kcal } = per100;
  const isEnergy = impossible.includes('kcal') && kcal !== null;
  const meant = isEnergy ? kcalOfKj(kcal) : 0;
  const isKj = isEnergy && impossible.length === 1 && possibleKcal(meant) !== null;
  const answer = await chooseOption({
    icon: 'help-circle',
    title: isEnergy ? t('food.add.check.energy', { kcal, unit }) : t('food.add.check.grams', { unit }),
    message: isEnergy ? t('food.add.check.energyWhy') : t('food.add.check.gramsWhy'),
    cancelLabel: t('food.add.check.again'),
    options: isKj
      ? [{ label: t('food.add.check.kilojoules', { kcal: figure(meant, 0) }), value: 'kilojoules' as const }]
      : [],
  });
  return answer ?? 'wrong';
}
