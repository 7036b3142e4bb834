import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { clockText, type DayKey, minuteOfDay, readClock } from '#/core/days';
import { sum } from '#/core/stats';
import { t } from '#/i18n/t';
import { fmtDuration } from '#/i18n/time';
import { freeTimeOn } from '#/rules/agenda/freeTime';
import type { TimeBlock, WorkProject } from '#/rules/work/record';
import { minutesOf, overlaps, proposedBlock } from '#/rules/work/timeBlocks';
import { routeVisible } from '#/services/modules';
import { navigate } from '#/services/navigation';
import { addTimeBlock, removeTimeBlock } from '#/state/actions/work';
import { useApp, useAppNow } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { useAccent, useAccentColours } from '#/ui/accent';
import { type RecordField, RecordSheet } from '#/ui/forms/RecordSheet';
import { useDayOpened, useOnOpen } from '#/ui/sheets/useOpenings';
import { Dashed } from '#/ui/surfaces/Panel';
import { RowActions } from '#/ui/surfaces/RowActions';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { Ribbon, RibbonPiece } from '#/ui/time/Ribbon';
import { useNow } from '#/ui/useNow';

const nameOf = ({ label }: TimeBlock) => label || t('work.blocks.untitled');

/** Today's planned blocks of work, and the free time between them. */
export function TodayBlocks({
  blocks,
  projects,
  today,
}: {
  blocks: readonly TimeBlock[];
  projects: readonly WorkProject[];
  today: DayKey;
}) {
  const app = useApp();
  const now = minuteOfDay(useNow());
  const { accent } = useAccent();
  const { ink } = useAccentColours();
  const [open, setOpen] = useState<string | null>(null);
  const [isAdding, setAdding] = useState(false);
  // Work hours count as free here, because work is what is being planned.
  const gaps = freeTimeOn(app, { date: today, atWork: true });
  const free = sum(gaps.map(({ lengthMin }) => lengthMin));
  const planned = sum(blocks.map(minutesOf));
  const remove = (block: TimeBlock) =>
    withUndo(app, t('work.blocks.removed', { name: nameOf(block) }), () => removeTimeBlock(app, block.id));
  const room = free ? t('work.blocks.free', { count: gaps.length, duration: fmtDuration(free) }) : undefined;

  return (
    <>
      <Heading right={planned ? fmtDuration(planned) : undefined}>{t('work.section.todayBlocks')}</Heading>
      {blocks.length > 0 && (
        <Ribbon>
          {blocks.map((block) => {
            const from = readClock(block.start) ?? 0;
            const crossing = blocks.find((other) => other !== block && overlaps(other, block));
            return (
              <RibbonPiece
                key={block.id}
                from={from}
                to={readClock(block.end) ?? from}
                now={now}
                icon="briefcase"
                color={accent}
                title={nameOf(block)}
                note={projects.find(({ id }) => id === block.serves)?.name}
                warning={crossing && t('work.blocks.crosses', { name: nameOf(crossing) })}
                expanded={open === block.id}
                onPress={() => setOpen(open === block.id ? null : block.id)}
              >
                {open === block.id && (
                  <RowActions
                    actions={[
                      ...(routeVisible('Focus')
                        ? [{ title: t('work.blocks.focus'), icon: 'timer', onPress: () => navigate('Focus') }]
                        : []),
                      { title: t('work.blocks.remove'), icon: 'close', onPress: () => remove(block) },
                    ]}
                  />
                )}
              </RibbonPiece>
            );
          })}
        </Ribbon>
      )}
      <Dashed onPress={() => setAdding(true)}>
        <View style={styles.add}>
          <Icon name="add" size={22} color={ink} />
          <View style={styles.words}>
            <Words as="h4" color={ink}>
              {t('work.blocks.add')}
            </Words>
            <Words as="bodySmall" tone="secondary">
              {blocks.length ? room : t('work.blocks.empty')}
            </Words>
          </View>
        </View>
      </Dashed>
      <BlockSheet visible={isAdding} onClose={() => setAdding(false)} projects={projects} />
    </>
  );
}

type Draft = { label: string; start: string; end: string; serves: string };

const padded = (time: string) => clockText(readClock(time) ?? 0);

function BlockSheet({
  visible,
  onClose,
  projects,
}: {
  visible: boolean;
  onClose: () => void;
  projects: readonly WorkProject[];
}) {
  const app = useAppNow();
  const day = useDayOpened(visible);
  // The hour that was proposed stays until the sheet is closed.
  const [times, setTimes] = useState(() => proposedBlock(new Date()));
  useOnOpen(visible, () => setTimes(proposedBlock(new Date())));
  const fields: RecordField<Draft>[] = [
    {
      key: 'label',
      kind: 'title',
      label: t('work.blockModal.title'),
      placeholder: t('work.blockModal.placeholder'),
    },
    { key: 'start', kind: 'time', icon: 'time-outline', label: t('work.blockModal.start') },
    {
      key: 'end',
      kind: 'time',
      icon: 'flag-outline',
      label: t('work.blockModal.end'),
      problem: (draft) => (minutesOf(draft) ? null : t('work.blockModal.badRange')),
    },
    {
      key: 'serves',
      kind: 'choice',
      label: t('work.blockModal.project'),
      when: () => projects.length > 0,
      options: [
        { key: '', label: t('work.blockModal.noProject') },
        ...projects.map(({ id, name }) => ({ key: id, label: name || t('work.projects.untitled') })),
      ],
    },
  ];
  const save = ({ start, end, ...rest }: Draft) =>
    addTimeBlock(app, { ...rest, start: padded(start), end: padded(end), dateISO: day });
  return (
    <RecordSheet<Draft>
      visible={visible}
      onClose={onClose}
      fields={fields}
      initial={{ label: '', serves: '', ...times }}
      draftName="workBlock"
      action={t('work.blockModal.action')}
      follows={(draft) =>
        minutesOf(draft)
          ? t('work.blockModal.follows', { duration: fmtDuration(minutesOf(draft)) })
          : undefined
      }
      onSave={save}
    />
  );
}

const styles = StyleSheet.create({
  add: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  words: { flex: 1 },
});
