import { NavigationContext } from '@react-navigation/core';
import { useContext, useEffect, useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { dayOf } from '#/core/days';
import type { ScreenProps } from '#/data/routes';
import { dayName } from '#/i18n/dayName';
import { t } from '#/i18n/t';
import { NEEDS_NOTICE } from '#/platform/recorder';
import type { Recording } from '#/rules/notes/record';
import { recordingName, voicesOf } from '#/rules/notes/recording';
import { navigate } from '#/services/navigation';
import { showToast } from '#/services/toast';
import { useApp, useLoaded } from '#/state/app';
import { radius, spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ListScreen, Screen } from '#/ui/screen/Screen';
import { playTime } from '#/ui/sound/playTime';
import { Hill } from '#/ui/surfaces/Hill';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useCanRemind } from '#/ui/useCanRemind';
import { useCell } from '#/ui/useCell';
import { useHasAI } from '#/ui/useHasAI';
import { useToday } from '#/ui/useToday';
import { ModuleHistory } from '#/ui/widgets/ModuleHistory';
import { SheetRow } from '../SheetRow';
import { RecordButton } from './RecordButton';
import { RecordingStage, WritingStage } from './RecordingStage';
import { forgetMade, importRecording, startRecording, stopRecording, useRecorder } from './session';
import { TalkSign } from './TalkWave';
import { RestingBars } from './VoiceSun';
import { writing } from './writing';

/** "Domingo, 2 tareas"; "28 de abril, 4 voces" */
function noteOf(recording: Recording, today: string): string {
  const tasks = recording.summary?.actionItems.length ?? 0;
  const voices = voicesOf(recording);
  const more = tasks
    ? t('recorder.tasks', { count: tasks })
    : voices > 1
      ? t('recorder.voices', { count: voices })
      : recording.source
        ? t('recorder.note')
        : recording.imported
          ? t('recorder.imported')
          : '';
  const day = dayOf(recording.createdAt);
  return [day && dayName(day, today), more].filter(Boolean).join(', ');
}

function Row({
  recording,
  today,
  isFirst,
  isLast,
}: {
  recording: Recording;
  today: string;
  isFirst: boolean;
  isLast: boolean;
}) {
  const { durationSec } = recording;
  return (
    <SheetRow isFirst={isFirst} isLast={isLast}>
      <Thing
        leading={<TalkSign recording={recording} />}
        title={recordingName(recording)}
        note={noteOf(recording, today)}
        trailing={durationSec > 0 ? <Words as="numeric">{playTime(1000 * durationSec)}</Words> : null}
        onPress={() => navigate('Recording', { id: recording.id })}
        style={styles.row}
      />
    </SheetRow>
  );
}

/** Asks for the permission to show notifications. Android needs one to continue recording while the display is off. */
function InTheDark() {
  const { canRemind, allow } = useCanRemind();
  if (!NEEDS_NOTICE || canRemind) return null;
  const ask = async () => {
    if (await allow(t('recorder.allowWhy'))) showToast({ message: t('recorder.allowed'), tone: 'success' });
  };
  return (
    <PrimaryButton
      variant="ghost"
      size="sm"
      leadingIcon="moon-outline"
      title={t('recorder.allow')}
      onPress={() => void ask()}
    />
  );
}

/** The width of a button with its name. */
const CONTROL = 96;

function Start({ embedded }: { embedded: boolean }) {
  const state = useRecorder();
  const isRecording = state.phase === 'recording';
  return (
    <Hill embedded={embedded}>
      <RestingBars />
      <View style={styles.controls}>
        <View style={styles.control}>
          <View style={styles.place}>
            <RoundButton
              icon="folder-open-outline"
              label={t('recorder.import')}
              size={22}
              disabled={state.phase !== 'idle'}
              onPress={() => void importRecording()}
              style={styles.import}
            />
          </View>
          <Words as="caption" center room={CONTROL} aria-hidden>
            {t('recorder.import')}
          </Words>
        </View>
        <View style={styles.control}>
          <RecordButton
            phase={state.phase}
            onPress={() => void (isRecording ? stopRecording() : startRecording())}
          />
          <Words as="caption" center room={CONTROL} aria-hidden>
            {t(isRecording ? 'recorder.stopPlain' : 'recorder.record')}
          </Words>
        </View>
        <View style={styles.control} />
      </View>
    </Hill>
  );
}

function Problem() {
  const { error } = useRecorder();
  const { dangerInk, dangerLight } = useColors();
  if (!error) return null;
  return (
    <View style={[styles.problem, { backgroundColor: dangerLight }]} role="alert">
      <Icon name="alert-circle" size={20} color={dangerInk} />
      <Words tone="danger" style={styles.words}>
        {error}
      </Words>
    </View>
  );
}

/** Opens the new recording as soon as its text and summary are there, or if they have to wait for a connection. */
function useWay(embedded: boolean, recordings: readonly Recording[]) {
  const { made, phase } = useRecorder();
  const busyWith = useCell(writing);
  const isFocused = useContext(NavigationContext)?.isFocused() !== false;
  const recording = recordings.find(({ id }) => id === made);
  const isWriting = made !== null && busyWith === made;
  const isReady = made !== null && phase === 'idle' && !isWriting && recording !== undefined;
  const isWritten = recording?.awaits !== 'tap';
  useEffect(() => {
    if (!isReady || embedded || !isFocused) return;
    const open = () => {
      if (writing.peek() === made) return;
      forgetMade();
      navigate('Recording', { id: made });
    };
    // The transcription only starts a moment after the recording was stored.
    const timer = setTimeout(open, isWritten ? 300 : 0);
    return () => clearTimeout(timer);
  }, [isReady, embedded, isFocused, made, isWritten]);
  if (!made || !recording || !isWritten) return null;
  return recording.awaits === 'summary' ? ('summary' as const) : ('words' as const);
}

/** Records speech and stores it with its text, summary and tasks. */
export function RecorderScreen({ embedded = false }: ScreenProps<'Recorder'>) {
  const { recordings } = useApp();
  const state = useRecorder();
  const today = useToday();
  const isLoaded = useLoaded('recordings');
  const { modules } = useColors();
  const accent = modules.agenda.from;
  const step = useWay(embedded, recordings);
  const last = recordings.length - 1;
  const isWritten = useHasAI();
  const place = useMemo(() => ({ section: 'inicio', accent }), [accent]);

  if (!embedded && (state.phase === 'recording' || state.phase === 'saving'))
    return <RecordingStage state={state} accent={accent} />;
  if (!embedded && step) return <WritingStage step={step} accent={accent} />;

  const head = (
    <>
      <Start embedded={embedded} />
      <Problem />
      <InTheDark />
      {!isWritten && recordings.length > 0 && (
        <Remark icon="information-circle-outline">{t('recorder.alone')}</Remark>
      )}
      {recordings.length ? (
        <Heading>{t('recorder.yours')}</Heading>
      ) : isLoaded ? (
        <Remark icon="information-circle-outline">{t(isWritten ? 'recorder.info' : 'recorder.alone')}</Remark>
      ) : null}
    </>
  );
  const row = (recording: Recording, at: number) => (
    <Row key={recording.id} recording={recording} today={today} isFirst={at === 0} isLast={at === last} />
  );
  if (embedded) {
    return (
      <Screen embedded {...place}>
        {head}
        <View>{recordings.slice(0, 10).map(row)}</View>
        {recordings.length > 10 ? (
          <PrimaryButton variant="ghost" title={t('recorder.yours')} onPress={() => navigate('Recorder')} />
        ) : null}
      </Screen>
    );
  }
  return (
    <ListScreen
      {...place}
      title={t('recorder.title')}
      subtitle={t(isWritten ? 'recorder.subtitle' : 'recorder.subtitleAlone')}
      gap={0}
      above={<View style={styles.above}>{head}</View>}
      data={recordings}
      keyExtractor={({ id }) => id}
      renderItem={({ item, index }) => row(item, index)}
      ListFooterComponent={
        recordings.length ? <ModuleHistory module="recordings" style={styles.history} /> : null
      }
    />
  );
}

const styles = StyleSheet.create({
  above: { gap: spacing.md, paddingBottom: spacing.md },
  controls: { flexDirection: 'row', justifyContent: 'center', gap: spacing.md, marginTop: spacing.sm },
  control: { flexShrink: 1, width: CONTROL, alignItems: 'center', gap: spacing.sm },
  place: { height: 84, justifyContent: 'center' },
  import: { width: 56, height: 56 },
  row: { paddingVertical: 11, gap: 14 },
  problem: {
    flexDirection: 'row',
    gap: spacing.md,
    padding: spacing.cardPad,
    borderRadius: radius.lg,
  },
  words: { flex: 1 },
  history: { marginTop: spacing.lg },
});
