import { useEffect, useMemo, useState } from 'react';
import { whenIdle } from '#/platform/idle';
import { type NextBestAction, stillHolds } from '#/rules/home/nextActions';
import { blueprintOf, buildHomeOrchestration, type Orchestration } from '#/rules/home/orchestration';
import { collectSignals } from '#/rules/home/signals';
import { recordActionDone } from '#/rules/today/history';
import type { OrchHistory } from '#/rules/today/record';
import { routeReady } from '#/services/modules';
import { open } from '#/services/navigation';
import { useAppLater, useAppNow } from '#/state/app';
import { outsideOf, useSight } from '../outside';
import { useCanOpen } from '../places';

/**
 * What the letter says during one visit. It is worked out once and stays while it is read: that it was shown counts
 * from the next visit on. It changes when it has been answered, or is no longer true.
 */
export function useLetter(visit: Date) {
  const app = useAppNow();
  const canOpen = useCanOpen(routeReady);
  const weather = outsideOf(useSight());
  const [answered, setAnswered] = useState<{ visit: Date; history: OrchHistory | null } | null>(null);
  const isClosed = answered?.visit === visit && !answered.history;
  // biome-ignore lint/correctness/useExhaustiveDependencies: as it was when the visit began
  const begun = useMemo(() => app.orchHistory, [app, visit]);
  const history = (answered?.visit === visit && answered.history) || begun;

  // biome-ignore lint/correctness/useExhaustiveDependencies: the weather may come later and waits for its turn
  const letter = useMemo(
    (): Orchestration => buildHomeOrchestration(app, history, { now: visit, weather, canOpen }),
    [app, history, visit, canOpen],
  );

  const { primary, secondary, delight } = letter;
  useEffect(() => {
    const shown = [primary, ...secondary].flatMap((action) => action?.id ?? []);
    if (shown.length) app.orchMarkActionsShown(shown);
    if (delight) app.orchMarkDelightShown(delight);
  }, [app, primary, secondary, delight]);

  const settle = (id: string) => setAnswered({ visit, history: recordActionDone(history, id) });

  // A streak that was kept below is no longer at risk up here.
  const { todayItems } = useAppLater();
  // biome-ignore lint/correctness/useExhaustiveDependencies: looks again when the day's list has changed
  useEffect(
    () =>
      whenIdle(() => {
        if (!primary) return;
        const signals = collectSignals(app, visit, weather);
        if (!stillHolds(primary, signals, blueprintOf(app.userBlueprint, app.profile))) settle(primary.id);
      }),
    [todayItems],
  );

  return {
    letter: isClosed ? null : letter,
    act({ id, route, params }: NextBestAction) {
      app.orchMarkActionDone(id);
      settle(id);
      open(route, params);
    },
    close() {
      if (primary) app.orchDismissAction(primary.id);
      setAnswered({ visit, history: null });
    },
  };
}
