import type { ComponentType } from 'react';
import { type WidgetCatalogEntry, type WidgetKey, widgetById } from '#/data/home/catalog';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { ErrorBoundary } from '#/ui/ErrorBoundary';
import { PrimaryButton } from '#/ui/PrimaryButton';
import { CardSkeleton } from '#/ui/Skeleton';
import { type WidgetProps, WidgetShell } from '#/ui/WidgetShell';
import { type Code, createCode, useCode } from './code';

type Widget = ComponentType<WidgetProps>;

// The one table of widgets, each loaded when it is first drawn. The board offers those that stand here.
const LOADERS: Partial<Record<WidgetKey, () => Promise<Widget>>> = {
  Agenda: () => import('#/features/agenda/TodayWidget').then((m) => m.TodayWidget),
  Habits: () => import('#/features/habits/HabitsWidget').then((m) => m.HabitsWidget),
  meds: () => import('#/features/health/MedsWidget').then((m) => m.MedsWidget),
  water: () => import('#/features/food/WaterWidget').then((m) => m.WaterWidget),
  FoodScanner: () => import('#/features/food/FoodScannerWidget').then((m) => m.FoodScannerWidget),
};

function Loaded({ entry, code, ...props }: WidgetProps & { entry: WidgetCatalogEntry; code: Code<Widget> }) {
  const Shown = useCode(code);
  if (Shown) return <Shown {...props} />;
  return (
    <WidgetShell iconName={entry.icon} color={entry.color} title={pickText(entry)}>
      <CardSkeleton />
    </WidgetShell>
  );
}

/** A widget that fails says so in its own place; the rest of the home goes on. */
function framed(key: WidgetKey, load: () => Promise<Widget>): Widget {
  const entry = widgetById(key)!;
  const code = createCode(load);
  const failed = (retry: () => void) => (
    <WidgetShell
      iconName={entry.icon}
      color={entry.color}
      title={pickText(entry)}
      subtitle={t('errorBoundary.title')}
    >
      <PrimaryButton variant="secondary" title={t('errorBoundary.retry')} onPress={retry} />
    </WidgetShell>
  );
  return (props) => (
    <ErrorBoundary context={`widget:${key}`} instead={failed}>
      <Loaded {...props} entry={entry} code={code} />
    </ErrorBoundary>
  );
}

export const WIDGET_COMPONENTS: Partial<Record<WidgetKey, Widget>> = Object.fromEntries(
  Object.entries(LOADERS).map(([key, load]) => [key, framed(key as WidgetKey, load)]),
);

export const getWidgetComponent = (key?: string | null): Widget | null =>
  (key && WIDGET_COMPONENTS[key as WidgetKey]) || null;
