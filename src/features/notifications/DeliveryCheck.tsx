import { useCallback, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '#/i18n/t';
import { watchAppPhase } from '#/platform/appState';
import { OPENS_SETTINGS } from '#/platform/notificationSettings';
import { REACHES_CLOSED_APP } from '#/platform/notifications';
import {
  ensurePermissionsAsync,
  getDiagnostics,
  isDeliveryReady,
  type NotificationDiagnostics,
  openAppSettings,
  openBatterySettings,
  openExactAlarmSettings,
} from '#/services/notifications/delivery';
import { sendTestNotification } from '#/services/notifications/schedule';
import { showToast } from '#/services/toast';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Pill } from '#/ui/choices/Pill';
import { useOnce } from '#/ui/secondTap';
import { BottomSheet } from '#/ui/sheets/BottomSheet';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { IconBadge } from '#/ui/text/IconBadge';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';

/** After the user has returned from the phone's settings, the system needs a moment until it reports the changes. */
const AFTER_ASKING = 800;
const AFTER_SETTINGS = 1200;
const TEST_SECONDS = 30;

const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** The phone's settings that influence reminders. They are read again when the user returns from them. */
function useDiagnostics(isShown: boolean) {
  const [known, setKnown] = useState<NotificationDiagnostics | null>(null);
  const read = useCallback(() => getDiagnostics().then(setKnown, () => undefined), []);
  useEffect(() => {
    if (!isShown) return;
    void read();
    return watchAppPhase((phase) => phase === 'active' && void read());
  }, [isShown, read]);
  return { known, read };
}

type Check = 'notif' | 'exact' | 'battery';

const SIGNS = {
  notif: 'notifications-off-outline',
  exact: 'alarm-outline',
  battery: 'battery-charging-outline',
} as const;

function CheckRow({
  check,
  passes,
  disabled,
  onFix,
}: {
  check: Check;
  passes: boolean;
  disabled: boolean;
  onFix: () => void;
}) {
  const { danger, warning, success } = useColors();
  const tint = check === 'notif' ? danger : warning;
  return (
    <Thing
      icon={passes ? 'checkmark-circle' : SIGNS[check]}
      color={passes ? success : tint}
      title={t(`delivery.${check}.title`)}
      note={t(`delivery.${check}.sub`)}
      trailing={
        passes ? (
          <Pill tone="success" label={t('delivery.ok')} style={styles.state} />
        ) : (
          <PrimaryButton
            size="sm"
            variant="outline"
            tint={tint}
            title={t(`delivery.${check}.fix`)}
            accessibilityLabel={`${t(`delivery.${check}.fix`)}: ${t(`delivery.${check}.title`)}`}
            disabled={disabled}
            onPress={onFix}
          />
        )
      }
    />
  );
}

/**
 * What may suppress reminders on this phone, and how to change it. In a browser only the first of the three points
 * applies.
 */
export function DeliverySheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const { success, primary } = useColors();
  const { known, read } = useDiagnostics(visible);
  const { once, busy } = useOnce();
  const isReady = known !== null && isDeliveryReady(known);

  const allow = () =>
    once(async () => {
      if (!(await ensurePermissionsAsync())) {
        if (OPENS_SETTINGS) await openAppSettings();
        else showToast({ tone: 'warn', message: t('notifications.permNeeded.browser') });
      }
      await wait(AFTER_ASKING);
      await read();
    });
  const openThen = (open: () => Promise<unknown>) => async () => {
    await open();
    await wait(AFTER_SETTINGS);
    await read();
  };
  const test = () =>
    once(async () => {
      const id = await sendTestNotification(TEST_SECONDS);
      const title = t('delivery.testSent.title');
      const message = t(REACHES_CLOSED_APP ? 'delivery.testSent.body' : 'delivery.testSentBrowser');
      showToast(
        id ? { tone: 'success', title, message } : { tone: 'warn', message: t('delivery.testFail.body') },
      );
    });

  const intro = !isReady
    ? 'delivery.intro'
    : REACHES_CLOSED_APP
      ? 'delivery.introReady'
      : 'delivery.introBrowser';
  return (
    <BottomSheet visible={visible} onClose={onClose} title={t('delivery.title')} snapPoints={[560]}>
      <View style={styles.head}>
        <IconBadge
          size="lg"
          name={isReady ? 'shield-checkmark' : 'notifications'}
          color={isReady ? success : primary}
        />
        <Words style={styles.intro}>{t(intro)}</Words>
      </View>
      <Panel accent={primary}>
        <CheckRow check="notif" passes={Boolean(known?.notificationsEnabled)} disabled={busy} onFix={allow} />
        {REACHES_CLOSED_APP && (
          <CheckRow
            check="exact"
            passes={Boolean(known?.canScheduleExact)}
            disabled={busy}
            onFix={openThen(openExactAlarmSettings)}
          />
        )}
        {REACHES_CLOSED_APP && (
          <CheckRow
            check="battery"
            passes={Boolean(known?.ignoringBattery)}
            disabled={busy}
            onFix={openThen(openBatterySettings)}
          />
        )}
      </Panel>
      <View style={styles.actions}>
        <PrimaryButton
          fullWidth
          size="lg"
          title={t('delivery.test')}
          leadingIcon="paper-plane-outline"
          disabled={busy}
          onPress={test}
        />
        <PrimaryButton variant="ghost" fullWidth title={t('delivery.done')} onPress={onClose} />
      </View>
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, marginBottom: spacing.md },
  intro: { flex: 1 },
  state: { alignSelf: 'center' },
  actions: { gap: spacing.xs, marginTop: spacing.md },
});
