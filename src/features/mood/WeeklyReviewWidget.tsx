import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { activeAreas } from '#/rules/mood/week';
import { SECTION_ACCENTS } from '#/theme/accents';
import { radius, spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { createCode } from '#/ui/code';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';
import { useWeek } from './useWeek';

const screen = createCode(() => import('./WeeklyReviewScreen').then((m) => m.WeeklyReviewScreen));

const COLOR = SECTION_ACCENTS.inicio.light;

/** In how many areas the user was active this week. */
export function WeeklyReviewWidget() {
  const { metrics } = useWeek(useToday());
  const { soft, ink } = useAccentColours(COLOR);
  const { due, pct } = metrics.habits;
  const active = activeAreas(metrics);
  const [title, text] =
    active > 0 || due > 0
      ? [
          t('week.widget.areas', { count: active }),
          due > 0 ? t('week.widget.habits', { pct }) : t('week.widget.open'),
        ]
      : [t('week.widget.ask'), t('week.widget.tap')];
  return (
    <WidgetShell
      iconName="sparkles"
      color={COLOR}
      title={t('week.title')}
      subtitle={t('week.widget.subtitle')}
      renderExpanded={<ExpandedScreen code={screen} accent={COLOR} />}
    >
      <View style={[styles.glance, { backgroundColor: soft }]}>
        <Icon name="sparkles" size={20} color={ink} />
        <View style={styles.words}>
          <Words as="h4" lines={1}>
            {title}
          </Words>
          <Words as="bodySmall" tone="secondary" lines={1}>
            {text}
          </Words>
        </View>
      </View>
    </WidgetShell>
  );
}

const styles = StyleSheet.create({
  glance: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    padding: spacing.md,
    borderRadius: radius.lg,
  },
  words: { flex: 1 },
});
