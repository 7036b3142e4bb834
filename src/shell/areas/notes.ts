import { type Area, meanwhile, soon } from './area';
import { food } from './food';

const fromRecorder = () => import('#/features/notes/recorder/session');

export const notes = {
  screens: {
    Document: () => import('#/features/notes/documents/DocumentScreen').then((m) => m.DocumentScreen),
    Documents: () => import('#/features/notes/documents/DocumentsScreen').then((m) => m.DocumentsScreen),
    Notes: () => import('#/features/notes/papers/NotesScreen').then((m) => m.NotesScreen),
    QuickAdd: soon,
    Recorder: () => import('#/features/notes/recorder/RecorderScreen').then((m) => m.RecorderScreen),
    Recording: () => import('#/features/notes/recorder/RecordingScreen').then((m) => m.RecordingScreen),
    SmartCapture: meanwhile(food.screens.FoodCamera),
  },
  widgets: {
    documents: () => import('#/features/notes/documents/DocumentsWidget').then((m) => m.DocumentsWidget),
    notes: () => import('#/features/notes/papers/NotesWidget').then((m) => m.NotesWidget),
    Recorder: () => import('#/features/notes/recorder/RecorderWidget').then((m) => m.RecorderWidget),
  },
  atStart: [async () => (await fromRecorder()).catchUp(), async () => (await fromRecorder()).tidyUp()],
  inFront: [async () => (await import('#/features/notes/recorder/writing')).writeUp()],
} satisfies Area;
