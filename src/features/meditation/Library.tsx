/*
 * The start page of the meditations: it recommends one program, lists the others and draws the
 * streak as light on water. The recommendation depends on the hour, today's mood and the user's
 * conditions; choosing any program hands it to onChoose. The log provides both the streak and
 * whether today is done, from which the strips under the sun or moon are built. The heartbeat card
 * and the history follow below.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Svg, { Circle, Rect } from 'react-native-svg';
import { withinSentence } from '#/core/text';
import { MEDITATION_PROGRAMS, type MeditationProgram } from '#/data/meditation/programs';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { meditationStreak } from '#/rules/meditation/log';
import { getProgram, recommendProgram } from '#/rules/meditation/session';
import { moodOn } from '#/rules/mood/day';
import { meditationLog } from '#/services/meditation/log';
import { useApp } from '#/state/app';
import { useStored } from '#/storage/stored';
import { DRAWN_WIDTH, skyAt } from '#/theme/ground';
import { spacing } from '#/theme/tokens';
import { useConditions } from '#/ui/body/useConditions';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { useFrame } from '#/ui/screen/frame';
import { Screen } from '#/ui/screen/Screen';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { BigNumber } from '#/ui/text/BigNumber';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useHour } from '#/ui/useHour';
import { useToday } from '#/ui/useToday';
import { ModuleHistory } from '#/ui/widgets/ModuleHistory';
import { Heartbeat } from './Heartbeat';
import { WATER, WaterWindow } from './WaterWindow';

const ACCENT = '#7DBACF';
/** The position and size of the sun or moon above the water. */
const LIGHT = { x: 318, y: 150, r: 38 };
const ABOVE = 66;
const LOWER = 60;
/**
 * Must not exceed the length of ASIDE, as each strip looks up its shift there.
 */
const MOST_STRIPS = 7;
const TODAY = '#FFD489';
/** How far each strip of light is moved sideways. */
const ASIDE = [3, -6, 5, -5, 6, -4, 0];

/**
 * The reflection on the water has a strip for each day of the streak. Today's is dashed until the user has meditated.
 */
function Strips({ streak, isDone }: { streak: number; isDone: boolean }) {
  const { width } = useFrame();
  // Until today is done, one place stays free for the dashed strip. A streak of 9 shows 7 full
  // strips when done, otherwise 6 and the dashed one.
  const lit = Math.min(streak, isDone ? MOST_STRIPS : MOST_STRIPS - 1);
  // Keeps the light at the same share of the width as in the drawing.
  const middle = (LIGHT.x / DRAWN_WIDTH) * width;
  const narrow = Math.min(1, width / DRAWN_WIDTH);
  // With today open there is one more strip, whose index equals `lit`. Once today is done no index
  // reaches `lit`, so nothing is dashed.
  const strips = Array.from({ length: isDone ? lit : lit + 1 }, (_, at) => at);
  // The label of today's strip is placed from the right: the distance to the strip's left end plus
  // 8. It repeats the half width and the shift used for the strips, so these formulas have to
  // change together.
  return (
    <View style={styles.water}>
      <Svg width={width} height={206} aria-hidden>
        {strips.map((at) => {
          // The strips get wider towards the viewer, from 26 for the first to 74 for the seventh,
          // and shrink along with windows narrower than the drawing.
          const half = (26 + at * 8) * narrow;
          const thick = 6 + at * 0.7;
          // The lowest strip starts at 16 + 6 * 25 = 166 and is about 11 high, which fits into the
          // drawing's 206.
          const place = { x: middle - half + ASIDE[at]!, y: 16 + at * 25, width: 2 * half };
          return at === lit ? (
            <Rect
              key={at}
              {...place}
              height={thick + 1}
              rx={thick / 2 + 0.5}
              fill="none"
              stroke={TODAY}
              strokeWidth={1.8}
              strokeDasharray="2.5 5"
              strokeLinecap="round"
            />
          ) : (
            <Rect key={at} {...place} height={thick} rx={thick / 2} fill="#FDFCF3" opacity={1 - at * 0.06} />
          );
        })}
      </Svg>
      {isDone ? null : (
        <Words
          as="caption"
          color={TODAY}
          maxFontSizeMultiplier={1.1}
          style={[
            styles.today,
            { top: 11 + lit * 25, right: width - middle + (26 + lit * 8) * narrow + 8 - ASIDE[lit]! },
          ]}
        >
          {t('meditation.today')}
        </Words>
      )}
    </View>
  );
}

/** On windows of this width the words would reach the lights. */
const NARROW = 390;

/**
 * Night runs from 21 to 4, morning from 5 to 10 and afternoon from 11 to 20. Night needs "or"
 * because it crosses midnight. The result is part of a translation key.
 */
const partOf = (hour: number) => (hour >= 21 || hour < 5 ? 'night' : hour < 11 ? 'morning' : 'afternoon');

/** All programs. The one that suits the time of day comes first and is larger. */
export function Library({ onChoose }: { onChoose: (program: MeditationProgram) => void }) {
  const { mood } = useApp();
  const { isDark } = useColors();
  const { width } = useWindowDimensions();
  const today = useToday();
  const hour = useHour();
  const log = useStored(meditationLog);
  const conditions = useConditions();
  const streak = meditationStreak(log, today);
  // Without an entry for today the mood score is undefined. The recommended id must exist, as the
  // result is used unchecked. The list below leaves this program out by comparing objects, so
  // getProgram has to return the very object from MEDITATION_PROGRAMS, or it would appear twice.
  const program = getProgram(recommendProgram({ hour, moodScore: moodOn(mood, today)?.score, conditions }))!;
  // Converts the drawn position to the window: at half the drawn width, 318 becomes 159. The
  // circle below subtracts its radius and the page padding, because its box starts inside that
  // padding.
  const x = (LIGHT.x / DRAWN_WIDTH) * width;
  // A streak of 0 hides the flame and its count, but the dashed strip for today still shows.
  return (
    <Screen
      accent={ACCENT}
      title={t('meditation.title')}
      subtitle={t('meditation.subtitle')}
      sun={{ x, y: LIGHT.y }}
      lower={LOWER}
    >
      <View style={styles.above}>
        <Svg
          width={2 * LIGHT.r}
          height={2 * LIGHT.r}
          style={[styles.light, { left: x - LIGHT.r - spacing.screenPad }]}
          aria-hidden
        >
          <Circle cx={LIGHT.r} cy={LIGHT.r} r={LIGHT.r} fill={skyAt(hour, isDark).sun} />
        </Svg>
      </View>
      <Hill rise={16} accent={WATER}>
        <View>
          <Strips streak={streak} isDone={Boolean(log[today])} />
          <View style={[styles.now, width < NARROW && styles.narrow]}>
            {streak ? (
              <View style={styles.streak}>
                <Icon name="flame" size={18} color={TODAY} />
                <Words as="h4">{t('meditation.streak', { count: streak })}</Words>
              </View>
            ) : null}
            <Words as="displayMedium">{pickText(program.name)}</Words>
            <Words>
              {`${t(`meditation.forNow.${partOf(hour)}`)}: ${withinSentence(pickText(program.goal))}.`}
            </Words>
          </View>
        </View>
        <PrimaryButton
          tone="white"
          leadingIcon="play"
          title={t('meditation.startLong', { count: program.defaultDuration })}
          onPress={() => onChoose(program)}
        />
      </Hill>
      <Heading>{t('meditation.others')}</Heading>
      <Panel>
        {MEDITATION_PROGRAMS.filter((other) => other !== program).map((other) => (
          <Thing
            key={other.id}
            leading={<WaterWindow program={other.id} />}
            title={pickText(other.name)}
            note={pickText(other.goal)}
            trailing={
              <BigNumber size="numeric" unit="min">
                {other.defaultDuration}
              </BigNumber>
            }
            onPress={() => onChoose(other)}
          />
        ))}
      </Panel>
      <Heartbeat />
      <ModuleHistory module="meditation" accent={ACCENT} />
    </Screen>
  );
}

/**
 * The light hangs 10 below its box, so it dips towards the hill. The strips ignore touches because
 * they lie across the card. The words take 57 % of the width to stay clear of them, and their
 * minimum height leaves room for the strips beside them.
 */
const styles = StyleSheet.create({
  above: { height: ABOVE },
  light: { position: 'absolute', bottom: -10 },
  water: { position: 'absolute', left: -28, top: -10, pointerEvents: 'none' },
  today: { position: 'absolute' },
  /** Leaves room for the name of today's light. */
  narrow: { width: '49%' },
  now: { width: '57%', minHeight: 190, paddingBottom: 22, gap: spacing.sm, justifyContent: 'center' },
  streak: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
