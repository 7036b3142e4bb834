import { type Area, soon } from './area';

export const assistant = {
  screens: {
    AIAssistant: () => import('#/features/assistant/chat/AssistantScreen').then((m) => m.AssistantScreen),
    AIWizard: soon,
    Processes: () => import('#/features/assistant/processes/ProcessesScreen').then((m) => m.ProcessesScreen),
  },
  reminders: () => import('#/features/assistant/reminders').then((m) => m.reminders),
} satisfies Area;
