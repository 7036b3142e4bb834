import { StyleSheet, View } from 'react-native';
import Svg, { Defs, LinearGradient, Path, Stop } from 'react-native-svg';
import { type CompanionMood, STAGES } from '#/data/companion/stages';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { mix } from '#/theme/colour';
import { useAccentColours } from '#/ui/accent';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { Vazu } from '#/ui/people/Vazu';
import { useFrame } from '#/ui/screen/frame';
import { Words } from '#/ui/text/Words';
import { useColors, useTheme } from '#/ui/theme';

const HEIGHT = 124;
/** The height of the ground below each stage, rising from the first to the last. */
const GROUND = [98, 93, 86, 78, 71, 62];
const SIZES = [58, 62, 74, 76, 80, 84];

/** All stages in a row. Those not reached yet are only hinted at. */
export function VazuPath({
  stage,
  reached,
  mood,
  onPreview,
}: {
  /** The stage that is shown large. */
  stage: number;
  reached: number;
  mood: CompanionMood;
  onPreview: (stage: number) => void;
}) {
  const { width, gutter } = useFrame();
  const { accent, ink } = useAccentColours();
  const { background } = useColors();
  const { isDark } = useTheme();
  const land = mix(background, accent, isDark ? 0.24 : 0.22);
  const step = (width - 2 * gutter) / STAGES.length;
  const names = STAGES.map(({ name }) => pickText(name));
  // Where two names have too little room side by side, every second one stands a line lower.
  const isTight = names.some((name, at) => name.length + (names[at + 1] ?? '').length >= width / 20);
  const lower = isTight ? 14 : 0;
  return (
    <View style={{ marginHorizontal: -gutter, paddingHorizontal: gutter }}>
      <Svg
        width={width}
        height={HEIGHT + 34}
        viewBox="0 0 412 158"
        preserveAspectRatio="none"
        style={styles.land}
        aria-hidden
      >
        <Defs>
          <LinearGradient id="ridge" x1={0} y1={0} x2={0} y2={1}>
            <Stop offset={0} stopColor={land} />
            <Stop offset={1} stopColor={background} />
          </LinearGradient>
        </Defs>
        <Path d="M0 112C120 102 220 94 300 80S390 68 412 70V158H0Z" fill="url(#ridge)" />
      </Svg>
      <View style={styles.row}>
        {STAGES.map(({ key, name, xp }, at) => {
          const isReached = at <= reached;
          const title = pickText(name);
          return (
            <Tappable
              key={key}
              onPress={isReached ? () => onPreview(at) : undefined}
              accessibilityLabel={
                isReached ? t('companion.seeAs', { name: title }) : t('companion.future', { count: xp })
              }
              style={{ width: step }}
            >
              <View style={[styles.place, { height: GROUND[at]! + 22 }]}>
                <Vazu
                  stage={at}
                  mood={mood}
                  size={Math.min(SIZES[at]!, step)}
                  portrait
                  wave={at === stage}
                  shadow={false}
                  veil={isReached ? undefined : land}
                />
              </View>
              <View style={[styles.name, { marginTop: HEIGHT - GROUND[at]! - 14 + (at % 2) * lower }]}>
                <Words
                  as="caption"
                  center
                  lines={1}
                  adjustsFontSizeToFit
                  maxFontSizeMultiplier={1}
                  style={title.length > 9 && styles.long}
                  color={at === stage ? ink : undefined}
                  tone={isReached ? undefined : 'secondary'}
                >
                  {!isReached ? t('companion.atXp', { count: xp }) : title}
                </Words>
              </View>
            </Tappable>
          );
        })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  land: { position: 'absolute', left: 0, top: 0 },
  row: { flexDirection: 'row' },
  place: { justifyContent: 'flex-end', alignItems: 'center' },
  name: { minHeight: 34, marginHorizontal: -14 },
  long: { fontSize: 11 },
});
