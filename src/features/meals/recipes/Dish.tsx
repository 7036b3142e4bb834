/*
 * Shows a dish as a photo or, without one, as a small drawn landscape. `DishWindow` works out the
 * cooking time from the steps and uses it twice, for the label in the corner and for the hour of
 * the sky. The name and category choose the vessel, and the first ingredient chooses the colour of
 * the food. `Landscape` then paints the sky, the hills and the dish in fixed units, which are
 * scaled to the requested width. A photo that fails to load leads back to the drawing.
 */
import { LinearGradient as Veil } from 'expo-linear-gradient';
import { memo, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, G, LinearGradient, Path, RadialGradient, Rect, Stop } from 'react-native-svg';
import { clamp } from '#/core/read';
import { fold } from '#/core/text';
import { AISLE_COLOURS } from '#/data/meals/aisleColours';
import { t } from '#/i18n/t';
import { minutesOf } from '#/rules/meals/cookingTime';
import type { Recipe } from '#/rules/meals/recipes';
import { categorize } from '#/rules/meals/shopping';
import { skyAt } from '#/theme/ground';
import { useAccentColours } from '#/ui/accent';
import { HillContext } from '#/ui/surfaces/hillContext';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useHour } from '#/ui/useHour';
import { useSvgId } from '#/ui/useSvgId';
import { useDishHour } from './useDishHour';

/**
 * The size of the view box. Coordinates in the drawing refer to it, and the photo uses the same
 * proportions, so both fill the same space.
 */
const WIDTH = 188;
const HEIGHT = 150;

/** The vessel for a dish, chosen by words in its name and category. The default is a pot. */
const VESSELS = [
  ['widePan', /arroz|paella|fideu|pasta|espagueti|macarr|rice|risotto|noodle|spaghetti/],
  [
    'bowl',
    /crema|sopa|ensalada|gazpacho|pure|avena|yogur|desayuno|soup|salad|porridge|breakfast|bowl|dessert|postre/,
  ],
  [
    'pan',
    /tortilla|huevo|revuelto|filete|pescado|merluza|salmon|pollo|carne|omelette|omelet|egg|steak|fish|beef|chicken|pork|seafood/,
  ],
] as const;
/**
 * Taken from the table, so a new row there extends the type. It also needs its own branch in
 * `Drawn`, which would otherwise draw it as a bowl.
 */
type Vessel = (typeof VESSELS)[number][0] | 'pot';

/**
 * The first matching row wins, so the order of the table matters: "arroz con pollo" gets the wide
 * pan and "ensalada de pollo" the bowl, although both contain a word of the pan. The patterns
 * match parts of words too, and "eggplant" counts as "egg". They are written without accents or
 * capitals and rely on `fold` for that.
 */
function vesselOf({ name, category }: Recipe): Vessel {
  const words = fold(`${name} ${category}`);
  return VESSELS.find(([, pattern]) => pattern.test(words))?.[0] ?? 'pot';
}

const WHITE = '#FFFDF8';

/** A dish in its vessel, standing on the point 0, 0. */
function Drawn({ vessel, food, line }: { vessel: Vessel; food: string; line: string }) {
  // In each branch the food is painted before the vessel, whose body hides its lower edge. Heights
  // are negative because y grows downwards from the foot of the dish.
  const rim = { stroke: line, strokeWidth: 2, strokeLinejoin: 'round', strokeLinecap: 'round' } as const;
  if (vessel === 'pot')
    return (
      <G>
        <Path d="M-42 -32H-50M42 -32H50" stroke={line} strokeWidth={6} strokeLinecap="round" />
        <Path d="M-34 -44q8 -9 17 -2q8 -9 17 -1q9 -8 17 0q9 -6 17 3Z" fill={food} {...rim} />
        <Path d="M-40 -42H40V-14Q40 0 26 0H-26Q-40 0 -40 -14Z" fill={WHITE} {...rim} />
        <Rect x={-43} y={-45} width={86} height={7} rx={3.5} fill={WHITE} {...rim} />
      </G>
    );
  if (vessel === 'pan')
    return (
      <G>
        <Path d="M46 -16L76 -26" stroke={line} strokeWidth={7} strokeLinecap="round" />
        <Path d="M-38 -19Q-36 -33 0 -33T38 -19Z" fill={food} {...rim} />
        <Path d="M-48 -20H48L40 -4Q38 0 33 0H-33Q-38 0 -40 -4Z" fill={WHITE} {...rim} />
      </G>
    );
  if (vessel === 'widePan')
    return (
      <G>
        <Path
          d="M-56 -13q-9 0 -9 -7M56 -13q9 0 9 -7"
          stroke={line}
          strokeWidth={4}
          strokeLinecap="round"
          fill="none"
        />
        <Path d="M-48 -15q10 -11 20 -5q7 -9 16 -4q9 -8 18 -1q8 -7 17 0q12 -4 25 10Z" fill={food} {...rim} />
        <Path d="M-57 -16H57L49 -3Q47 0 43 0H-43Q-47 0 -49 -3Z" fill={WHITE} {...rim} />
      </G>
    );
  // What remains is the bowl.
  return (
    <G>
      <Path d="M-42 -36Q0 -48 42 -36Z" fill={food} {...rim} />
      <Path d="M-17 -5H17L20 0H-20Z" fill={WHITE} {...rim} />
      <Path d="M-46 -37H46Q43 -5 14 -4H-14Q-43 -5 -46 -37Z" fill={WHITE} {...rim} />
    </G>
  );
}

/**
 * Positions in view box units, all above the hills. The x serves as the React key, so it must be
 * unique.
 */
const STARS = [
  [34, 58],
  [70, 46],
  [112, 20],
  [168, 64],
  [92, 72],
] as const;

/** A dish in front of the sky at a given hour. */
const Landscape = memo(function Landscape({
  hour,
  vessel,
  food,
  width,
}: {
  /**
   * Hour of the day, which may have a fraction.
   */
  hour: number;
  vessel: Vessel;
  food: string;
  width: number;
}) {
  // Put in front of the gradient names, so that several drawings on one screen do not pick up each
  // other's gradients.
  const id = useSvgId();
  const { nearHill, farHill, hill, hillFoot } = useAccentColours();
  const { isDark } = useColors();
  const sky = skyAt(hour, isDark);
  // Runs from 0 at 18.4 to 1 at 20.8 and stays at these limits outside. At 19.6 it is 0.5, which
  // puts the sun at y 34 + 31 = 65.
  const low = clamp((hour - 18.4) / 2.4, 0, 1);
  // At night the disc is smaller and back at the top. At its lowest, y 96, the sun is hidden by
  // the hills, which are painted after it.
  const sun = sky.isNight ? { y: 34, r: 11 } : { y: 34 + low * 62, r: 14 };
  // Later shapes cover earlier ones, so the order from sky to dish must stay. The dish is moved to
  // 90, 126, slightly below the upper edge of the front hill, so it seems to stand on it.
  return (
    <Svg width={width} height={(width * HEIGHT) / WIDTH} viewBox={`0 0 ${WIDTH} ${HEIGHT}`} aria-hidden>
      <Defs>
        <LinearGradient id={`${id}s`} x1={0} y1={0} x2={0} y2={1}>
          <Stop offset={0} stopColor={sky.overhead} />
          <Stop offset={0.8} stopColor={sky.horizon} />
        </LinearGradient>
        <RadialGradient id={`${id}g`} cx={146} cy={sun.y} r={90} gradientUnits="userSpaceOnUse">
          <Stop offset={0} stopColor={isDark ? sky.sun : sky.glow} stopOpacity={isDark ? 0.3 : 0.95} />
          <Stop offset={1} stopColor={sky.glow} stopOpacity={0} />
        </RadialGradient>
        <LinearGradient id={`${id}h`} x1={0} y1={0} x2={0} y2={1}>
          <Stop offset={0} stopColor={hill} />
          <Stop offset={1} stopColor={hillFoot} />
        </LinearGradient>
        <LinearGradient id={`${id}w`} x1={0} y1={20} x2={0} y2={76} gradientUnits="userSpaceOnUse">
          <Stop offset={0} stopColor="#FFFFFF" stopOpacity={0} />
          <Stop offset={1} stopColor="#FFFFFF" stopOpacity={isDark ? 0.5 : 0.95} />
        </LinearGradient>
      </Defs>
      <Rect width={WIDTH} height={HEIGHT} fill={`url(#${id}s)`} />
      <Rect width={WIDTH} height={HEIGHT} fill={`url(#${id}g)`} />
      {sky.isNight &&
        STARS.map(([x, y]) => <Circle key={x} cx={x} cy={y} r={1.3} fill="#FFFFFF" opacity={0.9} />)}
      <Circle cx={146} cy={sun.y} r={sun.r} fill={sky.sun} />
      <Path d="M0 108C50 104 90 96 130 84S176 78 188 82V150H0Z" fill={isDark ? farHill : nearHill} />
      <Path d="M0 126C50 118 130 122 188 128V150H0Z" fill={`url(#${id}h)`} />
      {[-14, 2, 18].map((x, at) => (
        <Path
          key={x}
          d={`M${88 + x} 74c-6 -7 6 -12 0 -${at === 1 ? 22 : 17}c-6 -7 4 -9 2 -14`}
          stroke={`url(#${id}w)`}
          strokeWidth={4.5}
          strokeLinecap="round"
          fill="none"
        />
      ))}
      <G transform="translate(90 126)">
        <Drawn vessel={vessel} food={food} line={isDark ? '#B57B45' : hill} />
      </G>
    </Svg>
  );
});

function Minutes({ minutes }: { minutes: number }) {
  // Up to 90 the time stays in minutes. Above that it is split: 91 becomes 1 and 31, and 120
  // becomes 2 with no minutes shown.
  const [hours, rest] = minutes > 90 ? [Math.floor(minutes / 60), minutes % 60] : [0, minutes];
  return (
    <View style={styles.minutes}>
      {hours > 0 && (
        <>
          <Words as="numericLarge" maxFontSizeMultiplier={1.1}>
            {hours}
          </Words>
          <Words as="caption" maxFontSizeMultiplier={1.1}>
            {t('recipes.hours')}
          </Words>
        </>
      )}
      {rest > 0 && (
        <>
          <Words as="numericLarge" maxFontSizeMultiplier={1.1}>
            {rest}
          </Words>
          <Words as="caption" maxFontSizeMultiplier={1.1}>
            {t('recipes.minutes')}
          </Words>
        </>
      )}
    </View>
  );
}

/**
 * A picture of a dish. The sky is that of the time at which it would be ready if the user started cooking now. If the
 * time is unknown, it is that of the meal. A photo replaces the drawing.
 */
export function DishWindow({ recipe, uri, width }: { recipe: Recipe; uri?: string | null; width: number }) {
  const now = useHour();
  // Needed only if the cooking time is unknown, but hooks must run on every render, so it is
  // called before the early return.
  const mealHour = useDishHour(recipe.name);
  // Holds the address that failed, not just a flag, so a different photo is tried again without a
  // reset.
  const [missing, setMissing] = useState<string>();
  // Null if the steps give no time. Then the label is left out.
  const minutes = minutesOf(recipe.steps);
  const size = { width, height: (width * HEIGHT) / WIDTH };
  // After an error `missing` equals `uri`, and the next render goes on to the drawing.
  if (uri && uri !== missing)
    return (
      <View style={[styles.window, size]}>
        <Image source={{ uri }} onError={() => setMissing(uri)} alt="" resizeMode="cover" style={size} />
        {minutes !== null && (
          <Veil colors={['rgba(0,0,0,0.5)', 'rgba(0,0,0,0)']} style={styles.veil}>
            <HillContext.Provider value={true}>
              <Minutes minutes={minutes} />
            </HillContext.Provider>
          </Veil>
        )}
      </View>
    );
  // A recipe may have no ingredients, and then its name is used to find the colour.
  const [main] = recipe.ingredients;
  // The remainder carries the time past midnight: 23.5 plus 60 minutes gives 0.5.
  return (
    <View style={[styles.window, size]}>
      <Landscape
        hour={minutes === null ? mealHour : (now + minutes / 60) % 24}
        vessel={vesselOf(recipe)}
        food={AISLE_COLOURS[categorize(main?.name ?? recipe.name)]}
        width={width}
      />
      {minutes !== null && (
        <View style={styles.veil}>
          <Minutes minutes={minutes} />
        </View>
      )}
    </View>
  );
}

/**
 * The hidden overflow cuts the photo or the drawing to the rounded corners.
 */
const styles = StyleSheet.create({
  window: { borderRadius: 24, overflow: 'hidden' },
  veil: { position: 'absolute', left: 0, right: 0, top: 0, height: 72, paddingLeft: 16, paddingTop: 12 },
  minutes: { flexDirection: 'row', alignItems: 'baseline', gap: 4 },
});
