/*
 * Draws the entry screen: a body that glows at the painful muscles, the buttons for an assessment,
 * the daily question for each region, and the running program or an offer for one. The parts read
 * the shared record through useTherapy, and actions leave through the callbacks of Start. A stop
 * in the care record changes the screen: the headline warns, the main button leads to help, and no
 * new program is offered. The body view chooses its own side until the user picks one, then places
 * the names and their lines for that side.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { G, Line } from 'react-native-svg';
import { dayKey } from '#/core/days';
import { bodyOutline, type Side } from '#/data/body/figure';
import { SLUG_TO_REGION } from '#/data/therapy/regions';
import { figure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { isAnswered } from '#/rules/therapy/bodyCare';
import { regionName, regionWord } from '#/rules/therapy/names';
import { dayIndexFor } from '#/rules/therapy/program';
import type { BodyCareRegion, Feeling } from '#/rules/therapy/record';
import { lastsTooLong } from '#/rules/therapy/screening';
import { isVoiceAvailable } from '#/services/dictation';
import { mix } from '#/theme/colour';
import { quietInSky } from '#/theme/ground';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { useFrame } from '#/ui/screen/frame';
import { InColumn } from '#/ui/screen/Screen';
import { Hill } from '#/ui/surfaces/Hill';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { Answers } from './Answers';
import { BodyLight, bodySize, placeIn } from './BodyLight';
import { CLOTHES, Figure, plain } from './figure/Figure';
import { poseOf } from './figure/poses';
import { heatColor } from './heat';
import { SideChoice } from './SideChoice';
import { useTherapy } from './useTherapy';

/**
 * Has to be the same for the size, the muscle positions and the drawing of the body, or the lines
 * would miss their muscles.
 */
const SCALE = 0.284;
/** How much of the body is above the hill, and how much is behind it. */
const ABOVE = 329;
/**
 * The body is placed so that it ends this far below the area above the hill.
 */
const SUNK = 56;
/** The distance of the body's centre from the right edge of the cards. */
const ASIDE = 92;
/**
 * Further painful muscles on the same side still glow and are still read out; they only get no
 * line and no name.
 */
const MOST_LINES = 3;
/** The minimum distance between two names. */
const NAME = 58;

/** The marked muscle. If the user has described a region instead, its first muscle. */
const muscleOf = ({ region, muscle }: BodyCareRegion): string | undefined =>
  muscle ?? Object.keys(SLUG_TO_REGION).find((slug) => SLUG_TO_REGION[slug] === region);

/**
 * A body behind the hill that glows where it hurts. A tap on a muscle starts the questions with that muscle selected.
 */
function BodyOnLand({ onMuscle }: { onMuscle: (slug: string) => void }) {
  // Sides, marks and positions are worked out anew on each render, so a new answer or a turn of
  // the body moves glow and names together.
  const colors = useColors();
  const { hill } = useAccentColours();
  const { width, gutter } = useFrame();
  const { active, gender } = useTherapy();
  const slugsOn = (side: Side) => new Set(bodyOutline(gender, side).parts.map(({ slug }) => slug));
  // The first active entry decides which side is shown at the start. If its region has no known
  // muscle, this is undefined and the front is used.
  const worst = active[0] && muscleOf(active[0]);
  // The back is chosen only if the muscle is missing from the front. A muscle drawn on both sides
  // therefore shows the front.
  const strongest: Side = worst && !slugsOn('front').has(worst) ? 'back' : 'front';
  // Null means that the user has not chosen yet, so the side still follows the entries. After a
  // choice it stays, even if another region becomes the first.
  const [chosen, setSide] = useState<Side | null>(null);
  const side = chosen ?? strongest;
  const shown = slugsOn(side);
  // Leaves out entries whose muscle is not drawn on the side in view, so a turn of the body also
  // changes the names and the spoken label.
  const marked = active
    .map((entry) => ({ entry, muscle: muscleOf(entry) ?? '' }))
    .filter(({ muscle }) => shown.has(muscle));
  // One strength for each muscle. If two regions lead to the same muscle, the later entry wins.
  const lit = Object.fromEntries(marked.map(({ entry, muscle }) => [muscle, entry.severity]));

  const room = width - 2 * gutter;
  const size = bodySize(gender, SCALE);
  // Puts the middle of the body ASIDE from the right: with a room of 358 it is at 266, which
  // leaves the left for the names.
  const left = room - ASIDE - size.width / 2;
  const top = ABOVE + SUNK - size.height;
  // The lowest position that is free for the next name. The pass below raises it, and the hint
  // further down reads it, so the names must be placed first.
  let free = 0;
  // Keeps the first three entries in their given order and only then sorts them from top to
  // bottom. The sort is needed because each name looks only at the one before it. Muscles at 100,
  // 120 and 240 give names at 100, 158 and 240: the second is pushed down by NAME, the third
  // already has room.
  const lines = marked
    .slice(0, MOST_LINES)
    .flatMap(({ entry, muscle }) => {
      // A muscle without a known place gets no line, but stays in the spoken label.
      const place = placeIn(gender, side, SCALE, muscle);
      return place ? [{ entry, x: left + place.x, y: top + place.y }] : [];
    })
    .sort((a, b) => a.y - b.y)
    .map((line) => {
      // A name never moves above its muscle, only below it. The line then runs at a slant.
      const label = Math.max(line.y, free);
      free = label + NAME;
      return { ...line, label };
    });
  const names = marked.map(({ entry }) => `${regionWord(entry.region)} ${figure(entry.severity, 1)}/10`);

  // Names and lines let touches through, so they cannot block a tap on the body. The tiny dashes
  // become dots through the round line ends. The hint goes 8 below the free position, but not
  // above 200 and not below 229, where it would come near the side choice at 281. Without names it
  // sits at 76.
  return (
    <View style={styles.land}>
      {lines.map(({ entry, x, y, label }) => (
        <View key={entry.region} style={styles.untouched}>
          <Svg width={room} height={ABOVE} style={styles.whole} aria-hidden>
            <Line
              x1={66}
              y1={label}
              x2={x}
              y2={y}
              stroke={colors.text}
              strokeWidth={1.5}
              strokeDasharray="0.1 5"
              strokeLinecap="round"
            />
          </Svg>
          <View style={[styles.spot, { top: label - 13 }]}>
            <View style={styles.value}>
              <Words as="numericLarge">{figure(entry.severity, 1)}</Words>
              <Words as="bodySmall" color={quietInSky(colors)}>
                /10
              </Words>
            </View>
            <Words as="h4" maxFontSizeMultiplier={1.1}>
              {regionName(entry.region)}
            </Words>
          </View>
        </View>
      ))}
      <View style={[styles.whole, { left, top }]}>
        <BodyLight
          side={side}
          gender={gender}
          scale={SCALE}
          lit={lit}
          onMuscle={onMuscle}
          label={names.length ? t('therapy.body', { places: names.join(', ') }) : t('therapy.bodyCalm')}
          tones={{
            top: mix(hill, '#FFFFFF', 0.34),
            foot: mix(hill, '#FFFFFF', colors.isDark ? 0.14 : 0.04),
            gap: mix(hill, '#06282E', colors.isDark ? 0.4 : 0.25),
          }}
        />
      </View>
      <Words
        color={quietInSky(colors)}
        style={[styles.hint, { top: lines.length ? Math.min(ABOVE - 100, Math.max(free + 8, 200)) : 76 }]}
      >
        {t('therapy.tapMuscle')}
      </Words>
      <View style={styles.sides}>
        <SideChoice value={side} onChange={setSide} />
      </View>
    </View>
  );
}

/** The painful regions with the daily question. The answer changes the figure and the program. */
function Recovery({ onAnswer }: { onAnswer: (region: string, answer: Feeling) => void }) {
  const { care, active } = useTherapy();
  const today = dayKey();
  // With a stop in the care record, no region gets the remark about lasting pain, because the
  // screen already shows its warning.
  const lasting = care.stop
    ? []
    : active.filter((entry) => lastsTooLong(entry, today)).map(({ region }) => region);
  // The region is the key of each row and goes along with the answer, so a region may appear only
  // once. Answers and reply take turns in the same place: the question disappears as soon as the
  // record counts the region as answered today. A missing trend reads as unchanged.
  return (
    <>
      <Heading right={t('therapy.start.recheck')}>{t('therapy.start.recovery')}</Heading>
      <Panel>
        {active.map(({ region, severity, trend }) => (
          <Inset key={region} style={styles.region}>
            <View style={styles.line}>
              <View style={[styles.dot, { backgroundColor: heatColor(severity) }]} />
              <Words as="h4" style={styles.grow}>
                {regionName(region)}
              </Words>
              <Words as="numeric">{`${figure(severity, 1)}/10`}</Words>
            </View>
            {isAnswered(care, region, today) ? (
              <Words as="bodySmall" tone="secondary">
                {t('therapy.program.answered', { answer: t(`therapy.answered.${trend ?? 'same'}`) })}
              </Words>
            ) : (
              <Answers of={regionName(region)} onAnswer={(answer) => onAnswer(region, answer)} />
            )}
            {lasting.includes(region) ? <Words as="bodySmall">{t('therapy.program.nudge')}</Words> : null}
          </Inset>
        ))}
      </Panel>
    </>
  );
}

/**
 * The figures are spaced by their index, not by the day: they stand at 30, 103, 176, 249 and 322
 * in a width of 356. A sixth would be at 395 and fall outside.
 */
const SHOWN_DAYS = [1, 4, 7, 10, 14];

/** Five of the fourteen figures of a program, from bent to raised arms. */
function FourteenDays() {
  const colors = useColors();
  const { hill } = useAccentColours();
  // In dark mode a fixed light tone replaces the hill colour, so that the figures get brighter
  // towards the end instead of sinking into the surface.
  const near = colors.isDark ? '#8CC7CC' : hill;
  // The share of colour grows from 0.24 by 0.13 for each figure, up to 0.63 for day 10. Day 14
  // leaves the row of tones and wears the full clothes.
  return (
    <Svg width="100%" height={104} viewBox="0 0 356 104" aria-hidden>
      {SHOWN_DAYS.map((day, at) => (
        <G key={day} transform={`translate(${30 + at * 73} 100) scale(0.44)`}>
          <Figure
            pose={poseOf(day)}
            clothes={day === 14 ? CLOTHES : plain(mix(colors.surface, near, 0.24 + at * 0.13))}
          />
        </G>
      ))}
      <Line x1={1} x2={355} y1={101} y2={101} stroke={colors.border} strokeWidth={2} strokeLinecap="round" />
    </Svg>
  );
}

export function Start({
  invited,
  onAssess,
  onVoice,
  onMuscle,
  onAnswer,
  onCreate,
  onProgram,
  onStop,
}: {
  /** The painful region for which a program is offered. */
  invited: string | null;
  /**
   * Serves both the first assessment and the new one that is offered during a stop.
   */
  onAssess: () => void;
  onVoice: () => void;
  onMuscle: (slug: string) => void;
  onAnswer: (region: string, answer: Feeling) => void;
  onCreate: () => void;
  onProgram: () => void;
  /**
   * Reached only from the help button that replaces the assessment as the main button during a
   * stop.
   */
  onStop: () => void;
}) {
  const { today, care, active, program } = useTherapy();
  const { accent } = useAccentColours();
  // A paused program counts as running here, so it keeps its link and no second one is offered
  // beside it.
  const isRunning = program?.status === 'active' || program?.status === 'paused';
  // There are painful regions, but none is invited to a program, so the offer is hidden. Without
  // any painful region the general offer stays.
  const hasNone = active.length > 0 && !invited;
  // The running program is tested before the stop, so its link remains during a stop. The day is
  // kept within the program: with 14 days, an index of 16 shows 14 and an index of 0 shows 1. The
  // voice button appears only if dictation is available and there is no stop.
  return (
    <>
      <BodyOnLand onMuscle={onMuscle} />
      <Hill>
        <Words as="displayMedium">{t(care.stop ? 'therapy.blocked.title' : 'therapy.start.heading')}</Words>
        <Words as="bodyLarge">{t(care.stop ? 'therapy.blocked.afterwards' : 'therapy.start.line')}</Words>
        <View style={styles.buttons}>
          {care.stop ? (
            <>
              <PrimaryButton tone="white" fullWidth title={t('therapy.blocked.helpers')} onPress={onStop} />
              <PrimaryButton
                variant="secondary"
                fullWidth
                title={t('therapy.program.reassess')}
                onPress={onAssess}
              />
            </>
          ) : (
            <>
              <PrimaryButton tone="white" fullWidth title={t('therapy.start.assess')} onPress={onAssess} />
              {isVoiceAvailable() ? (
                <PrimaryButton
                  variant="secondary"
                  fullWidth
                  leadingIcon="mic"
                  title={t('therapy.start.voice')}
                  onPress={onVoice}
                />
              ) : null}
            </>
          )}
        </View>
      </Hill>
      {active.length ? <Recovery onAnswer={onAnswer} /> : null}
      {isRunning ? (
        <Panel>
          <Thing
            icon="calendar-outline"
            title={t('therapy.start.running', { region: regionWord(program.region) })}
            note={t('therapy.program.days', {
              day: Math.min(program.totalDays, Math.max(1, dayIndexFor(program, today))),
              total: program.totalDays,
            })}
            onPress={onProgram}
          />
        </Panel>
      ) : care.stop || hasNone ? null : (
        <Panel plain>
          <Inset style={styles.program}>
            <FourteenDays />
            <Words as="h2" role="heading" aria-level={2}>
              {invited
                ? t('therapy.start.programFor', { region: regionWord(invited) })
                : t('therapy.start.program')}
            </Words>
            <Words tone="secondary">{t('therapy.start.programLine')}</Words>
            <PrimaryButton
              variant="secondary"
              tint={accent}
              fullWidth
              title={t('therapy.start.create')}
              onPress={onCreate}
            />
          </Inset>
        </Panel>
      )}
      <InColumn>
        <Words as="bodySmall" tone="secondary">
          {t('therapy.start.foot')}
        </Words>
      </InColumn>
    </>
  );
}

/**
 * The land has a fixed height, since its children are placed absolutely and would not give it one.
 * Hint and side choice are measured from the same ABOVE, so they move with it.
 */
const styles = StyleSheet.create({
  land: { height: ABOVE, zIndex: 1 },
  whole: { position: 'absolute', top: 0, left: 0 },
  untouched: { pointerEvents: 'none' },
  spot: { position: 'absolute', left: spacing.cardPad },
  value: { flexDirection: 'row', alignItems: 'baseline' },
  hint: { position: 'absolute', left: spacing.cardPad, width: 168 },
  sides: { position: 'absolute', left: spacing.cardPad, top: ABOVE - 48, width: 208 },
  buttons: { gap: spacing.sm, marginTop: spacing.xs },
  region: { gap: 10 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  dot: { width: 12, height: 12, borderRadius: 6 },
  grow: { flex: 1 },
  program: { gap: spacing.md, paddingBottom: spacing.lg },
});
