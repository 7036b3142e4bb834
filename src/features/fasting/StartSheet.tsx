import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { addDays, at as atTime, clockText, dayKey, daysBetween, HOUR } from '#/core/days';
import { clamp } from '#/core/read';
import { t } from '#/i18n/t';
import { fastStartWithin } from '#/rules/fasting/log';
import { fastLength } from '#/state/actions/fasting';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { PillChoice } from '#/ui/choices/PillChoice';
import { WheelTimePicker } from '#/ui/fields/WheelTimePicker';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Words } from '#/ui/text/Words';
import { momentInWords } from './useFast';

/** Corrects the start of the running fast, because people often start the timer some time after eating. */
export function StartSheet({
  start,
  onClose,
  onSave,
}: {
  start: Date | null;
  onClose: () => void;
  onSave: (start: Date) => void;
}) {
  return (
    <BottomSheet
      visible={start !== null}
      onClose={onClose}
      title={t('fasting.start.title')}
      snapPoints={[560]}
    >
      {start && <Moment start={start} onSave={onSave} />}
    </BottomSheet>
  );
}

function Moment({ start, onSave }: { start: Date; onSave: (start: Date) => void }) {
  const today = dayKey();
  const [daysAgo, setDaysAgo] = useState(() => clamp(daysBetween(dayKey(start), today), 0, 2));
  const [time, setTime] = useState({ hour: start.getHours(), minute: start.getMinutes() });
  const wanted = atTime(addDays(today, -daysAgo), clockText(time.hour * 60 + time.minute)) ?? start;
  const { log } = useApp().fasting;
  const before = log.at(-1)?.type === 'fast' ? log.slice(0, -1) : log;
  const isAhead = wanted.getTime() > Date.now();
  const begins = fastStartWithin(before, wanted);
  const hours = (Date.now() - begins.getTime()) / HOUR;
  const soFar = t('fasting.start.soFar', { time: fastLength(hours) });
  return (
    <>
      <Words tone="secondary" style={styles.hint}>
        {isAhead
          ? t('fasting.start.hint')
          : begins > wanted
            ? `${t('fasting.start.meal', { when: momentInWords(begins) })} ${soFar}`
            : soFar}
      </Words>
      <PillChoice
        spread
        label={t('fasting.start.title')}
        value={daysAgo}
        onChange={setDaysAgo}
        options={[
          { key: 0, label: t('fasting.start.today') },
          { key: 1, label: t('fasting.start.yesterday') },
          { key: 2, label: t('fasting.start.before') },
        ]}
      />
      <WheelTimePicker value={time} onChange={setTime} />
      <PrimaryButton
        size="lg"
        fullWidth
        disabled={isAhead}
        title={t('fasting.start.save')}
        onPress={() => onSave(wanted)}
        style={styles.save}
      />
    </>
  );
}

const styles = StyleSheet.create({ hint: { marginBottom: spacing.md }, save: { marginTop: spacing.md } });
