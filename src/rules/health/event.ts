import { uid } from '#/core/ids';
import { oneOf, readText, textOr } from '#/core/read';
import { momentText } from '#/rules/moment';
import { readOnce } from '#/rules/readOnce';
import { HEALTH_TYPES, type HealthEvent } from './record';

export const readHealthEvent = readOnce((event): HealthEvent | null => {
  const title = textOr(event.title);
  const whenISO = momentText(event.whenISO) ?? '';
  if (!title && !whenISO) return null;
  return {
    ...event,
    id: readText(event.id) ?? uid(),
    type: oneOf(event.type, HEALTH_TYPES, 'appt'),
    title,
    whenISO,
    doctor: textOr(event.doctor),
    notes: textOr(event.notes),
    result: textOr(event.result),
  };
});
