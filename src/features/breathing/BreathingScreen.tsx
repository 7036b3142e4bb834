/*
 * Lets the user choose a breathing pattern and start it, and gives the whole window to the session
 * while one exists. The pattern comes from the user's choice or else from the route, and the
 * conditions can ask for a gentle one. A session starts in one of three ways: with the screen,
 * when the route carries a `ts`, through a later link with new parameters, or by a tap. Embedded
 * as a widget, a tap opens the real screen with a fresh `ts`, and the session starts there.
 */
import { useEffect, useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, Path, RadialGradient, Stop } from 'react-native-svg';
import { readAbove0 } from '#/core/read';
import type { BreathingPattern } from '#/data/breathing/library';
import type { ScreenProps } from '#/data/routes';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { mustNotHold, patternFor, roundsOf, sosPattern } from '#/rules/breathing/breathing';
import { navigate } from '#/services/navigation';
import { mix } from '#/theme/colour';
import { radius, spacing, onHill as white } from '#/theme/tokens';
import { AccentOverride, useAccentColours } from '#/ui/accent';
import { ChestPain, ChestQuestion, usePanicDoubt } from '#/ui/body/ChestPain';
import { useConditions } from '#/ui/body/useConditions';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { HelpLink } from '#/ui/HelpLink';
import { Screen } from '#/ui/screen/Screen';
import { Stage } from '#/ui/stage/Stage';
import { Hill } from '#/ui/surfaces/Hill';
import { TapGuard } from '#/ui/TapGuard';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useSvgId } from '#/ui/useSvgId';
import { ModuleHistory } from '#/ui/widgets/ModuleHistory';
import { BreathStage } from './BreathStage';
import { Choices } from './Choices';
import { Dandelion, type Flying, FlyingSeeds } from './Dandelion';
import { useSession } from './useSession';

/**
 * The radius of the seeds and, below, that of the core. The styles subtract them from `MIDDLE` to
 * centre both.
 */
const HEAD = 113;
const CORE = 54;
/**
 * The flower has a fixed size here and doesn't scale with the window.
 */
const ROOM = { width: 356, height: 222 };
/** The position of the flower's centre on the hill. */
const MIDDLE = { x: ROOM.width / 2, y: 102 };
const IN_THE_AIR: readonly Flying[] = [
  [294, 68, 40, 17],
  [324, 38, 58, 15],
  [348, 74, 24, 13],
  [358, 26, 44, 11],
];

/** The flower before and after a session. */
function Rest({ isDone }: { isDone: boolean }) {
  // The stem starts at 102 + 54 + 4 = 160 and ends 90 lower, at 250. The room is only 222 high, so
  // the drawing gets 80 more, or the stem would be cut off.
  const name = useSvgId();
  const { hill } = useAccentColours();
  return (
    <View style={styles.rest}>
      <View style={styles.flower}>
        <Svg width={ROOM.width} height={ROOM.height + 80} style={styles.behind} aria-hidden>
          <Defs>
            <RadialGradient id={name} cx={MIDDLE.x} cy={MIDDLE.y} r={140} gradientUnits="userSpaceOnUse">
              <Stop offset={0} stopColor="#FFC9A8" stopOpacity={0.5} />
              <Stop offset={0.6} stopColor="#FFC9A8" stopOpacity={0.16} />
              <Stop offset={1} stopColor="#FFC9A8" stopOpacity={0} />
            </RadialGradient>
          </Defs>
          <Circle cx={MIDDLE.x} cy={MIDDLE.y} r={140} fill={`url(#${name})`} />
          <Path
            d={`M${MIDDLE.x} ${MIDDLE.y + CORE + 4}q1 34-10 90`}
            stroke={mix(hill, '#FFFFFF', 0.62)}
            strokeWidth={3.5}
            fill="none"
            strokeLinecap="round"
          />
        </Svg>
        <View style={styles.head}>
          <Dandelion radius={HEAD} core={CORE} />
        </View>
        <View style={styles.behind}>
          <FlyingSeeds seeds={IN_THE_AIR} width={ROOM.width + 30} height={ROOM.height} />
        </View>
        <View style={[styles.core, { backgroundColor: mix(hill, '#FFFFFF', 0.06) }]}>
          {isDone ? <Icon name="checkmark" size={24} color="#FFFFFF" /> : null}
          <Words as="h3" center aria-live="polite" maxFontSizeMultiplier={1.1}>
            {t(isDone ? 'breathing.done' : 'breathing.idleTitle')}
          </Words>
        </View>
      </View>
    </View>
  );
}

/** Starts the exercise for panic attacks, whatever is selected below. */
function Sos({ onPress }: { onPress: () => void }) {
  // The row reaches the edges of the hill, because its negative margin cancels the padding and the
  // same padding is added inside.
  return (
    <View>
      <Tappable haptic={12} onPress={onPress} style={styles.sos}>
        <Icon name="pulse-outline" size={26} color="#FFFFFF" />
        <View style={styles.grow}>
          <Words as="h4">{t('breathing.sosBtn')}</Words>
          <Words as="caption" tone="secondary">
            {t('breathing.sosHint')}
          </Words>
        </View>
      </Tappable>
      <ChestPain />
      <HelpLink style={styles.help} />
    </View>
  );
}

/** Breathing exercises: the user selects a purpose, starts, and breathes along with the flower. */
export function BreathingScreen({ route, embedded = false }: ScreenProps<'Breathing'>) {
  const accent = useColors().modules.selfCare.from;
  const { protocol, ts } = route.params ?? {};
  // In the browser the value comes from the address, where anything can be typed.
  const minutes = readAbove0(route.params?.minutes) ?? undefined;
  // Depends on the user's conditions, and decides which pattern the route leads to.
  const isGentle = mustNotHold(useConditions());
  const [chosen, setPattern] = useState<BreathingPattern | null>(null);
  // While nothing is chosen, the pattern follows the route. A choice covers it until another link
  // arrives.
  const pattern = chosen ?? patternFor(protocol, isGentle);
  // `minutes` is undefined unless the route has a number above 0, and `roundsOf` then gets no
  // length.
  const breathOf = (one: BreathingPattern) => ({ pattern: one, rounds: roundsOf(one, minutes) });
  // Without a `ts` the route only selects a pattern. A widget doesn't start by itself either,
  // since it has no room for a session.
  const session = useSession({
    startsNow: ts && !embedded ? breathOf(pattern) : null,
    asksFirst: usePanicDoubt() !== null,
  });

  // The last link that was handled. The first one belongs to `startsNow`, so it is stored at once
  // and the effect doesn't start it a second time.
  const asked = useRef({ protocol, ts });
  // A link to another exercise may arrive while the screen is already open.
  useEffect(() => {
    // The effect also runs when `minutes`, the conditions or `session.start` change. Such a change
    // must not restart a session.
    if (asked.current.protocol === protocol && asked.current.ts === ts) return;
    asked.current = { protocol, ts };
    // Worked out again from the link, because `pattern` may still be the user's earlier choice
    // during this run.
    const next = patternFor(protocol, isGentle);
    // Drops that choice, so the linked pattern is also the selected one when the session is over.
    setPattern(null);
    if (ts) session.start({ pattern: next, rounds: roundsOf(next, minutes) });
  }, [protocol, minutes, ts, isGentle, session.start]);

  function start(next: BreathingPattern, rounds: number) {
    // Also done in a widget, so its selection matches what was started.
    setPattern(next);
    // A session needs the whole window, so a widget opens the screen.
    if (embedded) navigate('Breathing', { protocol: next.id, ts: Date.now() });
    else session.start({ pattern: next, rounds });
  }

  // The flower and the button share this, so both start the same pattern with the same rounds.
  const begin = () => start(pattern, roundsOf(pattern, minutes));

  // A session replaces the whole screen. If the question about chest pain has to come first, it is
  // shown on an empty stage, and `goOn` leads from there to the breathing. Leaving the question
  // ends the session.
  if (session.breath)
    return (
      <AccentOverride accent={accent} section="bienestar">
        {session.isAsking ? (
          <Stage title={pickText(session.breath.pattern.name)} onLeave={session.stop} awake={false}>
            <View style={styles.question}>
              <ChestQuestion onGoOn={session.goOn} />
            </View>
          </Stage>
        ) : (
          <BreathStage session={session} breath={session.breath} />
        )}
        <TapGuard shown={session.isAsking ? 'question' : 'session'} />
      </AccentOverride>
    );
  // The panic button ignores the selected pattern and the minutes: it takes the rounds that its
  // own pattern brings. Because it goes through `start`, that pattern is selected afterwards.
  return (
    <Screen
      embedded={embedded}
      accent={accent}
      title={t('breathing.title')}
      subtitle={t('breathing.subtitle')}
    >
      <Hill embedded={embedded}>
        {/* The flower says "tap to start". Screen readers have the button below it. */}
        <Pressable accessible={false} tabIndex={-1} onPress={begin}>
          <Rest isDone={session.isDone} />
        </Pressable>
        <PrimaryButton tone="white" leadingIcon="play" title={t('breathing.start')} onPress={begin} />
        <Words as="bodySmall" center>
          {t('breathing.idleHint')}
        </Words>
        <Sos onPress={() => start(sosPattern(), sosPattern().rounds)} />
      </Hill>
      <Choices chosen={pattern} isGentle={isGentle} minutes={minutes} onChoose={setPattern} />
      {embedded ? null : <ModuleHistory module="breathing" accent={accent} />}
    </Screen>
  );
}

/**
 * `rest` takes no touches itself, so that a tap on the flower reaches the area around it. The head
 * begins at 102 - 113 = -11, a little above the room.
 */
const styles = StyleSheet.create({
  rest: { alignItems: 'center', height: ROOM.height, pointerEvents: 'none' },
  flower: { width: ROOM.width, height: ROOM.height },
  behind: { position: 'absolute', top: 0, left: 0 },
  head: { position: 'absolute', left: MIDDLE.x - HEAD, top: MIDDLE.y - HEAD },
  core: {
    position: 'absolute',
    left: MIDDLE.x - CORE,
    top: MIDDLE.y - CORE,
    width: 2 * CORE,
    height: 2 * CORE,
    borderRadius: CORE,
    alignItems: 'center',
    justifyContent: 'center',
  },
  question: { alignSelf: 'stretch', marginTop: 'auto', gap: spacing.lg, paddingBottom: spacing.xl },
  grow: { flex: 1 },
  sos: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    marginHorizontal: -spacing.cardPad,
    paddingHorizontal: spacing.cardPad,
    paddingVertical: 11,
    borderRadius: radius.xl,
    backgroundColor: white.pill,
  },
  help: { marginBottom: -spacing.sm },
});
