import { createCell } from '#/core/cell';
import { noteFailure } from '#/core/failure';
import { pick } from '#/i18n/pick';
import type { Recording } from '#/rules/notes/record';
import { firstWords, hasVoices, type Transcript } from '#/rules/notes/transcript';
import { aiRecordingSummary } from '#/services/ai/prompts/recording';
import { isOffline } from '#/services/ai/transport';
import { isProxyConfigured } from '#/services/proxy';
import { updateRecording } from '#/state/actions/notes';
import { running } from '#/state/running';

// A recording is filed as soon as its sound is there. Its text and its summary are made here, whenever that is possible:
// right away, when the app comes back to the front, or after a restart.

/** The recording that is being written down at this moment. */
export const writing = createCell<string | null>(null);

/** Whoever refuses three times will refuse the fourth. */
const MOST_TRIES = 3;

/** Ends the work on a recording that was deleted meanwhile. */
class Gone extends Error {}

const find = (id: string): Recording => {
  const recording = running.state.recordings.find((one) => one.id === id);
  if (!recording) throw new Gone();
  return recording;
};

const textsOf = ({ segments, fullText }: Transcript) => ({ segments, fullText, transcript: fullText });

async function makeText(id: string): Promise<void> {
  const { audioUri, awaits, writtenTo = 0, segments = [], transcript: written } = find(id);
  const withVoices = awaits === 'all';
  const { writeDown } = await import('#/services/recorder/writeDown');
  const { transcript, isTooLarge } = audioUri
    ? await writeDown({
        uri: audioUri,
        withVoices,
        known: writtenTo ? { segments, fullText: written } : null,
        from: writtenTo,
        onProgress(soFar, to) {
          find(id);
          updateRecording(running.state, id, { ...textsOf(soFar), writtenTo: to });
        },
      })
    : { transcript: null };
  updateRecording(running.state, id, ({ title }) => ({
    ...(transcript && textsOf(transcript)),
    ...(transcript?.language && { language: transcript.language }),
    ...(isTooLarge && { sizeWarning: true }),
    multiSpeaker: withVoices && hasVoices(transcript?.segments ?? []),
    writtenTo: undefined,
    // A quick note is called by its first words; the others wait for the name that the summary has for them.
    title: title || (withVoices ? '' : (transcript?.fullText.slice(0, 48) ?? '')),
    awaits: withVoices && transcript ? 'summary' : undefined,
  }));
}

async function makeSummary(id: string): Promise<void> {
  const { transcript, language } = find(id);
  const summary = await aiRecordingSummary({ transcript, lang: language ?? pick('es', 'en') });
  // It may have been given a name in the meantime.
  updateRecording(running.state, id, ({ title }) => ({
    summary,
    title: title || summary?.title.trim() || firstWords(transcript),
    awaits: undefined,
  }));
}

async function write(id: string): Promise<void> {
  if (find(id).awaits !== 'summary') await makeText(id);
  if (find(id).awaits === 'summary') await makeSummary(id);
}

/** Answers whether it is worth going on with the next one. */
async function attempt(id: string): Promise<boolean> {
  writing.set(id);
  try {
    await write(id);
  } catch (error) {
    if (error instanceof Gone) return true;
    noteFailure(error);
    if (isOffline(error)) return false;
    updateRecording(running.state, id, ({ tries = 0, awaits, title, transcript }) => {
      const isHopeless = tries + 1 >= MOST_TRIES;
      return {
        tries: tries + 1,
        awaits: isHopeless ? undefined : awaits,
        ...(isHopeless && { title: title || firstWords(transcript) }),
      };
    });
  } finally {
    writing.set(null);
  }
  return true;
}

let work: Promise<void> | null = null;

async function writeAll(): Promise<void> {
  await running.store.load();
  const tried = new Set<string>();
  while (isProxyConfigured()) {
    const next = running.state.recordings.find(({ id, awaits }) => awaits && !tried.has(id));
    if (!next) return;
    tried.add(next.id);
    if (!(await attempt(next.id))) return;
  }
}

/** Makes text and summary of every recording that still waits for them, one after the other. */
export function writeUp(): Promise<void> {
  work ??= writeAll().finally(() => {
    work = null;
  });
  return work;
}

/** Tries once more what was given up. */
export function writeAgain({ id, transcript }: Recording): void {
  updateRecording(running.state, id, { tries: 0, awaits: transcript ? 'summary' : 'all' });
  void writeUp();
}
