/*
 * Shows one stored recording: its sound, its summary, its tasks and topics, and its text as a list
 * of turns. The recording is looked up in the app state by the route's id on each render, then
 * handed down to the parts, which keep no copy of it. Whether the sound can be played depends on
 * an asynchronous check of the file, and both the player and the summary wait for that answer.
 * Renaming, printing and deleting start from one option sheet. Retrying the text or summary goes
 * through the writing module, whose shared cell tells which recording is in progress.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { dayOf } from '#/core/days';
import { instead } from '#/core/failure';
import { facts } from '#/core/text';
import type { ScreenProps } from '#/data/routes';
import { countWord } from '#/i18n/countWord';
import { dayName } from '#/i18n/dayName';
import { t } from '#/i18n/t';
import { formatTime } from '#/i18n/time';
import { isSoundThere } from '#/platform/soundFiles';
import type { Recording, RecordingSegment } from '#/rules/notes/record';
import { recordingName, speakerIndex, speakerLabel, voicesOf } from '#/rules/notes/recording';
import { goBack } from '#/services/navigation';
import { chooseOption } from '#/services/optionSheet';
import { printRecording } from '#/services/print';
import { showToast } from '#/services/toast';
import { deleteRecording, updateRecording } from '#/state/actions/notes';
import { useApp, useLoaded } from '#/state/app';
import { onHill, spacing } from '#/theme/tokens';
import { AIPill } from '#/ui/buttons/AIButton';
import { PillButton } from '#/ui/buttons/PillButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { RecordSheet } from '#/ui/forms/RecordSheet';
import { InColumn, ListScreen, Screen } from '#/ui/screen/Screen';
import { PlayButton } from '#/ui/sound/PlayButton';
import { playTime } from '#/ui/sound/playTime';
import { useSession } from '#/ui/sound/useTrack';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Fold } from '#/ui/surfaces/Fold';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useCell } from '#/ui/useCell';
import { useHasAI } from '#/ui/useHasAI';
import { useToday } from '#/ui/useToday';
import { Points } from '../Points';
import { TaskRow } from '../TaskRow';
import { TalkWave } from './TalkWave';
import { useVoiceColours } from './voices';
import { retryTexts, writing } from './writing';

/** "Hoy a las 17:11, 2 voces" */
function whenOf(recording: Recording, today: string): string {
  // If no day comes back, the date part stays falsy and is filtered out below, so no stray comma
  // appears.
  const day = dayOf(recording.createdAt);
  const voices = voicesOf(recording);
  const when = day && t('recorder.on', { day: dayName(day, today), time: formatTime(recording.createdAt) });
  // A single voice yields false and is dropped as well: one voice gives just the date, and two
  // voices give the date, a comma and the number in words.
  return [when, voices > 1 && t('recorder.inVoices', { words: countWord(voices) })]
    .filter(Boolean)
    .join(', ');
}

/** Whether the audio file is on this device. Null until that is known. */
function useIsThere(uri: string | null | undefined): boolean | null {
  // Null must stay distinct from false: callers show the message about missing sound only on
  // false, so it doesn't flash up while the check runs.
  const [isThere, setThere] = useState<boolean | null>(null);
  useEffect(() => {
    // Belongs to this run of the effect. When the uri changes or the component unmounts, the
    // cleanup clears it, so a late answer about the old file can't overwrite the newer one.
    let isHere = true;
    const settle = (found: boolean) => isHere && setThere(found);
    // A failed check counts as "not here", and so does a missing uri, which settles without
    // asking. After a change of uri the previous answer stays until the new check settles.
    if (uri) void isSoundThere(uri).catch(instead(false)).then(settle);
    else settle(false);
    return () => {
      isHere = false;
    };
  }, [uri]);
  return isThere;
}

/**
 * Mounted by SoundHill only once the file has been found, so the session isn't opened for a sound
 * that is missing here.
 */
function Player({ recording }: { recording: Recording }) {
  const { hillFoot } = useVoiceColours()(0);
  const uri = recording.audioUri ?? '';
  const { phase, position, duration, toggle, seek } = useSession({
    source: { uri },
    title: recordingName(recording),
  });
  // A tap on the wave before playing: the position is applied when the player has loaded the length of the sound.
  const wanted = useRef<number | null>(null);
  // Waits for a duration other than 0, seeks once and clears the wish; otherwise a later change of
  // duration or seek would jump back to it. The test is against null because 0, the very start, is
  // a valid wish.
  useEffect(() => {
    if (!duration || wanted.current === null) return;
    seek(wanted.current);
    wanted.current = null;
  }, [duration, seek]);
  // Until the player reports a length, the stored one stands in, converted from seconds: 75
  // becomes 75,000 ms. The wave and the right-hand time use this value, but move tests the
  // player's own duration.
  const length = duration || 1000 * recording.durationSec;
  // With a known duration it seeks directly. Before that it stores the position first and then
  // toggles playback, so that the effect above finds the wish once the length arrives.
  const move = (ms: number) => {
    if (duration) return seek(ms);
    wanted.current = ms;
    toggle();
  };
  return (
    <>
      <TalkWave
        recording={recording}
        position={position}
        duration={length}
        isPlaying={phase === 'playing'}
        onSeek={move}
      />
      <View style={styles.player}>
        <Words as="numeric" color={onHill.now} style={styles.time}>
          {playTime(position)}
        </Words>
        <PlayButton phase={phase} onPress={toggle} size={60} color="#FFFFFF" ink={hillFoot} />
        <Words as="numeric" style={[styles.time, styles.end]}>
          {playTime(length)}
        </Words>
      </View>
    </>
  );
}

/**
 * Three cases: true mounts the player, null shows the still wave without a message, and false adds
 * the reason. The message differs between a recording that names a file which isn't found and one
 * that names no file.
 */
function SoundHill({ recording }: { recording: Recording }) {
  const isThere = useIsThere(recording.audioUri);
  return (
    <Hill>
      {isThere ? (
        <Player recording={recording} />
      ) : (
        <>
          <TalkWave recording={recording} position={0} duration={0} isPlaying={false} onSeek={() => {}} />
          {isThere === false ? (
            <Words as="bodySmall">{t(recording.audioUri ? 'recorder.noSound' : 'recorder.noAudio')}</Words>
          ) : null}
        </>
      )}
    </Hill>
  );
}

/** The AI's summary, or the reason why there is none. */
function Summary({ recording }: { recording: Recording }) {
  // The checks below run in order and the first match wins, so moving one changes which message
  // appears. All hooks come before them, since the returns would otherwise skip some.
  const { id, summary, awaits, tries, sizeWarning, transcript, source, audioUri } = recording;
  const isWriting = useCell(writing) === id;
  const isConnected = useHasAI();
  const isThere = useIsThere(audioUri);
  // A summary with text wins over everything else, even if the recording still awaits something or
  // has failed tries.
  if (summary?.summary) return <Remark>{summary.summary}</Remark>;
  // The cell holds the id of the recording in progress. Another recording that also awaits its
  // turn doesn't match and goes on to the waiting messages below.
  if (awaits && isWriting) {
    return (
      <Remark icon="create-outline">
        {t(`recorder.working.${awaits === 'summary' ? 'summary' : 'words'}`)}
      </Remark>
    );
  }
  // Its sound stayed on another device: it waits for nothing here, and nobody knows whether somebody speaks in it.
  if (!transcript && isThere !== true) return null;
  // Stands before the "tap" case, so the button for writing isn't offered while there is no AI.
  if (awaits && !isConnected) return <Remark icon="time-outline">{t('recorder.waiting.off')}</Remark>;
  if (awaits === 'tap') {
    return (
      <View style={styles.failed}>
        <Remark icon="document-text-outline">{t('recorder.waiting.tap')}</Remark>
        <InColumn>
          <AIPill title={t('recorder.write')} onPress={() => retryTexts(recording)} />
        </InColumn>
      </View>
    );
  }
  // Here awaits is set but isn't "tap", and its value is the last part of the translation key. A
  // new value therefore needs its own text under recorder.waiting.
  if (awaits) return <Remark icon="time-outline">{t(`recorder.waiting.${awaits}`)}</Remark>;
  if (sizeWarning) return <Remark icon="alert-circle-outline">{t('recorder.errors.tooLong')}</Remark>;
  // Without failed tries, a source or an existing summary object is enough to show nothing, even
  // if the summary's own text is empty.
  if (!tries && (source || summary)) return null;
  // What remains is a failure, a transcript without summary, or no text at all, tested in that
  // order. The button needs something to work from, so it appears only with a transcript or an
  // audio file.
  return (
    <View style={styles.failed}>
      <Remark icon={tries ? 'alert-circle-outline' : 'document-text-outline'}>
        {t(tries ? 'recorder.failed' : transcript ? 'recorder.noSummary' : 'recorder.noText')}
      </Remark>
      {transcript || audioUri ? (
        <InColumn>
          <PillButton title={t('recorder.tryAgain')} icon="refresh" onPress={() => retryTexts(recording)} />
        </InColumn>
      ) : null}
    </View>
  );
}

function Turn({ speaker, text }: RecordingSegment) {
  const colourOf = useVoiceColours();
  // Without a label both the badge and the name disappear and only the text remains. The badge
  // shows the first number in the label, so "Speaker 12" gives 12, and a label without digits
  // gives its first letter.
  const label = speakerLabel(speaker, 'recorder.speakerN');
  const { fill, ink } = colourOf(speakerIndex(speaker));
  return (
    <View style={styles.turn}>
      {label ? (
        <View style={[styles.voice, { backgroundColor: fill }]} aria-hidden>
          <Words as="caption" color="#FFFFFF" maxFontSizeMultiplier={1}>
            {/\d+/.exec(label)?.[0] ?? label.charAt(0)}
          </Words>
        </View>
      ) : null}
      <View style={styles.words}>
        {label ? (
          <Words as="h4" color={ink} style={styles.name}>
            {label}
          </Words>
        ) : null}
        <Words selectable>{text}</Words>
      </View>
    </View>
  );
}

/** The parts of a conversation by speaker. If there is only one speaker, the text is divided into paragraphs. */
function turnsOf(recording: Recording): RecordingSegment[] {
  const { segments = [], transcript } = recording;
  // With several voices the segments go through unchanged, because their speakers matter.
  if (voicesOf(recording) > 1) return segments;
  // For one voice the segments' texts are preferred, and the transcript is split at line breaks
  // only when there are none: "a\n\nb" becomes two paragraphs. Empty texts are dropped, so an
  // empty transcript gives an empty list and the screen leaves out the heading above it.
  const lines = segments.length ? segments.map(({ text }) => text) : transcript.split(/\n+/);
  return lines.filter(Boolean).map((text) => ({ speaker: null, text }));
}

/**
 * Stays mounted all the time; passing null closes the sheet. The field starts with the displayed
 * name, and the title is trimmed when saved.
 */
function Rename({ recording, onClose }: { recording: Recording | null; onClose: () => void }) {
  const app = useApp();
  return (
    <RecordSheet
      visible={recording !== null}
      onClose={onClose}
      initial={{ title: recording ? recordingName(recording) : '' }}
      draftName="recording"
      edited={recording?.id}
      fields={[{ key: 'title', kind: 'title', label: t('recorder.name'), missing: t('recorder.name') }]}
      action={t('common.save')}
      onSave={({ title }) => recording && updateRecording(app, recording.id, { title: title.trim() })}
    />
  );
}

/** A recording with its player, its text and its tasks. */
export function RecordingScreen({ route }: ScreenProps<'Recording'>) {
  const app = useApp();
  const today = useToday();
  const isLoaded = useLoaded('recordings');
  const accent = useColors().modules.agenda.from;
  // Finds nothing both while the recordings load and after a deletion. The loaded flag separates
  // the two, so the "gone" message waits for loading to finish.
  const recording = app.recordings.find(({ id }) => id === route.params?.id);
  const [isNaming, setNaming] = useState(false);
  if (!recording) {
    return (
      <Screen section="inicio" accent={accent} title={t('recorder.untitled')}>
        {isLoaded ? <EmptyState icon="mic" title={t('recorder.gone')} /> : null}
      </Screen>
    );
  }

  const print = async () => {
    // Only a falsy result leads to the warning; a successful print says nothing here.
    if (!(await printRecording(recording))) showToast({ message: t('recorder.notPrinted'), tone: 'warn' });
  };
  const more = async () => {
    const chosen = await chooseOption({
      title: recordingName(recording),
      icon: 'mic-outline',
      options: [
        { label: t('recorder.rename'), icon: 'create-outline', value: 'rename' },
        { label: t('recorder.print'), icon: 'print-outline', value: 'print' },
        { label: t('recorder.delete'), icon: 'trash-outline', tone: 'destructive', value: 'delete' },
      ],
    });
    // Renaming only opens the sheet, which does the saving itself. A choice that matches none of
    // the three values has no effect.
    if (chosen === 'rename') setNaming(true);
    if (chosen === 'print') await print();
    if (chosen !== 'delete') return;
    // Leaves before deleting: once the recording is out of the state, the lookup above fails and
    // this screen would turn to its "gone" message.
    goBack();
    deleteRecording(app, recording);
  };

  const { summary, createdAt } = recording;
  // Turns carry no id, so the list uses their index as key. That holds as long as turns aren't
  // reordered and rows keep no state of their own.
  const turns = turnsOf(recording);
  return (
    <>
      <ListScreen
        section="inicio"
        accent={accent}
        title={recordingName(recording)}
        subtitle={whenOf(recording, today)}
        right={
          <RoundButton icon="ellipsis-horizontal" label={t('recorder.more')} onPress={() => void more()} />
        }
        data={turns}
        keyExtractor={(_, at) => String(at)}
        renderItem={({ item }) => <Turn {...item} />}
        above={
          <View style={styles.above}>
            <SoundHill recording={recording} />
            <Summary recording={recording} />
            {summary?.actionItems.length ? (
              <>
                <Heading>{t('recorder.tasksTitle')}</Heading>
                <Panel>
                  {summary.actionItems.map((task) => (
                    <TaskRow key={task} text={task} saidAt={createdAt} />
                  ))}
                </Panel>
              </>
            ) : null}
            {summary?.keyPoints.length ? (
              <Fold title={t('recorder.points')} note={String(summary.keyPoints.length)}>
                <Points items={summary.keyPoints} />
              </Fold>
            ) : null}
            {summary?.topics.length ? (
              <InColumn>
                <Words as="bodySmall" tone="secondary">
                  {facts(...summary.topics)}
                </Words>
              </InColumn>
            ) : null}
            {turns.length ? (
              <Heading>{t(voicesOf(recording) > 1 ? 'recorder.who' : 'recorder.text')}</Heading>
            ) : null}
          </View>
        }
      />
      <Rename recording={isNaming ? recording : null} onClose={() => setNaming(false)} />
    </>
  );
}

/**
 * The name's line height equals the badge's height of 28, which lines up the two on the first
 * line. The badge's radius is half its size, which makes it a circle.
 */
const styles = StyleSheet.create({
  above: { gap: spacing.md },
  player: { flexDirection: 'row', alignItems: 'center' },
  time: { flex: 1 },
  end: { textAlign: 'right' },
  failed: { gap: spacing.sm, alignItems: 'flex-start' },
  turn: { flexDirection: 'row', gap: spacing.md, paddingHorizontal: spacing.cardPad },
  voice: { width: 28, height: 28, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
  words: { flex: 1 },
  name: { lineHeight: 28 },
});
