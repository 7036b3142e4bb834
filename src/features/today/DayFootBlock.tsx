import { useMemo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { minuteOfDay } from '#/core/days';
import { MODULES } from '#/data/modules';
import { figure } from '#/i18n/figure';
import { listed } from '#/i18n/listed';
import { t } from '#/i18n/t';
import { isOnHome } from '#/rules/home/sections';
import { type DayAgendaItem, dayAgenda, eveningRecap, isAhead, isToCome } from '#/rules/today/day';
import { areaName } from '#/rules/today/feed';
import { lifeRecap } from '#/rules/today/recap';
import { open } from '#/services/navigation';
import { useAppLater, useLivedLater } from '#/state/app';
import { SECTION_ACCENTS } from '#/theme/accents';
import { spacing } from '#/theme/tokens';
import { ChoiceChip } from '#/ui/choices/choices';
import { useFrame } from '#/ui/screen/frame';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { DayRibbon } from '#/ui/time/DayRibbon';
import { useNow } from '#/ui/useNow';
import { useToday } from '#/ui/useToday';

/** The length of entries without a duration on the ribbon, in minutes. */
const SHORTEST_MIN = 40;

const titleOf = ({ kind, title }: DayAgendaItem) =>
  title || (kind === 'fasting' ? t('today.foot.fastEnd') : '');
const placeOf = ({ route }: DayAgendaItem) => MODULES[route];

/** The end of the home: a review of the week, and what was done today. */
export function DayFoot() {
  const app = useAppLater();
  const { doneThisWeek: done, activityLog, doneDays, mood } = app;
  const week = useMemo(
    () => lifeRecap({ done, activityLog, doneDays, mood }),
    [done, activityLog, doneDays, mood],
  );
  const today = eveningRecap(done);
  const areas = [...new Set(today.modules.map(({ module }) => areaName(module)))];
  return (
    <>
      {week.ok && (
        <Thing
          icon={MODULES.Recap.icon}
          title={t('recap.week')}
          note={`${figure(week.totalActions, 0)} ${t('recap.done', { count: week.totalActions })}`}
          onPress={() => open('Recap')}
        />
      )}
      <Hours />
      {today.count > 0 && (
        <Thing
          icon={MODULES.Activity.icon}
          title={t('today.foot.soFar')}
          // Vazu's card says how many things that were.
          note={
            isOnHome(app, 'companion')
              ? listed(areas)
              : `${t('today.foot.done', { count: today.count })} ${t('today.foot.areas', { count: areas.length })}`
          }
          onPress={() => open('Activity')}
        />
      )}
    </>
  );
}

/** Today's entries with a time, drawn on a ribbon, and what is still to come. */
function Hours() {
  const app = useLivedLater(useToday());
  const { gutter } = useFrame();
  const now = useNow();
  const items = dayAgenda(app, now);
  const ahead = items.filter((item) => isAhead(item, now));
  const coming = ahead.filter((item) => isToCome(item, now)).length;
  // Last night's doses don't lie on today's ribbon.
  const ofToday = items.filter(({ minutes }) => minutes >= 0);
  if (items.length < 2 && !ahead.length) return null;
  // The home's list names the events and reminders already.
  const named = isOnHome(app, 'agenda')
    ? ahead.filter(({ kind }) => kind === 'meds' || kind === 'fasting')
    : ahead;
  return (
    <View style={styles.hours}>
      <Heading
        right={coming ? t('today.foot.ahead', { count: coming }) : undefined}
        onPress={() => open('Timeline')}
      >
        {t('today.foot.day')}
      </Heading>
      {ofToday.length > 1 && (
        <View style={styles.ribbon}>
          <DayRibbon
            lit
            hours
            now={minuteOfDay(now)}
            label={t('today.foot.hours')}
            onPress={() => open('Timeline')}
            pieces={ofToday.map((item, at) => ({
              key: `${item.kind} ${item.minutes} ${at}`,
              from: item.minutes,
              to: item.minutes + SHORTEST_MIN,
              icon: item.done ? 'checkmark' : placeOf(item).icon,
              color: SECTION_ACCENTS[placeOf(item).section].light,
              look: item.past ? 'soft' : 'full',
            }))}
          />
        </View>
      )}
      {named.length > 0 && (
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          role="group"
          aria-label={t('today.foot.next')}
          style={{ marginHorizontal: -gutter }}
          contentContainerStyle={[styles.ahead, { paddingHorizontal: gutter }]}
        >
          {named.map((item, at) => (
            <ChoiceChip
              key={`${item.kind} ${item.minutes} ${at}`}
              quick
              icon={placeOf(item).icon}
              label={[item.time, titleOf(item)].filter(Boolean).join(' · ')}
              accent={SECTION_ACCENTS[placeOf(item).section].light}
              onPress={() => open(item.route)}
            />
          ))}
        </ScrollView>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  hours: { gap: spacing.md },
  ribbon: { paddingHorizontal: spacing.cardPad },
  ahead: { gap: spacing.sm },
});
