import { type DayKey, dayKey, minuteOfDay } from '#/core/days';
import { rememberText } from '#/core/remember';
import { anyWord, fold } from '#/core/text';
import type { EventLike } from '#/rules/agenda/calendar';
import { liveEventsOn, spanOf } from '#/rules/agenda/day';
import { isFeastEve } from '#/rules/agenda/holidays';

/** Where people eat in the evening, whatever the plan of their fasts says. */
const DINNERS = anyWord(
  'cenas?|cenita|cenar|cenamos|restaurantes?|tapas|tapeo|picoteo|asado|parrillada|barbacoa|banquete|boda|nochebuena|nochevieja|fin de ano|navidad|cumple(?:anos)?|fiesta|pizzas?|sushi|comida',
  'dinner|supper|restaurant|takeaway|bbq|barbecue|banquet|wedding|party|birthday|christmas|new year\\W?s(?: eve)?|thanksgiving|iftar|potluck|meal',
);
const isDinner = rememberText((title: string): boolean => DINNERS.test(fold(title)));

/** Whether somebody still eats on that evening, by their agenda or as everybody does: before that no fast is proposed. */
export function eatsLater(agenda: readonly EventLike[], when: Date): boolean {
  const day: DayKey = dayKey(when);
  const isAhead = (event: EventLike) => (spanOf(event)?.[1] ?? 0) > minuteOfDay(when);
  return (
    isFeastEve(day) ||
    liveEventsOn(agenda, day).some((event) => !event.childId && isDinner(event.title ?? '') && isAhead(event))
  );
}
