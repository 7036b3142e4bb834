import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { fmtHM } from '#/i18n/time';
import type { DailyCoachState } from '#/rules/coach/record';
import { dailyCoach, setCoach } from '#/services/coach/dailyCoach';
import { navigate } from '#/services/navigation';
import { allowReminders } from '#/services/reminders/allow';
import { reminders } from '#/services/reminders/registry';
import { useStored } from '#/storage/stored';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { TimeWheelSheet } from '#/ui/fields/TimeWheelSheet';
import { SettingRow, SwitchRow } from '#/ui/settings/SettingRow';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';

/** More than the height of any window, so that these sheets are as high as their content. */
const TALL = [2000];

/** A sheet that explains something in a few points, with its buttons below. */
function Explained({
  title,
  body,
  points,
  icon,
  visible,
  onClose,
  children,
}: {
  title: string;
  body: string;
  points: readonly string[];
  icon: string;
  visible: boolean;
  onClose: () => void;
  children: ReactNode;
}) {
  const { ink } = useAccentColours();
  return (
    <BottomSheet visible={visible} onClose={onClose} snapPoints={TALL} accessibilityLabel={title}>
      <View style={styles.sheet}>
        <Words as="h2" role="heading">
          {title}
        </Words>
        <Words tone="secondary">{body}</Words>
        {points.map((point) => (
          <View key={point} style={styles.point}>
            <Icon name={icon} size={20} color={ink} />
            <Words style={styles.words}>{point}</Words>
          </View>
        ))}
        {children}
      </View>
    </BottomSheet>
  );
}

type Opened = { visible: boolean; onClose: () => void };

/** Explains what data the coach gets and that it is no therapist, before anything is sent for the first time. */
export const ConsentSheet = ({ onAccept, ...opened }: Opened & { onAccept: () => void }) => (
  <Explained
    {...opened}
    title={t('coach.consent.title')}
    body={t('coach.consent.body')}
    icon="checkmark-circle-outline"
    points={[t('coach.consent.b1'), t('coach.consent.b2'), t('coach.consent.b3')]}
  >
    <PrimaryButton
      size="lg"
      fullWidth
      leadingIcon="checkmark"
      title={t('coach.consent.accept')}
      onPress={onAccept}
    />
    <PrimaryButton variant="ghost" fullWidth title={t('coach.consent.notNow')} onPress={opened.onClose} />
  </Explained>
);

const HowSheet = (opened: Opened) => (
  <Explained
    {...opened}
    title={t('coach.how.title')}
    body={t('coach.how.body')}
    icon="ellipse-outline"
    points={[t('coach.how.p1'), t('coach.how.p2'), t('coach.how.p3'), t('coach.how.p4')]}
  >
    <PrimaryButton size="lg" fullWidth title={t('coach.how.gotIt')} onPress={opened.onClose} />
  </Explained>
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
              <SwitchRow
                icon="alarm-outline"
                title={t('coach.settings.alarm')}
                note={t('coach.settings.alarmWhy')}
                value={alarm}
                onChange={(on) => void changeCall({ alarm: on })}
              />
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
  sheet: { gap: spacing.md },
  /** The rows have a padding of their own, like that of the sheet. */
  rows: { marginHorizontal: -spacing.cardPad },
  point: { flexDirection: 'row', gap: spacing.md },
  words: { flex: 1 },
});
