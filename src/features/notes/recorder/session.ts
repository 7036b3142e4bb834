import { createCell } from '#/core/cell';
import { instead, noteFailure } from '#/core/failure';
import { uid } from '#/core/ids';
import { createQueue } from '#/core/queue';
import { soundEnding } from '#/core/soundType';
import { t } from '#/i18n/t';
import { vibrate } from '#/platform/haptics';
import { allowRecording, type Mic, NEEDS_NOTICE, startMic, type Take, takes } from '#/platform/recorder';
import { keepSoundFile, openSound, saveSound } from '#/platform/soundFiles';
import { pickSound } from '#/platform/soundPicker';
import type { Recording } from '#/rules/notes/record';
import { stopListening } from '#/services/dictation';
import { navigationRef } from '#/services/navigation';
import { getPermissionStatus } from '#/services/notifications/delivery';
import { holdFloor } from '#/services/sound/floor';
import { showToast } from '#/services/toast';
import { logActivity } from '#/state/actions/activity';
import { addRecording, deleteLeftSounds } from '#/state/actions/notes';
import { running } from '#/state/running';
import { playTime } from '#/ui/sound/playTime';
import { useCell } from '#/ui/useCell';
import { writeUp } from './writing';

// There is one recorder for the whole app. It lives outside the screens: whoever leaves them goes on recording, and the
// screen and the widget show the same one.

export type RecorderState = {
  phase: 'idle' | 'starting' | 'recording' | 'saving';
  mic: Mic | null;
  /** Whether it goes on with the screen off. */
  inBackground: boolean;
  /** The recording that was made last, until its page has been shown. */
  made: string | null;
  /** What went wrong last. */
  error: string | null;
};

const recorder = createCell<RecorderState>({
  phase: 'idle',
  mic: null,
  inBackground: !NEEDS_NOTICE,
  made: null,
  error: null,
});

const change = (part: Partial<RecorderState>) => recorder.set({ ...recorder.peek(), ...part });

export const useRecorder = (): RecorderState => useCell(recorder);

/** What is to be made of a recording: a quick note is only written down. */
type Wanted = NonNullable<Recording['awaits']>;

function fail(why: string): void {
  change({ phase: 'idle', mic: null, error: why });
  // The recorder's own page says it. Whoever taps the widget has to hear of it, too.
  if (navigationRef.getCurrentRoute()?.name !== 'Recorder')
    showToast({ message: why, tone: 'warn', icon: 'mic-off' });
}

let release = () => {};

export async function startRecording(wanted: Wanted = 'all'): Promise<void> {
  if (recorder.peek().phase !== 'idle') return;
  change({ phase: 'starting', made: null, error: null });
  vibrate(15);
  if (!(await allowRecording().catch(instead(false)))) return fail(t('recorder.errors.micDenied'));
  await stopListening().catch(noteFailure);
  const inBackground = !NEEDS_NOTICE || (await getPermissionStatus()) === 'granted';
  release = holdFloor();
  try {
    const mic = await startMic({ inBackground, onEnd: () => void finish(wanted) });
    change({ phase: 'recording', mic, inBackground });
  } catch (error) {
    console.warn('The recorder did not start', error);
    release();
    fail(t('recorder.errors.startFailed'));
  }
}

/** What was recorded is filed by `finish`, which also hears of it when somebody else has ended the recording. */
export async function stopRecording(): Promise<void> {
  const { phase, mic } = recorder.peek();
  if (phase !== 'recording') return;
  change({ phase: 'saving' });
  vibrate(20);
  await mic?.stop().catch(noteFailure);
}

async function finish(wanted: Wanted): Promise<void> {
  release();
  change({ phase: 'saving', mic: null });
  const made = await fileTakes(wanted).catch((error) => {
    console.warn('The recording could not be filed', error);
    return undefined;
  });
  change({ phase: 'idle', made: made ?? null });
  if (made === undefined) return fail(t('recorder.errors.notKept'));
  if (made === null) return fail(t('recorder.errors.nothing'));
  void writeUp();
}

/** Half a second of talk. What can't be packed is kept as it is, unless there is nothing in it. */
const LEAST_KEPT = 2000;
/** More than this doesn't fit into the memory of every phone: such a file stays as it was written, and plays. */
const MOST_PACKED = 100 * 1024 * 1024;

type Kept = { audioUri: string; durationSec: number };

/** The sound of a recording in a file that stays; null where nothing was recorded. */
async function keepSound(take: Take): Promise<Kept | null> {
  const sound = await take.open();
  try {
    if (!sound?.size) return null;
    if (sound.size <= MOST_PACKED) {
      const { packSound } = await import('#/services/recorder/pack');
      const packed = await packSound(sound);
      if (packed) {
        const name = `recording-${take.name}.${packed.ending}`;
        return {
          audioUri: await saveSound('kept', name, packed.data),
          durationSec: Math.round(packed.seconds),
        };
      }
      if (sound.size < LEAST_KEPT) return null;
    }
  } catch (error) {
    console.warn('The recording stays as it was written', error);
  } finally {
    sound?.close();
  }
  return { audioUri: await take.keep(), durationSec: 0 };
}

function logRecording(id: string, { durationSec }: Kept): void {
  const length = playTime(1000 * durationSec);
  logActivity(running.state, {
    module: 'recordings',
    kind: 'recording.add',
    title: { es: 'Grabación', en: 'Recording' },
    subtitle: length,
    ref: id,
    source: 'user',
    detail: { [t('voiceNotes.savedTitle')]: length },
  });
}

async function fileTake(take: Take, wanted: Wanted): Promise<string | null> {
  const { state, store } = running;
  const id = `rec_${take.name}`;
  // It was filed before, and the app was killed before this could be noted.
  if (!state.recordings.some((recording) => recording.id === id)) {
    const kept = await keepSound(take);
    if (!kept) {
      await take.remove();
      return null;
    }
    addRecording(state, {
      id,
      ...kept,
      createdAt: new Date(take.madeAt).toISOString(),
      awaits: wanted,
    });
    logRecording(id, kept);
  }
  // The first version goes only when the record is on the device.
  if (await store.keeper.flush()) await take.remove();
  return id;
}

const inTurn = createQueue();

/** Makes recordings of everything that was recorded. Answers the newest; null where there was nothing to hear. */
const fileTakes = (wanted: Wanted): Promise<string | null> =>
  inTurn(async () => {
    await running.store.load();
    const left = (await takes()).sort((a, b) => a.madeAt - b.madeAt);
    let newest: string | null = null;
    for (const take of left) newest = (await fileTake(take, wanted)) ?? newest;
    return newest;
  });

/** Files what an earlier run of the app has left: it was killed while it recorded. */
export async function catchUp(): Promise<void> {
  await fileTakes('all').catch((error) =>
    console.warn('A recording that was left could not be filed', error),
  );
  await writeUp();
}

export async function tidyUp(): Promise<void> {
  await running.store.load();
  await deleteLeftSounds(running.state);
}

/** Makes a recording of a sound file that the user picks. */
export async function importRecording(): Promise<void> {
  if (recorder.peek().phase !== 'idle') return;
  const picked = await pickSound().catch(instead(null));
  if (!picked || recorder.peek().phase !== 'idle') return;
  change({ phase: 'saving', made: null, error: null });
  vibrate(20);
  try {
    const name = `imp_${uid()}`;
    const audioUri = await keepSoundFile(picked.uri, `${name}.${soundEnding(picked.name || picked.uri)}`);
    const kept = { audioUri, durationSec: await lengthOf(audioUri).catch(instead(0)) };
    const id = addRecording(running.state, { id: `rec_${name}`, ...kept, imported: true, awaits: 'all' });
    logRecording(id, kept);
    change({ phase: 'idle', made: id });
    void writeUp();
  } catch (error) {
    console.warn('The sound could not be imported', error);
    fail(t('recorder.errors.import'));
  }
}

async function lengthOf(uri: string): Promise<number> {
  const sound = await openSound(uri);
  if (!sound) return 0;
  const { lengthOfSound } = await import('#/services/recorder/pack');
  return lengthOfSound(sound).finally(sound.close);
}

/** The page of the new recording was shown, or nobody wants to see it any more. */
export const forgetMade = (): void => change({ made: null });
