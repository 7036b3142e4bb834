import { WEEKDAYS } from '#/core/days';
import { uid } from '#/core/ids';
import { isRecord, oneOf, readAmount, readText, textOr } from '#/core/read';
import { CHORE_FREQUENCIES } from '#/data/household/frequencies';
import { momentText } from '#/rules/moment';
import { readOnce } from '#/rules/readOnce';
import type { CleaningTask } from './record';

function readName(value: unknown): CleaningTask['name'] | null {
  if (!isRecord(value)) return null;
  const [es, en] = [readText(value.es), readText(value.en)];
  return es || en ? { es: es ?? en!, en: en ?? es! } : null;
}

const readTask = readOnce(({ name: given, ...task }): CleaningTask | null => {
  const name = readName(given);
  const title = readText(task.title) ?? name?.es ?? readText(given);
  if (!title) return null;
  const frequency = oneOf(task.frequency, CHORE_FREQUENCIES, 'daily');
  return {
    ...task,
    id: readText(task.id) ?? uid(),
    title,
    ...(name && { name }),
    zone: textOr(task.zone, 'other'),
    frequency,
    effortMin: readAmount(task.effortMin) ?? 0,
    day: frequency === 'daily' ? null : oneOf(task.day, WEEKDAYS, null),
    assignee: readText(task.assignee),
    done: task.done === true,
    done_at: momentText(task.done_at),
    source: textOr(task.source),
  };
});

/** A chore from whatever holds one: a plan, an older list, the one that somebody shares. */
export const readCleaningTask = (value: unknown): CleaningTask | null =>
  isRecord(value) ? readTask(value) : null;
