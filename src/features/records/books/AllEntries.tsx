import { useDeferredValue, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { sum } from '#/core/stats';
import { facts, fold } from '#/core/text';
import { fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import { categoryOf } from '#/rules/records/books';
import type { RegistroBook, RegistroEntry } from '#/rules/records/record';
import { spacing } from '#/theme/tokens';
import { TextField } from '#/ui/fields/TextField';
import { DayListScreen } from '#/ui/lists/DayListScreen';
import { PageSheet } from '#/ui/sheets/PageSheet';
import { Thing } from '#/ui/surfaces/Thing';
import { Words } from '#/ui/text/Words';

const dayOf = ({ date }: RegistroEntry) => date.slice(0, 10);

/** All entries of a book, grouped by day. */
export function AllEntries({
  book,
  visible,
  title,
  currency,
  accent,
  onClose,
  onEntry,
}: {
  book: RegistroBook;
  visible: boolean;
  title: string;
  currency: string;
  accent?: string;
  onClose: () => void;
  onEntry: (entry: RegistroEntry) => void;
}) {
  return (
    <PageSheet visible={visible} onClose={onClose} bare>
      {visible ? (
        <List
          book={book}
          title={title}
          currency={currency}
          accent={accent}
          onClose={onClose}
          onEntry={onEntry}
        />
      ) : null}
    </PageSheet>
  );
}

function List({
  book,
  title,
  currency,
  accent,
  onClose,
  onEntry,
}: Omit<Parameters<typeof AllEntries>[0], 'visible'>) {
  const [sought, setSought] = useState('');
  const word = fold(useDeferredValue(sought));
  const items = useMemo(
    () =>
      word
        ? book.entries.filter((entry) => fold(`${entry.category} ${entry.kind} ${entry.note}`).includes(word))
        : book.entries,
    [book.entries, word],
  );
  const write = (amount: number) => `${amount < 0 ? '−' : '+'}${fmtMoney(Math.abs(amount), currency)}`;
  const isLog = book.type === 'log';
  return (
    <DayListScreen<RegistroEntry>
      section="economia"
      accent={accent}
      title={title}
      onBack={onClose}
      items={items}
      dayOf={dayOf}
      keyOf={({ id }) => id}
      sumOf={isLog ? undefined : (all) => write(sum(all.map(({ amount = 0 }) => amount)))}
      bar={
        <View style={styles.bar}>
          <TextField
            icon="search"
            accessibilityLabel={t('registros.book.search')}
            placeholder={t('registros.book.search')}
            value={sought}
            onChangeText={setSought}
          />
        </View>
      }
      renderRow={(entry, day) => (
        <Thing
          title={isLog ? entry.kind || t('registros.action.addMeeting') : categoryOf(entry)}
          note={facts(day, entry.note) || undefined}
          trailing={<Words as="h4">{isLog ? (entry.count ?? '–') : write(entry.amount ?? 0)}</Words>}
          onPress={() => onEntry(entry)}
        />
      )}
    />
  );
}

const styles = StyleSheet.create({ bar: { paddingVertical: spacing.sm } });
