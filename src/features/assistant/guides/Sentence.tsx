import { useEffect, useState } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { isMotionReduced } from '#/platform/reducedMotion';
import type { Piece } from '#/services/guides/catalogue';
import { fontFamilyForWeight } from '#/theme/fonts';
import { motion, onHill } from '#/theme/tokens';
import { Words } from '#/ui/text/Words';
import { Pencil } from './Pencil';

const FRAME_MS = 30;
/** The widths of the bars that stand for questions not answered yet. */
const BARS = [148, 92, 116, 72, 132, 84];

/** How many letters of an animated text are visible. The text that was there at first appears at once. */
function useWritten(text: string): number {
  const [pen, setPen] = useState({ text, share: 1 });
  useEffect(() => {
    if (isMotionReduced()) return setPen({ text, share: 1 });
    const begun = Date.now();
    const timer = setInterval(() => {
      const share = Math.min(1, (Date.now() - begun) / motion.duration.base);
      setPen((before) => (before.text === text && before.share === 1 ? before : { text, share }));
      if (share === 1) clearInterval(timer);
    }, FRAME_MS);
    return () => clearInterval(timer);
  }, [text]);
  if (pen.text === text) return Math.round(text.length * pen.share);
  return isMotionReduced() ? text.length : 0;
}

const MOST_TIED = 22;

/** Keeps a short answer and the word before it on one line: "con 2 lavados a la semana". */
function tied({ text, step }: Piece): string {
  if (!step) return text.replace(/(\p{L}) $/u, '$1\u00a0');
  return text.length > MOST_TIED ? text : text.replace(/ /g, '\u00a0');
}

type Props = {
  pieces: readonly Piece[];
  /** The current question. Its answer is amber, and appears letter by letter. */
  asked?: string;
  /** The number of questions still to come. */
  left?: number;
  /** While the AI writes the plan. */
  writing?: boolean;
  /** When the plan is finished. */
  done?: boolean;
  /** Called by a tap on an answer, to change it. */
  onOpen?: (step: string) => void;
};

/** The answers so far as one sentence that says what the plan will be for. */
export function Sentence({ pieces: given, asked, left = 0, writing = false, done = false, onOpen }: Props) {
  // Large text needs more places for line breaks.
  const isTied = useWindowDimensions().fontScale <= 1 && !done;
  const pieces = isTied ? given.map((piece) => ({ ...piece, text: tied(piece) })) : given;
  const whole = given.map(({ text }) => text).join('');
  const own = (piece: Piece) => piece.step !== undefined && piece.step === asked;
  const written = useWritten(
    pieces
      .filter(own)
      .map(({ text }) => text)
      .join(''),
  );
  let begun = 0;
  const draw = (piece: Piece, at: number) => {
    const { text, step } = piece;
    if (!step) return <Text key={at}>{text}</Text>;
    const open = onOpen && (() => onOpen(step));
    if (!own(piece)) {
      return (
        <Text key={at} role={open && 'link'} onPress={open} suppressHighlighting style={styles.strong}>
          {text}
        </Text>
      );
    }
    const shown = Math.max(0, written - begun);
    begun += text.length;
    // The invisible letters already take up their space, so that the lines don't move.
    return (
      <Text key={at} style={[styles.strong, styles.now]}>
        {text.slice(0, shown)}
        <Text style={styles.coming}>{text.slice(shown)}</Text>
      </Text>
    );
  };
  return (
    <View style={styles.sentence}>
      {/* Screen readers get the whole sentence once, not letter by letter. */}
      <Words aria-live="polite" style={styles.heard}>
        {whole}
      </Words>
      <Words style={[styles.words, done && styles.close]}>
        {pieces.map(draw)}
        {done ? '.' : null}
        {done ? null : (
          <View style={styles.tip}>
            <Pencil writing={writing} />
          </View>
        )}
      </Words>
      {done ? <Pencil lying /> : null}
      {left > 0 && (
        <View style={styles.bars} aria-hidden>
          {Array.from({ length: left }, (_, at) => (
            <View key={at} style={[styles.bar, { width: BARS[at % BARS.length] }]} />
          ))}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  sentence: { gap: 10, paddingTop: 14 },
  heard: { position: 'absolute', width: 1, height: 1, overflow: 'hidden', opacity: 0.01 },
  words: { fontSize: 23, lineHeight: 36, fontFamily: fontFamilyForWeight(500), color: onHill.textSoft },
  close: { lineHeight: 30, fontSize: 21 },
  strong: { fontFamily: fontFamilyForWeight(700), color: onHill.text },
  now: { color: onHill.now },
  coming: { color: 'transparent' },
  /** Narrower than the pencil, whose end may extend into the margin. */
  tip: { width: 30, height: 1 },
  bars: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  bar: { height: 12, borderRadius: 6, backgroundColor: onHill.track },
});
