import { memo } from 'react';
import { Animated, StyleSheet } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { mix } from '#/theme/colour';
import { useAccentColours } from '#/ui/accent';
import { FILL } from '#/ui/screen/layout';
import { useTheme } from '#/ui/theme';
import { SeekArea, type Seeking } from './SeekArea';
import { voiceBars } from './voiceBars';

const BAR = 3;
/** The distance from one bar to the next. */
const STEP = 5.6;
const HEIGHT = 20;

/** A text drawn as a sound wave, which rises and falls with each sentence. */
export const Wave = memo(function Wave({
  text,
  width,
  color,
}: {
  text: string;
  width: number;
  color: string;
}) {
  const count = Math.max(1, Math.floor((width - BAR) / STEP) + 1);
  const path = voiceBars(text, count).map((loudness, at) => {
    const reach = (loudness * (HEIGHT - BAR)) / 2;
    return `M${(at * STEP + BAR / 2).toFixed(1)} ${(HEIGHT / 2 - reach).toFixed(1)}v${(2 * reach + 0.01).toFixed(2)}`;
  });
  return (
    <Svg width={width} height={HEIGHT} aria-hidden>
      <Path d={path.join('')} stroke={color} strokeWidth={BAR} strokeLinecap="round" />
    </Svg>
  );
});

/** The colours of a player on a card. `atRest` is that of a wave before it was played. */
export function useVoiceColours(accent?: string) {
  const { isDark } = useTheme();
  const colours = useAccentColours(accent);
  return { ...colours, atRest: mix(colours.soft, isDark ? colours.ink : colours.accent, 0.5) };
}

type WaveColours = { heard: string; ahead: string; needle: string };

const NEEDLE = 4;
const BEYOND = 3;

/** The progress bar of all players: a sound wave whose played part is coloured, with a line at the current position. */
export function SeekBar({ text, colours, ...seeking }: Seeking & { text: string; colours: WaveColours }) {
  return (
    <SeekArea {...seeking} style={styles.bar}>
      {(heard, width) => {
        const along = (from: number, to: number) =>
          heard.interpolate({ inputRange: [0, 1], outputRange: [from, to] });
        return (
          <>
            <Wave text={text} width={width} color={colours.ahead} />
            {/* Reveals the coloured wave up to the current position. */}
            <Animated.View style={[styles.heard, { width, transform: [{ translateX: along(-width, 0) }] }]}>
              <Animated.View style={{ transform: [{ translateX: along(width, 0) }] }}>
                <Wave text={text} width={width} color={colours.heard} />
              </Animated.View>
            </Animated.View>
            {seeking.duration > 0 && (
              <Animated.View
                style={[
                  styles.needle,
                  { backgroundColor: colours.needle, transform: [{ translateX: along(0, width - NEEDLE) }] },
                ]}
              />
            )}
          </>
        );
      }}
    </SeekArea>
  );
}

const styles = StyleSheet.create({
  bar: { flex: 1 },
  heard: { ...FILL, right: undefined, overflow: 'hidden' },
  needle: {
    position: 'absolute',
    left: 0,
    top: -BEYOND,
    width: NEEDLE,
    height: HEIGHT + 2 * BEYOND,
    borderRadius: NEEDLE / 2,
  },
});
