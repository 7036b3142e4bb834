import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { DayKey } from '#/core/days';
import { stripInlineMarks } from '#/core/markup';
import { facts } from '#/core/text';
import { t } from '#/i18n/t';
import { formatDate } from '#/i18n/time';
import { type RoutineBlock, routineBlocks } from '#/rules/mood/routine';
import type { SavedPlan } from '#/rules/plan/record';
import { dailyChecksFor, planFacts, planProgressForDay } from '#/rules/plan/saved';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { Tappable } from '#/ui/buttons/ScalePressable';
import { Tally } from '#/ui/charts/Progress';
import { Tick } from '#/ui/choices/Tick';
import { RichText } from '#/ui/text/RichText';
import { Words } from '#/ui/text/Words';

type Props = {
  plan: SavedPlan;
  day: DayKey;
  /** Without it, the steps can't be ticked. */
  onToggleStep?: (id: string) => void;
  /** The text written by the AI, for a plan without sections and steps. */
  fallbackText?: string;
  showHeader?: boolean;
};

/** A routine with the steps ticked on one day. */
export function RoutinePlanView({ plan, day, onToggleStep, fallbackText = '', showHeader = true }: Props) {
  const { ink } = useAccentColours();
  const { blocks, others } = useMemo(() => routineBlocks(plan), [plan]);
  const { done, total } = planProgressForDay(plan, day);
  const checks = dailyChecksFor(plan, day);
  const draw = (block: RoutineBlock, at: number) => {
    if (block.type === 'heading') {
      return (
        <Words key={at} as="h4" color={ink} lines={2} style={at > 0 && styles.heading}>
          {stripInlineMarks(block.text)}
        </Words>
      );
    }
    if (block.type === 'text') return <RichText key={at} text={block.text} />;
    const { id, task, minutes } = block.step;
    const isDone = checks[id] === true;
    const duration = minutes ? t('wellness.minutes', { n: minutes }) : '';
    const toggle = onToggleStep && (() => onToggleStep(id));
    return (
      <Tappable
        key={at}
        role="checkbox"
        aria-checked={isDone}
        accessibilityLabel={facts(stripInlineMarks(task), duration)}
        accessibilityHint={toggle && t('wellness.stepHint')}
        onPress={toggle}
        style={styles.step}
      >
        <Tick done={isDone} size={28} label={stripInlineMarks(task)} />
        <View style={styles.task}>
          <RichText text={task} done={isDone} tone={isDone ? 'secondary' : undefined} />
        </View>
        {duration ? (
          <Words as="caption" tone="secondary">
            {duration}
          </Words>
        ) : null}
      </Tappable>
    );
  };
  const isEmpty = !blocks.length && !others.length;
  return (
    <View style={styles.plan}>
      {showHeader ? (
        <View>
          <Words as="h3" lines={2}>
            {plan.title || t('plans.title')}
          </Words>
          <Words as="bodySmall" tone="secondary">
            {facts(formatDate(plan.createdAt), ...planFacts(plan))}
          </Words>
        </View>
      ) : null}
      {total > 0 && (
        <View style={styles.progress}>
          <Words as="caption" tone={done === total ? 'success' : 'secondary'}>
            {done === total ? t('wellness.allDone') : t('wellness.progress', { done, total })}
          </Words>
          <Tally done={done} total={total} height={6} label={t('wellness.progress', { done, total })} />
        </View>
      )}
      {blocks.map(draw)}
      {others.length > 0 && blocks.length > 0 && (
        <Words as="h4" color={ink} style={styles.heading}>
          {t('plans.steps')}
        </Words>
      )}
      {others.map(draw)}
      {isEmpty && fallbackText ? <RichText text={fallbackText} /> : null}
    </View>
  );
}

const styles = StyleSheet.create({
  plan: { gap: spacing.sm },
  progress: { gap: 6 },
  heading: { marginTop: spacing.sm },
  step: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: 44 },
  task: { flex: 1 },
});
