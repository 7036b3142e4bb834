import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { fmtHM } from '#/i18n/time';
import {
  EMPTY_WORK_HOURS,
  setWorkHoursEnabled,
  setWorkHoursRange,
  type WorkHours,
} from '#/rules/agenda/workHours';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { TimeWheelSheet } from '#/ui/fields/TimeWheelSheet';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { useOpenings } from '#/ui/sheets/useOpenings';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { DayRibbon } from '#/ui/time/DayRibbon';

/** In minutes: the last time of a day (23:59), and the shortest working day. */
const LAST = 1439;
const SHORTEST = 30;

type Props = {
  visible: boolean;
  onClose: () => void;
  /** Called after the answer was saved, including "no fixed hours". */
  onSaved?: (hours: WorkHours) => void;
};

/** The user's work hours, which plans keep free. "No fixed hours" is a valid answer too. */
export function WorkHoursSheet({ visible, onClose, onSaved }: Props) {
  const opened = useOpenings(visible);
  return (
    <BottomSheet visible={visible} onClose={onClose} title={t('workHours.title')}>
      <Hours key={opened} onClose={onClose} onSaved={onSaved} />
    </BottomSheet>
  );
}

function Hours({ onClose, onSaved }: Omit<Props, 'visible'>) {
  const { personalization, setPersonalization } = useApp();
  const stored = personalization.workHours ?? EMPTY_WORK_HOURS;
  const [start, setStart] = useState(stored.startMin);
  const [end, setEnd] = useState(stored.endMin);
  const [open, setOpen] = useState<'start' | 'end' | null>(null);

  const take = (hour: number, minute: number) => {
    const picked = hour * 60 + minute;
    setOpen(null);
    if (open === 'end') return setEnd(Math.min(LAST, Math.max(start + SHORTEST, picked)));
    // Leaves enough time for the shortest working day before 23:59.
    const begin = Math.min(picked, LAST - SHORTEST);
    setStart(begin);
    if (begin >= end) setEnd(Math.min(LAST, begin + 60));
  };
  const save = (hours: WorkHours) => {
    setPersonalization((known) => ({ ...known, workHours: hours }));
    onClose();
    onSaved?.(hours);
  };

  return (
    <View style={styles.sheet}>
      <Words tone="secondary">{t('workHours.subtitle')}</Words>
      <View style={styles.times}>
        <Time label={t('workHours.start')} minutes={start} onPress={() => setOpen('start')} />
        <Icon name="arrow-forward" size={20} />
        <Time label={t('workHours.end')} minutes={end} onPress={() => setOpen('end')} />
      </View>
      <DayRibbon lit begin={6} end={24} pieces={[{ key: 'work', from: start, to: end, icon: 'briefcase' }]} />
      <View style={styles.actions}>
        <PrimaryButton
          size="lg"
          fullWidth
          leadingIcon="checkmark"
          title={t('workHours.save')}
          onPress={() => save(setWorkHoursRange(stored, start, end))}
        />
        <PrimaryButton
          variant="ghost"
          title={t('workHours.noFixed')}
          onPress={() => save(setWorkHoursEnabled(stored, false))}
        />
      </View>
      <TimeWheelSheet
        visible={open !== null}
        title={t(open === 'end' ? 'workHours.end' : 'workHours.start')}
        value={open === 'end' ? timeOf(end) : timeOf(start)}
        onClose={() => setOpen(null)}
        onConfirm={({ hour, minute }) => take(hour, minute)}
      />
    </View>
  );
}

const timeOf = (minutes: number) => ({ hour: Math.floor(minutes / 60), minute: minutes % 60 });

function Time({ label, minutes, onPress }: { label: string; minutes: number; onPress: () => void }) {
  const { ink } = useAccentColours();
  const { hour, minute } = timeOf(minutes);
  const time = fmtHM(hour, minute);
  return (
    <ScalePressable accessibilityLabel={`${label}, ${time}`} haptic={8} onPress={onPress} style={styles.time}>
      <Words as="bodySmall" tone="secondary">
        {label}
      </Words>
      <Words as="numericHuge" color={ink} lines={1}>
        {time}
      </Words>
    </ScalePressable>
  );
}

const styles = StyleSheet.create({
  sheet: { gap: spacing.md },
  times: { flexDirection: 'row', alignItems: 'center', gap: spacing.lg },
  time: { minHeight: 44 },
  actions: { gap: spacing.xs, marginTop: spacing.sm },
});
