import { coachCall } from '#/services/reminders/coach';
import type { Reminding } from '#/state/reminding';

export const reminders: Reminding = { reads: [], sources: () => ({ coach: coachCall }) };
