import { memo, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { DayKey } from '#/core/days';
import { facts } from '#/core/text';
import { foodSource } from '#/data/food/diary';
import { UNITS } from '#/data/food/units';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { type FoodItem, frequentItems, yesterdayEntries } from '#/rules/food/log';
import { qtyDisplayOf } from '#/rules/meals/diary';
import type { MealSlot } from '#/rules/meals/record';
import { navigate } from '#/services/navigation';
import { useAppLater, useLoaded } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PillButton } from '#/ui/buttons/PillButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { SideBySide } from '#/ui/buttons/SideBySide';
import { MacroGrams } from '#/ui/food/MacroGrams';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { useDayOpened } from '#/ui/sheets/useOpenings';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { useHasAI } from '#/ui/useHasAI';
import { useKept } from '#/ui/useKept';
import { FoodSign } from '../FoodSign';
import { logFood } from '../logFood';
import { SlotChoice } from '../SlotChoice';

const MOST_FREQUENT = 8;

function Food({ food, onPress }: { food: FoodItem; onPress: () => void }) {
  const { ink } = useAccentColours();
  const { hadEatingDisorder } = useAppLater().limits;
  return (
    <Thing
      leading={<FoodSign icon={foodSource(food.source).icon} />}
      title={food.name}
      note={facts(qtyDisplayOf(food, UNITS), !hadEatingDisorder && `${figure(food.kcal, 0)} kcal`)}
      onPress={onPress}
      trailing={<Icon name="add" size={22} color={ink} />}
    >
      {hadEatingDisorder ? null : <MacroGrams proteinG={food.proteinG} carbG={food.carbG} fatG={food.fatG} />}
    </Thing>
  );
}

/** Not drawn again when the sheet closes, which has to answer the tap at once. */
const Ways = memo(function Ways({
  initialSlot,
  day,
  onType,
  onClose,
}: {
  initialSlot: MealSlot;
  day: DayKey;
  onType: (slot: MealSlot) => void;
  onClose: () => void;
}) {
  const app = useAppLater();
  const { foodLog } = app;
  const canSee = useHasAI();
  useLoaded('foodLog');
  const [slot, setSlot] = useState(initialSlot);
  const yesterday = yesterdayEntries(foodLog, day, slot);
  const frequent = frequentItems(foodLog, { limit: MOST_FREQUENT, excludeDayKey: day, slot });

  const open = (route: 'FoodScanner' | 'FoodCamera') => {
    onClose();
    navigate(route, { slot, day });
  };
  const log = (foods: readonly FoodItem[]) => {
    logFood(app, foods, { slot, day });
    onClose();
  };

  return (
    <View style={styles.sheet}>
      <View style={styles.inside}>
        <SlotChoice value={slot} onChange={setSlot} />
      </View>
      <SideBySide style={styles.inside}>
        <PrimaryButton
          title={t('food.diary.scan')}
          leadingIcon="scan"
          onPress={() => open('FoodScanner')}
          style={styles.wider}
        />
        {canSee && (
          <PrimaryButton
            title={t('food.diary.photo')}
            leadingIcon="camera-outline"
            variant="outline"
            onPress={() => open('FoodCamera')}
            style={styles.other}
          />
        )}
      </SideBySide>
      <View style={styles.inside}>
        <PrimaryButton
          title={t('food.typeEnergy')}
          leadingIcon="create-outline"
          variant="outline"
          onPress={() => onType(slot)}
        />
      </View>
      {yesterday.length ? (
        <>
          <Heading
            right={
              yesterday.length > 1 ? (
                <PillButton
                  icon="copy-outline"
                  title={t('food.diary.copyAll')}
                  onPress={() => log(yesterday)}
                />
              ) : null
            }
          >
            {t('food.diary.yesterday')}
          </Heading>
          <Panel>
            {yesterday.map((food, at) => (
              <Food key={at} food={food} onPress={() => log([food])} />
            ))}
          </Panel>
        </>
      ) : null}
      {frequent.length ? (
        <>
          <Heading>{t('food.diary.frequent')}</Heading>
          <Panel>
            {frequent.map((food) => (
              <Food key={food.key} food={food} onPress={() => log([food])} />
            ))}
          </Panel>
        </>
      ) : null}
    </View>
  );
});

/** The ways to log food for a meal. Foods that are eaten often can be logged with one tap. */
export function LogSheet({
  slot,
  onType,
  onClose,
}: {
  slot: MealSlot | null;
  /** Logs something of which the user only knows the energy. */
  onType: (slot: MealSlot) => void;
  onClose: () => void;
}) {
  const { height } = useWindowDimensions();
  const shown = useKept(slot);
  const day = useDayOpened(slot);
  return (
    <BottomSheet
      visible={slot !== null}
      onClose={onClose}
      title={t('food.diary.whatDidYouEat')}
      snapPoints={[height * 0.84]}
    >
      {shown ? <Ways initialSlot={shown} day={day} onType={onType} onClose={onClose} /> : null}
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  // Cards extend beyond the margins of the text, as on a screen.
  sheet: { gap: spacing.md, marginHorizontal: -spacing.cardPad },
  inside: { paddingHorizontal: spacing.cardPad },
  wider: { flex: 1.8 },
  other: { flex: 1 },
});
