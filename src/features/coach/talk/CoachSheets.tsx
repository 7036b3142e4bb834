import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { fmtHM } from '#/i18n/time';
import { REACHES_CLOSED_APP } from '#/platform/notifications';
import type { DailyCoachState } from '#/rules/coach/record';
import { dailyCoach, setCoach } from '#/services/coach/dailyCoach';
import { navigate } from '#/services/navigation';
import { allowReminders } from '#/services/reminders/allow';
import { reminders } from '#/services/reminders/registry';
import { useStored } from '#/storage/stored';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { TimeWheelSheet } from '#/ui/fields/TimeWheelSheet';
import { SettingRow, SwitchRow } from '#/ui/settings/SettingRow';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { ExplainedSheet, type Opened } from '#/ui/sheets/ExplainedSheet';

/** More than the height of any window, so that this sheet is as high as its content. */
const TALL = [2000];

const HowSheet = (opened: Opened) => (
  <ExplainedSheet
    {...opened}
    title={t('coach.how.title')}
    body={t('coach.how.body')}
    icon="ellipse-outline"
    points={[t('coach.how.p1'), t('coach.how.p2'), t('coach.how.p3'), t('coach.how.p4')]}
  >
    <PrimaryButton size="lg" fullWidth title={t('coach.how.gotIt')} onPress={opened.onClose} />
  </ExplainedSheet>
);

async function changeCall(patch: Partial<DailyCoachState>): Promise<void> {
  // The daily call is a notification, so it needs the permission.
  if (patch.enabled && !(await allowReminders(t('coach.settings.reason')))) return;
  await setCoach(patch);
  await reminders.arm();
}

/** When the coach calls, and a link to the history. */
export function SettingsSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const { enabled, alarm, hour, minute } = useStored(dailyCoach);
  const [opened, setOpened] = useState<'time' | 'how' | null>(null);
  const close = () => setOpened(null);
  return (
    <>
      <BottomSheet visible={visible} onClose={onClose} snapPoints={TALL} title={t('coach.title')}>
        <View style={styles.rows}>
          <SwitchRow
            icon="notifications-outline"
            title={t('coach.settings.daily')}
            note={t('coach.settings.dailyWhy')}
            value={enabled}
            onChange={(on) => void changeCall({ enabled: on })}
          />
          {enabled && (
            <>
              <SettingRow
                icon="time-outline"
                title={t('coach.settings.time')}
                value={fmtHM(hour, minute)}
                onPress={() => setOpened('time')}
              />
              {/* A browser shows notices, but can't sound like an alarm clock. */}
              {REACHES_CLOSED_APP && (
                <SwitchRow
                  icon="alarm-outline"
                  title={t('coach.settings.alarm')}
                  note={t('coach.settings.alarmWhy')}
                  value={alarm}
                  onChange={(on) => void changeCall({ alarm: on })}
                />
              )}
            </>
          )}
          <SettingRow
            icon="albums-outline"
            title={t('coach.settings.history')}
            onPress={() => {
              onClose();
              navigate('CoachHistory');
            }}
          />
          <SettingRow
            icon="help-circle-outline"
            title={t('coach.how.title')}
            onPress={() => setOpened('how')}
          />
        </View>
      </BottomSheet>
      <TimeWheelSheet
        visible={opened === 'time'}
        value={{ hour, minute }}
        title={t('coach.settings.daily')}
        onClose={close}
        onConfirm={(time) => {
          close();
          void changeCall(time);
        }}
      />
      <HowSheet visible={opened === 'how'} onClose={close} />
    </>
  );
}

const styles = StyleSheet.create({
  /** The rows have a padding of their own, like that of the sheet. */
  rows: { marginHorizontal: -spacing.cardPad },
});
