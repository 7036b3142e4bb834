/*
 * Shows the study module in small: the average beside the counts of courses and open assignments,
 * or an invitation to begin while there are no courses. It reads the same records as the full
 * screen and computes the average with the same rule, so the two agree. The full screen is handed
 * to the shell as the expanded content.
 */
import { StyleSheet, View } from 'react-native';
import { fixedFigure } from '#/i18n/figure';
import { t } from '#/i18n/t';
import { currentGPA } from '#/rules/work/grades';
import { useApp } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { createCode } from '#/ui/code';
import { BigNumber } from '#/ui/text/BigNumber';
import { Strong, Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';
import { WidgetStart } from '#/ui/widgets/WidgetStart';

/**
 * The import sits in a function, so the screen's module is requested when that function is called
 * and not together with the widget.
 */
const screen = createCode(() => import('./UniversityScreen').then((m) => m.UniversityScreen));

const COLOR = SECTION_ACCENTS.herramientas.light;

/** The average grade, and the open assignments. */
export function UniversityWidget() {
  const { courses, assignments } = useApp();
  const { ink } = useAccentColours(COLOR);
  const { divider } = useColors();
  // At 0 the number loses its accent colour, which marks work that is still open.
  const pending = assignments.filter(({ done }) => !done).length;
  // Null without an average, which is drawn as a dash in the default colour.
  const gpa = currentGPA(courses, assignments);
  return (
    <WidgetShell
      iconName="school"
      color={COLOR}
      title={t('study.title')}
      subtitle={t(courses.length ? 'study.widget.subtitle' : 'study.widget.begin')}
      renderExpanded={<ExpandedScreen code={screen} accent={COLOR} />}
    >
      {({ expand }) =>
        courses.length ? (
          <View style={styles.row}>
            <View>
              <BigNumber size="numericHuge" color={gpa === null ? undefined : ink}>
                {gpa === null ? '—' : fixedFigure(gpa, 2)}
              </BigNumber>
              <Words as="caption" tone="secondary">
                {t('study.widget.average')}
              </Words>
            </View>
            <View style={[styles.wall, { backgroundColor: divider }]} />
            <View>
              <Words>
                <Strong>{`${courses.length} `}</Strong>
                {t('study.widget.courses', { count: courses.length })}
              </Words>
              <Words>
                <Strong color={pending ? ink : undefined}>{`${pending} `}</Strong>
                {t('study.widget.pending', { count: pending })}
              </Words>
            </View>
          </View>
        ) : (
          <WidgetStart onPress={expand}>{t('study.widget.beginWhy')}</WidgetStart>
        )
      }
    </WidgetShell>
  );
}

/**
 * The row centres its children, and the line has no height of its own. Stretching it alone makes
 * it as tall as the row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.lg },
  wall: { width: 1, alignSelf: 'stretch' },
});
