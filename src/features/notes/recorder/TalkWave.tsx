/*
 * Turns a recording into bars with a colour for each voice, as a wave for seeking and as a small
 * icon. talkBars supplies a voice and a loudness for each bar, and these become one SVG path per
 * voice, which Bars draws. The large wave draws the same paths twice, faint and full, and uncovers
 * the full copy as playback advances. The icon has its own simpler geometry but shares the
 * drawing.
 */
import { memo, useMemo } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import type { Recording } from '#/rules/notes/record';
import { voicesOf } from '#/rules/notes/recording';
import { onHill } from '#/theme/tokens';
import { SeekArea, type Seeking } from '#/ui/sound/SeekArea';
import { Words } from '#/ui/text/Words';
import { ON_HILL, type TalkBar, talkBars, useVoiceColours } from './voices';

/**
 * The paths, the speaker marks and the styles all measure from this height, so they stay aligned
 * when it changes.
 */
const HEIGHT = 124;
const BARS = 58;
const BAR = 3.4;
const NEEDLE = 3.5;
const MARK = 22;
/** The distance between a bar and its base line. */
const GAP = 5;

/**
 * The bars of each speaker. With two speakers, the bars of the first are above the line and those of the second below
 * it. With more, each has their own line.
 */
function pathsOf(bars: readonly TalkBar[], lanes: number, width: number, height: number): string[] {
  const paths = Array.from({ length: lanes }, () => '');
  // Each bar stands in the middle of its step: at a width of 290 with 58 bars the step is 5 and
  // the first x is 2.5. Without bars the loop doesn't run and the paths stay empty.
  const step = width / bars.length;
  const lane = height / lanes;
  for (const [at, { voice, loudness }] of bars.entries()) {
    // Voices beyond the number of lanes wrap round: with 4 lanes, voice 5 joins lane 1.
    const own = voice % lanes;
    const x = (at * step + step / 2).toFixed(1);
    if (lanes === 2) {
      // At height 124 and loudness 1 the length is 62 - 5 - 3.4 = 53.6, so the first voice runs
      // from 57 up to 3.4. Subtracting BAR leaves room for the round end.
      const long = loudness * (height / 2 - GAP - BAR);
      const from = own ? height / 2 + GAP : height / 2 - GAP;
      paths[own] += `M${x} ${from.toFixed(1)}v${(own ? long : -long).toFixed(1)}`;
    } else {
      // Reaches equally far both ways from the lane's middle. With 4 lanes of 31 and loudness 0.5
      // the reach is 6.9, so lane 1 with its middle at 46.5 starts at 39.6. The extra 0.01 keeps a
      // silent bar from having no length, so its round ends still show as a dot.
      const reach = (loudness * (lane - BAR)) / 2;
      const middle = lane * (own + 0.5);
      paths[own] += `M${x} ${(middle - reach).toFixed(1)}v${(2 * reach + 0.01).toFixed(2)}`;
    }
  }
  return paths;
}

const Bars = memo(function Bars({
  paths,
  width,
  height,
  colours,
  opacity = 1,
  stroke = BAR,
}: {
  paths: readonly string[];
  width: number;
  height: number;
  colours: readonly string[];
  opacity?: number;
  stroke?: number;
}) {
  // A voice without bars has an empty path, replaced by a bare move that draws no line. Colours
  // repeat if there are more paths than colours.
  return (
    <Svg width={width} height={height} opacity={opacity} aria-hidden>
      {paths.map((path, at) => (
        <Path
          key={at}
          d={path || 'M0 0'}
          stroke={colours[at % colours.length]}
          strokeWidth={stroke}
          strokeLinecap="round"
        />
      ))}
    </Svg>
  );
});

/** The sound wave of a recording, with a colour for each speaker. A tap or drag changes the position of the player. */
export function TalkWave({ recording, ...seeking }: Seeking & { recording: Recording }) {
  // Capped at the number of colours; pathsOf folds any further voices into the existing lanes.
  const voices = Math.min(voicesOf(recording), ON_HILL.length);
  // Depends only on the recording, so a new playback position doesn't compute the bars again.
  const bars = useMemo(() => talkBars(recording, BARS), [recording]);
  // Centres each mark on its lane: two voices give lanes of 62 and marks at 20 and 82.
  const lane = HEIGHT / voices;
  return (
    <View style={styles.row}>
      {voices > 1 ? (
        <View style={styles.marks}>
          {ON_HILL.slice(0, voices).map((colour, at) => (
            <View
              key={colour}
              style={[styles.mark, { backgroundColor: colour, top: lane * (at + 0.5) - MARK / 2 }]}
            >
              <Words as="caption" color="#0A3F3A" maxFontSizeMultiplier={1}>
                {at + 1}
              </Words>
            </View>
          ))}
        </View>
      ) : null}
      <SeekArea {...seeking} style={styles.wave}>
        {(heard, width) => {
          const paths = pathsOf(bars, voices, width, HEIGHT);
          const along = (from: number, to: number) =>
            heard.interpolate({ inputRange: [0, 1], outputRange: [from, to] });
          // The clipping window and its content move in opposite directions, so the bright bars
          // stand still while more of them is uncovered. At a quarter of a width of 200 the window
          // is at -150 and the content at +150, which shows the first 50. The needle stops its own
          // width early to stay inside.
          return (
            <>
              {voices === 2 ? <View style={styles.line} /> : null}
              <Bars paths={paths} width={width} height={HEIGHT} colours={ON_HILL} opacity={0.42} />
              <Animated.View style={[styles.heard, { width, transform: [{ translateX: along(-width, 0) }] }]}>
                <Animated.View style={{ transform: [{ translateX: along(width, 0) }] }}>
                  <Bars paths={paths} width={width} height={HEIGHT} colours={ON_HILL} />
                </Animated.View>
              </Animated.View>
              <Animated.View
                style={[styles.needle, { transform: [{ translateX: along(0, width - NEEDLE) }] }]}
              />
            </>
          );
        }}
      </SeekArea>
    </View>
  );
}

/**
 * Eleven bars at a distance of 5.2, starting at 3, end at 55, so they fit the width of 58.
 */
const SMALL = { width: 58, height: 40, bars: 11 };

/** The same as an icon for a row. */
export const TalkSign = memo(function TalkSign({ recording }: { recording: Recording }) {
  const colourOf = useVoiceColours();
  const voices = Math.min(voicesOf(recording), 4);
  // In the small version two lines are enough, because the speakers have different colours.
  const bars = talkBars(recording, SMALL.bars);
  const paths = Array.from({ length: voices }, () => '');
  for (const [at, { voice, loudness }] of bars.entries()) {
    const x = (3 + at * 5.2).toFixed(1);
    const own = voice % voices;
    // Even silence gets a length of 4. At loudness 1 it is 16: a single voice spans 4 to 36 around
    // the middle, while several voices reach up to 1.5 or down to 38.5, which leaves 1.5 for the
    // round ends.
    const long = 4 + 12 * loudness;
    // Odd voices hang below the middle and even ones stand above it, so voices 0 and 2 share a
    // side and differ by colour.
    const hangs = own % 2 === 1;
    paths[own] +=
      voices > 1 ? `M${x} ${hangs ? 22.5 : 17.5}v${hangs ? long : -long}` : `M${x} ${20 - long}v${2 * long}`;
  }
  return (
    <Bars
      paths={paths}
      width={SMALL.width}
      height={SMALL.height}
      colours={paths.map((_, at) => colourOf(at).accent)}
      stroke={3}
    />
  );
});

/**
 * The hidden overflow of the heard part does the uncovering; without it the whole bright wave
 * would show from the start. The base line sits half its thickness above the middle, which centres
 * it.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10 },
  marks: { width: MARK, height: HEIGHT },
  mark: {
    position: 'absolute',
    width: MARK,
    height: MARK,
    borderRadius: MARK / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  wave: { flex: 1, height: HEIGHT },
  line: {
    position: 'absolute',
    left: 0,
    right: 0,
    top: HEIGHT / 2 - 0.5,
    height: 1,
    backgroundColor: 'rgba(255,255,255,0.3)',
  },
  heard: { position: 'absolute', top: 0, left: 0, height: HEIGHT, overflow: 'hidden' },
  needle: {
    position: 'absolute',
    left: 0,
    top: 0,
    width: NEEDLE,
    height: HEIGHT,
    borderRadius: NEEDLE / 2,
    backgroundColor: onHill.now,
  },
});
