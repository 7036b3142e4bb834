import { type Area, soon } from './area';

export const assistant = {
  screens: {
    AIAssistant: soon,
    AIWizard: soon,
    Processes: soon,
  },
  reminders: () => import('#/features/assistant/reminders').then((m) => m.reminders),
} satisfies Area;
