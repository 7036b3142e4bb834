import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { parseDay } from '#/core/days';
import { capitalise, facts } from '#/core/text';
import { pick } from '#/i18n/pick';
import { t } from '#/i18n/t';
import { fmtDuration, fmtMinute, longDate } from '#/i18n/time';
import { isPlaceable, type PlanBlock } from '#/rules/agenda/dayPlan';
import { eventOfBlock, notYetPlanned } from '#/rules/agenda/planned';
import { addEvents } from '#/state/actions/agenda';
import { useApp } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PillButton } from '#/ui/buttons/PillButton';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Tick } from '#/ui/choices/Tick';
import { InColumn } from '#/ui/screen/Screen';
import { useOnce } from '#/ui/secondTap';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Fold } from '#/ui/surfaces/Fold';
import { Dashed, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Thinking } from '#/ui/talk/Talk';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { DayRibbon } from '#/ui/time/DayRibbon';
import { useKept } from '#/ui/useKept';
import { SOURCE_ICONS } from '../looks';
import { useDayFrame } from '../useDayFrame';
import { undated } from './placing';
import { Undated } from './Undated';
import type { Horizon, PlanOnShow } from './usePlans';

/** A plan for a month shows this many days; the others are folded. */
const OPEN_DAYS = 7;

type PlannedDay = { day: string; blocks: PlanBlock[]; fixed: PlanBlock[] };

const keyOf = (day: string, { id }: PlanBlock) => `${day}/${id}`;

/** A proposal of what to do when. The user ticks what to add to the agenda. */
export function PlanSheet({
  plan,
  onClose,
  onHorizon,
  onWork,
}: {
  plan: PlanOnShow | null;
  onClose: () => void;
  onHorizon: (horizon: Horizon) => void;
  onWork: () => void;
}) {
  const app = useApp();
  const shown = useKept(plan);
  const { once } = useOnce();
  const [off, setOff] = useState<{ of: PlanOnShow | null; keys: string[] }>({ of: null, keys: [] });
  const left = off.of === shown ? off.keys : [];
  const days = useMemo(
    (): PlannedDay[] =>
      (shown?.days ?? [])
        .map(({ dayKey: day, blocks }) => ({
          day,
          blocks: notYetPlanned(blocks, app.agenda, day),
          fixed: blocks.filter(({ fixed }) => fixed),
        }))
        .filter(({ blocks }) => blocks.length),
    [shown, app.agenda],
  );
  /** False if everything that was due is already in the agenda. */
  const isPlanned = shown?.days.some(({ blocks }) => blocks.some(isPlaceable));
  const chosen = days.flatMap(({ day, blocks }) =>
    blocks.filter((block) => !left.includes(keyOf(day, block))).map((block) => eventOfBlock(block, day)),
  );
  const waits = shown?.horizon === 'day' && undated(app.agenda).length > 0;
  const toggle = (key: string) =>
    setOff(({ of, keys }) => {
      const known = of === shown ? keys : [];
      return { of: shown, keys: known.includes(key) ? known.filter((one) => one !== key) : [...known, key] };
    });

  const add = () => {
    onClose();
    withUndo(app, t('agendaViews.plan.added', { count: chosen.length }), () => addEvents(app, chosen));
  };

  const list = (some: readonly PlannedDay[]) =>
    some.map((one) => (
      <Day key={one.day} {...one} isAlone={shown?.horizon === 'day'} left={left} onToggle={toggle} />
    ));
  const summary = shown?.ai && pick(shown.ai.summaryEs, shown.ai.summaryEn);

  return (
    <PageSheet
      visible={plan !== null}
      onClose={onClose}
      title={shown ? t(`agendaViews.plan.title.${shown.horizon}`) : ''}
      footer={
        chosen.length > 0 ? (
          <PrimaryButton
            size="lg"
            fullWidth
            leadingIcon="calendar-outline"
            title={t('agendaViews.plan.add', { count: chosen.length })}
            onPress={() => once(add)}
          />
        ) : undefined
      }
    >
      {!shown || shown.loading ? (
        <Thinking>{t('agendaViews.plan.loading')}</Thinking>
      ) : (
        <>
          {summary ? <Advice text={summary} tips={shown.ai?.tips ?? []} /> : null}
          {list(days.slice(0, OPEN_DAYS))}
          {days.length || shown.unplaced.length || waits ? null : (
            <Dashed>
              <Words tone="secondary">
                {t(`agendaViews.plan.${isPlanned ? 'empty' : 'nothing'}.${shown.horizon}`)}
              </Words>
            </Dashed>
          )}
          {days.length > OPEN_DAYS ? (
            <Fold
              title={t('agendaViews.plan.later')}
              note={t('agendaViews.plan.days', { count: days.length - OPEN_DAYS })}
            >
              {list(days.slice(OPEN_DAYS))}
            </Fold>
          ) : null}
          {shown.unplaced.length > 0 ? (
            <InColumn>
              <Words tone="secondary">
                {t('agendaViews.plan.noRoom', {
                  things: shown.unplaced.map(({ title }) => title).join(', '),
                })}
              </Words>
            </InColumn>
          ) : null}
          {waits ? <Undated isSecond={chosen.length > 0} onPlaced={onClose} /> : null}
          <View style={styles.more}>
            {(['day', 'week', 'month'] as const)
              .filter((horizon) => horizon !== shown.horizon)
              .map((horizon) => (
                <PillButton
                  key={horizon}
                  icon="color-wand-outline"
                  title={t(`agendaViews.plan.cta.${horizon}`)}
                  onPress={() => onHorizon(horizon)}
                />
              ))}
            <PillButton icon="briefcase-outline" title={t('workHours.title')} onPress={onWork} />
          </View>
        </>
      )}
    </PageSheet>
  );
}

function Advice({ text, tips }: { text: string; tips: readonly string[] }) {
  const { ink } = useAccentColours();
  return (
    <View style={styles.advice}>
      <Icon name="sparkles" size={22} color={ink} />
      <View style={styles.words}>
        <Words as="bodyLarge">{text}</Words>
        {tips.map((tip) => (
          <Words key={tip} as="bodySmall" tone="secondary">
            {tip}
          </Words>
        ))}
      </View>
    </View>
  );
}

function Day({
  day,
  blocks,
  fixed,
  isAlone,
  left,
  onToggle,
}: PlannedDay & { isAlone: boolean; left: readonly string[]; onToggle: (key: string) => void }) {
  const { work } = useDayFrame(day);
  return (
    <>
      {isAlone ? (
        <InColumn>
          <DayRibbon
            hours
            height={46}
            pieces={[
              ...work.map(([from, to]) => ({
                key: `work${from}`,
                from,
                to,
                icon: 'briefcase',
                look: 'quiet' as const,
              })),
              // Shorter items, such as a dose of five minutes, would be too small to see.
              ...fixed
                .filter(({ durationMin }) => durationMin >= 20)
                .map(({ id, source, startMin, endMin }) => ({
                  key: id,
                  from: startMin,
                  to: endMin,
                  icon: SOURCE_ICONS[source],
                  look: 'soft' as const,
                })),
              ...blocks
                .filter((block) => !left.includes(keyOf(day, block)))
                .map(({ id, source, startMin, endMin }) => ({
                  key: id,
                  from: startMin,
                  to: endMin,
                  icon: SOURCE_ICONS[source],
                })),
            ]}
          />
        </InColumn>
      ) : (
        <Heading>{capitalise(longDate(parseDay(day)!))}</Heading>
      )}
      <Panel>
        {blocks.map((block) => {
          const key = keyOf(day, block);
          const isOn = !left.includes(key);
          return (
            <Thing
              key={key}
              leading={<Tick square done={isOn} label={block.title} onPress={() => onToggle(key)} />}
              title={block.title}
              note={facts(fmtMinute(block.startMin), fmtDuration(block.durationMin))}
              onPress={() => onToggle(key)}
              trailing={null}
            />
          );
        })}
      </Panel>
    </>
  );
}

const styles = StyleSheet.create({
  advice: { flexDirection: 'row', gap: spacing.md, paddingHorizontal: spacing.cardPad },
  words: { flex: 1, gap: spacing.xs },
  more: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: spacing.sm,
    paddingHorizontal: spacing.cardPad,
    marginTop: spacing.sm,
  },
});
