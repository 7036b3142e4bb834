import { useEffect, useMemo, useState } from 'react';
import { dayKey } from '#/core/days';
import { whenIdle } from '#/platform/idle';
import { type NextBestAction, settledSince } from '#/rules/home/nextActions';
import { BRIEF, blueprintOf, buildHomeOrchestration, type Orchestration } from '#/rules/home/orchestration';
import { collectSignals, missingFor, readFasting } from '#/rules/home/signals';
import { isUnsafeOutside } from '#/rules/home/sky';
import { recordActionDone } from '#/rules/today/history';
import type { OrchHistory } from '#/rules/today/record';
import { hasAI } from '#/services/ai/hasAI';
import { knownMeetings, meetingsOn } from '#/services/community/meetings';
import { routeVisible } from '#/services/modules';
import { open } from '#/services/navigation';
import { addMissing } from '#/state/actions/shopping';
import { useAppLater, useAppNow } from '#/state/app';
import { useNow } from '#/ui/useNow';
import { outsideOf, useLocalWeather } from '../outside';
import { useCanOpen } from '../places';

/**
 * The moment that the letter speaks of: the start of the visit, or when a fast began or ended since, or the day became a
 * hard one. A letter that says when somebody may eat goes on to something else once they may.
 */
function useMoment(visit: Date): Date {
  const app = useAppLater();
  const now = useNow();
  const phase = readFasting(app, now)?.phase;
  const { isHard } = app.dayNow;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the time counts only when one of the others has changed
  return useMemo(() => new Date(Math.max(Number(now), Number(visit))), [visit, phase, isHard]);
}

/**
 * The letter of one visit. It stays the same while it is read, unless the user answers it or its suggestion is no
 * longer true, say because the weather, which arrives later, forbids a run. That it was shown only counts for the next
 * visit.
 */
export function useLetter(visit: Date) {
  const app = useAppNow();
  const canOpen = useCanOpen(routeVisible);
  const weather = outsideOf(useLocalWeather(visit));
  const moment = useMoment(visit);
  const [answered, setAnswered] = useState<{ visit: Date; history: OrchHistory | null } | null>(null);
  const isClosed = answered?.visit === visit && !answered.history;
  // biome-ignore lint/correctness/useExhaustiveDependencies: as it was when the visit began
  const begun = useMemo(() => app.orchHistory, [app, visit]);
  const history = (answered?.visit === visit && answered.history) || begun;

  const isUnsafe = isUnsafeOutside(weather);
  // biome-ignore lint/correctness/useExhaustiveDependencies: other weather that arrives later only counts for the next letter
  const letter = useMemo((): Orchestration => {
    const isMeeting = meetingsOn(knownMeetings.peek(), dayKey(moment)).length > 0;
    return buildHomeOrchestration(app, history, { now: moment, weather, canOpen, isMeeting });
  }, [app, history, moment, canOpen, isUnsafe]);

  const { primary, secondary, delight } = letter;
  useEffect(() => {
    const shown = [primary, ...secondary].flatMap((action) => action?.id ?? []);
    if (shown.length) app.orchMarkActionsShown(shown);
    if (delight) app.orchMarkDelightShown(delight);
  }, [app, primary, secondary, delight]);

  const settle = (...ids: string[]) =>
    setAnswered({
      visit,
      history: ids.reduce<OrchHistory>((done, id) => recordActionDone(done, id), history),
    });

  // Ticking a habit or a bill further down may settle what the letter is about, or one of its other lines.
  const { todayItems, payments, school } = useAppLater();
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when the day's list or the bills have changed
  useEffect(
    () =>
      whenIdle(() => {
        if (!primary) return;
        const signals = collectSignals(app, weather, moment);
        const settled = settledSince(letter, signals, blueprintOf(app.userBlueprint, app.profile));
        if (settled.length) settle(...settled);
      }),
    [todayItems, payments, school],
  );

  return {
    letter: isClosed ? null : letter,
    act({ id, route, params }: NextBestAction) {
      app.orchMarkActionDone(id);
      settle(id);
      // Without an AI there is nobody to talk to about the day, but it can be written down.
      if (id === 'closeDayReflection' && !hasAI()) return open('Journal');
      if (id !== 'planToShopping') return open(route, params);
      // Adds the products that the letter was about.
      const { meals, pantry, shopping, boughtForWeek } = app;
      const added = addMissing(
        app,
        missingFor(meals, pantry, shopping, boughtForWeek, dayKey(), moment.getHours()).map(({ name }) => ({
          name,
          fromMeals: true,
        })),
      );
      open('Shopping', { highlight: added.map((item) => item.id) });
    },
    close() {
      if (primary) app.orchDismissAction(primary.id);
      if (letter.brief) app.orchDismissAction(BRIEF);
      setAnswered({ visit, history: null });
    },
  };
}
