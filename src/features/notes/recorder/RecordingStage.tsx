/*
 * Draws the full stages for a recording under way and for the writing that follows it. The first
 * takes the recorder state from its caller and reads time and listening state from the mic during
 * render, while the live words come from their own hook. Its button only stops, and leaving just
 * goes back without stopping the session. The second has no session at all and shows just the step
 * it is given. The time formatter is exported so that other displays of the same recording round
 * alike.
 */
import { StyleSheet, Text, View } from 'react-native';
import { t } from '#/i18n/t';
import { NEEDS_NOTICE } from '#/platform/recorder';
import { goBack } from '#/services/navigation';
import { spacing } from '#/theme/tokens';
import { playTime } from '#/ui/sound/playTime';
import { Stage } from '#/ui/stage/Stage';
import { Clock } from '#/ui/text/Clock';
import { Icon } from '#/ui/text/Icon';
import { Strong, Words } from '#/ui/text/Words';
import { useHasAI } from '#/ui/useHasAI';
import { useSeconds } from '#/ui/useSeconds';
import { RecordButton } from './RecordButton';
import { type RecorderState, stopRecording } from './session';
import { useLiveWords } from './useLiveWords';
import { VoiceSun } from './VoiceSun';

/** How many letters of the text are shown below the time. The latest ones are white. */
const SHOWN = 90;
/**
 * Counted within the shown letters, so it has to stay below SHOWN for any text to remain in the
 * secondary tone.
 */
const NEWEST = 36;

/** The end of a text, cut off between two words. */
const endOf = (text: string, length: number): string =>
  text.length <= length ? text : text.slice(-length).replace(/^\S*\s/, '');

function LiveWords({ words }: { words: string }) {
  // The cut drops everything up to the first space, so no half word leads the text: the last 8
  // letters of "one two three" are "wo three", which becomes "three". A piece without a space
  // stays as it is.
  const shown = endOf(words, SHOWN);
  const newest = endOf(shown, NEWEST);
  // The newest part is always an ending of the shown text, so subtracting its length gives the
  // rest without overlap or gap.
  const before = shown.slice(0, shown.length - newest.length);
  return (
    <Words as="bodyLarge" tone="secondary" center style={styles.said} aria-live="off">
      {words.length > shown.length ? '…' : ''}
      {before}
      <Strong>{newest}</Strong>
    </Words>
  );
}

/** The duration in whole seconds. */
export const passed = (ms: number): string => playTime(Math.floor(ms / 1000) * 1000);

/** Shown while recording: the time, the latest words, and a button. */
export function RecordingStage({ state, accent }: { state: RecorderState; accent?: string }) {
  const { mic, phase, inBackground } = state;
  useSeconds(phase === 'recording');
  // Compared with false on purpose: without a mic the result is undefined, which counts as
  // listening rather than paused.
  const isListening = phase === 'recording' && mic?.isListening() !== false;
  const isWritten = useHasAI();
  const words = useLiveWords(phase === 'recording');
  // Pausing is a state of the mic within the recording phase, not a phase of its own. Every other
  // phase reads as saving.
  const says = phase === 'recording' ? (isListening ? 'recording' : 'paused') : 'saving';
  return (
    <Stage
      title={t('recorder.title')}
      subtitle={
        <Text>
          <Icon name="ellipse" size={11} color={isListening ? '#FF7B6B' : '#FFFFFF'} />
          {`  ${t(`recorder.phase.${says}`)}`}
        </Text>
      }
      accent={accent}
      horizon={0.53}
      // If the recording continues with the display off, the display needn't stay on.
      awake={!inBackground && phase === 'recording'}
      leaveIcon="chevron-down"
      onLeave={goBack}
      sky={<VoiceSun active={isListening} />}
      controls={
        <View style={styles.controls}>
          <RecordButton phase={phase} onPress={() => void stopRecording()} />
          <Words as="caption">
            {t(
              phase !== 'recording'
                ? 'recorder.phase.saving'
                : isWritten
                  ? 'recorder.stop'
                  : 'recorder.stopPlain',
            )}
          </Words>
        </View>
      }
    >
      <View style={styles.middle}>
        <Clock size={68}>{passed(mic?.length() ?? 0)}</Clock>
        {words ? (
          <LiveWords words={words} />
        ) : NEEDS_NOTICE ? (
          <Words tone="secondary" center>
            {t(inBackground ? 'recorder.goesOn' : 'recorder.pauses')}
          </Words>
        ) : null}
      </View>
    </Stage>
  );
}

/** Shown while text and summary are made. The recording is already stored, so the user can leave. */
export function WritingStage({ step, accent }: { step: 'words' | 'summary'; accent?: string }) {
  // The step completes the translation key, so each of its values needs a text under
  // recorder.phase. The display may go dark, as nothing here depends on it.
  return (
    <Stage
      title={t('recorder.title')}
      accent={accent}
      horizon={0.53}
      awake={false}
      onLeave={goBack}
      sky={<VoiceSun active={false} />}
    >
      <View style={styles.middle}>
        <Words as="displayMedium" center aria-live="polite">
          {t(`recorder.phase.${step}`)}
        </Words>
        <Words tone="secondary" center>
          {t('recorder.phase.later')}
        </Words>
      </View>
    </Stage>
  );
}

const styles = StyleSheet.create({
  middle: { alignItems: 'center', gap: 14 },
  said: { fontStyle: 'italic' },
  controls: { alignItems: 'center', gap: spacing.md, paddingBottom: spacing.md },
});
