import { StyleSheet, View } from 'react-native';
import { sum } from '#/core/stats';
import { facts, typedSince } from '#/core/text';
import { UNITS } from '#/data/food/units';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { entriesForDay, type FoodItem, frequentItems, yesterdayEntries } from '#/rules/food/log';
import { slotAtHour } from '#/rules/meals/dayMacros';
import { qtyDisplayOf } from '#/rules/meals/diary';
import { failureText } from '#/services/ai/ask';
import { showToast, type ToastRequest } from '#/services/toast';
import { logFoodEntries, removeFoodEntry } from '#/state/actions/food';
import { logPhrase } from '#/state/actions/kitchen';
import { useApp } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { useLine } from '#/ui/forms/useLine';
import { InColumn } from '#/ui/screen/Screen';
import { useOnce } from '#/ui/secondTap';
import { FORGOTTEN_MS } from '#/ui/sheets/useOpenings';
import { FlatPanel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Composer } from '#/ui/talk/Composer';
import { Heading } from '#/ui/text/Heading';
import { useColors } from '#/ui/theme';
import { useNewest } from '#/ui/useNewest';
import { useToday } from '#/ui/useToday';

const MOST_FREQUENT = 3;

/** Logs food that wasn't planned: described in a sentence, or with one tap if it is eaten often. */
export function Diary() {
  const app = useApp();
  const today = useToday();
  const { textSecondary } = useColors();
  // In the morning it would be today's.
  const [phrase, setPhrase] = useLine('eaten', FORGOTTEN_MS);
  const { busy, ask } = useNewest();
  const { once } = useOnce();
  const entries = entriesForDay(app.foodLog, today);
  const yesterday = yesterdayEntries(app.foodLog, today);
  const frequent = frequentItems(app.foodLog, {
    limit: MOST_FREQUENT,
    excludeDayKey: today,
    slot: slotAtHour(new Date().getHours()),
  });

  const { hadEatingDisorder } = app.limits;
  const addedNote = (count: number, kcal: number): ToastRequest => ({
    tone: 'success',
    message: hadEatingDisorder
      ? t('meals.diary.addedPlain', { count })
      : t('meals.diary.added', { count, kcal: figure(kcal, 0) }),
  });

  async function log() {
    const result = await ask(() => logPhrase(app, phrase));
    if (!result) return;
    if (result.problem)
      return showToast({
        tone: 'error',
        message: failureText(result.problem, t('meals.diary.noItems.title')),
      });
    if (result.answer) {
      setPhrase((now) => typedSince(phrase, now));
      return showToast(addedNote(result.answer.count, result.answer.kcal));
    }
    showToast({
      tone: 'warn',
      title: t('meals.diary.noItems.title'),
      message: t('meals.diary.noItems.body'),
    });
  }

  const again = (foods: readonly FoodItem[], source: string) =>
    once(() =>
      withUndo(app, addedNote(foods.length, sum(foods.map(({ kcal }) => kcal))), () =>
        logFoodEntries(app, foods, { source }),
      ),
    );

  return (
    <>
      <Heading>{t('meals.diary.ateElse')}</Heading>
      <Composer
        sendLater
        text={phrase}
        onText={setPhrase}
        onSend={log}
        busy={busy}
        placeholder={t('meals.diary.placeholder')}
      />
      {(yesterday.length > 0 || frequent.length > 0) && (
        <InColumn>
          <View style={styles.pills}>
            {yesterday.length > 0 && (
              <PillButton
                icon="copy-outline"
                title={t('meals.diary.copyYesterday', { count: yesterday.length })}
                onPress={() => again(yesterday, 'copy')}
              />
            )}
            {frequent.map((food) => (
              <PillButton
                key={food.key}
                icon="add"
                color={textSecondary}
                title={[food.name, food.kcal > 0 && !hadEatingDisorder && figure(food.kcal, 0)]
                  .filter(Boolean)
                  .join(' ')}
                onPress={() => again([food], 'frequent')}
              />
            ))}
          </View>
        </InColumn>
      )}
      {entries.length > 0 && (
        <>
          <Heading
            note={
              hadEatingDisorder ? undefined : t('meals.kcal', { kcal: figure(app.todayFoodTotals.kcal, 0) })
            }
          >
            {t('meals.diary.logged')}
          </Heading>
          <FlatPanel>
            {entries.map((entry) => (
              <Thing
                key={entry.id}
                done
                title={entry.name}
                note={facts(
                  qtyDisplayOf(entry, UNITS),
                  !hadEatingDisorder && t('meals.kcal', { kcal: figure(entry.kcal, 0) }),
                )}
                trailing={
                  <RoundButton
                    icon="close"
                    label={`${t('common.delete')}: ${entry.name}`}
                    onPress={() =>
                      withUndo(app, t('food.diary.removed', { name: entry.name }), () =>
                        removeFoodEntry(app, entry.id),
                      )
                    }
                  />
                }
              />
            ))}
          </FlatPanel>
        </>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  pills: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
});
