import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { isActive, openTasks } from '#/rules/work/tasks';
import { dayPlan } from '#/rules/work/timeBlocks';
import { useApp } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { spacing } from '#/theme/tokens';
import { createCode } from '#/ui/code';
import { BigNumber } from '#/ui/text/BigNumber';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';
import { ExpandedScreen } from '#/ui/widgets/ExpandedScreen';
import { WidgetShell } from '#/ui/widgets/WidgetShell';

const screen = createCode(() => import('./WorkScreen').then((m) => m.WorkScreen));

const COLOR = SECTION_ACCENTS.herramientas.light;

/** Three numbers about the user's tasks. */
export function WorkWidget() {
  const { projects, timeBlocks } = useApp();
  const blocks = dayPlan(timeBlocks, useToday()).length;
  const open = openTasks(projects);
  const active = projects.filter(isActive).length;
  const isEmpty = !projects.length && !blocks;
  const figures = [
    [active, t('work.hero.projects', { count: active })],
    [open, t('work.hero.tasks', { count: open })],
    [blocks, t('work.hero.blocks', { count: blocks })],
  ] as const;
  return (
    <WidgetShell
      iconName="briefcase"
      color={COLOR}
      title={t('work.title')}
      subtitle={isEmpty ? t('work.subtitle') : t('work.hero.tasksLabel', { count: open })}
      renderExpanded={<ExpandedScreen code={screen} accent={COLOR} />}
    >
      {isEmpty ? (
        <Words as="bodySmall" tone="secondary">
          {t('work.empty.description')}
        </Words>
      ) : (
        <View style={styles.figures}>
          {figures.map(([count, label]) => (
            <View key={label} style={styles.figure}>
              <BigNumber size="numericLarge">{count}</BigNumber>
              <Words as="caption" tone="secondary" lines={2}>
                {label}
              </Words>
            </View>
          ))}
        </View>
      )}
    </WidgetShell>
  );
}

const styles = StyleSheet.create({
  figures: { flexDirection: 'row', gap: spacing.md },
  figure: { flex: 1 },
});
