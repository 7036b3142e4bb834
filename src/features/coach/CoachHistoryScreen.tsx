import { useEffect, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type DayKey, dayKey, parseDay } from '#/core/days';
import type { ScreenProps } from '#/data/routes';
import { dayName } from '#/i18n/dayName';
import { t } from '#/i18n/t';
import { fmtTime, longDate } from '#/i18n/time';
import { type DiaryCell, diaryCells, isSpoken, readableEntries } from '#/rules/coach/diary';
import type { CoachJournalEntry } from '#/rules/coach/record';
import { sentencesOf, withoutMarks } from '#/rules/coach/sentences';
import { dailyCoach } from '#/services/coach/dailyCoach';
import { navigate } from '#/services/navigation';
import { nowPlaying } from '#/services/sound/nowPlaying';
import { stopVoice } from '#/services/sound/voice';
import { useIsRead, useStored } from '#/storage/stored';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PillButton } from '#/ui/buttons/PillButton';
import { UndoButton } from '#/ui/buttons/UndoButton';
import { ListScreen, Screen } from '#/ui/screen/Screen';
import { GlobalAudioControl } from '#/ui/sound/AudioPlayer';
import { SmallVoice } from '#/ui/sound/ReadAloud';
import { useSession } from '#/ui/sound/useTrack';
import { useVoiceGround, VoiceHill } from '#/ui/sound/VoiceHill';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useLeaving } from '#/ui/useLeaving';
import { useToday } from '#/ui/useToday';
import { canTakeBack, takeBack } from './talk/undos';

const ICONS: Record<CoachJournalEntry['kind'], string> = {
  reflection: 'sparkles-outline',
  story: 'book-outline',
  'chat-user': 'person-outline',
  'chat-coach': 'chatbubbles-outline',
  nudge: 'notifications-outline',
  action: 'checkmark-done-outline',
  note: 'document-text-outline',
};

const keyOf = ({ id, audioUri }: CoachJournalEntry) => audioUri ?? id;
const soundOf = (entry: CoachJournalEntry) => ({
  trackKey: keyOf(entry),
  source: entry.audioUri ? { uri: entry.audioUri } : null,
  text: entry.text,
  title: t(`coach.history.kind.${entry.kind}`),
});

/** Texts with more than `LONG` characters are cut off after this many lines until the user expands them. */
const MOST_LINES = 9;
const LONG = 420;

function Text({ text, as }: { text: string; as?: 'bodyLarge' }) {
  const [isOpen, setOpen] = useState(false);
  const isLong = text.length > LONG;
  return (
    <>
      <Words as={as} lines={isLong && !isOpen ? MOST_LINES : undefined} selectable>
        {text}
      </Words>
      {isLong && (
        <View style={styles.more}>
          <PillButton
            title={t(isOpen ? 'coach.history.less' : 'coach.history.more')}
            onPress={() => setOpen(!isOpen)}
          />
        </View>
      )}
    </>
  );
}

function Entry({ entry }: { entry: CoachJournalEntry }) {
  const { ink } = useAccentColours();
  const text = withoutMarks(entry.text);
  return (
    <View style={styles.entry}>
      <Icon name={ICONS[entry.kind]} size={20} color={ink} style={styles.icon} />
      <View style={styles.words}>
        <View style={styles.top}>
          <Words as="caption" tone="secondary">
            {t(`coach.history.kind.${entry.kind}`)}
          </Words>
          <Words as="caption" tone="secondary">
            {fmtTime(new Date(entry.ts))}
          </Words>
        </View>
        <Text text={text} />
        {canTakeBack(entry.id) && <UndoButton onPress={() => takeBack(entry.id)} />}
        {entry.audioUri ? (
          <GlobalAudioControl {...soundOf(entry)} />
        ) : (
          isSpoken(entry) && <SmallVoice text={entry.text} of={dayName(dayKey(entry.ts))} />
        )}
      </View>
    </View>
  );
}

/** "Ayer", with the date beside it. */
function Day({ day, today }: { day: DayKey; today: DayKey }) {
  const name = dayName(day, today);
  const isNear = [t('common.today'), t('common.yesterday')].includes(name);
  return (
    <Heading
      right={
        isNear ? (
          <Words as="caption" tone="secondary">
            {longDate(parseDay(day)!)}
          </Words>
        ) : undefined
      }
    >
      {name}
    </Heading>
  );
}

/** The player for the entry on the hill, and the hill itself. */
function useFirst(entry: CoachJournalEntry) {
  const playing = useSession(soundOf(entry));
  return { playing, ground: useVoiceGround(playing) };
}

type ListProps = { cells: DiaryCell[]; count: number; today: DayKey };

const list = ({ cells, today }: ListProps) => ({
  data: cells,
  keyExtractor: ({ day, entry }: DiaryCell) => entry?.id ?? day,
  renderItem: ({ item: { day, entry } }: { item: DiaryCell }) =>
    entry ? <Entry entry={entry} /> : <Day day={day} today={today} />,
  ListFooterComponent: <Private />,
});

const heading = (count: number) => ({
  title: t('coach.history.title'),
  subtitle: t('coach.history.subtitle', { count }),
});

function WithVoice({ first, ...rest }: ListProps & { first: CoachJournalEntry }) {
  const { playing, ground } = useFirst(first);
  const [sentence, ...others] = sentencesOf(first.text);
  const kind = t(`coach.history.kind.${first.kind}`);
  const time = fmtTime(new Date(first.ts));
  const day = dayKey(first.ts);
  return (
    <ListScreen
      {...heading(rest.count)}
      {...ground}
      {...list(rest)}
      gap={spacing.md}
      above={
        <VoiceHill playing={playing} text={first.text}>
          <Words as="displayMedium">{sentence}</Words>
          {others.length > 0 && <Text as="bodyLarge" text={others.join(' ')} />}
          <Words as="bodySmall" tone="secondary">
            {day === rest.today
              ? t('coach.history.ofToday', { kind, time })
              : t('coach.history.ofDay', { time, day: dayName(day, rest.today) })}
          </Words>
        </VoiceHill>
      }
    />
  );
}

function Private() {
  const { textSecondary } = useColors();
  return (
    <View style={styles.private}>
      <Icon name="lock-closed-outline" size={16} color={textSecondary} />
      <Words as="bodySmall" tone="secondary">
        {t('coach.history.privacyNote')}
      </Words>
    </View>
  );
}

/**
 * The entry shown on the hill. In this order: the one that is playing, today's last reflection or fable, today's last
 * answer, the latest reflection or fable.
 */
function firstOf(entries: readonly CoachJournalEntry[], today: DayKey): CoachJournalEntry | undefined {
  const playing = nowPlaying.peek()?.key;
  const isTold = ({ kind }: CoachJournalEntry) => kind === 'reflection' || kind === 'story';
  return (
    entries.find((entry) => keyOf(entry) === playing) ??
    entries.find((entry) => isTold(entry) && dayKey(entry.ts) === today) ??
    entries.find((entry) => isSpoken(entry) && dayKey(entry.ts) === today) ??
    entries.find(isTold)
  );
}

/** Everything that the user and the coach have said, day by day. It can be read or listened to. */
export function CoachHistoryScreen(_: ScreenProps<'CoachHistory'>) {
  const { journal } = useStored(dailyCoach);
  const isRead = useIsRead(dailyCoach);
  const today = useToday();
  // Texts that are read aloud stop when the user leaves. Recordings continue in the player above the tab bar.
  useLeaving(stopVoice);
  useEffect(() => stopVoice, []);

  const entries = useMemo(() => readableEntries(journal), [journal]);
  const first = useMemo(() => firstOf(entries, today), [entries, today]);
  const cells = useMemo(() => diaryCells(entries.filter((entry) => entry !== first)), [entries, first]);
  const rest = { cells, count: entries.length, today };

  if (!isRead) return <Screen title={t('coach.history.title')} />;
  if (first) return <WithVoice key={first.id} first={first} {...rest} />;
  if (entries.length) return <ListScreen {...heading(entries.length)} {...list(rest)} gap={spacing.md} />;
  return (
    <Screen title={t('coach.history.title')} subtitle={t('coach.history.subtitleEmpty')}>
      <EmptyState
        icon="book-outline"
        title={t('coach.history.emptyTitle')}
        description={t('coach.history.emptyBody')}
        action={{ label: t('coach.history.begin'), onPress: () => navigate('DailyCoach') }}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  entry: {
    flexDirection: 'row',
    gap: spacing.md,
    paddingHorizontal: spacing.cardPad,
    paddingBottom: spacing.sm,
  },
  icon: { width: 24, marginTop: 2, textAlign: 'center' },
  words: { flex: 1, gap: spacing.xs },
  top: { flexDirection: 'row', justifyContent: 'space-between' },
  more: { flexDirection: 'row', marginTop: spacing.xs },
  private: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingHorizontal: spacing.cardPad,
    paddingTop: spacing.lg,
  },
});
