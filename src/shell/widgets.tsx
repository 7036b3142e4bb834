import { noteFailure } from '#/core/failure';
import { type WidgetCatalogEntry, type WidgetKey, widgetById } from '#/data/home/catalog';
import { pickText } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { type Code, createCode, useCode } from '#/ui/code';
import { ErrorBoundary } from '#/ui/screen/ErrorBoundary';
import { type WidgetProps, WidgetShell } from '#/ui/widgets/WidgetShell';
import { everyArea } from './areas';
import type { Widget } from './areas/area';

// Widgets come from the areas, each loaded when it is first drawn. The board offers those that somebody has brought.
type Bringing = { entry: WidgetCatalogEntry; code: Code<Widget> };

const BRINGING = new Map<string, Bringing>(
  everyArea
    .flatMap(({ widgets }) => Object.entries(widgets ?? {}))
    .map(([key, load]) => [key, { entry: widgetById(key)!, code: createCode(load) }]),
);

/** Fetches the code of widgets that will be drawn in a moment. */
export function preloadWidgets(keys: readonly WidgetKey[]): void {
  for (const key of keys) BRINGING.get(key)?.code.load().catch(noteFailure);
}

function Loaded({ entry, code, ...props }: WidgetProps & Bringing) {
  const Shown = useCode(code);
  if (Shown) return <Shown {...props} />;
  return <WidgetShell iconName={entry.icon} color={entry.color} title={pickText(entry)} />;
}

/** A widget that fails says so in its own place; the rest of the home goes on. */
function framed(bringing: Bringing): Widget {
  const { key, icon, color } = bringing.entry;
  const failed = (retry: () => void) => (
    <WidgetShell
      iconName={icon}
      color={color}
      title={pickText(bringing.entry)}
      subtitle={t('errorBoundary.title')}
    >
      <PrimaryButton variant="secondary" title={t('errorBoundary.retry')} onPress={retry} />
    </WidgetShell>
  );
  return (props) => (
    <ErrorBoundary context={`widget:${key}`} instead={failed}>
      <Loaded {...props} {...bringing} />
    </ErrorBoundary>
  );
}

export const WIDGET_COMPONENTS: Partial<Record<WidgetKey, Widget>> = Object.fromEntries(
  [...BRINGING].map(([key, bringing]) => [key, framed(bringing)]),
);
