/*
 * Lets the user switch each kind of notification on or off, pick the times of the daily ones, and
 * set the quiet night and the daily limit. The screen calls useNotices once and hands its result
 * to the parts below, so they work on the same prefs and the same busy flag. A tap on a time sets
 * `turning`, which opens the single time sheet at the end of the screen. Confirming there writes
 * through setTime or setPrefs and closes the sheet, except after the start of the night, when it
 * goes on to the end.
 */
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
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
import { spacing } from '#/theme/tokens';
import { Stepper } from '#/ui/fields/Stepper';
import { TimeWheelSheet } from '#/ui/fields/TimeWheelSheet';
import { InColumn, Screen } from '#/ui/screen/Screen';
import { SwitchRow } from '#/ui/settings/SettingRow';
import { Inset, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useTheme } from '#/ui/theme';
import { Status } from './StatusHill';
import { type Notices, useNotices } from './useNotices';
import { WIRE_LOWER } from './Wire';

/** The time that is being changed. */
type Turning = DailyCategory | 'quietStart' | 'quietEnd';

/**
 * The order here is the order on the screen. The section picks the accent colour of the row, and
 * Wheels looks it up again to give the time sheet the same colour.
 */
const ROWS: { category: NotifCategory; icon: string; section: keyof typeof SECTION_ACCENTS }[] = [
  { category: 'agendaEvents', icon: 'calendar-outline', section: 'inicio' },
  { category: 'cleaningDaily', icon: 'home-outline', section: 'hogar' },
  { category: 'budgetLogDaily', icon: 'wallet-outline', section: 'economia' },
  { category: 'schoolPayments', icon: 'school-outline', section: 'hogar' },
  { category: 'exerciseDaily', icon: 'barbell-outline', section: 'miplan' },
  { category: 'selfcareDaily', icon: 'flower-outline', section: 'bienestar' },
];

/** The settings for notifications: which ones, when, and how many. */
export function NotificationSettingsScreen(_: ScreenProps<'NotificationSettings'>) {
  const notices = useNotices();
  const { prefs, status, isBusy, setMaster } = notices;
  // Null means that no time is being changed and the sheet is closed.
  const [turning, setTurning] = useState<Turning | null>(null);

  // The note below the categories needs both the master switch and a granted permission. With
  // either one missing it is left out, because then the hill at the top explains why nothing
  // comes.
  return (
    <Screen title={t('notifications.title')} subtitle={t('notifications.subtitle')} lower={WIRE_LOWER}>
      <Status notices={notices} />
      <Panel plain>
        <SwitchRow
          icon="notifications-outline"
          title={t('notifications.master.title')}
          note={t('notifications.master.caption')}
          value={prefs.masterEnabled}
          disabled={isBusy}
          onChange={(on) => void setMaster(on)}
        />
      </Panel>

      <Heading>{t('notifications.what')}</Heading>
      <Panel plain>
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
      <Wheels notices={notices} turning={turning} onTurn={setTurning} onClose={() => setTurning(null)} />
    </Screen>
  );
}

type Turn = { onTurn: (what: Turning) => void };

/**
 * One switch with up to two extras. A daily category that is on gets a button with its time, and
 * that button replaces the caption. One that is off, or isn't daily, shows its caption and no
 * button.
 */
function CategoryRow({
  category,
  icon,
  section,
  notices,
  onTurn,
}: (typeof ROWS)[number] & Turn & { notices: Notices }) {
  const { isDark } = useTheme();
  const { budget, activityLog } = useApp();
  const { prefs, isBusy, isOn, setCategory } = notices;
  // Besides telling the two kinds apart, this narrows the type: dailyTime and onTurn accept only a
  // daily category.
  const daily = isDailyCategory(category) ? category : null;
  const value = isOn(category);
  const title = t(`notifications.category.${category}.title`);
  // The category is compared first, so the budget and the activity log are examined for this one
  // row only, and only while it is switched on. When it is true, its note shows next to the time.
  const isLogged = category === 'budgetLogDaily' && value && alreadyLoggedToday({ budget, activityLog });
  // The zeros only fill the gap for a category without a time. The text made from them is never
  // shown, because the choice below requires `daily`.
  const { hour, minute } = daily ? dailyTime(prefs, daily) : { hour: 0, minute: 0 };
  const time = fmtHM(hour, minute);
  // For a daily notification, its time is shown instead of an explanation.
  const caption = daily && value ? undefined : t(`notifications.category.${category}.caption`);
  return (
    <SwitchRow
      icon={icon}
      color={SECTION_ACCENTS[section][isDark ? 'dark' : 'light']}
      title={title}
      note={isLogged ? t('notifications.budgetLog.logged') : caption}
      value={value}
      disabled={isBusy}
      onChange={(on) => void setCategory(category, on)}
      choice={
        daily && value
          ? {
              text: time,
              label: t('notifications.changeTimeOf', { name: title, time }),
              onPress: () => onTurn(daily),
            }
          : null
      }
    />
  );
}

/**
 * The upper end of the stepper for encouraging notifications.
 */
const MOST_A_DAY = 10;

/** Settings for encouraging notifications: none at night, and a limit per day. */
function Encouragement({ notices, onTurn }: Turn & { notices: Notices }) {
  const { prefs, isBusy, setPrefs } = notices;
  // Wheels reads the night through the same function, so the caption here and the time in the
  // sheet agree.
  const { enabled, startHour, startMinute, endHour, endMinute } = quietPrefs(prefs);
  const [from, to] = [fmtHM(startHour, startMinute), fmtHM(endHour, endMinute)];
  // A cap of 3 is shown as "3", but 0 is shown as the translated words for none.
  const cap = prefs.bienestarDailyCap;
  return (
    <>
      <Heading>{t('notifications.gentle')}</Heading>
      <Panel plain>
        <SwitchRow
          icon="moon-outline"
          title={t('notifications.quiet.title')}
          note={t('notifications.quiet.caption', { from, to })}
          value={enabled}
          disabled={isBusy}
          onChange={(quietEnabled) => void setPrefs({ quietEnabled })}
          onPress={enabled ? () => onTurn('quietStart') : undefined}
        />
        <Thing
          icon="heart-outline"
          title={<Words>{t('notifications.cap.title')}</Words>}
          style={styles.close}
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

/** Opens the check for phones that suppress reminders. */
function Reliability() {
  // Until the first check has answered, a phone shows the 'ready' state.
  const [needsHelp, setNeedsHelp] = useState(false);
  useEffect(() => {
    // Runs when the screen opens and again whenever the app becomes active, because the user may
    // have changed the settings of the phone in between.
    const look = () => void deliveryNeedsHelp().then(setNeedsHelp);
    look();
    // The returned function ends the watch when the screen is closed.
    return watchAppPhase((phase) => phase === 'active' && look());
  }, []);
  // The browser case comes first, so there the result of the check doesn't matter. The names are
  // also parts of translation keys: 'needsHelp' leads to notifications.reliable.needsHelp and
  // notifications.reliable.needsHelpWhy. Rename both together.
  const state = !REACHES_CLOSED_APP ? 'browser' : needsHelp ? 'needsHelp' : 'ready';
  return (
    <>
      <Heading>{t('notifications.reliable.title')}</Heading>
      <Panel plain>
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

/**
 * Every value of Turning needs a title here, because the sheet looks its title up by that value.
 */
const TITLES = {
  quietStart: 'notifications.quiet.fromTitle',
  quietEnd: 'notifications.quiet.toTitle',
  budgetLogDaily: 'notifications.budgetLog.sheetTitle',
  selfcareDaily: 'notifications.timeOf.selfcareDaily',
  exerciseDaily: 'notifications.timeOf.exerciseDaily',
  cleaningDaily: 'notifications.timeOf.cleaningDaily',
} as const;

/**
 * One sheet serves all the times. `turning` decides whether it is visible, and `shown` decides
 * what it contains.
 */
function Wheels({
  notices,
  turning,
  onTurn,
  onClose,
}: Turn & {
  notices: Notices;
  turning: Turning | null;
  onClose: () => void;
}) {
  const { isDark } = useTheme();
  const { prefs, setPrefs, setTime } = notices;
  // While the sheet closes, it still shows the last time.
  const [shown, setShown] = useState<Turning>('budgetLogDaily');
  // Setting state while rendering makes React render again at once, so the sheet never opens with
  // the previous time. The comparison with `shown` stops this after one round. On closing,
  // `turning` is null and `shown` stays.
  if (turning && turning !== shown) setShown(turning);

  const quiet = quietPrefs(prefs);
  // If it is neither a daily category nor 'quietStart', only 'quietEnd' remains.
  const value = isDailyCategory(shown)
    ? dailyTime(prefs, shown)
    : shown === 'quietStart'
      ? { hour: quiet.startHour, minute: quiet.startMinute }
      : { hour: quiet.endHour, minute: quiet.endMinute };
  // The two ends of the night have no row, so they fall back to 'inicio'. The time of
  // selfcareDaily finds 'bienestar'.
  const section = ROWS.find(({ category }) => category === shown)?.section ?? 'inicio';

  // The time of a category is saved with setTime, the two ends of the night with setPrefs.
  function confirm(time: ClockTime) {
    if (isDailyCategory(shown)) void setTime(shown, time);
    else {
      // "From 22:00 to 22:00" is no night at all.
      const isNone =
        shown === 'quietEnd' && time.hour === quiet.startHour && time.minute === quiet.startMinute;
      // Spreading `false` adds nothing, so quietEnabled is touched only if the night has no
      // length.
      const none = isNone && { quietEnabled: false };
      // The names of the prefs are built from `shown`: an end at 07:30 saves quietEnd: 7 and
      // quietEndMinute: 30.
      void setPrefs({ [shown]: time.hour, [`${shown}Minute`]: time.minute, ...none });
    }
    // After the start of the night, the sheet asks for its end.
    if (shown === 'quietStart') onTurn('quietEnd');
    else onClose();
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
  close: { paddingVertical: spacing.sm },
});
