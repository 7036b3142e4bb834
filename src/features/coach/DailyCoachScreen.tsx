import { useRef, useState } from 'react';
import { type LayoutChangeEvent, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { type DayKey, parseDay } from '#/core/days';
import { capitalise } from '#/core/text';
import type { ScreenProps } from '#/data/routes';
import { t, weekdays } from '#/i18n/t';
import { isPage } from '#/rules/coach/sentences';
import { aiConsent } from '#/services/ai/consent';
import { hasAI } from '#/services/ai/hasAI';
import { routeVisible } from '#/services/modules';
import { useStored } from '#/storage/stored';
import { quarterOf } from '#/theme/ground';
import { spacing } from '#/theme/tokens';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { CrisisCard } from '#/ui/CrisisCheck';
import { FrameContext, useIsLow, useWindowFrame } from '#/ui/screen/frame';
import { KeyboardRoom } from '#/ui/screen/KeyboardRoom';
import { ScreenHeader } from '#/ui/screen/ScreenHeader';
import { ConsentSheet } from '#/ui/sheets/ConsentSheet';
import { Answer, Bubble, Thinking } from '#/ui/talk/Talk';
import { TalkLog } from '#/ui/talk/TalkLog';
import { Words } from '#/ui/text/Words';
import { useNow } from '#/ui/useNow';
import { useToday } from '#/ui/useToday';
import { CheckIn } from './talk/CheckIn';
import { SettingsSheet } from './talk/CoachSheets';
import { CoachSky } from './talk/CoachSky';
import { Speech, Undo } from './talk/Speech';
import { TalkHill } from './talk/TalkHill';
import { useOpening } from './talk/useOpening';
import { useSpoken } from './talk/useSpoken';
import { type Line, type Talk, useTalk } from './talk/useTalk';

const MOMENTS = [
  [5.5, 'night'],
  [8, 'dawn'],
  [12.5, 'morning'],
  [15, 'noon'],
  [19, 'afternoon'],
  [21.5, 'dusk'],
  [24, 'night'],
] as const;

/** "Martes, al caer la tarde" */
function momentWords(hour: number, today: DayKey): string {
  const [, moment] = MOMENTS.find(([until]) => hour < until) ?? MOMENTS[0];
  return t(`coach.moment.${moment}`, { day: capitalise(weekdays('long')[parseDay(today)!.getDay()]!) });
}

/**
 * Asks for permission before data is sent to the coach for the first time. `allowed` runs an action that needs it, or what
 * can't wait for the question instead.
 */
function useConsent() {
  const has = useStored(aiConsent);
  const [waiting, setWaiting] = useState<(() => void) | null>(null);
  return {
    hasAgreed: has,
    // Without the AI nothing is sent, so no permission is needed. The action then shows its own error.
    allowed: (deed: () => void, instead?: () => void) =>
      has || !hasAI() ? deed() : instead ? instead() : setWaiting(() => deed),
    sheet: (
      <ConsentSheet
        visible={waiting !== null}
        onClose={() => setWaiting(null)}
        onAgreed={() => waiting?.()}
      />
    ),
  };
}

/** The conversation so far, above the coach's current sentence. The user can scroll up to it. */
function Earlier({
  lines,
  talk,
  onLayout,
}: {
  lines: readonly Line[];
  talk: Talk;
  onLayout: (event: LayoutChangeEvent) => void;
}) {
  return (
    <View style={styles.earlier} onLayout={onLayout} aria-label={t('coach.session.talk')}>
      {lines.map((line, at) =>
        line.who === 'you' ? (
          <Bubble key={at}>{line.text}</Bubble>
        ) : (
          <View key={at} style={styles.answer}>
            <Answer>{line.text}</Answer>
            <Undo line={line} talk={talk} />
          </View>
        ),
      )}
    </View>
  );
}

/** A conversation with the coach, who knows the user's data of the day. */
export function DailyCoachScreen({ route }: ScreenProps<'DailyCoach'>) {
  const { top } = useSafeAreaInsets();
  const frame = useWindowFrame(true);
  const isLow = useIsLow();
  const hour = quarterOf(useNow());
  const today = useToday();
  const page = useRef<ScrollView>(null);
  const [view, setView] = useState(0);
  const [isOpen, setOpen] = useState(false);

  const { hasAgreed, allowed, sheet } = useConsent();
  const talk = useTalk(routeVisible, allowed);
  const greeting = useOpening({ params: route.params, talk, hasAgreed });
  const { lines, busy, problem, worrying } = talk;
  const at = lines.findLastIndex(({ who }) => who === 'coach');
  const line = talk.asksFace ? undefined : lines[at];
  const spoken = useSpoken(line?.text ?? '', line?.audioUri);

  // What the user said last is shown above the answer, so it isn't repeated in the talk so far.
  const answered = lines[at - 1]?.who === 'you' ? lines[at - 1] : undefined;
  const earlier = lines.slice(0, Math.max(0, at - (answered ? 1 : 0)));
  const column = { paddingHorizontal: frame.gutter + spacing.cardPad };
  const content = worrying ? (
    <CrisisCard {...worrying} onClose={talk.calmDown} />
  ) : line ? (
    <Speech line={line} before={answered} spoken={spoken} talk={talk} />
  ) : (
    <CheckIn talk={talk} greeting={greeting} />
  );

  return (
    <FrameContext.Provider value={frame}>
      <View style={styles.screen} role="main">
        <CoachSky isBare={Boolean(line && isPage(line.text))} />
        <KeyboardRoom style={styles.screen}>
          <View
            style={[styles.header, { paddingTop: Math.max(top, 16) + 10, paddingHorizontal: frame.gutter }]}
          >
            <ScreenHeader
              back
              title={t('coach.title')}
              subtitle={momentWords(hour, today)}
              right={
                line && !worrying ? (
                  <RoundButton
                    icon={spoken.isReading ? 'stop' : 'volume-high-outline'}
                    label={t(spoken.isReading ? 'sound.stopReading' : 'sound.read')}
                    onPress={spoken.toggleVoice}
                  />
                ) : (
                  <RoundButton
                    icon="options-outline"
                    label={t('coach.options')}
                    onPress={() => setOpen(true)}
                  />
                )
              }
            />
          </View>
          <ScrollView
            ref={page}
            style={styles.screen}
            onLayout={({ nativeEvent }) => setView(nativeEvent.layout.height)}
            keyboardShouldPersistTaps="handled"
            showsVerticalScrollIndicator={false}
          >
            {earlier.length > 0 && (
              <Earlier
                lines={earlier}
                talk={talk}
                onLayout={({ nativeEvent }) =>
                  page.current?.scrollTo({ y: nativeEvent.layout.height, animated: false })
                }
              />
            )}
            <TalkLog
              newest={talk.newest}
              style={[
                styles.stage,
                isLow && styles.low,
                worrying ? { paddingHorizontal: frame.gutter } : column,
                { minHeight: view },
              ]}
            >
              {content}
              {busy && <Thinking>{t(`coach.thinking.${talk.thinking}`)}</Thinking>}
              {!busy && problem ? (
                <View style={styles.problem} onLayout={() => page.current?.scrollToEnd({ animated: false })}>
                  <Words tone="danger">{problem}</Words>
                </View>
              ) : null}
            </TalkLog>
          </ScrollView>
          <TalkHill talk={talk} />
        </KeyboardRoom>
      </View>
      {sheet}
      <SettingsSheet visible={isOpen} onClose={() => setOpen(false)} />
    </FrameContext.Provider>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  header: { paddingBottom: spacing.sm },
  earlier: { gap: spacing.md, paddingHorizontal: spacing.md, paddingVertical: spacing.md },
  answer: { alignItems: 'flex-start', gap: spacing.sm },
  stage: { gap: spacing.lg, paddingTop: 56, paddingBottom: spacing.xl },
  low: { paddingTop: spacing.sm, paddingBottom: spacing.xl },
  /** The hill covers a little of the page's end. */
  problem: { marginBottom: spacing.lg },
});
