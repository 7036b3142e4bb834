import { type MeditationLog, readLog } from '#/rules/meditation/log';
import { createStored } from '#/storage/stored';

/** The days on which somebody meditated. */
export const meditationLog = createStored<MeditationLog>({
  key: 'gavro.meditation.log.v1',
  initial: {},
  read: readLog,
});
