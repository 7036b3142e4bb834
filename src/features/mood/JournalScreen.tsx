import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type DayKey, lastDays, parseDay } from '#/core/days';
import { capitalise } from '#/core/text';
import type { ScreenProps } from '#/data/routes';
import { t } from '#/i18n/t';
import { longDate } from '#/i18n/time';
import { findPages, writtenDays } from '#/rules/mood/journal';
import type { JournalEntry } from '#/rules/mood/record';
import { navigate } from '#/services/navigation';
import { showToast } from '#/services/toast';
import { useApp, useLoaded } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { DayListScreen } from '#/ui/lists/DayListScreen';
import { FilterLine } from '#/ui/lists/FilterLine';
import { Foot, Screen } from '#/ui/screen/Screen';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { FlatPanel } from '#/ui/surfaces/Panel';
import { Heading } from '#/ui/text/Heading';
import { Remark } from '#/ui/text/Remark';
import { useKeyboardShown } from '#/ui/useKeyboardShown';
import { useToday } from '#/ui/useToday';
import { ModuleHistory } from '#/ui/widgets/ModuleHistory';
import { PageRow } from './journal/PageRow';
import { Paper } from './journal/Paper';
import { useTodaysPage } from './journal/useTodaysPage';
import { useNewDay } from './useSaveOnLeave';

const WINDOWS = { all: null, week: 7, month: 30 } as const;
type Window = keyof typeof WINDOWS;

const RING_DAYS = 14;
/** How many earlier pages are listed; a button shows the others. */
const SHOWN = 5;

const dayOf = ({ dateISO }: JournalEntry) => dateISO;

/** Today's page and the earlier ones. The key starts a new page after midnight. */
export function JournalScreen({ embedded = false }: ScreenProps<'Journal'>) {
  const today = useToday();
  const [day, setDay] = useState(today);
  return <Journal key={day} day={day} embedded={embedded} onNewDay={() => setDay(today)} />;
}

function Journal({ day, embedded, onNewDay }: { day: DayKey; embedded: boolean; onNewDay: () => void }) {
  const { journal } = useApp();
  const isRead = useLoaded('journal', 'mood');
  const page = useTodaysPage(day);
  useNewDay({ day, today: useToday(), isTouched: page.isTouched }, onNewDay);
  const isTyping = useKeyboardShown();
  const [search, setSearch] = useState<string | null>(null);
  const [window, setWindow] = useState<Window>('all');

  const save = () => {
    page.save();
    showToast({ tone: 'success', message: t('journal.saved') });
  };
  const days = writtenDays(journal);
  const inRings = lastDays(day, RING_DAYS).filter((one) => days.includes(one)).length;
  const earlier = findPages(journal, { today: day }).filter(({ dateISO }) => dateISO !== day);
  const shown = earlier.slice(0, SHOWN);

  const sheet = isRead && <Paper day={day} page={page} hasButton={!isTyping || embedded} onSave={save} />;
  const heading = shown.length > 0 && (
    <Heading right={t('journal.inDays', { count: inRings })}>{t('journal.before')}</Heading>
  );

  if (embedded) {
    return (
      <Screen embedded>
        {sheet}
        {heading}
        {shown.length > 0 && (
          <FlatPanel>
            {shown.map((one) => (
              <PageRow key={one.dateISO} page={one} today={day} />
            ))}
          </FlatPanel>
        )}
        <PrimaryButton variant="ghost" title={t('journal.open')} onPress={() => navigate('Journal')} />
      </Screen>
    );
  }

  const isSearching = search !== null;
  const found = isSearching ? findPages(journal, { search, days: WINDOWS[window], today: day }) : shown;
  const rest = (
    <View style={styles.rest}>
      {earlier.length > SHOWN && (
        <PrimaryButton
          variant="ghost"
          size="sm"
          title={t('journal.all', { count: earlier.length })}
          onPress={() => setSearch('')}
        />
      )}
      <Remark icon="bulb-outline">{t('journal.tip')}</Remark>
      <ModuleHistory module="journal" />
    </View>
  );
  return (
    <DayListScreen
      title={t('journal.title')}
      subtitle={capitalise(longDate(parseDay(day)!))}
      right={
        earlier.length > 0 && (
          <RoundButton
            icon={isSearching ? 'close' : 'search'}
            label={t(isSearching ? 'journal.closeSearch' : 'journal.search')}
            onPress={() => setSearch(isSearching ? null : '')}
          />
        )
      }
      above={
        isSearching ? undefined : (
          <>
            {sheet}
            {heading}
          </>
        )
      }
      bar={
        isSearching && (
          <FilterLine
            search={search}
            onSearch={setSearch}
            placeholder={t('journal.search')}
            filters={(Object.keys(WINDOWS) as Window[]).map((key) => ({
              key,
              label: t(`journal.window.${key}`),
              chosen: key === window && key !== 'all',
              onPress: () => setWindow(key === window ? 'all' : key),
            }))}
          />
        )
      }
      items={found}
      dayOf={dayOf}
      keyOf={dayOf}
      renderRow={(one) => <PageRow page={one} today={day} />}
      ListFooterComponent={
        isSearching ? (
          found.length ? null : (
            <EmptyState icon="search" title={t('journal.none')} description={t('journal.noneText')} />
          )
        ) : (
          rest
        )
      }
      footer={
        isTyping &&
        !isSearching && (
          <Foot>
            <PrimaryButton size="lg" fullWidth title={t('journal.save')} onPress={save} />
          </Foot>
        )
      }
    />
  );
}

const styles = StyleSheet.create({ rest: { gap: spacing.md, paddingTop: spacing.md } });
