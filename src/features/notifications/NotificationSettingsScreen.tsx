import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ScreenProps } from '#/data/routes';
import { t } from '#/i18n/t';
import { fmtHM } from '#/i18n/time';
import { watchAppPhase } from '#/platform/appState';
import { PHONE_MAKER } from '#/platform/notificationSettings';
import { REACHES_CLOSED_APP } from '#/platform/notifications';
import { deliveryNeedsHelp } from '#/services/notifications/delivery';
import { showDeliveryCheck } from '#/services/notifications/deliverySlot';
import {
  type DailyCategory,
  dailyTime,
  isDailyCategory,
  type NotifCategory,
} from '#/services/notifications/prefs';
import { quietPrefs } from '#/services/notifications/wellnessGate';
import { alreadyLoggedToday } from '#/services/reminders/budgetLog';
import type { ClockTime } from '#/services/reminders/registry';
import { useApp } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { withAlpha } from '#/theme/colour';
import { spacing } from '#/theme/tokens';
import { Pill } from '#/ui/choices/Pill';
import { Stepper } from '#/ui/fields/Stepper';
import { TimeWheelSheet } from '#/ui/fields/TimeWheelSheet';
import { Toggle } from '#/ui/fields/Toggle';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { IconBadge } from '#/ui/text/IconBadge';
import { Words } from '#/ui/text/Words';
import { useTheme } from '#/ui/theme';
import { StatusHill } from './StatusHill';
import { type Notices, useNotices } from './useNotices';

/** Which time is being set. */
type Turning = DailyCategory | 'quietStart' | 'quietEnd';

const ROWS: { category: NotifCategory; icon: string; section: keyof typeof SECTION_ACCENTS }[] = [
  { category: 'agendaEvents', icon: 'calendar', section: 'inicio' },
  { category: 'schoolPayments', icon: 'school', section: 'hogar' },
  { category: 'selfcareDaily', icon: 'flower', section: 'bienestar' },
  { category: 'exerciseDaily', icon: 'barbell', section: 'miplan' },
  { category: 'cleaningDaily', icon: 'home', section: 'hogar' },
  { category: 'budgetLogDaily', icon: 'wallet', section: 'economia' },
];

/** What the user is told, when, and how much of it. */
export function NotificationSettingsScreen(_: ScreenProps<'NotificationSettings'>) {
  const notices = useNotices();
  const { prefs, status, isBusy, setMaster } = notices;
  const [turning, setTurning] = useState<Turning | null>(null);

  return (
    <Screen title={t('notifications.title')} subtitle={t('notifications.subtitle')}>
      <StatusHill notices={notices} />
      <Panel>
        <SwitchRow
          icon="notifications"
          title={t('notifications.master.title')}
          caption={t('notifications.master.caption')}
          value={prefs.masterEnabled}
          disabled={isBusy}
          onChange={(on) => void setMaster(on)}
        />
      </Panel>

      <Heading>{t('notifications.what')}</Heading>
      <Panel>
        {ROWS.map((row) => (
          <CategoryRow key={row.category} {...row} notices={notices} onTurn={setTurning} />
        ))}
      </Panel>
      {prefs.masterEnabled && status === 'granted' && (
        <InColumn>
          <Words as="bodySmall" tone="secondary">
            {t('notifications.always')}
          </Words>
        </InColumn>
      )}

      <Encouragement notices={notices} onTurn={setTurning} />
      <Reliability />
      <Wheels notices={notices} turning={turning} onClose={() => setTurning(null)} />
    </Screen>
  );
}

function SwitchRow({
  icon,
  color,
  title,
  caption,
  value,
  disabled,
  onChange,
  children,
}: {
  icon: string;
  color?: string;
  title: string;
  caption: string;
  value: boolean;
  disabled: boolean;
  onChange: (on: boolean) => void;
  children?: React.ReactNode;
}) {
  return (
    <Thing
      leading={<IconBadge name={icon} color={color} bg={color && withAlpha(color, 0.16)} />}
      title={title}
      note={caption}
      trailing={
        <Toggle
          value={value}
          disabled={disabled}
          onChange={onChange}
          label={`${title}, ${t(value ? 'notifications.a11y.on' : 'notifications.a11y.off')}`}
          hint={t('notifications.a11y.toggleHint', { name: title.toLowerCase() })}
        />
      }
    >
      {children}
    </Thing>
  );
}

type Turn = { onTurn: (what: Turning) => void };

function CategoryRow({
  category,
  icon,
  section,
  notices,
  onTurn,
}: (typeof ROWS)[number] & Turn & { notices: Notices }) {
  const { isDark } = useTheme();
  const { isBusy, isOn, setCategory } = notices;
  const color = SECTION_ACCENTS[section][isDark ? 'dark' : 'light'];
  const daily = isDailyCategory(category) ? category : null;
  const value = isOn(category);
  return (
    <SwitchRow
      icon={icon}
      color={color}
      title={t(`notifications.category.${category}.title`)}
      caption={t(`notifications.category.${category}.caption`)}
      value={value}
      disabled={isBusy}
      onChange={(on) => void setCategory(category, on)}
    >
      {value && category === 'budgetLogDaily' && <LoggedToday />}
      {value && daily && (
        <Times category={daily} color={color} notices={notices} onTurn={() => onTurn(daily)} />
      )}
    </SwitchRow>
  );
}

function LoggedToday() {
  const { budget, activityLog } = useApp();
  const isLogged = alreadyLoggedToday({ budget, activityLog });
  return (
    <Words as="bodySmall" tone={isLogged ? 'success' : 'secondary'}>
      {t(isLogged ? 'notifications.budgetLog.logged' : 'notifications.budgetLog.notLogged')}
    </Words>
  );
}

/** The hours at which most people have a moment for themselves. */
const MORNING_HOURS = [7, 8, 9];

function Times({
  category,
  color,
  notices,
  onTurn,
}: {
  category: DailyCategory;
  color: string;
  notices: Notices;
  onTurn: () => void;
}) {
  const now = dailyTime(notices.prefs, category);
  const name = t(`notifications.category.${category}.title`);
  const time = fmtHM(now.hour, now.minute);
  const hours = category === 'selfcareDaily' ? MORNING_HOURS : [];
  const isUsual = now.minute === 0 && hours.includes(now.hour);
  return (
    <View style={styles.times}>
      {hours.map((hour) => (
        <Pill
          key={hour}
          tone="tinted"
          tint={color}
          selected={isUsual && now.hour === hour}
          label={fmtHM(hour, 0)}
          onPress={() => void notices.setTime(category, { hour, minute: 0 })}
        />
      ))}
      <Pill
        tone="tinted"
        tint={color}
        icon={hours.length ? undefined : 'time-outline'}
        selected={hours.length > 0 && !isUsual}
        label={isUsual ? t('notifications.otherTime') : time}
        accessibilityLabel={t('notifications.changeTimeOf', { name, time })}
        onPress={onTurn}
      />
    </View>
  );
}

const MOST_A_DAY = 10;

/** Encouraging notices: none at night, and only a few a day. */
function Encouragement({ notices, onTurn }: Turn & { notices: Notices }) {
  const { prefs, isBusy, setPrefs } = notices;
  const { enabled, startHour, startMinute, endHour, endMinute } = quietPrefs(prefs);
  const [from, to] = [fmtHM(startHour, startMinute), fmtHM(endHour, endMinute)];
  const cap = prefs.bienestarDailyCap;
  return (
    <>
      <Heading>{t('notifications.gentle')}</Heading>
      <Panel>
        <SwitchRow
          icon="moon"
          title={t('notifications.quiet.title')}
          caption={t('notifications.quiet.caption', { from, to })}
          value={enabled}
          disabled={isBusy}
          onChange={(quietEnabled) => void setPrefs({ quietEnabled })}
        >
          {enabled && (
            <View style={styles.times}>
              <Pill
                icon="time-outline"
                label={`${t('notifications.quiet.from')} ${from}`}
                onPress={() => onTurn('quietStart')}
              />
              <Pill
                icon="time-outline"
                label={`${t('notifications.quiet.to')} ${to}`}
                onPress={() => onTurn('quietEnd')}
              />
            </View>
          )}
        </SwitchRow>
        <Thing
          leading={<IconBadge name="heart" />}
          title={t('notifications.cap.title')}
          note={t('notifications.cap.caption')}
          trailing={
            <Stepper
              value={cap}
              most={MOST_A_DAY}
              label={t('notifications.cap.title')}
              text={cap ? String(cap) : t('notifications.cap.none')}
              onChange={(bienestarDailyCap) => void setPrefs({ bienestarDailyCap })}
            />
          }
        />
      </Panel>
    </>
  );
}

/** What a phone may do to reminders, and the way to stop it. */
function Reliability() {
  const [needsHelp, setNeedsHelp] = useState(false);
  useEffect(() => {
    const look = () => void deliveryNeedsHelp().then(setNeedsHelp);
    look();
    return watchAppPhase((phase) => phase === 'active' && look());
  }, []);
  const state = !REACHES_CLOSED_APP ? 'browser' : needsHelp ? 'needsHelp' : 'ready';
  return (
    <>
      <Heading>{t('notifications.reliable.title')}</Heading>
      <Panel>
        <Thing
          icon={state === 'needsHelp' ? 'alert-circle-outline' : 'shield-checkmark-outline'}
          title={t(`notifications.reliable.${state}`)}
          note={t(`notifications.reliable.${state}Why`)}
          onPress={showDeliveryCheck}
        />
        {PHONE_MAKER === 'samsung' && (
          <Inset tinted>
            <Words as="h4">{t('notifications.reliable.samsung')}</Words>
            <Words as="bodySmall">{t('notifications.reliable.samsungWhy')}</Words>
          </Inset>
        )}
      </Panel>
    </>
  );
}

const TITLES = {
  quietStart: 'notifications.quiet.fromTitle',
  quietEnd: 'notifications.quiet.toTitle',
  budgetLogDaily: 'notifications.budgetLog.sheetTitle',
  selfcareDaily: 'notifications.timeOf.selfcareDaily',
  exerciseDaily: 'notifications.timeOf.exerciseDaily',
  cleaningDaily: 'notifications.timeOf.cleaningDaily',
} as const;

function Wheels({
  notices,
  turning,
  onClose,
}: {
  notices: Notices;
  turning: Turning | null;
  onClose: () => void;
}) {
  const { isDark } = useTheme();
  const { prefs, setPrefs, setTime } = notices;
  // The sheet keeps what it shows while it slides away.
  const [shown, setShown] = useState<Turning>('budgetLogDaily');
  if (turning && turning !== shown) setShown(turning);

  const quiet = quietPrefs(prefs);
  const value = isDailyCategory(shown)
    ? dailyTime(prefs, shown)
    : shown === 'quietStart'
      ? { hour: quiet.startHour, minute: quiet.startMinute }
      : { hour: quiet.endHour, minute: quiet.endMinute };
  const section = ROWS.find(({ category }) => category === shown)?.section ?? 'inicio';

  function confirm(time: ClockTime) {
    onClose();
    if (isDailyCategory(shown)) void setTime(shown, time);
    else void setPrefs({ [shown]: time.hour, [`${shown}Minute`]: time.minute });
  }
  return (
    <TimeWheelSheet
      visible={turning !== null}
      value={value}
      title={t(TITLES[shown])}
      accent={SECTION_ACCENTS[section][isDark ? 'dark' : 'light']}
      onConfirm={confirm}
      onClose={onClose}
    />
  );
}

const styles = StyleSheet.create({
  times: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm, marginTop: spacing.sm },
});
