import { type ComponentType, type LazyExoticComponent, lazy, Suspense } from 'react';
import { View } from 'react-native';
import type { ScreenProps } from '#/data/routes';
import { ErrorBoundary } from '#/ui/ErrorBoundary';
import { useColors } from '#/ui/theme';
import { loaderOf, type Screen } from './routes';

const known = new Map<string, LazyExoticComponent<Screen>>();

function viewOf(name = ''): LazyExoticComponent<Screen> {
  const view = known.get(name) ?? lazy(async () => ({ default: await loaderOf(name)() }));
  known.set(name, view);
  return view;
}

function Loaded({ route }: ScreenProps) {
  const Shown = viewOf(route.name);
  return <Shown route={route} />;
}

/** Every route is drawn by this: its screen is loaded when first opened, and one that fails offers to try again. */
export const ScreenFrame = (({ route }: ScreenProps) => (
  // A screen that couldn't be loaded is asked for anew.
  <ErrorBoundary context={`screen:${route.name}`} onRetry={() => known.delete(route.name ?? '')}>
    <Suspense fallback={<Ground />}>
      <Loaded route={route} />
    </Suspense>
  </ErrorBoundary>
)) as ComponentType<object>;

/** What is seen for the moment in which a screen is loaded. */
export function Ground() {
  const { background } = useColors();
  return <View style={{ flex: 1, backgroundColor: background }} />;
}
