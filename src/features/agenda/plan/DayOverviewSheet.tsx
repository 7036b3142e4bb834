import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { dayKey } from '#/core/days';
import { t } from '#/i18n/t';
import { fmtDuration, fmtTime } from '#/i18n/time';
import { saidHour } from '#/rules/agenda/filed';
import { planDay } from '#/rules/agenda/placement';
import { aiDayPlanAdvice } from '#/services/ai/prompts/day';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { BarRow } from '#/ui/charts/Limits';
import { InColumn } from '#/ui/screen/Screen';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Facts } from '#/ui/surfaces/Fold';
import { Dashed, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useMayAskUnasked } from '#/ui/useHasAI';
import { useNewest } from '#/ui/useNewest';
import { lookOf, nameOf, useCategoryColour } from '../looks';
import { undated } from './placing';
import { Undated } from './Undated';

const MOST_SLOTS = 5;

type Props = {
  onClose: () => void;
  /** Opens the page where somebody chooses what can wait. */
  onPutOff: () => void;
};

/** How busy today is: the next event, free time and events without a date. */
export function DayOverviewSheet({ visible, ...props }: Props & { visible: boolean }) {
  return (
    <PageSheet visible={visible} onClose={props.onClose} title={t('agenda.plan.title')}>
      {visible ? <Overview {...props} /> : null}
    </PageSheet>
  );
}

function Overview({ onClose, onPutOff }: Props) {
  const app = useApp();
  const colourOf = useCategoryColour();
  const { agenda } = app;
  const today = dayKey();
  const { load, free, next, summary } = planDay(app, { date: today });
  const waiting = undated(agenda);

  if (!load.count && !waiting.length) {
    return (
      <Dashed>
        <Words tone="secondary">{t('agenda.plan.empty')}</Words>
      </Dashed>
    );
  }
  return (
    <>
      {load.count > 0 ? (
        <>
          <InColumn>
            <Words as="displayMedium">{t(`agenda.plan.level.${load.level}`)}</Words>
          </InColumn>
          <Panel plain>
            <BarRow
              title={t('agenda.plan.load')}
              value={t('agenda.plan.bookedOf', {
                booked: fmtDuration(load.ownMin),
                cap: fmtDuration(load.capacityMin),
              })}
              share={load.ratio}
              note={load.collisions ? t('agenda.plan.collisions', { count: load.collisions }) : undefined}
            />
          </Panel>
          <Advice summary={summary} />
          {next ? (
            <>
              <Heading>{t('agenda.plan.next')}</Heading>
              <Panel>
                <Thing
                  icon={lookOf(next.category).icon}
                  color={colourOf(next.category)}
                  title={nameOf(next)}
                  note={saidHour(next) || t('agenda.hourOpen')}
                />
              </Panel>
            </>
          ) : null}
          {free.length > 0 ? (
            <>
              <Heading>{t('agenda.plan.freeSlots')}</Heading>
              <Facts
                items={free.slice(0, MOST_SLOTS).map(({ start, end, lengthMin }) => ({
                  label: `${fmtTime(start)}–${fmtTime(end)}`,
                  value: fmtDuration(lengthMin),
                }))}
              />
            </>
          ) : null}
        </>
      ) : null}
      <Undated onPlaced={onClose} />
      {load.level === 'overloaded' ? (
        <PrimaryButton
          fullWidth
          variant={waiting.length ? 'secondary' : 'primary'}
          title={t('agenda.plan.defer')}
          onPress={onPutOff}
        />
      ) : null}
    </>
  );
}

/** The AI's advice for the day. If it doesn't answer, nothing is shown. */
function Advice({ summary }: { summary: Parameters<typeof aiDayPlanAdvice>[0] }) {
  const { ink } = useAccentColours();
  const mayAsk = useMayAskUnasked();
  const { busy, ask } = useNewest();
  const [advice, setAdvice] = useState('');
  const of = JSON.stringify(summary);
  // biome-ignore lint/correctness/useExhaustiveDependencies: `of` is the content of the summary
  useEffect(() => {
    if (!mayAsk) return;
    void ask(() => aiDayPlanAdvice(summary)).then((told) => told && setAdvice(told.answer?.trim() ?? ''));
  }, [of, mayAsk, ask]);
  if (!busy && !advice) return null;
  return (
    <View style={styles.advice} aria-live="polite">
      <Icon name="sparkles" size={22} color={ink} />
      <Words as="bodyLarge" tone={busy ? 'secondary' : undefined} style={styles.words}>
        {busy ? t('agenda.plan.adviceLoading') : advice}
      </Words>
    </View>
  );
}

const styles = StyleSheet.create({
  advice: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, paddingHorizontal: spacing.cardPad },
  words: { flex: 1 },
});
