/*
 * Puts a record button on a card, with content beside it that follows the recorder's phase: the
 * running time, a processing note, an empty note or links to recordings. Both components read the
 * same session through useRecorder, so button and content change together. Pressing the button
 * starts or stops that session, while pressing a row navigates to the recording with that id.
 */
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { recordingName } from '#/rules/notes/recording';
import { navigate } from '#/services/navigation';
import { useAppLater } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { dimensions, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { createCode } from '#/ui/code';
import { playTime } from '#/ui/sound/playTime';
import { Clock } from '#/ui/text/Clock';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useSeconds } from '#/ui/useSeconds';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';
import { RecordButton } from './RecordButton';
import { startRecording, stopRecording, useRecorder } from './session';

const COLOR = SECTION_ACCENTS.herramientas.light;

/**
 * The dynamic import keeps the recorder screen out of the widget's static imports; only its type
 * of export is picked out here.
 */
const screen = createCode(() => import('./RecorderScreen').then((m) => m.RecorderScreen));

/** The last two recordings, or the duration of the current one. */
function Beside() {
  const { recordings } = useAppLater();
  const { phase, mic } = useRecorder();
  const { ink } = useAccentColours();
  // Stands before the early returns because React needs the same hooks in the same order on each
  // render; the argument limits it to the recording phase.
  useSeconds(phase === 'recording');
  if (phase === 'recording') {
    // Rounds down to whole seconds, so 61,999 ms is passed on as 61,000. Without a mic the time is
    // 0.
    return (
      <Clock color={ink} as="numericLarge">
        {playTime(Math.floor((mic?.length() ?? 0) / 1000) * 1000)}
      </Clock>
    );
  }
  if (phase === 'saving') return <Words tone="secondary">{t('recorder.widget.processing')}</Words>;
  if (!recordings.length) return <Words tone="secondary">{t('recorder.widget.empty')}</Words>;
  // Takes the first two entries without sorting, so these are the latest ones only while the store
  // keeps the newest first. A duration of 0 is left out.
  return recordings.slice(0, 2).map((recording) => (
    <ScalePressable
      key={recording.id}
      onPress={() => navigate('Recording', { id: recording.id })}
      style={styles.row}
    >
      <Icon name="headset-outline" size={16} color={ink} />
      <Words lines={1} style={styles.words}>
        {recordingName(recording)}
      </Words>
      {recording.durationSec > 0 ? (
        <Words as="caption" tone="secondary">
          {playTime(1000 * recording.durationSec)}
        </Words>
      ) : null}
    </ScalePressable>
  ));
}

/** Records a voice note without leaving the home. */
export function RecorderWidget() {
  const { phase } = useRecorder();
  // Any phase other than recording and saving falls back to the hint.
  const says = phase === 'recording' ? 'recording' : phase === 'saving' ? 'processing' : 'hint';
  return (
    <WidgetShell
      iconName="mic-outline"
      color={COLOR}
      title={t('recorder.title')}
      subtitle={t(`recorder.widget.${says}`)}
      renderExpanded={<ExpandedScreen code={screen} />}
    >
      <View style={styles.card}>
        <RecordButton
          phase={phase}
          size={60}
          filled
          onPress={() => void (phase === 'recording' ? stopRecording() : startRecording('words'))}
        />
        <View style={styles.words}>
          <Beside />
        </View>
      </View>
    </WidgetShell>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  words: { flex: 1 },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, minHeight: dimensions.touchMin - 6 },
});
