/*
 * Renders one slot of the diary day from the data it is given and keeps no state of its own. Each
 * row is built from `group`, and avoided ingredients are looked up by the meal type of the planned
 * dish. Taps go out through callbacks, so opening, logging and confirming a dish are up to the
 * caller. The heading and the eaten rows each read the `hadEatingDisorder` limit from the app
 * state and leave out their energy figures if it is set.
 */
import { StyleSheet, View } from 'react-native';
import { facts } from '#/core/text';
import { DIARY_SLOTS, foodSource } from '#/data/food/diary';
import { UNITS } from '#/data/food/units';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { fmtTime } from '#/i18n/time';
import { type DiaryGhost, type DiaryItem, type DiarySlotGroup, qtyDisplayOf } from '#/rules/meals/diary';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { Pill } from '#/ui/choices/Pill';
import { MacroGrams } from '#/ui/food/MacroGrams';

import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { BigNumber } from '#/ui/text/BigNumber';
import { Heading } from '#/ui/text/Heading';
import { FoodSign } from '../FoodSign';

/**
 * Draws both kinds of `DiaryItem`: a logged entry and an eaten dish of the plan. The energy at the
 * end of the row is left out for a plan item with 0 kcal, but a logged entry with 0 kcal still
 * shows its 0.
 */
function Eaten({ item, onPress }: { item: DiaryItem; onPress: () => void }) {
  const { hadEatingDisorder } = useApp().limits;
  const isPlan = item.kind === 'plan';
  const time = item.time ? fmtTime(item.time) : null;
  // Parts that don't apply reach `facts` as null or false. If nothing is left, the empty text
  // becomes undefined below, so that `Thing` gets no note at all.
  const note = isPlan
    ? facts(time, t('food.source.plan'), item.estimated && t('meals.macros.estimatedTag'))
    : facts(time, qtyDisplayOf(item.entry, UNITS));
  // A plan item has its macros in a nested `macros`, while an entry carries them itself, so the
  // entry is passed on whole. Null leaves the line of grams out.
  const grams = hadEatingDisorder ? null : isPlan ? item.macros : item;
  return (
    <Thing
      leading={
        <FoodSign
          icon={isPlan ? 'restaurant' : foodSource(item.source).icon}
          kind={isPlan ? 'eaten' : 'logged'}
        />
      }
      title={item.name}
      note={note || undefined}
      onPress={onPress}
      trailing={
        !hadEatingDisorder && (item.kcal > 0 || !isPlan) ? (
          <BigNumber size="numeric" unit="kcal" style={styles.energy}>
            {figure(item.kcal, 0)}
          </BigNumber>
        ) : null
      }
      style={styles.food}
    >
      {grams ? <MacroGrams {...grams} /> : null}
      {isPlan && item.possibleDup ? (
        <Pill icon="help-circle-outline" label={t('food.diary.duplicate')} size="sm" style={styles.below} />
      ) : null}
    </Thing>
  );
}

function Planned({
  ghost,
  has,
  onEaten,
  onOther,
}: {
  ghost: DiaryGhost;
  /** Ingredients of the dish that the user avoids. */
  has: readonly string[];
  onEaten: () => void;
  onOther: () => void;
}) {
  return (
    <Thing
      done
      leading={<FoodSign icon="restaurant-outline" kind="planned" />}
      title={ghost.name}
      note={facts(t('food.diary.planned'), ghost.kcal > 0 && `${figure(ghost.kcal, 0)} kcal`)}
      style={styles.food}
    >
      {has.length ? (
        <Pill
          icon="hand-left"
          tone="danger"
          label={t('food.avoided', { labels: has.join(', ') })}
          style={styles.below}
        />
      ) : null}
      <View style={styles.choices}>
        <PillButton
          filled
          icon="checkmark"
          title={t('food.diary.ateIt')}
          label={`${t('food.diary.ateIt')}: ${ghost.name}`}
          onPress={onEaten}
        />
        <PillButton title={t('food.diary.ateOther')} label={t('food.diary.ateOtherA11y')} onPress={onOther} />
      </View>
    </Thing>
  );
}

/** One meal of the day: what was eaten, then what is planned. */
export function MealSection({
  group,
  warnings,
  onOpen,
  onLog,
  onEaten,
}: {
  group: DiarySlotGroup;
  /**
   * Keyed by meal type, not by the name of the dish. A meal type without a key counts as having no
   * warnings.
   */
  warnings: Readonly<Record<string, readonly string[]>>;
  onOpen: (item: DiaryItem) => void;
  /**
   * Gets no argument, so the caller must know which slot it is for. The button in the heading and
   * the "ate something else" button of each planned dish both end up here.
   */
  onLog: () => void;
  onEaten: (ghost: DiaryGhost) => void;
}) {
  const { hadEatingDisorder } = useApp().limits;
  // `group.slot` must be a key of `DIARY_SLOTS`, as a missing one would make this destructuring
  // throw.
  const { icon, labelKey } = DIARY_SLOTS[group.slot];
  const name = t(labelKey);
  return (
    <>
      <Heading
        icon={icon}
        note={group.kcal > 0 && !hadEatingDisorder ? `${figure(group.kcal, 0)} kcal` : undefined}
        right={
          <PillButton
            icon="add"
            title={t('food.diary.log')}
            label={t('food.diary.logInto', { meal: name })}
            onPress={onLog}
          />
        }
      >
        {name}
      </Heading>
      <Panel>
        {group.items.map((item, at) => (
          <Eaten
            key={item.kind === 'entry' ? item.id : `plan ${at}`}
            item={item}
            onPress={() => onOpen(item)}
          />
        ))}
        {group.ghosts.map((ghost) => (
          <Planned
            key={`${ghost.mealType} ${ghost.name}`}
            ghost={ghost}
            has={warnings[ghost.mealType] ?? []}
            onEaten={() => onEaten(ghost)}
            onOther={onLog}
          />
        ))}
      </Panel>
    </>
  );
}

const styles = StyleSheet.create({
  food: { alignItems: 'flex-start' },
  energy: { columnGap: 4 },
  below: { marginTop: 6 },
  choices: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm, marginTop: spacing.sm },
});
