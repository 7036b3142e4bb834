import { memo, type ReactNode } from 'react';
import { Animated, StyleSheet, useWindowDimensions, View } from 'react-native';
import Svg, { Defs, LinearGradient, Path, Stop } from 'react-native-svg';
import { t } from '#/i18n/t';
import { mix } from '#/theme/colour';
import { crestAt, skyAt } from '#/theme/ground';
import { onHill, spacing } from '#/theme/tokens';
import { useAccent, useAccentColours } from '#/ui/accent';
import { useFrame, useWindowFrame } from '#/ui/screen/frame';
import { FILL } from '#/ui/screen/layout';
import { Hill } from '#/ui/surfaces/Hill';
import { Words } from '#/ui/text/Words';
import { useTheme } from '#/ui/theme';
import { useHour } from '#/ui/useHour';
import { PlayButton } from './PlayButton';
import { playTime } from './playTime';
import { SeekArea } from './SeekArea';
import type { Playing } from './useTrack';
import { voiceBars } from './voiceBars';

const BARS = 50;
const BAR = 5;
/** The maximum height of a bar above the hill. */
const TALL = 76;
/** The height of the area in which the user can move the sun. */
const REACH = 88;
const CREST = 57;
/** The hill begins this much higher than the end of the element before it. */
const HILL_RISE = spacing.sm;
const SUN = 36;
const SUN_TOP = 14;

/** The sound as a row of trees on the hill. */
const Trees = memo(function Trees({
  text,
  width,
  left,
  land,
  color,
  tips = color,
}: {
  text: string;
  width: number;
  left: number;
  land: string;
  color: string;
  /** The colour at the top of the trees. */
  tips?: string;
}) {
  const window = width + 2 * left;
  const step = (width - BAR) / (BARS - 1);
  const path = voiceBars(text, BARS).map((loudness, at) => {
    const x = at * step + BAR / 2;
    const ground = REACH - 4 + crestAt(land, (left + x) / window);
    return `M${x.toFixed(1)} ${(ground - loudness * TALL).toFixed(1)}V${REACH + CREST}`;
  });
  const name = `wood${color}${tips}`.replace(/\W/g, '');
  return (
    <Svg width={width} height={REACH + CREST} aria-hidden>
      <Defs>
        <LinearGradient id={name} x1={0} y1={0} x2={0} y2={REACH + 20} gradientUnits="userSpaceOnUse">
          <Stop offset={0.1} stopColor={tips} />
          <Stop offset={1} stopColor={color} />
        </LinearGradient>
      </Defs>
      <Path d={path.join('')} stroke={`url(#${name})`} strokeWidth={BAR} strokeLinecap="round" />
    </Svg>
  );
});

/** The properties for a `Screen` that begins with a `VoiceHill`: a lower horizon, and the position of the sun. */
export function useVoiceGround({ position, duration }: Pick<Playing, 'position' | 'duration'>) {
  const { width } = useWindowDimensions();
  // Rounded, because the sky would otherwise be drawn again all the time.
  const share = duration ? Math.round((8 * position) / duration) / 8 : 0;
  const left = useWindowFrame(true).gutter + spacing.cardPad;
  return { lower: 78, sun: { x: left + share * (width - 2 * left), y: 164 } };
}

/**
 * A large player: the sound is drawn as trees on the hill, and the sun marks the position. The played part is dark. The
 * children are the text on the hill.
 */
export function VoiceHill({
  playing,
  text,
  hour,
  children,
}: {
  playing: Playing;
  text: string;
  /** The hour of the sky, by default the current one. */
  hour?: number;
  children?: ReactNode;
}) {
  const { phase, position, duration, toggle, seek } = playing;
  const { section } = useAccent();
  const { isDark } = useTheme();
  const { gutter } = useFrame();
  const colours = useAccentColours();
  const now = useHour();
  const sky = skyAt(hour ?? now, isDark);
  const left = gutter + spacing.cardPad;
  const ahead = mix(colours.nearHill, colours.accent, isDark ? 0.45 : 0.35);
  const stands = { left, land: section, text };

  return (
    <View>
      <SeekArea
        position={position}
        duration={duration}
        isPlaying={phase === 'playing'}
        onSeek={seek}
        style={[styles.wood, { marginHorizontal: spacing.cardPad }]}
      >
        {(heard, width) => {
          const along = (from: number, to: number) =>
            heard.interpolate({ inputRange: [0, 1], outputRange: [from, to] });
          return (
            <View style={{ width, height: REACH + CREST }}>
              {phase !== 'loading' && (
                <Animated.View
                  style={[
                    styles.sun,
                    { backgroundColor: sky.sun, transform: [{ translateX: along(0, width) }] },
                  ]}
                />
              )}
              <View style={FILL}>
                <Trees {...stands} width={width} color={ahead} />
              </View>
              <Animated.View style={[styles.heard, { width, transform: [{ translateX: along(-width, 0) }] }]}>
                <Animated.View style={{ transform: [{ translateX: along(width, 0) }] }}>
                  <Trees
                    {...stands}
                    width={width}
                    color={colours.hill}
                    tips={isDark ? mix(colours.hill, colours.ink, 0.7) : undefined}
                  />
                </Animated.View>
              </Animated.View>
            </View>
          );
        }}
      </SeekArea>
      <Hill>
        <View style={styles.controls}>
          <Words as="numeric" color={onHill.now} style={styles.time}>
            {playTime(position)}
          </Words>
          <PlayButton phase={phase} onPress={toggle} size={60} color="#FFFFFF" ink={colours.hillFoot} />
          <Words as="numeric" style={[styles.time, styles.end]}>
            {phase === 'failed' ? t('sound.unavailable') : duration ? playTime(duration) : '–'}
          </Words>
        </View>
        {children}
      </Hill>
    </View>
  );
}

const styles = StyleSheet.create({
  wood: { height: REACH + CREST, marginBottom: HILL_RISE - CREST },
  heard: { ...FILL, right: undefined, overflow: 'hidden' },
  sun: {
    position: 'absolute',
    left: -SUN,
    top: SUN_TOP,
    width: 2 * SUN,
    height: 2 * SUN,
    borderRadius: SUN,
  },
  controls: { flexDirection: 'row', alignItems: 'center', marginBottom: spacing.sm },
  time: { flex: 1 },
  end: { textAlign: 'right' },
});
