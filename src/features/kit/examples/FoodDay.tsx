/*
 * Draws a day of eating from fixed sample data: a ring with the energy left, a bar for each macro,
 * the sum behind the number, a tip, and the meals with their foods. The macro names tie these
 * parts together, because they select the colours of the ring, the bars and the gram figures.
 * Nothing here holds state. The totals are typed in rather than computed, so a changed food means
 * changing its meal, the sum, the ring and the bars as well.
 */
import { StyleSheet, View } from 'react-native';
import { pick } from '#/i18n/pick';
import { MACRO, MACRO_SOFT } from '#/theme/accents';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PillButton } from '#/ui/buttons/PillButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { Bar, NeedleNote, Ring } from '#/ui/charts/Progress';
import { Screen } from '#/ui/screen/Screen';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { BigNumber } from '#/ui/text/BigNumber';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Remark } from '#/ui/text/Remark';
import { Strong, Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

/**
 * Taken from the colour table, so a macro name that is absent from MACRO does not compile.
 */
type Macro = keyof typeof MACRO;

/**
 * A function, so that pick runs on each render and not once at import. The const assertions keep
 * each key a literal that fits Macro. The shares agree with the foods in meals: protein is 24 + 4
 * + 46 = 74 g eaten with 46 g left, and 74 / 120 is about 0.62.
 */
const macros = () => [
  { key: 'protein' as const, name: pick('Proteína', 'Protein'), left: 46, share: 0.62 },
  { key: 'carbs' as const, name: pick('Carbos', 'Carbs'), left: 96, share: 0.53 },
  { key: 'fat' as const, name: pick('Grasa', 'Fat'), left: 31, share: 0.455 },
];

/**
 * The energy texts match their foods: 342 + 70 = 412 for breakfast, and with 684 for lunch the day
 * comes to 1,096, the food figure in the sum line. The grams are protein, carbs and fat by
 * position alone, so their order must stay. Food names double as React keys and have to differ
 * within a meal.
 */
const meals = () => [
  {
    icon: 'sunny-outline',
    name: pick('Desayuno', 'Breakfast'),
    energy: '412 kcal',
    foods: [
      {
        icon: 'barcode-outline',
        name: pick(
          'Yogur griego con avena, arándanos y nueces',
          'Greek yogurt with oats, blueberries and nuts',
        ),
        note: pick('8:05 · 1 tazón', '8:05 · 1 bowl'),
        energy: 342,
        grams: [24, 41, 9],
      },
      {
        icon: 'star-outline',
        name: pick('Café con leche', 'Coffee with milk'),
        note: pick('8:10 · 1 taza', '8:10 · 1 cup'),
        energy: 70,
        grams: [4, 6, 3],
      },
    ],
  },
  {
    icon: 'partly-sunny-outline',
    name: pick('Almuerzo', 'Lunch'),
    energy: '684 kcal',
    foods: [
      {
        icon: 'restaurant',
        name: pick('Pollo al limón con arroz', 'Lemon chicken with rice'),
        note: pick('13:10 · De tu plan', '13:10 · From your plan'),
        energy: 684,
        grams: [46, 62, 14],
      },
    ],
  },
];

/**
 * The colour key arrives as macro because React keeps key for itself and does not pass it on as a
 * prop; FoodDay therefore hands over the same value twice.
 */
function MacroBar({ name, left, share, macro }: { name: string; left: number; share: number; macro: Macro }) {
  const { ink } = useAccentColours(MACRO[macro]);
  // The pace of 0.48 is also given to the ring in FoodDay; change both together or they will show
  // different paces for the same hour.
  return (
    <View style={styles.macro}>
      <View style={styles.line}>
        <Words as="caption" color={ink}>
          {name}
        </Words>
        <Words as="caption" tone="secondary">
          {pick(`Quedan ${left} g`, `${left} g left`)}
        </Words>
      </View>
      <Bar share={share} pace={0.48} color={MACRO[macro]} rest={MACRO_SOFT[macro]} />
    </View>
  );
}

/**
 * Expects three numbers. The loop runs over the inks, so a shorter list would print the word
 * undefined before a letter, and a fourth number would not be read.
 */
function Grams({ grams }: { grams: number[] }) {
  // Hooks must run in the same order on each render, hence three written-out calls. The order of
  // the keys matters too, as Object.values returns them as written and the position then selects
  // the gram figure and the letter: [24, 41, 9] becomes 24P, 41C and 9F in English.
  const inks = {
    protein: useAccentColours(MACRO.protein).ink,
    carbs: useAccentColours(MACRO.carbs).ink,
    fat: useAccentColours(MACRO.fat).ink,
  };
  // These are also the React keys, so the three letters have to differ within each language.
  const letters = pick(['P', 'C', 'G'], ['P', 'C', 'F']);
  return (
    <View style={styles.grams}>
      {Object.values(inks).map((ink, at) => (
        <Words key={letters[at]} as="caption" color={ink}>{`${grams[at]}${letters[at]}`}</Words>
      ))}
    </View>
  );
}

/**
 * FoodDay treats a food as planned when its icon is the restaurant one, so changing that icon in
 * meals also changes the colours here.
 */
const Sign = ({ icon, planned }: { icon: string; planned?: boolean }) => {
  const colors = useColors();
  const { soft, accent } = useAccentColours();
  return (
    <View style={[styles.sign, { backgroundColor: planned ? soft : colors.surfaceMuted }]}>
      <Icon name={icon} size={18} color={planned ? accent : colors.textSecondary} />
    </View>
  );
};

/** A food diary: what is left today, a tip, and the meals. */
export function FoodDay() {
  // Colours just the plus and minus signs of the sum, which reads 1,850 + 120 − 1,096 and gives
  // the 874 in the ring.
  const { ink } = useAccentColours('#D94A5C');
  // Each meal becomes an array of a heading and a panel, so both need a key; the added word keeps
  // the panel's key apart from the heading's.
  return (
    <Screen
      section="miplan"
      hour={14}
      title={pick('Tu comida de hoy', 'Your food today')}
      subtitle={pick('Martes 14 de octubre', 'Tuesday, October 14')}
      onBack={() => {}}
      right={<RoundButton icon="time-outline" label={pick('Historial', 'History')} />}
    >
      <Panel>
        <Inset style={styles.balance}>
          <Ring
            size={146}
            thickness={13}
            parts={[
              { share: 0.2, color: MACRO.protein },
              { share: 0.24, color: MACRO.carbs },
              { share: 0.11, color: MACRO.fat },
            ]}
            pace={0.48}
            label={pick('874 de 1850 kcal te quedan', '874 of 1850 kcal left')}
          >
            <BigNumber size="numericHuge">874</BigNumber>
            <Words as="caption" tone="secondary" maxFontSizeMultiplier={1.1}>
              {pick('kcal te quedan', 'kcal left')}
            </Words>
          </Ring>
          <View style={styles.macros}>
            <View style={styles.note}>
              <NeedleNote>{pick('a esta hora', 'by now')}</NeedleNote>
            </View>
            {macros().map(({ key, ...macro }) => (
              <MacroBar key={key} macro={key} {...macro} />
            ))}
          </View>
        </Inset>
        <Inset tinted style={styles.sum}>
          <Words as="bodySmall" tone="secondary" center>
            <Strong>1,850</Strong>
            {pick(' meta ', ' goal ')}
            <Strong color={ink}> + </Strong>
            <Strong> 120</Strong>
            {pick(' ejercicio ', ' exercise ')}
            <Strong color={ink}> − </Strong>
            <Strong> 1,096</Strong>
            {pick(' comidas', ' food')}
          </Words>
        </Inset>
      </Panel>
      <Remark emoji="🥑" name="Daz">
        {pick(
          'Te falta proteína: unas lentejas esta noche lo arreglan.',
          'Protein is a little short: lentils tonight will fix it.',
        )}
      </Remark>
      {meals().map((meal) => [
        <Heading
          key={meal.name}
          icon={meal.icon}
          note={meal.energy}
          right={<PillButton icon="add" title={pick('Registrar', 'Log')} />}
        >
          {meal.name}
        </Heading>,
        <Panel key={`${meal.name} foods`}>
          {meal.foods.map((food) => (
            <Thing
              key={food.name}
              leading={<Sign icon={food.icon} planned={food.icon === 'restaurant'} />}
              title={food.name}
              note={food.note}
              trailing={
                <BigNumber size="numeric" unit="kcal" style={styles.energy}>
                  {food.energy}
                </BigNumber>
              }
              style={styles.food}
            >
              <Grams grams={food.grams} />
            </Thing>
          ))}
        </Panel>,
      ])}
    </Screen>
  );
}

/**
 * The macros column takes the width that the ring leaves. The line above a bar may wrap, so with a
 * long name or large type the grams left move to a second row.
 */
const styles = StyleSheet.create({
  balance: { flexDirection: 'row', alignItems: 'center', gap: 18 },
  macros: { flex: 1, gap: 11 },
  note: { alignItems: 'flex-end' },
  macro: { gap: 5 },
  line: { flexDirection: 'row', justifyContent: 'space-between', flexWrap: 'wrap', columnGap: spacing.sm },
  sum: { paddingVertical: 11 },
  grams: { flexDirection: 'row', gap: spacing.sm, marginTop: 1 },
  sign: { width: 34, height: 34, borderRadius: 10, alignItems: 'center', justifyContent: 'center' },
  food: { alignItems: 'flex-start' },
  energy: { columnGap: 4 },
});
