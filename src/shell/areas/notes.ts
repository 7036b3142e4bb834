import { type Area, meanwhile, soon } from './area';
import { food } from './food';

const fromRecorder = () => import('#/features/notes/recorder/session');

export const notes = {
  screens: {
    Document: soon,
    Documents: soon,
    Notes: soon,
    QuickAdd: soon,
    Recorder: () => import('#/features/notes/recorder/RecorderScreen').then((m) => m.RecorderScreen),
    Recording: () => import('#/features/notes/recorder/RecordingScreen').then((m) => m.RecordingScreen),
    SmartCapture: meanwhile(food.screens.FoodCamera),
  },
  widgets: {
    Recorder: () => import('#/features/notes/recorder/RecorderWidget').then((m) => m.RecorderWidget),
  },
  atStart: [async () => (await fromRecorder()).catchUp(), async () => (await fromRecorder()).tidyUp()],
  inFront: [async () => (await import('#/features/notes/recorder/writing')).writeUp()],
} satisfies Area;
