import { recordId } from '#/core/ids';
import { facts } from '#/core/text';
import { pick } from '#/i18n/pick';
import { addRecording } from '../actions/notes';
import { done, refuse, type WriteTool } from './tool';

export const notes: Record<string, WriteTool> = {
  'recording.note': {
    module: 'recordings',
    name: { es: 'Guardar una nota', en: 'Save a note' },
    params: { title: 'string', transcript: 'string' },
    plan(asked, app) {
      const [told, transcript] = [asked.text('title'), asked.text('transcript')];
      if (!told && !transcript) refuse('note text required');
      const title = told || pick('Nota', 'Note');
      return {
        say: `${pick('Nota', 'Note')}: ${facts(told, transcript)}`,
        run() {
          const id = recordId('rec');
          addRecording(app, { id, title, transcript, summary: null, durationSec: 0, source: 'coach' });
          // It stands among the recordings, not among the notes.
          return done(
            `Nota "${title}" guardada en la grabadora`,
            `Note "${title}" saved in the recorder`,
            id,
          );
        },
      };
    },
  },
};
