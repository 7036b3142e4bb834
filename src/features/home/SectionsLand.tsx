import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { withinSentence } from '#/core/text';
import type { ModuleCategory } from '#/data/hub';
import { MODULES } from '#/data/modules';
import type { RouteName } from '#/data/routes';
import { listed } from '#/i18n/listed';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { mix } from '#/theme/colour';
import { crest, FOOT, GROUND_HEIGHT } from '#/theme/ground';
import { onHill, spacing } from '#/theme/tokens';
import { AccentOverride, useAccent, useAccentColours } from '#/ui/accent';
import { ScalePressable, Tappable } from '#/ui/buttons/ScalePressable';
import { useFrame } from '#/ui/screen/frame';
import { FILL } from '#/ui/screen/layout';
import { CREST, Edge } from '#/ui/surfaces/Hill';
import { HillContext } from '#/ui/surfaces/hillContext';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

export const nameOf = (route: RouteName) => pickText(MODULES[route]);

/**
 * A module as a house. `isLit`: there is something to do today, so its windows have light. `isSuggested`: it is drawn
 * dashed.
 */
export type House = { route: RouteName; isLit: boolean; isSuggested: boolean };
export type Ridge = { category: ModuleCategory; houses: readonly House[]; others: readonly RouteName[] };

const HOUSE =
  'M22 3.4Q25 1 28 3.4L36 10V5H42V15L47.5 19.6Q50.5 23 46.5 24.5H44V47Q44 54 37 54H13Q6 54 6 47V24.5H3.5Q-0.5 23 2.5 19.6Z';

/** With a longer name, the text would touch the next house. */
const LONG = 11;

function Home({ house: { route, isLit, isSuggested }, onPress }: { house: House; onPress: () => void }) {
  const { fill, hillFoot } = useAccentColours();
  const { isDark } = useColors();
  const wall = isLit ? onHill.now : isDark ? '#E3EAE8' : '#FFFFFF';
  const name = nameOf(route);
  return (
    <ScalePressable
      accessibilityLabel={name}
      haptic={10}
      onPress={onPress}
      style={[styles.house, name.length > LONG && styles.wide]}
    >
      <View style={styles.walls}>
        <Svg width={52} height={56} viewBox="-1 -1 52 56" style={styles.drawing} aria-hidden>
          <Path
            d={HOUSE}
            fill={isSuggested ? 'none' : wall}
            stroke={isSuggested ? wall : 'none'}
            strokeWidth={1.6}
            strokeDasharray={isSuggested ? '4 3.5' : undefined}
          />
        </Svg>
        <Icon
          name={MODULES[route].icon}
          size={22}
          color={isSuggested ? wall : isLit ? hillFoot : fill}
          style={styles.sign}
        />
      </View>
      {/* A single long word may be wider than its house; several words are wrapped. */}
      <View style={name.includes(' ') ? styles.name : styles.longName}>
        <Words as="caption" center lines={2} maxFontSizeMultiplier={name.length > LONG ? 1 : 1.1}>
          {name}
        </Words>
      </View>
    </ScalePressable>
  );
}

/** "Agua, sueño y 7 más" */
function restOf(routes: readonly RouteName[]): string {
  const names = routes.map((route, at) => (at ? withinSentence(nameOf(route)) : nameOf(route)));
  if (names.length < 4) return listed(names);
  return t('sections.hub.more', { names: names.slice(0, 2).join(', '), count: names.length - 2 });
}

const MOST = 3;
const NARROW = 400;
const LARGE_TEXT = 1.15;

function Slope({
  ridge: { category, houses, others },
  isLast,
  onHouse,
  onOpen,
}: {
  ridge: Ridge;
  isLast: boolean;
  onHouse: (route: RouteName) => void;
  onOpen: () => void;
}) {
  const { section } = useAccent();
  const { hill, hillFoot } = useAccentColours();
  const { gutter, width } = useFrame();
  const { fontScale } = useWindowDimensions();
  const room = width < NARROW ? MOST - 1 : MOST;
  const shown = houses.length > room ? houses.slice(0, 2) : houses;
  const hidden = houses.length - shown.length;
  const isLarge = fontScale > LARGE_TEXT;
  const name = pickText(category);
  const rest = restOf(others);
  return (
    <View style={styles.ridge}>
      <Edge path={crest(section)} color={hill} height={CREST} shown={EDGE} />
      <View style={styles.slope}>
        <LinearGradient colors={[hill, mix(hill, hillFoot, isLast ? 1 : 0.45)]} style={FILL} />
        <View
          style={[
            styles.row,
            { paddingLeft: gutter + spacing.cardPad, paddingRight: gutter + 14 },
            isLarge && styles.column,
          ]}
        >
          <Tappable
            accessibilityLabel={[name, rest].filter(Boolean).join(', ')}
            onPress={onOpen}
            style={styles.words}
          >
            <View style={styles.title}>
              <Words as="h3" style={styles.shrink}>
                {name}
              </Words>
              <Icon name="chevron-forward" size={15} color={onHill.textSoft} />
            </View>
            {rest ? (
              <Words as="bodySmall" tone="secondary">
                {rest}
              </Words>
            ) : null}
          </Tappable>
          {houses.length > 0 && (
            <View style={[styles.houses, !isLarge && styles.onCrest]}>
              {hidden > 0 && (
                <ScalePressable
                  accessibilityLabel={t('sections.hub.moreOf', { count: hidden, name })}
                  onPress={onOpen}
                  style={styles.more}
                >
                  <Words as="h4">{`+${hidden}`}</Words>
                </ScalePressable>
              )}
              {/* In reverse order, because the first house is at the right, within easy reach of the thumb. */}
              {[...shown].reverse().map((house) => (
                <Home key={house.route} house={house} onPress={() => onHouse(house.route)} />
              ))}
            </View>
          )}
        </View>
      </View>
    </View>
  );
}

/** All sections as hills behind each other. The user's favourite modules are houses on them. */
export function SectionsLand({
  ridges,
  onHouse,
  onOpen,
}: {
  ridges: readonly Ridge[];
  onHouse: (route: RouteName) => void;
  onOpen: (category: ModuleCategory) => void;
}) {
  const { background, modules } = useColors();
  const { gutter } = useFrame();
  return (
    <HillContext.Provider value={true}>
      <View style={[styles.land, { marginHorizontal: -gutter }]}>
        {ridges.map((ridge, at) => {
          const { key, section, accent } = ridge.category;
          return (
            <AccentOverride key={key} section={section} accent={accent && modules[accent].fill}>
              <Slope
                ridge={ridge}
                isLast={at === ridges.length - 1}
                onHouse={onHouse}
                onOpen={() => onOpen(ridge.category)}
              />
            </AccentOverride>
          );
        })}
        <View style={styles.foot}>
          <Edge path={FOOT} color={background} height={29} />
        </View>
        <View style={[styles.after, { backgroundColor: background }]} />
      </View>
    </HillContext.Provider>
  );
}

const EDGE = 30;
/** How far each hill overlaps the previous one. */
const OVER = 26;

const styles = StyleSheet.create({
  land: { marginTop: OVER - 4, pointerEvents: 'box-none' },
  ridge: { marginTop: -OVER, pointerEvents: 'box-none' },
  slope: { marginTop: -1, minHeight: 78 },
  row: { flexDirection: 'row', alignItems: 'flex-start', paddingBottom: OVER - 4 },
  column: { flexDirection: 'column', gap: spacing.sm },
  words: { flex: 1, minHeight: 48, paddingTop: spacing.sm },
  title: { flexDirection: 'row', alignItems: 'center', gap: 1 },
  shrink: { flexShrink: 1 },
  houses: { flexDirection: 'row' },
  onCrest: { marginTop: -22 },
  house: { width: 66, alignItems: 'center', minHeight: 80 },
  wide: { width: 78 },
  walls: { width: 52, height: 56, alignItems: 'center', justifyContent: 'flex-end' },
  drawing: { position: 'absolute', top: 0, left: 0 },
  sign: { marginBottom: 10 },
  name: { width: 74, marginHorizontal: -4, marginTop: 1 },
  longName: { width: 92, marginHorizontal: -13, marginTop: 1 },
  more: { width: 44, height: 56, alignItems: 'center', justifyContent: 'center' },
  foot: { ...FILL, top: undefined, bottom: -1, height: 29 },
  after: {
    position: 'absolute',
    top: '100%',
    left: 0,
    right: 0,
    height: GROUND_HEIGHT / 2,
    pointerEvents: 'none',
  },
});
