import { type Area, soon } from './area';

export const notes = {
  screens: {
    Documents: soon,
    Notes: soon,
    QuickAdd: soon,
    Recorder: soon,
    SmartCapture: soon,
  },
} satisfies Area;
