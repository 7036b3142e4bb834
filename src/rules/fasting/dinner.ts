import { type DayKey, dayKey, minuteOfDay } from '#/core/days';
import { rememberText } from '#/core/remember';
import { anyWord, fold } from '#/core/text';
import type { EventLike } from '#/rules/agenda/calendar';
import { liveEventsOn, spanOf } from '#/rules/agenda/day';
import type { Reminder } from '#/rules/agenda/record';
import { isFeast } from '#/rules/today/feast';

/** Where people eat in the evening, whatever the plan of their fasts says. */
const DINNERS = anyWord(
  'cenas?|cenita|cenar|cenamos|restaurantes?|tapas|tapeo|picoteo|asado|parrillada|barbacoa|banquete|boda|nochebuena|nochevieja|fin de ano|navidad|cumple(?:anos)?|fiesta|pizzas?|sushi|comida',
  'dinner|supper|restaurant|takeaway|bbq|barbecue|banquet|wedding|party|birthday|christmas|new year\\W?s(?: eve)?|thanksgiving|iftar|potluck|meal',
);
const isDinner = rememberText((title: string): boolean => DINNERS.test(fold(title)));

type Records = {
  agenda?: readonly EventLike[];
  reminders?: readonly Reminder[];
  user?: { name?: string | null } | null;
};

/** Whether somebody still eats on that evening, by their agenda or as everybody does: before that no fast is proposed. */
export function eatsLater(records: Records, when: Date): boolean {
  const day: DayKey = dayKey(when);
  const isAhead = (event: EventLike) => (spanOf(event)?.[1] ?? 0) > minuteOfDay(when);
  return (
    isFeast(records, day) ||
    liveEventsOn(records.agenda, day).some(
      (event) => !event.childId && isDinner(event.title ?? '') && isAhead(event),
    )
  );
}
