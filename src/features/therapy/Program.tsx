/*
 * Shows a therapy program with its days on a slope, a headline with one main button, the daily
 * question and today's exercises. Program derives nearly everything on each render from the
 * program, the care record and the current day; its own state holds only the opened exercise and a
 * short notice. Whether the program is over or paused is settled first, and this decides the
 * headline, the button and whether question and exercises appear at all. Ticks go straight to the
 * store action, while answers go through the caller, whose return value selects the notice.
 */
import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, G, Path, RadialGradient, Stop } from 'react-native-svg';
import { round } from '#/core/read';
import type { TherapyExercise } from '#/data/therapy/exercises';
import { t } from '#/i18n/t';
import { isAnswered } from '#/rules/therapy/bodyCare';
import { regionName, regionWord } from '#/rules/therapy/names';
import { programChecksFor, programSummary } from '#/rules/therapy/program';
import type { BodyCareRegion, Feeling, ProgramChange, TherapyProgram } from '#/rules/therapy/record';
import { lastsTooLong } from '#/rules/therapy/screening';
import { resumeTherapy, tickExercise, todaysPlan } from '#/state/actions/therapy';
import { mix } from '#/theme/colour';
import { DRAWN_WIDTH } from '#/theme/ground';
import { onHill, radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { Tick } from '#/ui/choices/Tick';
import { useFrame } from '#/ui/screen/frame';
import { InColumn } from '#/ui/screen/Screen';
import { Hill } from '#/ui/surfaces/Hill';
import { FlatPanel, Panel } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { Answers } from './Answers';
import { CLOTHES, Figure, plain } from './figure/Figure';
import { POSES, poseOf } from './figure/poses';
import { doseText, wordsFor } from './names';
import { PosePicture, Steps } from './Steps';
import { useTherapy } from './useTherapy';

/**
 * Used both as the drawn height and as the height of the view box. Vertical units therefore stay
 * true, while the width is stretched to the space available.
 */
const HEIGHT = 224;
/** The height of the slope at `x`, on which the days are placed. */
const ridge = (x: number) => 204 - 40 * (x / DRAWN_WIDTH) - 12 * Math.sin((x / DRAWN_WIDTH) * Math.PI);

/** The position of a day. Today has more space than the others. */
function placeOf(day: number, today: number): number {
  // The 332 units from day 1 to day 14 hold 13 ordinary steps and two extra ones, which surround
  // today.
  const step = 332 / 15;
  // Today is moved by one step and later days by two. With today on 5, day 4 is at about 96, day 5
  // at 141 and day 6 at 185: gaps of 44 instead of 22.
  return 30 + (day - 1) * step + (day > today ? 2 * step : day === today ? step : 0);
}

/**
 * The fourteen days of the program as figures, from bent to upright. Past days are dark, today is in colour, coming
 * days are pale.
 */
function Days({ today, isLit }: { today: number; isLit: boolean }) {
  const colors = useColors();
  const { hill, nearHill } = useAccentColours();
  // The ridge as 41 short lines. The path is closed 20 units below the view box, so the hill fills
  // the drawing down to its lower edge.
  const slope = Array.from({ length: 42 }, (_, at) => {
    const x = (at / 41) * DRAWN_WIDTH;
    return `${at ? 'L' : 'M'}${x.toFixed(1)} ${ridge(x).toFixed(1)}`;
  }).join('');
  // In dark mode both tones are mixed with white, since the plain hill colours are the starting
  // point in either mode.
  const ahead = colors.isDark ? mix(nearHill, '#FFFFFF', 0.2) : mix(nearHill, hill, 0.22);
  const done = colors.isDark ? mix(hill, '#FFFFFF', 0.45) : hill;
  const x = placeOf(today, today);
  // The order of drawing matters. The other days come before the hill, which covers their feet,
  // and today's larger figure comes after it and stands in front.
  return (
    <Svg
      width="100%"
      height={HEIGHT}
      viewBox={`0 0 ${DRAWN_WIDTH} ${HEIGHT}`}
      preserveAspectRatio="none"
      aria-hidden
    >
      <Defs>
        <RadialGradient id="therapy-today" cx={x} cy={ridge(x) - 54} r={74} gradientUnits="userSpaceOnUse">
          <Stop offset={0} stopColor="#FFD489" stopOpacity={colors.isDark ? 0.5 : 0.9} />
          <Stop offset={1} stopColor="#FFD489" stopOpacity={0} />
        </RadialGradient>
      </Defs>
      {isLit ? <Circle cx={x} cy={ridge(x) - 54} r={74} fill="url(#therapy-today)" /> : null}
      {Array.from({ length: 14 }, (_, at) => at + 1)
        .filter((day) => day !== today)
        .map((day) => {
          // The same position gives x and the height on the ridge, so a figure stays on the slope
          // wherever today's extra space moves it.
          const at = placeOf(day, today);
          return (
            <G key={day} transform={`translate(${at - 2} ${ridge(at) + 2}) scale(0.4)`}>
              <Figure
                pose={poseOf(day)}
                clothes={day < today ? plain(done, mix(done, ahead, 0.3)) : plain(ahead)}
                thick={1.05}
              />
            </G>
          );
        })}
      <Path d={`${slope}V${HEIGHT + 20}H0Z`} fill={hill} />
      <G transform={`translate(${x - 3} ${ridge(x) + 2}) scale(0.56)`}>
        <Figure pose={poseOf(today)} clothes={isLit ? CLOTHES : plain(ahead)} />
      </G>
    </Svg>
  );
}

/**
 * Picture and text do different things: the picture opens the steps, the text ticks the exercise.
 * The text is hidden from screen readers and the tab order because the tick beside it does the
 * same and carries the label. The exercise needs an entry in POSES, as the picture is drawn
 * without a check.
 */
function Row({ exercise, done, onOpen }: { exercise: TherapyExercise; done: boolean; onOpen: () => void }) {
  const { track } = useAccentColours();
  const { name } = wordsFor(exercise);
  return (
    <View style={styles.row}>
      <Tappable
        accessibilityLabel={`${t('therapy.player.steps')}: ${name}`}
        onPress={onOpen}
        style={[styles.picture, { backgroundColor: done ? 'transparent' : track }]}
      >
        <PosePicture pose={POSES[exercise.id]!} width={72} height={60} />
      </Tappable>
      <Pressable
        accessible={false}
        tabIndex={-1}
        onPress={() => tickExercise(exercise.id)}
        style={styles.grow}
      >
        <Words as="h4" lines={2} tone={done ? 'secondary' : undefined}>
          {name}
        </Words>
        <Words as="bodySmall" tone="secondary">
          {doseText(exercise)}
        </Words>
      </Pressable>
      <Tick
        done={done}
        label={t('therapy.program.tick', { name })}
        size={32}
        onPress={() => tickExercise(exercise.id)}
      />
    </View>
  );
}

/** The text depends on the last answer and on how much it still hurts, not on the day of the program. */
function storyOf(program: TherapyProgram, entry: BodyCareRegion | undefined, isHer: boolean) {
  // Both values are rounded before they are compared, so the wording fits the numbers shown: 5.04
  // against 5 counts as unchanged. A missing entry counts as 0, which reads as a fall from any
  // higher start.
  const [from, to] = [round(program.baseline.severity, 1), round(entry?.severity ?? 0, 1)];
  const line =
    to === from
      ? t('therapy.program.stays', { to })
      : t(to < from ? 'therapy.program.fell' : 'therapy.program.rose', { from, to });
  // The title can be graver than the line. With a start of 6, a value of 4 and a last answer of
  // "worse", the title says worse while the line still tells of the fall from 6 to 4. This test
  // must come before the one for equal values, or an unchanged number would hide that answer.
  if (to > from || entry?.trend === 'worse') return { title: t('therapy.program.worse'), line };
  if (to === from) return { title: t('therapy.program.same'), line };
  return { title: t(isHer ? 'therapy.program.betterHer' : 'therapy.program.better'), line };
}

/**
 * After this time the notice gives way to the plain text about the last answer.
 */
const NOTICE_MS = 6000;

/** The running program: today's exercises, the daily question, and what the answer has changed. */
export function Program({
  program,
  onAnswer,
  onPlay,
  onReassess,
}: {
  program: TherapyProgram;
  onAnswer: (region: string, answer: Feeling) => ProgramChange | null;
  onPlay: () => void;
  onReassess: () => void;
}) {
  const { today, care, gender } = useTherapy();
  const { width } = useFrame();
  const [open, setOpen] = useState<TherapyExercise | null>(null);
  // An object rather than a bare word, so that the same change twice in a row still counts as new
  // state and restarts the timer.
  const [changed, setChanged] = useState<{ to: 'progress' | 'regress' | 'hold' | 'gentlest' } | null>(null);
  // The cleanup stops the old timer when a new notice arrives or the screen closes. Otherwise the
  // old one could clear the new notice too early.
  useEffect(() => {
    if (!changed) return;
    const timer = setTimeout(() => setChanged(null), NOTICE_MS);
    return () => clearTimeout(timer);
  }, [changed]);

  const summary = programSummary(program, today);
  const { day, exercises } = todaysPlan(program, today);
  const checks = programChecksFor(program, today);
  // Can be undefined when the care record does not list the program's region. The question is then
  // left out, but the exercises stay.
  const entry = care.regions.find(({ region }) => region === program.region);
  const severity = entry?.severity ?? 0;
  // A program whose status is still active also counts as over once the summary asks for a new
  // assessment.
  const isOver = program.status === 'completed' || program.status === 'ended' || summary.needsReassess;
  const isPaused = program.status === 'paused';
  // Over comes before paused, and only a completed program gets the text about recovery. A paused
  // one keeps the title from the course of the pain, unless the care record has a stop; its line
  // depends on whether a reason for the pause is stored.
  const story = isOver
    ? program.status === 'completed'
      ? {
          title: t('therapy.program.recovered', { region: regionWord(program.region) }),
          line: t('therapy.program.recoveredText'),
        }
      : { title: t('therapy.program.over'), line: t('therapy.program.overText') }
    : isPaused
      ? {
          title: care.stop ? t('therapy.blocked.title') : storyOf(program, entry, gender === 'female').title,
          line: t(program.pausedReason ? 'therapy.program.safety' : 'therapy.program.resting'),
        }
      : storyOf(program, entry, gender === 'female');
  // Both lists keep the order of the plan. A ticked exercise moves to the second panel and returns
  // to its old place when the tick is removed.
  const done = exercises.filter(({ id }) => checks[id]);
  const open_ = exercises.filter(({ id }) => !checks[id]);
  // A program that is over stands at the end of the slope, whatever the calendar says.
  const shownDay = isOver ? 14 : day;
  // The day labels lie outside the drawing, so their positions have to be converted from its units
  // to the real width.
  const scale = width / DRAWN_WIDTH;
  // A stored reason for the pause leads to a new assessment and is tested before the plain pause,
  // so such a program offers no resume button here. Otherwise the title follows the ticks: none,
  // some or all. An empty plan counts as all done, because 0 equals 0.
  const button =
    isOver || program.pausedReason
      ? { title: t('therapy.program.reassess'), icon: 'clipboard-outline', onPress: onReassess }
      : isPaused
        ? { title: t('therapy.program.resume'), icon: 'play', onPress: resumeTherapy }
        : {
            title: t(
              done.length === exercises.length
                ? 'therapy.program.again'
                : done.length
                  ? 'therapy.program.goOn'
                  : 'therapy.program.play',
            ),
            icon: 'play',
            onPress: onPlay,
          };
  const answer = (feeling: Feeling) => {
    // The caller handles the answer first and returns what it did to the program. Null or any
    // other value sets no notice, and the text about the saved answer appears instead.
    const change = onAnswer(program.region, feeling);
    // In the first phase there is no step back.
    if (change === 'hold' && feeling === 'worse') setChanged({ to: 'gentlest' });
    else if (change === 'progress' || change === 'regress' || change === 'hold') setChanged({ to: change });
  };
  // The set of labelled days removes duplicates: day 6 gives 1, 6 and 14, but day 1 gives only 1
  // and 14, which also keeps the keys unique. The remark about lasting pain stands outside the
  // part that is hidden when the program is over or paused, so it can appear in those states too.
  // One steps panel serves all rows and is open while an exercise is set.
  return (
    <>
      <Hill crest={<Days today={shownDay} isLit={!isPaused} />}>
        <View style={styles.days}>
          {[...new Set([1, shownDay, 14])].map((one) => (
            <Words
              key={one}
              as="caption"
              center
              maxFontSizeMultiplier={1.1}
              color={one === shownDay ? onHill.now : onHill.textSoft}
              style={[styles.day, { left: placeOf(one, shownDay) * scale - 58 }]}
            >
              {one === shownDay ? t('therapy.program.day', { day: one }) : String(one)}
            </Words>
          ))}
        </View>
        <Words as="displayMedium">{story.title}</Words>
        <Words as="bodyLarge">{story.line}</Words>
        <PrimaryButton
          tone="white"
          fullWidth
          leadingIcon={button.icon}
          title={button.title}
          onPress={button.onPress}
        />
      </Hill>
      {program.professionalNudge || (entry && lastsTooLong(entry, today)) ? (
        <Remark icon="medkit-outline">{t('therapy.program.nudge')}</Remark>
      ) : null}
      {isOver || isPaused ? null : (
        <>
          {entry ? (
            <>
              <Heading right={t('therapy.program.last', { severity: round(severity, 1) })}>
                {t('therapy.start.recheck')}
              </Heading>
              <InColumn>
                {!isAnswered(care, program.region, today) ? (
                  <Answers of={regionName(program.region)} onAnswer={answer} />
                ) : changed ? (
                  <Words as="h4" aria-live="polite">
                    {t(`therapy.program.changed.${changed.to}`)}
                  </Words>
                ) : (
                  <Words tone="secondary">
                    {t('therapy.program.answered', {
                      answer: t(`therapy.answered.${entry.trend ?? 'same'}`),
                    })}
                  </Words>
                )}
              </InColumn>
            </>
          ) : null}
          <Heading right={t('therapy.program.doneOf', { done: done.length, total: exercises.length })}>
            {t('therapy.program.today')}
          </Heading>
          {open_.length ? (
            <Panel>
              {open_.map((exercise) => (
                <Row key={exercise.id} exercise={exercise} done={false} onOpen={() => setOpen(exercise)} />
              ))}
            </Panel>
          ) : null}
          {done.length ? (
            <FlatPanel>
              {done.map((exercise) => (
                <Row key={exercise.id} exercise={exercise} done onOpen={() => setOpen(exercise)} />
              ))}
            </FlatPanel>
          ) : null}
        </>
      )}
      <Steps exercise={open} onClose={() => setOpen(null)} />
    </>
  );
}

/**
 * The labels are placed absolutely and add no height, so their container needs a fixed one.
 */
const styles = StyleSheet.create({
  days: { height: 20, marginTop: -8 },
  day: { position: 'absolute', width: 60 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingHorizontal: spacing.cardPad,
    paddingVertical: spacing.sm,
  },
  picture: {
    width: 76,
    height: 68,
    marginLeft: -4,
    borderRadius: radius.md,
    alignItems: 'center',
    justifyContent: 'flex-end',
    paddingBottom: 4,
  },
  grow: { flex: 1 },
});
