import { StyleSheet, View } from 'react-native';
import type { DayKey } from '#/core/days';
import { t } from '#/i18n/t';
import type { SelfCareStep } from '#/rules/habits/record';
import { isStepDone } from '#/rules/habits/selfCare';
import { removeStep, toggleStep } from '#/state/actions/selfCare';
import { type AppState, useAppNow } from '#/state/app';
import { withUndo } from '#/state/undo';
import { useAccentColours } from '#/ui/accent';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Tick } from '#/ui/choices/Tick';
import { FlatPanel, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

const remove = (app: AppState, { id, name }: SelfCareStep) =>
  withUndo(app, t('selfCare.step.removed', { name }), () => removeStep(app, id));

function Place({ index, isNext }: { index: number; isNext: boolean }) {
  const { ink, soft, accent } = useAccentColours();
  return (
    <View
      style={[styles.number, { backgroundColor: soft }, isNext && [styles.next, { borderColor: accent }]]}
    >
      <Words as="h4" color={ink}>
        {index}
      </Words>
    </View>
  );
}

function Step({
  step,
  index,
  isNext,
  done,
}: {
  step: SelfCareStep;
  index: number;
  isNext: boolean;
  done: boolean;
}) {
  const app = useAppNow();
  const { textTertiary } = useColors();
  const { id, name } = step;
  const tick = () => toggleStep(app, id);
  return (
    <Thing
      done={done}
      title={name}
      label={t(done ? 'selfCare.step.a11yDone' : 'selfCare.step.a11y', { index, name })}
      leading={
        done ? <Tick done size={36} label={name} onPress={tick} /> : <Place index={index} isNext={isNext} />
      }
      trailing={
        <ScalePressable
          accessibilityLabel={t('selfCare.step.removeA11y', { name })}
          hitSlop={12}
          dim={0.6}
          onPress={() => remove(app, step)}
        >
          <Icon name="close" size={18} color={textTertiary} />
        </ScalePressable>
      }
      onPress={tick}
      style={done ? styles.done : styles.open}
    />
  );
}

/**
 * The steps of a routine, first those that are done. The next one is marked. With `inRow` they keep their order, inside
 * the row that expands.
 */
export function StepList({
  steps,
  today,
  inRow = false,
}: {
  steps: readonly SelfCareStep[];
  today: DayKey;
  inRow?: boolean;
}) {
  const rows = steps.map((step, at) => ({ step, index: at + 1, done: isStepDone(step, today) }));
  const open = rows.filter(({ done }) => !done);
  const ticked = rows.filter(({ done }) => done);
  const row = (props: (typeof rows)[number]) => (
    <Step key={props.step.id} {...props} isNext={props === open[0]} />
  );
  if (inRow) return rows.map(row);
  return (
    <>
      {ticked.length > 0 && <FlatPanel>{ticked.map(row)}</FlatPanel>}
      {open.length > 0 && <Panel>{open.map(row)}</Panel>}
    </>
  );
}

const styles = StyleSheet.create({
  number: { width: 36, height: 36, borderRadius: 18, alignItems: 'center', justifyContent: 'center' },
  next: { borderWidth: 2 },
  done: { paddingVertical: 4 },
  open: { paddingVertical: 8, minHeight: 52 },
});
