import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { WeekdayKey } from '#/core/days';
import { tx, weekdays } from '#/i18n/t';
import { DAYS } from '#/i18n/time';
import { DAILY_MEALS } from '#/rules/meals/slots';
import { MEAL_HOURS, type NextMeal } from '#/rules/meals/weekFront';
import type { PlanMealView, PlanWeekDay } from '#/rules/plan/meals';
import { useDishImage } from '#/services/meals/images';
import { onHill } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Photo } from '#/ui/people/Photo';
import { FILL } from '#/ui/screen/layout';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';

const SIGNS = { breakfast: 'sunny-outline', lunch: 'partly-sunny-outline', dinner: 'moon-outline' } as const;

const GAP = 7;
const SIGN = 20;
const WIDEST = 42;
/** The distance between a window and the ring that marks it as the next meal. */
const RING = 4;

const shape = (width: number, grow = 0) => ({
  width: width + 2 * grow,
  height: (width * 50) / 42 + 2 * grow,
  borderTopLeftRadius: width / 2 + grow,
  borderTopRightRadius: width / 2 + grow,
  borderBottomLeftRadius: 10 + grow,
  borderBottomRightRadius: 10 + grow,
});

/** One meal. Planned: a photo. Eaten: the photo darkened, with a tick. Empty: an outline with a plus. */
function Window({
  dish,
  slot,
  day,
  width,
  isNext,
  onPress,
  onLongPress,
}: {
  dish?: PlanMealView;
  slot: string;
  day: string;
  width: number;
  isNext: boolean;
  onPress: () => void;
  onLongPress: () => void;
}) {
  const { hill } = useAccentColours();
  const found = useDishImage(dish?.name);
  const frame = shape(width);
  const place = `${tx(`meals.mealType.${slot}`)}, ${day}`;
  return (
    <ScalePressable
      accessibilityLabel={dish ? `${place}: ${dish.name}` : place}
      aria-pressed={dish?.done}
      haptic={8}
      onPress={onPress}
      onLongPress={onLongPress}
      style={frame}
    >
      {dish ? (
        <View style={[frame, styles.window]}>
          <Photo uri={dish.image ?? found} hour={MEAL_HOURS[slot]} {...frameOf(frame)} round={0} />
          {dish.done && (
            <>
              <View style={[FILL, { backgroundColor: hill, opacity: 0.72 }]} />
              <View style={[FILL, styles.middle]}>
                <Icon name="checkmark" size={20} color="#FFFFFF" />
              </View>
            </>
          )}
        </View>
      ) : (
        <View style={[frame, styles.middle, styles.open]}>
          <Icon name="add" size={20} color="#FFFFFF" />
        </View>
      )}
      {isNext && <View style={[shape(width, RING), styles.next]} />}
    </ScalePressable>
  );
}

const frameOf = ({ width, height }: { width: number; height: number }) => ({ width, height });

/** The week as the front of a house, with seven columns of three windows. */
export function WeekFront({
  week,
  next,
  shown,
  onDay,
  onOpen,
  onIdeas,
}: {
  week: readonly PlanWeekDay[];
  next: NextMeal | null;
  /** The day whose dishes are listed below. */
  shown: WeekdayKey;
  onDay: (day: WeekdayKey) => void;
  /** Called by a tap on a meal without a dish. */
  onOpen: (day: WeekdayKey, slot: string) => void;
  /** Called by a long press on any meal. */
  onIdeas: (day: WeekdayKey, slot: string) => void;
}) {
  const [room, setRoom] = useState(356);
  const width = Math.min(WIDEST, Math.floor((room - SIGN - 6 * GAP) / 7));
  const letters = weekdays('narrow');
  return (
    <View
      style={styles.front}
      onLayout={({ nativeEvent }) => setRoom((last) => nativeEvent.layout.width || last)}
    >
      <View style={styles.signs}>
        {DAILY_MEALS.map((slot) => (
          <View key={slot} style={[styles.middle, { height: shape(width).height }]}>
            <Icon name={SIGNS[slot]} size={18} color={onHill.textSoft} />
          </View>
        ))}
      </View>
      {week.map(({ day, isToday, meals }, at) => {
        const name = DAYS[at]!.label;
        return (
          <View key={day} style={styles.day}>
            <Words
              as="caption"
              center
              maxFontSizeMultiplier={1.1}
              color={isToday ? onHill.now : day === shown ? onHill.text : onHill.textSoft}
              style={styles.letter}
            >
              {/* The list of weekday names begins with Sunday. */}
              {letters[(at + 1) % 7]}
            </Words>
            {DAILY_MEALS.map((slot) => {
              const dish = meals.find(({ mealType }) => mealType === slot);
              return (
                <Window
                  key={slot}
                  dish={dish}
                  slot={slot}
                  day={name}
                  width={width}
                  isNext={Boolean(next?.isToday && isToday && next.meal.mealType === slot)}
                  onPress={() => (dish ? onDay(day) : onOpen(day, slot))}
                  onLongPress={() => onIdeas(day, slot)}
                />
              );
            })}
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  front: { flexDirection: 'row', justifyContent: 'space-between', marginTop: 6, marginBottom: 8 },
  signs: { width: SIGN, marginTop: 25, gap: GAP },
  day: { gap: GAP },
  letter: { height: 18 },
  window: { overflow: 'hidden' },
  middle: { alignItems: 'center', justifyContent: 'center' },
  open: { borderWidth: 1.5, borderStyle: 'dashed', borderColor: onHill.outline },
  next: {
    position: 'absolute',
    top: -RING,
    left: -RING,
    borderWidth: 2.5,
    borderColor: onHill.now,
    pointerEvents: 'none',
  },
});
