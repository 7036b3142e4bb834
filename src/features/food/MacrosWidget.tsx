import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { SECTION_ACCENTS } from '#/theme/accents';
import { type WidgetProps, WidgetShell } from '#/ui/widgets/WidgetShell';
import { Balance } from './diary/Balance';
import { useFoodDay } from './diary/useFoodDay';

/** What today's food has brought and what is left, one tap from the diary. */
export function MacrosWidget({ onOpen }: WidgetProps) {
  const { macros } = useFoodDay();
  const { consumed, target, remaining } = macros.kcal;
  const [eaten, goal, left] = [consumed, target, remaining].map((kcal) => figure(kcal, 0));
  return (
    <WidgetShell
      iconName="restaurant-outline"
      color={SECTION_ACCENTS.miplan.light}
      title={t('food.diary.widget.title')}
      subtitle={
        macros.hasTarget ? t('food.diary.widget.energy', { eaten, goal, left }) : t('food.diary.widget.start')
      }
      onExpand={() => onOpen?.('FoodDiary')}
    >
      <Balance macros={macros} />
    </WidgetShell>
  );
}
