/*
 * Draws a note as a piece of paper whose kind follows from the number of words in its body. Paper
 * picks the kind with paperOf, asks usePaper for matching colours, and then stacks the sheet, its
 * decoration, the text and the pin. The drawing is made of plain views and small vector paths that
 * share the measures BAND, CURL and LINE with the styles, so these must change together. Opening
 * and pinning go back to the parent through callbacks.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { t } from '#/i18n/t';
import { noteExcerpt, wordCount } from '#/rules/notes/notes';
import type { Note } from '#/rules/notes/record';
import { dimensions } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { FILL } from '#/ui/screen/layout';
import { HillContext } from '#/ui/surfaces/hillContext';
import { Icon } from '#/ui/text/Icon';
import { useTextGrowth } from '#/ui/text/textGrowth';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

/** The drawing depends on the length of the text: a sticky note, a sheet from a notepad, or a folded letter. */
export type PaperKind = 'sticky' | 'pad' | 'letter';

/**
 * Both limits are inclusive: 12 words still make a sticky note, 13 to 80 a pad, and 81 a letter.
 */
const STICKY_WORDS = 12;
const PAD_WORDS = 80;

/**
 * Needs no more than the body, so a long title never changes the kind of paper.
 */
export function paperOf({ body }: Pick<Note, 'body'>): PaperKind {
  const words = wordCount(body);
  return words <= STICKY_WORDS ? 'sticky' : words <= PAD_WORDS ? 'pad' : 'letter';
}

/**
 * Height of the band. The sheet of a pad and its unpinned icon start at this distance from the
 * top, so they move with it.
 */
const BAND = 19;
/**
 * With these values a hole reaches from 6.2 to 13.8, inside the band's 19.
 */
const HOLE = { step: 18, radius: 3.8, y: 10 };
const CURL = 20;
/**
 * Line height of the body text and default distance between the drawn lines. If the two differed,
 * the text would drift off the lines.
 */
const LINE = 22;
/** The greatest width that a note can have. */
const WIDEST = 640;

/** A band as wide as given, with a hole at each step. */
const holesAlong = (width: number, step: number, radius: number, y: number, height: number): string => {
  // Rounds up so that the holes reach the right edge: 640 / 18 gives 36 holes. The last one is
  // centred at 639 and is cut off by the edge of the drawing.
  const holes = Array.from({ length: Math.ceil(width / step) }, (_, at) => {
    const x = step * (at + 0.5);
    // Each hole is two half circles, there and back. The first, centred at 9 with radius 3.8,
    // starts at 5.2, runs 7.6 to the right and returns.
    return `M${x - radius} ${y}a${radius} ${radius} 0 1 0 ${2 * radius} 0a${radius} ${radius} 0 1 0 ${-2 * radius} 0Z`;
  });
  // The holes lie inside the rectangle of the same path, so they are cut out only with the
  // even-odd fill rule that Band sets.
  return `M0 0H${width}V${height}H0Z${holes.join('')}`;
};

/** The upper edge of a notepad. Its holes show the background. */
export const Band = memo(function Band({
  color,
  width = WIDEST,
  step = HOLE.step,
  radius = HOLE.radius,
  y = HOLE.y,
  height = BAND,
}: {
  color: string;
  width?: number;
  step?: number;
  radius?: number;
  y?: number;
  height?: number;
}) {
  // The drawing has a fixed width, 640 by default, and the outer view cuts off what exceeds the
  // paper. So the band needs no measuring.
  return (
    <View style={{ height, overflow: 'hidden' }}>
      <Svg width={width} height={height} aria-hidden>
        <Path d={holesAlong(width, step, radius, y, height)} fill={color} fillRule="evenodd" />
      </Svg>
    </View>
  );
});

/** The lines on the paper. */
export const Rules = memo(function Rules({
  lines,
  step = LINE,
  color,
}: {
  lines: number;
  step?: number;
  color: string;
}) {
  // The lines spread as the text grows, so that they stay under the words at larger text sizes.
  const pitch = step * useTextGrowth();
  // Half a unit is taken off so that a stroke of width 1 ends exactly at the bottom of its row. At
  // a pitch of 22 the first line lies at 21.5 and covers 21 to 22, and the last one still fits in
  // the drawing.
  const path = Array.from({ length: lines }, (_, at) => `M0 ${(at + 1) * pitch - 0.5}H${WIDEST}`).join('');
  return (
    <View style={styles.rules}>
      <Svg width={WIDEST} height={lines * pitch} aria-hidden>
        <Path d={path} stroke={color} strokeWidth={1} />
      </Svg>
    </View>
  );
});

/** The colours of paper. On the hill it is light in both modes. */
export function usePaper(kind: PaperKind, isLit = false) {
  const colors = useColors();
  const { ink } = useAccentColours();
  // Lit paper counts as light even in dark mode. The colours below that test isDark alone rely on
  // this.
  const isDark = colors.isDark && !isLit;
  const isSticky = kind === 'sticky';
  // Sticky takes sheet and curl straight from this object by spreading it, so those two names must
  // match its props.
  return {
    sheet: isSticky
      ? isLit
        ? '#FFF0CF'
        : isDark
          ? '#2C2A20'
          : '#FCF0D3'
      : isLit
        ? '#FFFFFF'
        : colors.surface,
    band: isLit ? '#CDD0F7' : isDark ? '#2B3157' : '#DFE1F8',
    rule: isDark ? '#26323C' : '#E4E6F3',
    curl: isLit ? '#EBD3A0' : isDark ? '#4B4633' : '#EBD6A6',
    below: isDark ? '#1D2833' : '#E9E9F4',
    fold: isDark ? 'rgba(0,0,0,0.28)' : 'rgba(30,36,80,0.07)',
    text: isLit ? '#10231F' : colors.text,
    quiet: isLit ? '#3F4B4A' : colors.textSecondary,
    pin: isSticky ? (isDark ? '#D9BE82' : '#7A5A14') : ink,
  };
}

/** A sticky note with a lifted corner. */
function Sticky({ sheet, curl }: { sheet: string; curl: string }) {
  // Two rectangles leave a square free at the bottom right, and the drawing fills its upper left
  // half. The other half stays empty, so the background shows where the corner is lifted. The
  // pieces overlap by half a unit (19.5 against 20) so that no seam appears between them.
  return (
    <View style={FILL}>
      <View style={[styles.upper, { backgroundColor: sheet }]} />
      <View style={[styles.lower, { backgroundColor: sheet }]} />
      <Svg width={CURL} height={CURL} style={styles.corner} aria-hidden>
        <Path d={`M0 0H${CURL}L0 ${CURL}Z`} fill={sheet} />
        <Path d={`M0 ${CURL}V4Q0 0 4 0H${CURL}Z`} fill={curl} />
      </Svg>
    </View>
  );
}

/** The ribbon at the top of a pinned note. */
function Ribbon({ color }: { color: string }) {
  return (
    <Svg width={16} height={30} viewBox="0 0 16 30" aria-hidden>
      <Path d="M0 2a2 2 0 0 1 2-2H14a2 2 0 0 1 2 2V28L8 22L0 28Z" fill={color} />
    </Svg>
  );
}

type Props = {
  note: Note;
  /** On the hill, where the full text is shown. */
  isLit?: boolean;
  /** The rotation in degrees. */
  turn?: number;
  /**
   * Paper is memoised, so a new function here or in onPin at each render makes the paper render
   * again.
   */
  onOpen: (note: Note) => void;
  onPin: (note: Note) => void;
};

/**
 * Used for paper that isn't lit. Lit paper takes the trimmed body instead, with each run of line
 * breaks reduced to one: "a", two empty lines and "b" become two adjacent lines.
 */
const EXCERPT = 140;

/** On the hill, lists keep their lines. Elsewhere only the beginning of the text is shown. */
const shownBody = ({ body }: Note, isLit: boolean): string =>
  isLit ? body.trim().replace(/\n{2,}/g, '\n') : noteExcerpt(body, EXCERPT);

/**
 * Its style fixes the line height to LINE, the same step that Rules draws with.
 */
function Written({ children, lines, color }: { children: ReactNode; lines: number; color: string }) {
  return (
    <Words color={color} lines={lines} style={styles.body}>
      {children}
    </Words>
  );
}

/** A note, drawn as the paper it is written on. */
export const Paper = memo(function Paper({ note, isLit = false, turn = 0, onOpen, onPin }: Props) {
  const kind = paperOf(note);
  const paper = usePaper(kind, isLit);
  const { title, body, pinned } = note;
  const lines = isLit ? 6 : 5;
  // Counts the whole body, not the shortened text that is shown.
  const count = wordCount(body);
  const text = shownBody(note, isLit);
  // The order is the stacking order: the second sheet of a letter comes first, to lie behind. The
  // title line also appears when there is no text, so a sheet is never blank. The pin is a sibling
  // of the paper rather than a child, so a tap on it doesn't open the note, and the ribbon can
  // rise 4 above the edge without being cut off. The context is set to false so that what is
  // inside doesn't take itself to be directly on the hill.
  return (
    <HillContext.Provider value={false}>
      <View style={turn ? { transform: [{ rotate: `${turn}deg` }] } : null}>
        {kind === 'letter' && <View style={[styles.below, { backgroundColor: paper.below }]} />}
        <ScalePressable
          scaleTo={0.98}
          onPress={() => onOpen(note)}
          style={[styles.paper, kind === 'pad' && styles.pad]}
        >
          {kind === 'sticky' ? (
            <Sticky {...paper} />
          ) : (
            <View style={[FILL, kind === 'pad' && styles.underBand, { backgroundColor: paper.sheet }]} />
          )}
          {kind === 'letter' && <LinearGradient colors={[paper.fold, 'transparent']} style={styles.fold} />}
          {kind === 'pad' && <Band color={paper.band} />}
          <View style={[styles.words, kind === 'pad' && styles.wordsOfPad]}>
            {title || !text ? (
              <Words as="h4" color={paper.text} lines={2} style={styles.title}>
                {title || t('notes.untitled')}
              </Words>
            ) : null}
            {text ? (
              <View style={title ? styles.under : styles.alone}>
                {kind === 'pad' && <Rules lines={lines} color={paper.rule} />}
                <Written lines={lines} color={title ? paper.quiet : paper.text}>
                  {text}
                </Written>
              </View>
            ) : null}
            {count > 0 && !isLit ? (
              <Words as="caption" color={paper.quiet} style={styles.count}>
                {t('notes.words', { count })}
              </Words>
            ) : null}
          </View>
        </ScalePressable>
        <ScalePressable
          accessibilityLabel={`${t(pinned ? 'notes.editor.unpin' : 'notes.editor.pin')}: ${title || text.split('\n')[0]}`}
          haptic={8}
          onPress={() => onPin(note)}
          style={[styles.pin, !pinned && (kind === 'pad' ? styles.pinOnPad : styles.pinOnPaper)]}
        >
          {pinned ? <Ribbon color="#5B5FC7" /> : <Icon name="bookmark-outline" size={17} color={paper.pin} />}
        </ScalePressable>
      </View>
    </HillContext.Provider>
  );
});

/**
 * On a pad the sheet begins below the band, otherwise it would fill the holes from behind. The
 * right padding of title and alone keeps the text clear of the pin.
 */
const styles = StyleSheet.create({
  paper: { borderRadius: 3, overflow: 'hidden' },
  pad: { borderRadius: 5 },
  underBand: { top: BAND },
  upper: { position: 'absolute', top: 0, left: 0, right: 0, bottom: CURL - 0.5 },
  lower: { position: 'absolute', left: 0, right: CURL - 0.5, bottom: 0, height: CURL },
  corner: { position: 'absolute', right: 0, bottom: 0 },
  below: {
    position: 'absolute',
    top: 4,
    right: -4,
    bottom: -5,
    left: 5,
    borderRadius: 3,
    transform: [{ rotate: '1deg' }],
  },
  fold: { position: 'absolute', left: 0, right: 0, top: '50%', height: 10 },
  words: { paddingHorizontal: 14, paddingTop: 14, paddingBottom: 13 },
  wordsOfPad: { paddingTop: 9, paddingBottom: 12 },
  title: { paddingRight: 22 },
  under: { marginTop: 2, overflow: 'hidden' },
  alone: { paddingRight: 18, overflow: 'hidden' },
  body: { fontSize: 13.5, lineHeight: LINE },
  rules: { ...FILL, overflow: 'hidden', pointerEvents: 'none' },
  count: { marginTop: 7 },
  /** The whole corner can be tapped, not only the icon. */
  pin: {
    position: 'absolute',
    top: -4,
    right: 0,
    width: dimensions.touchMin,
    height: dimensions.touchMin,
    alignItems: 'center',
  },
  pinOnPaper: { top: 0, paddingTop: 14 },
  pinOnPad: { top: BAND, paddingTop: 10 },
});
