/*
 * Lists the record books, the first ones as a pile of ledgers and the rest as plain rows, with a
 * headline above and covers for new books below. The note, the sum and the warnings of a book are
 * worked out from the book on each render. Pressing a cover stores a template id, which opens
 * BookSheet, and a book started there is opened by the same function as one that is pressed in the
 * list. An embedded screen keeps the opened id in its own state and gives its place to the detail
 * screen, while otherwise the app navigates there.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { addDays, mondayOf } from '#/core/days';
import { sum } from '#/core/stats';
import { capitalise, facts } from '#/core/text';
import { REGISTRO_TEMPLATES, type RegistroTemplate } from '#/data/records/templates';
import type { ScreenProps } from '#/data/routes';
import { countWord } from '#/i18n/countWord';
import { figure } from '#/i18n/figure';
import { currencySymbol, fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import { shortDay } from '#/i18n/time';
import { registroFlags, registroLogStats, registroSummary } from '#/rules/records/books';
import type { RegistroBook } from '#/rules/records/record';
import { navigate } from '#/services/navigation';
import { useApp, useLoaded } from '#/state/app';
import { spacing } from '#/theme/tokens';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { ScalePressable } from '#/ui/buttons/ScalePressable';
import { Screen } from '#/ui/screen/Screen';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { Heading } from '#/ui/text/Heading';
import { Icon } from '#/ui/text/Icon';
import { Words } from '#/ui/text/Words';
import { useColors } from '#/ui/theme';
import { useToday } from '#/ui/useToday';
import { BookSheet } from './BookSheet';
import { exportBook } from './exportBook';
import { Ledger, Slip } from './Ledger';
import { RegistroDetailScreen } from './RegistroDetailScreen';

/** The maximum number of books in the pile. The others are listed below. */
const PILE = 6;
/**
 * The short choice for someone who already has books. Four covers, each a quarter of the width,
 * fill exactly one row. Each id must also be among the templates, where its icon and colour are
 * looked up.
 */
const COVERS: readonly RegistroTemplate['id'][] = ['pettyCash', 'income', 'groupDues', 'attendance'];

/**
 * A book may be without a name, so whatever shows or reads out the name of a book here goes
 * through this function.
 */
export const bookName = ({ name }: RegistroBook): string => name || t('registros.untitled');

/**
 * Gives back a plain function, so that the hook runs once per render and the currency of each book
 * can still be asked for inside loops and callbacks, where hooks aren't allowed.
 */
function useCurrencyOf() {
  const { budget } = useApp();
  return ({ currency }: RegistroBook) => currencySymbol(currency || budget.currency);
}

function noteOf(book: RegistroBook): string {
  const count = book.entries.length;
  // This comes first so that an empty log never gets as far as its last date, which it doesn't
  // have.
  if (!count) return t('registros.noEntries');
  if (book.type !== 'log') return t('registros.entries', { count });
  // The first ten characters are the day; a time after it would be cut off.
  const day = shortDay(registroLogStats(book).lastDate.slice(0, 10));
  return facts(t('registros.meetings', { count }), t('registros.last', { day }));
}

/**
 * The result is spread over the props of Ledger, so its keys must keep the names of those props.
 * For a log the sum is the average attendance, which needs no currency but does need a note to say
 * what it is. A cash book has its balance there and is marked as low below 0, not at 0.
 */
function sumOf(book: RegistroBook, currency: string) {
  if (book.type === 'log') {
    return {
      sum: figure(registroLogStats(book).avgAttendance, 0),
      sumNote: t('registros.average'),
      isLow: false,
    };
  }
  const { balance } = registroSummary(book, { period: 'all' });
  return {
    sum: fmtMoney(balance, currency),
    isLow: balance < 0,
  };
}

/** The headline: the most urgent warning about any book, or else the latest news. */
function useSentence(books: readonly RegistroBook[]): string {
  const today = useToday();
  const currencyOf = useCurrencyOf();
  // Each warning keeps its book beside it, because the headline has to name the book. Books below
  // the pile are included too, although their warnings have no slip there.
  const warnings = books.flatMap((book) => registroFlags(book).map((flag) => ({ book, flag })));
  // A danger in the last book goes before a mere warning in the first one. Among equals the order
  // of the books decides. Flags of another severity don't reach the headline.
  const worst =
    warnings.find(({ flag }) => flag.severity === 'danger') ??
    warnings.find(({ flag }) => flag.severity === 'warning');
  // This kind has a sentence of its own that names the amount. The sentence already says that
  // money is missing, so the balance is turned round: -30 is written as 30.
  if (worst?.flag.kind === 'negative') {
    const { balance } = registroSummary(worst.book, { period: 'all' });
    return t('registros.hill.missing', {
      name: bookName(worst.book),
      amount: fmtMoney(-balance, currencyOf(worst.book)),
    });
  }
  if (worst) return t('registros.hill.warning', { name: bookName(worst.book), text: worst.flag.text });
  // Counts the entries of all books from the first day up to, but not including, tomorrow, so
  // those dated ahead are left out. Dates are compared as text, which works because the year comes
  // first and the day last. With tomorrow as the limit, a date of today with a time after it would
  // still be counted.
  const since = (first: string) =>
    books.flatMap(({ entries }) => entries.filter(({ date }) => date >= first && date < addDays(today, 1)))
      .length;
  const ofToday = since(today);
  // The week, counted from Monday, is looked at only if today has no entries. With 2 today and 5
  // since Monday the headline speaks of 2, and with none today it speaks of the week.
  const count = ofToday || since(mondayOf(today));
  if (!count) return t('registros.hill.calm');
  const words = countWord(count, 'm');
  return capitalise(t(ofToday ? 'registros.hill.today' : 'registros.hill.week', { count, words }));
}

/** All record books as a pile, the first one on top. */
export function RegistrosScreen({
  embedded = false,
}: Partial<ScreenProps<'Registros'>> & { embedded?: boolean }) {
  const { registros: books } = useApp();
  const isRead = useLoaded('registros', 'budget');
  const currencyOf = useCurrencyOf();
  const sentence = useSentence(books);
  // Used only when embedded. Null means that the list itself is shown.
  const [opened, setOpened] = useState<string | null>(null);
  // Holds the template to start from and also tells whether the sheet is open, so setting it back
  // to null closes the sheet.
  const [starting, setStarting] = useState<RegistroTemplate['id'] | null>(null);
  const open = (id: string) => (embedded ? setOpened(id) : navigate('RegistroDetail', { id }));

  // The detail screen is drawn in place of the list, but this component stays mounted, so setting
  // the id to null brings the list back. The check stands below the hooks, which must run on each
  // render.
  if (embedded && opened) {
    return (
      <RegistroDetailScreen embedded route={{ params: { id: opened } }} onClose={() => setOpened(null)} />
    );
  }
  // With a total of 0 the subtitle is left out, even if there are books.
  const entries = sum(books.map((book) => book.entries.length));
  // The empty state waits until the data has been read, so that it doesn't flash up at the start.
  // Slips are keyed by the kind of flag, so within one book each kind may occur only once. Each
  // slip adds its own place to that of its book, which gives slips of the same book different
  // numbers. Rows below the pile have no export button and use a long press instead. Without any
  // books, all templates are offered, not just the short row.
  return (
    <Screen
      embedded={embedded}
      section="economia"
      title={t('registros.title')}
      subtitle={
        entries
          ? facts(t('registros.books', { count: books.length }), t('registros.entries', { count: entries }))
          : undefined
      }
      right={
        <RoundButton icon="add" label={t('registros.newBook')} onPress={() => setStarting('pettyCash')} />
      }
    >
      {isRead && !books.length ? (
        <EmptyState
          icon="book"
          title={t('registros.hill.empty')}
          description={t('registros.hill.emptyHint')}
        />
      ) : null}
      {books.length ? (
        <Hill embedded={embedded}>
          <Words as={embedded ? 'h3' : 'displayMedium'}>{sentence}</Words>
          <View style={embedded ? styles.inCard : styles.pile}>
            {books.slice(0, PILE).map((book, at) => (
              <View key={book.id}>
                <Ledger
                  at={at}
                  color={book.color || '#1E804F'}
                  icon={book.icon || 'book'}
                  name={bookName(book)}
                  note={noteOf(book)}
                  entries={book.entries.length}
                  exportLabel={t('registros.share.label', { name: bookName(book) })}
                  onPress={() => open(book.id)}
                  onExport={() => void exportBook(book, currencyOf(book))}
                  {...sumOf(book, currencyOf(book))}
                />
                {registroFlags(book).map((flag, place) => (
                  <Slip key={flag.kind} flag={flag} at={at + place} />
                ))}
              </View>
            ))}
          </View>
        </Hill>
      ) : null}
      {books.length > PILE ? (
        <>
          <Heading>{t('registros.more')}</Heading>
          <Panel>
            {books.slice(PILE).map((book) => (
              <Thing
                key={book.id}
                icon={book.icon || 'book'}
                color={book.color || undefined}
                title={bookName(book)}
                note={noteOf(book)}
                trailing={<Words as="h4">{sumOf(book, currencyOf(book)).sum}</Words>}
                onPress={() => open(book.id)}
                onLongPress={() => void exportBook(book, currencyOf(book))}
              />
            ))}
          </Panel>
        </>
      ) : null}
      <Heading
        right={books.length ? t('registros.allTemplates') : undefined}
        onPress={books.length ? () => setStarting('pettyCash') : undefined}
      >
        {t(books.length ? 'registros.another' : 'registros.newBook')}
      </Heading>
      <Covers
        templates={books.length ? COVERS : REGISTRO_TEMPLATES.map(({ id }) => id)}
        onPress={setStarting}
      />
      {embedded ? (
        <PrimaryButton
          variant="secondary"
          leadingIcon="add"
          title={t('registros.newBook')}
          onPress={() => setStarting('pettyCash')}
        />
      ) : null}
      <BookSheet
        visible={starting !== null}
        template={starting ?? undefined}
        onClose={() => setStarting(null)}
        onStart={open}
      />
    </Screen>
  );
}

/** Suggested books that don't exist yet. */
function Covers({
  templates,
  onPress,
}: {
  templates: readonly RegistroTemplate['id'][];
  onPress: (id: RegistroTemplate['id']) => void;
}) {
  const colors = useColors();
  // The cover and the line of its spine share this colour, so they read as one outline.
  const edge = { borderColor: colors.borderStrong };
  return (
    <View style={styles.covers}>
      {templates.map((id) => {
        // The exclamation mark rests on each id being in the list of templates. One that isn't
        // there would throw here, while the covers are drawn.
        const { icon, color } = REGISTRO_TEMPLATES.find((template) => template.id === id)!;
        // The key is put together from the id, so a new template also needs a translation under
        // that name.
        const name = t(`registros.tpl.${id}.name`);
        return (
          <ScalePressable
            key={id}
            accessibilityLabel={`${t('registros.newBook')}: ${name}`}
            haptic={8}
            dim={0.7}
            onPress={() => onPress(id)}
            style={styles.cover}
          >
            <View style={[styles.blank, edge]}>
              <View style={[styles.spine, edge]} />
              <Icon name={icon} size={24} color={colors.isDark ? '#C4D2CD' : color} style={styles.sign} />
            </View>
            <Words as="caption" center lines={1} maxFontSizeMultiplier={1.1}>
              {name}
            </Words>
          </ScalePressable>
        );
      })}
    </View>
  );
}

/**
 * The spine stands 9 from the left of the cover, and the icon has the same margin on that side, so
 * it looks centred on the part to the right of the spine. On narrow screens the cover gives way to
 * 92% of its column instead of touching the next one.
 */
const styles = StyleSheet.create({
  pile: { marginHorizontal: -spacing.cardPad, marginTop: spacing.sm, marginBottom: -6 },
  inCard: { marginHorizontal: -spacing.sm, marginTop: spacing.xs },
  covers: { flexDirection: 'row', flexWrap: 'wrap', rowGap: spacing.md, paddingHorizontal: spacing.sm },
  cover: { width: '25%', alignItems: 'center', gap: spacing.sm },
  blank: {
    width: 74,
    height: 92,
    maxWidth: '92%',
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderStyle: 'dashed',
    borderRadius: 8,
    borderTopLeftRadius: 4,
    borderBottomLeftRadius: 4,
  },
  spine: { position: 'absolute', left: 9, top: 0, bottom: 0, borderLeftWidth: 1.5, borderStyle: 'dashed' },
  sign: { marginLeft: 9 },
});
