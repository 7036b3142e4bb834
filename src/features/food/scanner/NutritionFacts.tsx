/*
 * Shows a food's energy and nutrients per 100 g or ml, followed by a remark on the carbohydrates
 * of one serving. The readings come straight from the food, and values that are unknown are
 * dropped. The remark depends on the user: Carbs reads the log and the targets for a keto verdict
 * or a neutral line on net carbohydrates, while AllCarbs gives the full amount to people on sugar
 * medicine. Both return null when they have nothing to say, so they can be rendered without a
 * condition.
 */
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { carbsForServing, computeKetoVerdict, isKetoTargets, netCarbsForServing } from '#/rules/food/fit';
import { foodDay } from '#/rules/food/history';
import type { Nutriments, ScannedFood } from '#/rules/food/record';
import { readServing } from '#/rules/food/serving';
import { useApp } from '#/state/app';
import { AccentOverride } from '#/ui/accent';
import { type Reading, Readings } from '#/ui/charts/Readings';
import { InColumn } from '#/ui/screen/Screen';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { BigNumber } from '#/ui/text/BigNumber';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useToday } from '#/ui/useToday';

/**
 * Pairs a field of the nutriments with the last part of its translation key, in display order. The
 * satisfies clause makes the compiler check the field names, while "as const" keeps the exact
 * strings for the keys.
 */
const NUTRIENTS = [
  ['protein100g', 'protein'],
  ['carbs100g', 'carbs'],
  ['fat100g', 'fat'],
  ['fiber100g', 'fiber'],
  ['sugar100g', 'sugar'],
] as const satisfies [keyof Nutriments, string][];

/** Without decimals from `whole` on, with one below. */
const shown = (value: number, whole: number) => figure(value, value >= whole ? 0 : 1);

function readingsOf({ nutriments }: ScannedFood): Reading[] {
  // Sodium is handled apart because it is stored in grams but shown in milligrams: 0.4 becomes 400
  // mg without decimals, and 0.05 becomes 50 mg with one, as 50 is below 100.
  const sodium = nutriments?.sodium100g ?? null;
  return [
    ...NUTRIENTS.flatMap(([field, name]) => {
      // A missing nutriments object and a missing value both end as null and give no reading. A
      // real 0 is kept and shown.
      const grams = nutriments?.[field] ?? null;
      return grams === null
        ? []
        : [{ label: t(`food.scanner.macro.${name}`), value: shown(grams, 10), unit: 'g' }];
    }),
    ...(sodium === null
      ? []
      : [{ label: t('food.scanner.macro.sodium'), value: shown(sodium * 1000, 100), unit: 'mg' }]),
  ];
}

/** Whether a serving fits into today's keto limit. Without a keto diet it only shows the net carbohydrates. */
function Carbs({ food }: { food: ScannedFood }) {
  const { limits, dailyTargets, getRemainingForMeal, foodLog, meals } = useApp();
  const day = useToday();
  const { successInk, dangerInk } = useColors();
  // Net carbohydrates already logged for today, which the verdict needs besides the food itself.
  const eatenNet = foodDay(foodLog, meals, day).totals.netCarbG;
  const keto = computeKetoVerdict({ food, dailyTargets, getRemainingForMeal, day, eatenNet });
  if (keto) {
    // The same numbers fill the title, the note and the spoken label. The tip about swapping is
    // added only if the serving doesn't fit.
    const { foodNet: net, remaining, excess, fits } = keto;
    const says = fits ? 'fits' : 'over';
    const sub = t(`food.scanner.keto.${says}Sub`, { net, remaining });
    return (
      <Panel>
        <Thing
          icon={fits ? 'checkmark-circle' : 'alert-circle'}
          color={fits ? successInk : dangerInk}
          title={t(`food.scanner.keto.${says}`, { excess })}
          note={fits ? sub : `${sub}. ${t('food.scanner.keto.swapTip')}`}
          label={t(`food.scanner.keto.${says}A11y`, { net, remaining, excess })}
        />
      </Panel>
    );
  }
  // With sugar medicine the net figure is withheld, because AllCarbs shows the whole amount there
  // and a second, lower number could be mistaken for the one to dose by.
  if (limits.sugarMedicine) return null;
  // Keto targets without a verdict show nothing here: the neutral line is meant for other diets.
  // It also disappears if the net amount of a serving is unknown.
  const net = isKetoTargets(dailyTargets) ? null : netCarbsForServing(food);
  if (net === null) return null;
  return (
    <InColumn>
      <Words as="bodySmall" tone="secondary">
        {t('food.scanner.netCarb.neutral', { net })}
      </Words>
    </InColumn>
  );
}

/**
 * All the carbohydrate of a serving, for people who choose their dose of insulin by it. European labels have left out the
 * fibre already: subtracted once more, the dose would be too low.
 */
function AllCarbs({ food }: { food: ScannedFood }) {
  // The counterpart of the check in Carbs: this line exists only with sugar medicine, and only if
  // the carbohydrate of a serving is known.
  const { sugarMedicine } = useApp().limits;
  const carbs = sugarMedicine ? carbsForServing(food) : null;
  if (carbs === null) return null;
  return (
    <InColumn>
      <Words as="bodySmall" tone="secondary">
        {t('food.scanner.netCarb.all', { carbs })}
      </Words>
    </InColumn>
  );
}

/** What is in 100 g of a food. */
export function NutritionFacts({ food }: { food: ScannedFood }) {
  const readings = readingsOf(food);
  // The food's own basis comes first, then the one read from the text of its serving size, and
  // grams if neither is there.
  const basis = food.basis ?? readServing(food.servingSize)?.basis ?? 'g';
  const { kcalPer100g: energy, kcalPerServing: serving } = food;
  // Energy of 0 is a known value and gets a number; only null leaves it out. The note on the
  // serving is stricter and is dropped for 0 as well as for null.
  const head =
    energy === null ? null : (
      <BigNumber size="numericLarge" unit="kcal">
        {figure(energy, 0)}
      </BigNumber>
    );
  return (
    <>
      {head || readings.length ? (
        <Heading
          note={serving ? t('food.scanner.result.serves', { kcal: figure(serving, 0) }) : undefined}
          right={head}
        >
          {t('food.scanner.result.in100', { basis })}
        </Heading>
      ) : null}
      {readings.length ? (
        // Outside the accent colour, because the box of values can't be tapped.
        <AccentOverride>
          <Readings items={readings} />
        </AccentOverride>
      ) : null}
      <Carbs food={food} />
      <AllCarbs food={food} />
    </>
  );
}
