import { type Area, soon } from './area';

export const assistant = {
  screens: {
    AIAssistant: () => import('#/features/assistant/chat/AssistantScreen').then((m) => m.AssistantScreen),
    AIWizard: () => import('#/features/assistant/guides/GuideScreen').then((m) => m.GuideScreen),
    Processes: soon,
  },
  reminders: () => import('#/features/assistant/reminders').then((m) => m.reminders),
} satisfies Area;
