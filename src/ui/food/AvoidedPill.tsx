import { t } from '#/i18n/t';
import { avoidedIn } from '#/rules/food/avoided';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { Pill } from '#/ui/choices/Pill';

/** Warns about ingredients that the user avoids. */
export function AvoidedPill({ name, ingredients }: { name: string; ingredients: readonly string[] }) {
  const { avoidedFood } = useApp();
  const labels = avoidedIn(avoidedFood, name, ingredients);
  if (!labels.length) return null;
  return (
    <Pill
      icon="hand-left"
      tone="danger"
      label={t('food.avoided', { labels: labels.join(', ') })}
      style={{ marginTop: spacing.xs }}
    />
  );
}
