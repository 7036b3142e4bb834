import type { Area } from './area';

const fromRecorder = () => import('#/features/notes/recorder/session');

export const notes = {
  screens: {
    Document: () => import('#/features/notes/documents/DocumentScreen').then((m) => m.DocumentScreen),
    Documents: () => import('#/features/notes/documents/DocumentsScreen').then((m) => m.DocumentsScreen),
    Notes: () => import('#/features/notes/papers/NotesScreen').then((m) => m.NotesScreen),
    QuickAdd: () => import('#/features/notes/quick/QuickAddScreen').then((m) => m.QuickAddScreen),
    Recorder: () => import('#/features/notes/recorder/RecorderScreen').then((m) => m.RecorderScreen),
    Recording: () => import('#/features/notes/recorder/RecordingScreen').then((m) => m.RecordingScreen),
    SmartCapture: () =>
      import('#/features/notes/capture/SmartCaptureScreen').then((m) => m.SmartCaptureScreen),
  },
  widgets: {
    SmartCapture: () => import('#/features/notes/capture/CaptureWidget').then((m) => m.CaptureWidget),
    documents: () => import('#/features/notes/documents/DocumentsWidget').then((m) => m.DocumentsWidget),
    notes: () => import('#/features/notes/papers/NotesWidget').then((m) => m.NotesWidget),
    Recorder: () => import('#/features/notes/recorder/RecorderWidget').then((m) => m.RecorderWidget),
  },
  atStart: [async () => (await fromRecorder()).catchUp(), async () => (await fromRecorder()).tidyUp()],
  inFront: [async () => (await import('#/features/notes/recorder/writing')).writeMissingTexts()],
} satisfies Area;
