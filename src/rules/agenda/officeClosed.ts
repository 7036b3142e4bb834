import type { DayKey } from '#/core/days';
import { fold } from '#/core/text';
import type { EventLike } from './calendar';
import { isOffWorkOn, shownOn } from './day';
import { isHoliday } from './holidays';
import { isShift } from './titles';

type Records = { agenda?: readonly EventLike[]; profile?: { country?: string } | null };

/** Who works by a rota has noted that shift knowing of the holiday. "Work, Monday to Friday" says nothing of it. */
const ROTA = /\b(turno|guardia|shift|on call)\b/;
const isOfRota = (event: EventLike): boolean =>
  isShift(event) && (!event.recur || ROTA.test(fold(event.title)));

/** Whether nobody is called to work: they have the day off, or it is a public holiday on which no shift of theirs is noted. */
export const isOfficeClosed = ({ agenda = [], profile }: Records, day: DayKey): boolean =>
  isOffWorkOn(agenda, day) || (isHoliday(day, profile?.country) && !shownOn(agenda, day).some(isOfRota));
