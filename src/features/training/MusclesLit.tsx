/*
 * Draws the body from the front and the back, with each part coloured by how its muscle group is
 * doing, and labels beside the figures. GROUPS links the three vocabularies: the slugs of the
 * drawing, the group names of the volume rows and those of today's workout. Names from outside are
 * folded first so that they match its keys. MusclesLit works out the colours and passes them down
 * as lightOf, so both figures follow the same rule.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { G, Path } from 'react-native-svg';
import { fold } from '#/core/text';
import { bodyOutline, type Gender, type Side } from '#/data/body/figure';
import { t, tx } from '#/i18n/t';
import type { MuscleVolumeRow } from '#/rules/training/volume';
import { mix } from '#/theme/colour';
import { onHill } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { useFrame } from '#/ui/screen/frame';
import { Words } from '#/ui/text/Words';

/**
 * Turns units of the drawing into points on the screen, before the shrinking for narrow phones.
 */
const SCALE = 0.198;
const HEIGHT = 286;
/** On narrower phones the figures shrink, so that they leave room for the labels beside them. */
const FULL_WIDTH = 412;

/** The parts of the drawing that belong to each muscle group, and where its label stands. */
const GROUPS: Readonly<Record<string, { slugs: readonly string[]; right?: true; top: number }>> = {
  hombros: { slugs: ['deltoids'], top: 20 },
  pecho: { slugs: ['chest'], top: 66 },
  biceps: { slugs: ['biceps'], top: 112 },
  core: { slugs: ['abs', 'obliques'], top: 158 },
  espalda: { slugs: ['upper-back', 'trapezius', 'lower-back'], right: true, top: 20 },
  triceps: { slugs: ['triceps'], right: true, top: 66 },
  piernas: { slugs: ['quadriceps', 'hamstring', 'gluteal', 'adductors', 'calves'], right: true, top: 182 },
};

/**
 * Gives undefined for parts that belong to no group, such as hair. Those keep a faint fixed colour
 * in lightOf.
 */
const groupOf = (slug: string) => Object.keys(GROUPS).find((group) => GROUPS[group]!.slugs.includes(slug));

function Figure({
  side,
  gender,
  lightOf,
  scale,
}: {
  side: Side;
  gender: Gender;
  scale: number;
  lightOf: (slug: string) => string;
}) {
  const { hill } = useAccentColours();
  const figure = bodyOutline(gender, side);
  // The viewBox is one string of four numbers parted by spaces. The figure is then cropped by 65
  // units on the left and right, 30 at the top and 60 at the bottom. Width and height lose the
  // same amounts before scaling, which keeps the proportions.
  const [x, y, width, height] = figure.viewBox.split(' ').map(Number) as [number, number, number, number];
  // A colour close to the background. It fills the outline under the parts and also strokes them,
  // so the muscles look separated by thin seams.
  const gap = mix(hill, '#FFFFFF', 0.06);
  return (
    <Svg
      width={(width - 130) * scale}
      height={(height - 90) * scale}
      viewBox={`${x + 65} ${y + 30} ${width - 130} ${height - 90}`}
    >
      <Path d={figure.edge} fill={gap} stroke={gap} strokeWidth={5} strokeLinejoin="round" />
      {figure.parts.map(({ slug, paths }) => (
        <G key={slug} fill={lightOf(slug)} stroke={gap} strokeWidth={5}>
          {paths.map((path) => (
            <Path key={path} d={path} />
          ))}
        </G>
      ))}
    </Svg>
  );
}

/** The body from the front and the back. Muscles trained lately are white, those of today's workout amber. */
export function MusclesLit({
  volume,
  today,
  gender,
}: {
  volume: readonly MuscleVolumeRow[];
  today: readonly string[];
  gender: Gender;
}) {
  const { hill } = useAccentColours();
  const { width } = useFrame();
  // Never above 1, so wide screens don't enlarge the figures. At a width of 360 the size is about
  // 0.87, and the height drops from 286 to about 250. The top of each label is not scaled.
  const size = Math.min(1, width / FULL_WIDTH);
  const scale = SCALE * size;
  // Keyed by the folded name, as GROUPS is. Should two rows fold to the same name, the later one
  // counts.
  const rows = new Map(volume.map((row) => [fold(row.group), row]));
  const lit = new Set(today.map(fold));
  const lightOf = (slug: string) => {
    const group = groupOf(slug);
    // Today's muscles are settled first, so they stay amber however many sets they already have.
    if (group && lit.has(group)) return onHill.now;
    const row = group && rows.get(group);
    // One set already lifts a muscle above 0.6, well clear of the 0.2 of an untrained one, and the
    // rest grows with the sets up to mav. With a mav of 16, 8 sets give 0.6 + 0.2 = 0.8, and 16 or
    // more give 1.
    const share =
      row && row.sets > 0 ? Math.min(1, 0.6 + (0.4 * row.sets) / row.mav) : slug === 'hair' ? 0.34 : 0.2;
    return mix(hill, '#FFFFFF', share);
  };
  return (
    <View style={[styles.bodies, { height: HEIGHT * size }]} aria-hidden>
      <View style={styles.pair}>
        <Figure side="front" gender={gender} lightOf={lightOf} scale={scale} />
        <Figure side="back" gender={gender} lightOf={lightOf} scale={scale} />
      </View>
      {Object.entries(GROUPS).map(([group, { right, top }]) => {
        const sets = rows.get(group)?.sets ?? 0;
        const isToday = lit.has(group);
        // A group gets a label only if it has sets or is due today, which keeps the sides free for
        // those that matter. If both apply, the label speaks of today and leaves out the number of
        // sets.
        if (!sets && !isToday) return null;
        return (
          <View key={group} style={[styles.label, { top }, right ? styles.right : styles.left]}>
            <Words as="h4" maxFontSizeMultiplier={1.1} color={isToday ? onHill.now : onHill.text}>
              {tx(`exercise.muscle.${group}`)}
            </Words>
            <Words as="caption" maxFontSizeMultiplier={1.1} color={isToday ? onHill.now : onHill.textSoft}>
              {isToday ? t('exercise.todayShort') : t('exercise.sets', { count: sets })}
            </Words>
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  bodies: { marginBottom: 6, alignItems: 'center' },
  pair: { flexDirection: 'row', gap: 4 },
  label: { position: 'absolute' },
  left: { left: 0 },
  right: { right: 0, alignItems: 'flex-end' },
});
