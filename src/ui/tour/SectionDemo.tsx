import { lazy, Suspense, useState } from 'react';
import { listOr } from '#/core/read';
import type { DemoScript, DemoStep } from '#/data/tours';
import { routeReady } from '#/services/modules';
import { ErrorBoundary } from '#/ui/screen/ErrorBoundary';

const Player = lazy(() => import('./Player').then((m) => ({ default: m.Player })));

/** Without the steps about places that the user doesn't have, or that aren't there yet: a tour neither shows nor counts them. */
export const visibleSteps = (steps: unknown): DemoStep[] =>
  listOr<DemoStep>(steps).filter(({ action, route }) => routeReady(action?.route ?? route));

export type SectionDemoProps = {
  visible: boolean;
  steps: readonly DemoStep[];
  accent?: string;
  eyebrow?: DemoScript['eyebrow'];
  /** The tour is out of sight. It is finished for whoever went past its last step, not for whoever left before. */
  onDone: (finished: boolean) => void;
  /** Where it is given, steps offer to open the place they speak of. */
  onAction?: (route: string) => void;
};

/** Shows something step by step. The player is loaded with the first tour; where it fails, there is none. */
export default function SectionDemo({ steps, ...tour }: SectionDemoProps) {
  const [isWanted, setWanted] = useState(tour.visible);
  if (tour.visible && !isWanted) setWanted(true);
  const shown = isWanted ? visibleSteps(steps) : [];
  if (!shown.length) return null;
  return (
    <ErrorBoundary context="tour" instead={() => null}>
      <Suspense fallback={null}>
        <Player {...tour} steps={shown} />
      </Suspense>
    </ErrorBoundary>
  );
}
