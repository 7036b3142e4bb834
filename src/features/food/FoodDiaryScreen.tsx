import { StyleSheet, View } from 'react-native';
import { parseDay } from '#/core/days';
import { capitalise } from '#/core/text';
import { coachName } from '#/data/coach/coaches';
import { t } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import { slotAtHour } from '#/rules/meals/dayMacros';
import type { DiaryGhost } from '#/rules/meals/diary';
import { toggleMeal } from '#/state/actions/food';
import { useAppLater, useLoaded } from '#/state/app';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { useFoodDay } from '#/ui/food/useFoodDay';
import { Screen } from '#/ui/screen/Screen';
import { useOnce } from '#/ui/secondTap';
import { Card } from '#/ui/surfaces/Card';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Remark } from '#/ui/text/Remark';
import { useOwnCell } from '#/ui/useCell';
import { useToday } from '#/ui/useToday';
import { DayCard } from './diary/DayCard';
import { type DiarySheet, DiarySheets } from './diary/DiarySheets';
import { LogButton } from './diary/LogButton';
import { MealSection } from './diary/MealSection';
import { useTip } from './diary/useTip';

const slotNow = () => slotAtHour(new Date().getHours());

/** What was eaten today, what was planned, and what the day still allows. */
export function FoodDiaryScreen() {
  const app = useAppLater();
  const today = useToday();
  const isLoaded = useLoaded('foodLog', 'meals', 'profile', 'exercise', 'body');
  const { timeline, macros, planMeals, warnings } = useFoodDay(app);
  const tip = useTip(macros, planMeals, isLoaded);
  const sheet = useOwnCell<DiarySheet>({});
  const isEmpty = timeline.slots.length === 0;

  const logNow = () => sheet.set({ log: slotNow() });
  // After a meal is ticked the rows move, so a second tap would open another dish.
  const { once } = useOnce();
  const eat = ({ mealType }: DiaryGhost) => once(() => toggleMeal(app, mealType, today));

  return (
    <Screen
      title={t('food.diary.title')}
      subtitle={capitalise(writeDate(parseDay(today)!, { weekday: 'long', day: 'numeric', month: 'long' }))}
      right={
        <RoundButton
          icon="time-outline"
          label={t('food.diary.history.title')}
          onPress={() => sheet.set({ history: true })}
        />
      }
      footer={isEmpty ? null : <LogButton onPress={logNow} />}
    >
      {isLoaded ? (
        <>
          {app.limits.hadEatingDisorder ? (
            <Remark icon="eye-off-outline">{t('food.diary.unfigured')}</Remark>
          ) : (
            <DayCard macros={macros} />
          )}
          {tip ? (
            <Remark emoji="🥑" name={coachName('lia')}>
              {tip}
            </Remark>
          ) : null}
          {timeline.slots.map((group) => (
            <MealSection
              key={group.slot}
              group={group}
              warnings={warnings}
              onOpen={(item) => once(() => sheet.set({ item }))}
              onLog={() => sheet.set({ log: group.slot === 'other' ? slotNow() : group.slot })}
              onEaten={eat}
            />
          ))}
          {isEmpty ? (
            <EmptyState
              icon="restaurant"
              title={t('food.diary.empty.title')}
              description={t('food.diary.empty.text')}
              action={{ label: t('food.diary.empty.action'), icon: 'add', onPress: logNow }}
            />
          ) : (
            <View style={styles.end} />
          )}
        </>
      ) : (
        <Card loading />
      )}
      <DiarySheets open={sheet} targetKcal={macros.targetKcal} />
    </Screen>
  );
}

const styles = StyleSheet.create({
  /** Lets the last meal be scrolled out from under the floating button. */
  end: { height: 16 },
});
