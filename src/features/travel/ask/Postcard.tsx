import { StyleSheet, Text, View } from 'react-native';
import Svg, { Circle, ClipPath, Defs, G, Path, Rect } from 'react-native-svg';
import { parseDay } from '#/core/days';
import { textOr } from '#/core/read';
import { t } from '#/i18n/t';
import { writeDate } from '#/i18n/time';
import type { QuestionnaireAnswers } from '#/rules/questionnaire/engine';
import { useFrame, useIsLow } from '#/ui/screen/frame';
import { Words } from '#/ui/text/Words';
import { useColors, useTheme } from '#/ui/theme';
import { useKeyboardShown } from '#/ui/useKeyboardShown';
import { useSvgId } from '#/ui/useSvgId';
import { paintFor, SCENES, SceneSky, sceneFor } from '../pictures/scenes';
import { Travellers } from '../pictures/travellers';
import { newestOf, piecesOf } from './sentence';

const WIDTH = 348;
const HEIGHT = 260;
const PAD = 9;
const PICTURE = 180;
/** The colour of the text. The paper is light in both modes. */
const INK = '#10231F';
const SOFT_INK = '#41544E';
const GREEN_INK = '#3A5510';
const GREEN = '#84AE38';

function Picture({ answers, isBlank }: { answers: QuestionnaireAnswers; isBlank: boolean }) {
  const { isDark } = useColors();
  const id = useSvgId();
  const { Scene, hour } = SCENES[sceneFor(textOr(answers.dest))];
  const paper = isDark ? '#E9EBE2' : '#FFFFFF';
  const people = Number(answers.travelers) || 0;
  const hasDate = Boolean((answers.dates as { start?: string } | undefined)?.start);
  const n = paintFor(isDark);
  return (
    <Svg width={WIDTH} height={HEIGHT} aria-hidden>
      <Defs>
        <ClipPath id={`${id}c`}>
          <Rect x={PAD} y={PAD} width={WIDTH - 2 * PAD} height={PICTURE} rx={9} />
        </ClipPath>
      </Defs>
      <Rect
        x={0.5}
        y={0.5}
        width={WIDTH - 1}
        height={HEIGHT - 1}
        rx={15.5}
        fill={paper}
        stroke={isDark ? paper : '#D9DFCB'}
      />
      {isBlank ? (
        <Rect
          x={PAD + 1}
          y={PAD + 1}
          width={WIDTH - 2 * PAD - 2}
          height={PICTURE - 2}
          rx={9}
          fill="none"
          stroke="#B5BFA6"
          strokeWidth={1.6}
          strokeDasharray="5 5"
        />
      ) : (
        <G clipPath={`url(#${id}c)`}>
          <G transform={`translate(${PAD} ${PAD}) scale(0.8) translate(0 -50)`}>
            <SceneSky id={id} hour={hour} isDark={isDark} sun={{ x: 262, y: 106, r: 17 }} />
            <Scene isDark={isDark} />
            <Path d="M-10 268C60 246 150 250 230 262S360 262 420 244V300H-10Z" fill={n('#6E9757')} />
            {people ? <Travellers count={people} x={226} y={270} size={0.86} isDark={isDark} /> : null}
          </G>
        </G>
      )}
      {hasDate ? (
        <G transform="translate(44 44)">
          <Circle r={25} fill={GREEN_INK} />
          <Circle r={21} fill="none" stroke="#FFFFFF" strokeWidth={1.3} strokeDasharray="2.500 2.900" />
        </G>
      ) : null}
    </Svg>
  );
}

/**
 * A postcard that is completed by the answers: the picture shows the place, the postmark the first day, and the text is
 * a sentence made from the others.
 */
export function Postcard({
  answers: all,
  step,
  asked,
}: {
  answers: QuestionnaireAnswers;
  step: string;
  /** The questions asked so far, because some have a default answer that the user hasn't confirmed yet. */
  asked: readonly string[];
}) {
  const answers = Object.fromEntries(Object.entries(all).filter(([id]) => asked.includes(id)));
  const { typography } = useTheme();
  const { width, gutter } = useFrame();
  const hasNoRoom = [useKeyboardShown(), useIsLow()].includes(true);
  const place = textOr(answers.dest);
  const pieces = newestOf(piecesOf(answers), place);
  const newest = pieces.find((piece) => piece.step === step) ?? pieces.at(-1);
  const start = parseDay((answers.dates as { start?: string } | undefined)?.start);
  const scale = Math.min(1, (width - 2 * gutter - 16) / WIDTH);
  const sentence = (
    <Words as="bodyLarge" color={SOFT_INK} lines={2} style={styles.sentence} aria-live="polite">
      <Text style={[typography.h4, { color: INK }]}>{place || t('travel.card.blank')}</Text>
      {pieces.map((piece) => (
        <Text key={piece.step}>
          {', '}
          <Text
            style={
              piece === newest
                ? [
                    typography.h4,
                    { color: GREEN_INK, textDecorationLine: 'underline', textDecorationColor: GREEN },
                  ]
                : undefined
            }
          >
            {piece.text}
          </Text>
        </Text>
      ))}
      {place ? '…' : null}
    </Words>
  );
  if (hasNoRoom) return <View style={styles.strip}>{sentence}</View>;
  return (
    <View style={[styles.room, { height: (HEIGHT + 14) * scale }]}>
      <View style={[styles.card, { transform: [{ scale }, { rotate: '-2deg' }] }]}>
        <Picture answers={answers} isBlank={!place} />
        {start ? (
          <View style={styles.mark}>
            <Words as="numeric" color="#FFFFFF" maxFontSizeMultiplier={1} style={styles.day}>
              {start.getDate()}
            </Words>
            <Words as="caption" color="#FFFFFF" maxFontSizeMultiplier={1} style={styles.month}>
              {writeDate(start, { month: 'short' }).replace('.', '')}
            </Words>
          </View>
        ) : null}
        <View style={styles.words}>{sentence}</View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  room: { alignItems: 'center', marginTop: -8, marginBottom: 18 },
  card: { width: WIDTH, height: HEIGHT, transformOrigin: 'top' },
  mark: { position: 'absolute', left: 24, top: 27, width: 40, alignItems: 'center' },
  day: { fontSize: 15, lineHeight: 17 },
  month: { fontSize: 11, lineHeight: 12 },
  words: { position: 'absolute', left: 18, right: 18, top: PICTURE + PAD + 9 },
  sentence: { lineHeight: 23, fontSize: 15 },
  strip: { backgroundColor: '#FFFFFF', borderRadius: 14, padding: 12, marginBottom: 16 },
});
