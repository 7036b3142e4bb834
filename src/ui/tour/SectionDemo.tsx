import { lazy, Suspense, useState } from 'react';
import { listOr } from '#/core/read';
import type { DemoScript, DemoStep } from '#/data/tours';
import { isUsable } from '#/services/ai/hasAI';
import { ErrorBoundary } from '#/ui/screen/ErrorBoundary';

const Player = lazy(() => import('./Player').then((m) => ({ default: m.Player })));

/** Only the steps about features that the user has. The others are neither shown nor counted. */
export const visibleSteps = (steps: unknown): DemoStep[] =>
  listOr<DemoStep>(steps).filter(({ action, route }) => isUsable(action?.route ?? route));

export type SectionDemoProps = {
  visible: boolean;
  steps: readonly DemoStep[];
  accent?: string;
  eyebrow?: DemoScript['eyebrow'];
  /** Called when the tour has disappeared. `finished` is false if it was closed before the last step. */
  onDone: (finished: boolean) => void;
  /** If given, steps have a button that opens the feature they explain. */
  onAction?: (route: string) => void;
};

/** Shows a tour. Its player is loaded with the first tour; if that fails, nothing is shown. */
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
