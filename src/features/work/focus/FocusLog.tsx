import { memo, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { addDays, type DayKey, parseDay } from '#/core/days';
import { READINESS_TARGETS } from '#/data/work/focus';
import { t } from '#/i18n/t';
import { fmtDuration, writeDate } from '#/i18n/time';
import { homeReadiness } from '#/rules/home/readiness';
import { focusOn } from '#/rules/work/focus';
import type { FocusDay } from '#/rules/work/record';
import { routeVisible } from '#/services/modules';
import { navigate } from '#/services/navigation';
import { useApp } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PillButton } from '#/ui/buttons/PillButton';
import { InColumn } from '#/ui/screen/Screen';
import { Fold } from '#/ui/surfaces/Fold';
import { Dashed, FlatPanel, Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { BigNumber } from '#/ui/text/BigNumber';
import { Heading } from '#/ui/text/Heading';
import { Words } from '#/ui/text/Words';
import { useToday } from '#/ui/useToday';

const LEVELS = { descansado: 'ready', normal: 'ok', cansado: 'tired' } as const;

function fmtDate(day: DayKey, today: DayKey): string {
  if (day === today) return t('focus.date.today');
  if (day === addDays(today, -1)) return t('focus.date.yesterday');
  const date = parseDay(day);
  return date ? writeDate(date, { day: 'numeric', month: 'short' }) : '';
}

const DayRow = memo(function DayRow({ day, today }: { day: FocusDay; today: DayKey }) {
  const { dateISO, sessions, minutes } = day;
  const date = fmtDate(dateISO, today);
  const length = fmtDuration(minutes);
  return (
    <Thing
      icon="timer-outline"
      title={date}
      note={length}
      label={t('focus.row.a11y', { date, count: sessions, minutes: length })}
      trailing={<Words tone="secondary">{t('focus.row.blocks', { count: sessions })}</Words>}
    />
  );
});

/** The recommended number of blocks for today. It is lower if the user is tired. */
function DayTarget() {
  const { healthDaily, healthLive, sleep, mood, cycle, fasting, profile, limits, focus } = useApp();
  const today = useToday();
  const state = { healthDaily, healthLive, sleep, mood, cycle, fasting, profile, limits };
  const readiness = homeReadiness(state, new Date());
  const known = readiness ? LEVELS[readiness.label] : 'none';
  // A night that its sleeper doubts isn't praised.
  const level = readiness?.isDoubted && known === 'ready' ? 'ok' : known;
  const target = READINESS_TARGETS[level];
  const left = target - focusOn(focus, today).sessions;
  return (
    <InColumn>
      <BigNumber size="numericHuge" unit={t('focus.log.target')}>
        {target}
      </BigNumber>
      <Words tone="secondary">
        {`${t(`focus.log.${level}`)} ${left > 0 ? t('focus.log.left', { count: left }) : t('focus.log.reached')}`}
      </Words>
    </InColumn>
  );
}

const AT_ONCE = 14;

/** The recommended number of blocks, a link to a breathing exercise, and the last days. */
export function FocusLog({ onLeave }: { onLeave?: () => void }) {
  const { focus } = useApp();
  const today = useToday();
  const [shown, setShown] = useState(AT_ONCE);
  const days = useMemo(() => [...focus].sort((a, b) => b.dateISO.localeCompare(a.dateISO)), [focus]);
  const breathe = () => {
    onLeave?.();
    navigate('Breathing');
  };
  return (
    <View style={styles.log}>
      <DayTarget />
      {routeVisible('Breathing') && (
        <Panel plain>
          <Thing
            icon="leaf"
            title={t('focus.log.breathing')}
            note={t('focus.log.breathingWhy')}
            onPress={breathe}
          />
        </Panel>
      )}
      <Fold title={t('focus.log.why')}>
        <InColumn>
          <Words tone="secondary">{t('focus.log.whyText')}</Words>
        </InColumn>
      </Fold>
      <Heading>{t('focus.log.days')}</Heading>
      {days.length ? (
        <FlatPanel>
          {days.slice(0, shown).map((day) => (
            <DayRow key={day.dateISO} day={day} today={today} />
          ))}
        </FlatPanel>
      ) : (
        <Dashed>
          <Words tone="secondary">{t('focus.log.empty')}</Words>
        </Dashed>
      )}
      {days.length > shown && (
        <InColumn>
          <View style={styles.more}>
            <PillButton title={t('focus.log.more')} onPress={() => setShown(shown + AT_ONCE)} />
          </View>
        </InColumn>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ log: { gap: spacing.md }, more: { flexDirection: 'row' } });
