import { reunionReminders } from '#/services/community/reunions';
import type { Reminding } from '#/state/reminding';

export const reminders: Reminding = { reads: [], sources: () => ({ reunions: reunionReminders }) };
