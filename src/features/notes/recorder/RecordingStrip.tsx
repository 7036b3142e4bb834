/*
 * Draws a strip with the state and running time of the current recording, and nothing in any other
 * phase. It reads the same session as the recorder's other displays, so it appears and disappears
 * with the phase. Pressing the wide part opens the recorder, while the separate stop button ends
 * the recording without going there.
 */
import { StyleSheet } from 'react-native';
import { t } from '#/i18n/t';
import { navigate } from '#/services/navigation';
import { dimensions, spacing } from '#/theme/tokens';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { StripAboveTabs } from '#/ui/sound/StripAboveTabs';
import { Clock } from '#/ui/text/Clock';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useSeconds } from '#/ui/useSeconds';
import { passed } from './RecordingStage';
import { stopRecording, useRecorder } from './session';

/** Shown above the tab bar while the microphone records, so that nobody forgets it. */
export function RecordingStrip() {
  const { phase, mic } = useRecorder();
  // Must run before the return below, because hooks can't be skipped between renders when the
  // phase changes.
  useSeconds(phase === 'recording');
  if (phase !== 'recording') return null;
  // Only an explicit false means paused; a missing mic still counts as listening.
  const isListening = mic?.isListening() !== false;
  const says = t(`recorder.phase.${isListening ? 'recording' : 'paused'}`);
  return (
    <StripAboveTabs style={styles.row}>
      <ScalePressable
        accessibilityLabel={t('recorder.backToIt')}
        onPress={() => navigate('Recorder')}
        style={styles.said}
      >
        <Icon name="ellipse" size={12} color={isListening ? '#FF7B6B' : '#FFFFFF'} />
        <Words as="h4" style={styles.words}>
          {says}
        </Words>
        <Clock as="numeric" color="#FFFFFF">
          {passed(mic?.length() ?? 0)}
        </Clock>
      </ScalePressable>
      <ScalePressable
        accessibilityLabel={t('recorder.stopPlain')}
        onPress={() => void stopRecording()}
        style={styles.stop}
      >
        <Icon name="stop" size={22} color="#FFFFFF" />
      </ScalePressable>
    </StripAboveTabs>
  );
}

/**
 * The wide part takes all the space left over, so the stop button keeps its full touch size even
 * beside a long text.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  said: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: 56 },
  words: { flex: 1 },
  stop: {
    width: dimensions.touchMin,
    height: dimensions.touchMin,
    marginRight: -10,
    marginLeft: spacing.sm,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
