/*
 * Shows at the top of the screen what is coming: today's reminders on the wire, and below them the
 * next one or the reason why nothing can come. Status reads the scheduled reminders from the
 * registry, works out when each is next due and sorts them. The wire gets only those of today,
 * while the hill gets the whole list and can name one of a later day. Its button calls an action
 * from the notices that were passed in.
 */
import { useSyncExternalStore } from 'react';
import { dayKey } from '#/core/days';
import { onDay } from '#/i18n/dayName';
import { t } from '#/i18n/t';
import { fmtTime } from '#/i18n/time';
import { OPENS_SETTINGS } from '#/platform/notificationSettings';
import { nextMs, reminders } from '#/services/reminders/registry';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { Hill } from '#/ui/surfaces/Hill';
import { Actions } from '#/ui/surfaces/Letter';
import { BigNumber } from '#/ui/text/BigNumber';
import { Words } from '#/ui/text/Words';
import { useNow } from '#/ui/useNow';
import type { Notices } from './useNotices';
import { type Coming, Wire } from './Wire';

/** The reminders still to come today, the next one first. Null until all records are loaded. */
function useComing(now: Date): Coming[] | null {
  // React compares the results of reminders.scheduled by identity, so it must return the same
  // object until something has changed. Otherwise the component would render without end.
  const scheduled = useSyncExternalStore(reminders.subscribe, reminders.scheduled, reminders.scheduled);
  const coming = scheduled?.map((wish) => ({ wish, atMs: nextMs(wish, now) }));
  // Later days stay in the list, and Status picks out today's. Sorting is done on the new array
  // from map and filter, so the registry's own list keeps its order.
  return coming?.filter(({ atMs }) => atMs > now.getTime()).sort((a, b) => a.atMs - b.atMs) ?? null;
}

function nextText({ atMs, wish }: Coming): string {
  const when = new Date(atMs);
  // On Monday evening, a reminder for Tuesday at 08:00 has another day key, so the text that names
  // the day is used.
  const [today, day] = [dayKey(), dayKey(when)];
  // With `||`, an empty text is skipped as well as a missing one.
  const what = wish.about || wish.request.body || wish.request.title;
  return t(day === today ? 'notifications.status.next' : 'notifications.status.nextDay', {
    day: onDay(day, today),
    time: fmtTime(when),
    what,
  });
}

function Sentence({ title, why, children }: { title: string; why: string; children: React.ReactNode }) {
  return (
    <Hill>
      <Words as="displayMedium" role="heading" aria-level={2}>
        {title}
      </Words>
      <Words>{why}</Words>
      <Actions>{children}</Actions>
    </Hill>
  );
}

const NONE: readonly Coming[] = [];

/** Today's reminders as birds on a wire, and the hill with the current state. */
export function Status({ notices }: { notices: Notices }) {
  const now = useNow();
  const coming = useComing(now);
  const ofToday = coming?.filter(({ atMs }) => dayKey(atMs) === dayKey(now)) ?? NONE;
  // While the permission isn't known yet, it counts as granted, so the birds don't disappear for a
  // moment when the screen opens.
  const canCome = notices.prefs.masterEnabled && (notices.status ?? 'granted') === 'granted';
  return (
    <>
      <Wire coming={canCome ? ofToday : NONE} now={now} />
      <StatusHill notices={notices} coming={coming} today={ofToday.length} />
    </>
  );
}

/** The next reminder, or the reason why none can appear. */
function StatusHill({
  notices,
  coming,
  today,
}: {
  notices: Notices;
  coming: readonly Coming[] | null;
  today: number;
}) {
  // The first case that fits wins: the master switch is off, the permission is missing, nothing is
  // scheduled, and last the number of today.
  const { prefs, status, isBusy, allow, setMaster, test } = notices;

  if (!prefs.masterEnabled) {
    return (
      <Sentence title={t('notifications.status.off')} why={t('notifications.status.offWhy')}>
        <PrimaryButton
          tone="white"
          title={t('notifications.status.turnOn')}
          leadingIcon="notifications"
          disabled={isBusy}
          onPress={() => void setMaster(true)}
        />
      </Sentence>
    );
  }
  // An unknown status goes on to the cases below, as in Status.
  if (status && status !== 'granted') {
    const why = t(
      OPENS_SETTINGS ? 'notifications.status.blockedWhy' : 'notifications.status.blockedInBrowser',
    );
    return (
      <Sentence title={t('notifications.status.blocked')} why={why}>
        <PrimaryButton
          tone="white"
          title={t('notifications.status.allow')}
          leadingIcon="notifications"
          disabled={isBusy}
          onPress={() => void allow()}
        />
      </Sentence>
    );
  }
  const actions = (
    <PrimaryButton
      tone="white"
      title={t('notifications.status.test')}
      leadingIcon="paper-plane-outline"
      disabled={isBusy}
      onPress={() => void test()}
    />
  );
  // Without a next reminder there are two cases. An empty list means that nothing is planned. Null
  // means that the records are still loading, and the hill shows a dash for now.
  const [next] = coming ?? [];
  if (coming && !next) {
    return (
      <Sentence title={t('notifications.status.none')} why={t('notifications.status.noneWhy')}>
        {actions}
      </Sentence>
    );
  }
  // If the next reminder is due tomorrow, the number is 0 and the line below names tomorrow's
  // reminder.
  return (
    <Hill>
      <BigNumber unit={t('notifications.status.today', { count: today })}>{next ? today : '–'}</BigNumber>
      {next && <Words lines={3}>{nextText(next)}</Words>}
      <Actions>{actions}</Actions>
    </Hill>
  );
}
