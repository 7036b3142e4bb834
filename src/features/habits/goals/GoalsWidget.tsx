/*
 * Shows up to three goals with their progress on a widget, and opens the full goals screen when
 * expanded. Open goals come first; if there are none, the reached ones fill the rows. The button
 * of a row only calls the state action, and the new percentage comes back through the stored
 * goals.
 */
import { StyleSheet, View } from 'react-native';
import { percentText } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { goalProgress, sortGoals } from '#/rules/habits/goal';
import { advanceGoal, STRIDE } from '#/state/actions/goals';
import { useApp, useAppNow } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { dimensions, spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { Bar } from '#/ui/charts/Progress';
import { createCode } from '#/ui/code';
import { Words } from '#/ui/text/Words';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';

/**
 * Taken once when the module loads, always from the light variant, so it doesn't change with the
 * theme.
 */
const COLOR = SECTION_ACCENTS.herramientas.light;
const ROWS = 3;

/**
 * The import sits inside a function, so this module doesn't pull in the whole screen by itself.
 * The screen is a named export and has to be picked from the module.
 */
const screen = createCode(() => import('./GoalsScreen').then((m) => m.GoalsScreen));

/** The next goals. A tap adds ten percent. */
export function GoalsWidget() {
  const app = useAppNow();
  const { goals } = useApp();
  const { open, reached } = sortGoals(goals);
  // The two kinds are never mixed: with one open goal and five reached ones there is a single row.
  // The subtitle still counts all open goals, so it can be higher than the number of rows, or 0
  // above a list of reached ones.
  const rows = (open.length ? open : reached).slice(0, ROWS);
  return (
    <WidgetShell
      iconName="flag-outline"
      color={COLOR}
      title={t('goals.title')}
      subtitle={rows.length ? `${open.length} ${t('goals.widget.open')}` : t('goals.widget.none')}
      renderExpanded={<ExpandedScreen code={screen} />}
    >
      {rows.length ? (
        rows.map((goal) => {
          // A percentage from 0 to 100, while the bar takes a share: 45 becomes 0.45. At 100 the
          // button disappears, as there is nothing left to add.
          const { pct } = goalProgress(goal);
          return (
            <View key={goal.id} style={styles.row}>
              <View style={styles.words}>
                <View style={styles.line}>
                  <Words lines={1} style={styles.grow}>
                    {goal.title}
                  </Words>
                  <Words as="h4">{percentText(pct)}</Words>
                </View>
                <Bar share={pct / 100} />
              </View>
              {pct < 100 && (
                <PillButton
                  title={`+${percentText(STRIDE)}`}
                  label={`+${STRIDE}%, ${goal.title}`}
                  onPress={() => advanceGoal(app, goal.id)}
                />
              )}
            </View>
          );
        })
      ) : (
        <Words as="bodySmall" tone="secondary">
          {t('goals.widget.empty')}
        </Words>
      )}
    </WidgetShell>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: dimensions.touchMin },
  words: { flex: 1, gap: 6 },
  line: { flexDirection: 'row', alignItems: 'baseline', gap: spacing.sm },
  grow: { flex: 1 },
});
