import { recordId } from '#/core/ids';
import { pick } from '#/i18n/pick';
import { addRecording } from '../actions/notes';
import { done, type WriteTool } from './tool';

export const notes: Record<string, WriteTool> = {
  'recording.note': {
    module: 'notes',
    name: { es: 'Guardar una nota', en: 'Save a note' },
    params: { title: 'string', transcript: 'string' },
    plan(asked, app) {
      const title = asked.text('title', pick('Nota', 'Note'));
      const transcript = asked.text('transcript');
      return {
        say: pick(`Nota: ${title}`, `Note: ${title}`),
        run() {
          const id = recordId('rec');
          addRecording(app, { id, title, transcript, summary: null, durationSec: 0, source: 'coach' });
          return done(`Nota "${title}" guardada`, `Note "${title}" saved`, id);
        },
      };
    },
  },
};
