import { useState } from 'react';
import { t } from '#/i18n/t';
import { fmtHM } from '#/i18n/time';
import { allowReminders } from '#/services/reminders/allow';
import { moodReminderTime } from '#/services/reminders/mood';
import { reminders } from '#/services/reminders/registry';
import { useStored } from '#/storage/stored';
import { TimeWheelSheet } from '#/ui/fields/TimeWheelSheet';
import { useOnce } from '#/ui/secondTap';
import { SettingRow, SwitchRow } from '#/ui/settings/SettingRow';
import { Panel } from '#/ui/surfaces/Panel';

/** A daily reminder to log the mood, at a time of the user's choice. */
export function MoodReminder() {
  const { isOn, hour, minute } = useStored(moodReminderTime);
  const { once } = useOnce();
  const [isOpen, setOpen] = useState(false);
  const set = async (part: { isOn?: boolean; hour?: number; minute?: number }) => {
    await moodReminderTime.set((time) => ({ ...time, ...part }));
    await reminders.arm();
  };
  const turn = async (on: boolean) => {
    if (!on || (await allowReminders(t('mood.reminder.reason')))) await set({ isOn: on });
  };
  return (
    <>
      <Panel plain>
        <SwitchRow
          icon="notifications-outline"
          title={t('mood.reminder.title')}
          value={isOn}
          onChange={(on) => once(() => turn(on))}
        />
        {isOn && (
          <SettingRow
            icon="time-outline"
            title={t('mood.reminder.time')}
            value={fmtHM(hour, minute)}
            onPress={() => setOpen(true)}
          />
        )}
      </Panel>
      <TimeWheelSheet
        visible={isOpen}
        value={{ hour, minute }}
        title={t('mood.reminder.time')}
        onClose={() => setOpen(false)}
        onConfirm={(time) => {
          setOpen(false);
          void set(time);
        }}
      />
    </>
  );
}
