import { dayKey } from '#/core/days';
import { withSession } from '#/rules/meditation/log';
import type { MeditationSession } from '#/rules/meditation/session';
import { meditationLog } from '#/services/meditation/log';
import type { Live } from '../store';
import { logActivity } from './activity';

/** Notes a meditation that came to its end. It belongs to the day on which it began. */
export function noteMeditation(app: Live, { name, minutes }: MeditationSession, begun: Date): void {
  void meditationLog.set((log) => withSession(log, dayKey(begun)));
  const length = `${minutes} min`;
  logActivity(app, {
    module: 'meditation',
    kind: 'meditation.session.complete',
    title: name,
    subtitle: length,
    createdAt: begun.toISOString(),
    source: 'user',
  });
}
