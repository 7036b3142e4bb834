/*
 * Shows a single record book with its total, its pages and the forms to add to it or change it.
 * The book is looked up by id in the app state, and the component below it holds what is open: the
 * month, the entry being written and the sheets. Pressing an entry, adding one and reading a
 * receipt all end in the same place, a draft that isn't null, which is handed to EntrySheet.
 * Totals and categories are worked out from the book on each render, while the AI's remarks are
 * stored in the book itself.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { dayKey, monthOf } from '#/core/days';
import { figure } from '#/i18n/figure';
import { currencySymbol, fmtMoney } from '#/i18n/money';
import { t } from '#/i18n/t';
import { usualName } from '#/rules/money/category';
import {
  buildRegistroAnalysisInput,
  lastMonths,
  registroLogStats,
  registroSummary,
} from '#/rules/records/books';
import type { RegistroBook, RegistroEntry } from '#/rules/records/record';
import { failureText, orFailure, orToast } from '#/services/ai/ask';
import { hasAI } from '#/services/ai/hasAI';
import { needAI } from '#/services/ai/needAI';
import { aiRegistroAnalysis } from '#/services/ai/vision/controlBook';
import { analyzeReceiptForLedger } from '#/services/ai/vision/receipts';
import { goBack } from '#/services/navigation';
import { chooseOption } from '#/services/optionSheet';
import { showToast } from '#/services/toast';
import { removeRegistro, updateRegistro } from '#/state/actions/books';
import { useApp, useLoaded } from '#/state/app';
import { withUndo } from '#/state/undo';
import { spacing } from '#/theme/tokens';
import { useAccentColours } from '#/ui/accent';
import { PrimaryButton } from '#/ui/buttons/PrimaryButton';
import { RoundButton } from '#/ui/buttons/RoundButton';
import { photograph, type TakenPhoto } from '#/ui/camera/photograph';
import { keepDraft } from '#/ui/forms/useDraft';
import { Screen } from '#/ui/screen/Screen';
import { useOnce } from '#/ui/secondTap';
import { EmptyState } from '#/ui/surfaces/EmptyState';
import { Hill } from '#/ui/surfaces/Hill';
import { Panel } from '#/ui/surfaces/Panel';
import { Thing } from '#/ui/surfaces/Thing';
import { BigMoney } from '#/ui/text/BigMoney';
import { BigNumber } from '#/ui/text/BigNumber';
import { Heading } from '#/ui/text/Heading';
import { Remark } from '#/ui/text/Remark';
import { Words } from '#/ui/text/Words';
import { AllEntries } from './AllEntries';
import { BookSheet } from './BookSheet';
import { draftOf, type EntryDraft, EntrySheet, nameOfDraft, newDraft } from './EntrySheet';
import { exportBook } from './exportBook';
import { CashPage, Dividers, LogPage } from './Page';

/**
 * The panel of categories shows no more than this many, in the order in which the summary gives
 * them.
 */
const MOST_CATEGORIES = 5;

/**
 * The screen can be reached as a route or be placed inside another one. In the second case the
 * parent passes an object shaped like a route, with the id in it, and its own onClose.
 */
type Props = {
  embedded?: boolean;
  route?: { params?: { id?: string } };
  onClose?: () => void;
};

/**
 * Finds the book anew on each render, so a change in the app state shows at once and a book that
 * has been removed leads to the message below. The hooks that need a book are in the inner
 * component, which is mounted only when there is one.
 */
export function RegistroDetailScreen({ embedded = false, route, onClose = goBack }: Props) {
  const { registros } = useApp();
  // Until this is true a missing book may just not have been read yet, so the screen shows its
  // title without claiming that the book is gone.
  const isRead = useLoaded('registros', 'budget');
  const book = registros.find(({ id }) => id === route?.params?.id);
  if (book) return <Book book={book} embedded={embedded} onClose={onClose} />;
  return (
    <Screen embedded={embedded} section="economia" title={t('registros.title')}>
      {isRead ? (
        <EmptyState
          icon="book"
          title={t('registros.book.gone')}
          action={{ label: t('common.back'), onPress: onClose }}
        />
      ) : null}
    </Screen>
  );
}

/** Fills in the form from the photo of a receipt. The user checks it before it is saved. */
function useReceipt(book: RegistroBook, onRead: () => void) {
  // The first attempt and the retry from the toast both run through this one guard, so the button
  // shows that it is busy in either case.
  const { once, busy } = useOnce();
  // The photo is kept after an error, so that the user can try again without taking another one.
  const complain = (message: string, photo?: TakenPhoto) =>
    showToast({
      message,
      tone: 'error',
      icon: 'receipt-outline',
      action: photo && { label: t('common.retry'), onPress: () => void once(() => read(photo)) },
    });
  // Turns a photo into a kept draft and then opens the form. It is apart from the step with the
  // camera so that a retry can start here with the photo it already has.
  async function read(photo: TakenPhoto) {
    try {
      const seen = await orFailure((onFailure) =>
        analyzeReceiptForLedger({ base64: photo.base64, onFailure }),
      );
      // An answer with nothing in it gets a message without a retry, because the photo isn't
      // passed on. An error that is thrown does pass it on.
      if (!seen) return complain(t('registros.book.receiptEmpty'));
      // Without a category this is an empty string, which also drops out of the note. The note
      // starts with the merchant, or with the category if there is none: "Bakery" and "bread"
      // become "Bakery · bread".
      const category = seen.category ? usualName(seen.category) : '';
      // Nobody takes the photo again after a call: it is kept like what is typed.
      keepDraft(nameOfDraft(book), {
        ...(seen.date && { date: seen.date }),
        amount: seen.amount,
        flow: seen.flow === 'in' ? 'in' : 'out',
        category,
        note: [seen.merchant ?? category, seen.note].filter(Boolean).join(' · '),
      });
      // This must come after the draft is kept, because it opens the form for a new entry of this
      // book. In the other order the form would open before the details of the receipt were
      // stored.
      onRead();
    } catch (error) {
      complain(failureText(error, t('vision.unreadable')), photo);
    }
  }
  async function take() {
    // The question about AI comes before the camera, so that nobody takes a photo that can't be
    // read. If the user comes back without a photo, nothing more happens.
    if (!(await needAI(t('registros.book.byHand')))) return;
    const photo = await photograph({
      title: t('registros.book.receiptTitle'),
      message: t('registros.book.receiptHint'),
      icon: 'receipt-outline',
    });
    if (photo) await read(photo);
  }
  // The function given out under this name starts with the camera. The inner one with the same
  // name needs a photo.
  return { isReading: busy, read: () => once(take) };
}

/** A record book: its totals, the pages of each month, and a field for the next entry. */
function Book({ book, embedded, onClose }: { book: RegistroBook; embedded: boolean; onClose: () => void }) {
  const app = useApp();
  const isLog = book.type === 'log';
  // An empty currency falls back to the one of the budget, just as a missing one does.
  const currency = currencySymbol(book.currency || app.budget.currency);
  const accent = book.color || '#1E804F';
  const { ink } = useAccentColours(accent);
  // Null means that no month has been chosen. A cash book then opens a month of its own accord,
  // and a log shows its latest entries.
  const [month, setMonth] = useState<string | null>(null);
  // Null means that the form is closed, so there is no separate flag that could disagree with it.
  const [draft, setDraft] = useState<EntryDraft | null>(null);
  const [isEditing, setEditing] = useState(false);
  const [isListing, setListing] = useState(false);
  const receipt = useReceipt(book, () => setDraft(newDraft(book)));
  const name = book.name || t('registros.untitled');
  const count = book.entries.length;
  const entries = t(isLog ? 'registros.meetings' : 'registros.entries', { count });
  // Both the pages and the list of all entries use this. The list is closed first, so that the
  // form doesn't open on top of it; from a page that step changes nothing.
  const edit = (entry: RegistroEntry) => {
    setListing(false);
    setDraft(draftOf(entry));
  };

  async function more() {
    // Each option has a value of its own, and an answer that matches none of them does nothing.
    const deed = await chooseOption({
      title: name,
      icon: book.icon || 'book',
      options: [
        { label: t('registros.book.edit'), icon: 'create-outline', value: 'edit' as const },
        { label: t('registros.share.title'), icon: 'share-outline', value: 'export' as const },
        {
          label: t('registros.book.remove'),
          icon: 'trash-outline',
          tone: 'destructive',
          value: 'remove' as const,
        },
      ],
    });
    if (deed === 'edit') setEditing(true);
    if (deed === 'export') await exportBook(book, currency);
    if (deed === 'remove') {
      // The screen closes before the book is removed. Otherwise the lookup would fail while the
      // screen is still open, and the message that the book is gone would flash up.
      onClose();
      withUndo(app, t('registros.book.removed'), () => removeRegistro(app, book.id));
    }
  }

  // Made once because it has two places: the bar of the screen and, when embedded, the row with
  // the back button.
  const menu = (
    <RoundButton icon="ellipsis-horizontal" label={t('registros.book.more')} onPress={() => void more()} />
  );
  // The month that was chosen comes first, then the last one in the book, and for a book without
  // any the current month. A cash page therefore has a month to show even before the first entry.
  const shownMonth = month ?? lastMonths(book).at(-1)?.ym ?? monthOf(dayKey());
  // In a log, a second press on the open month sets it back to null, and the latest entries
  // return. In a cash book a press can only change the month. The dividers of a log get the bare
  // choice and not the month worked out above, so none looks open until one is pressed. After a
  // new entry is saved, a log without a chosen month stays on its latest entries.
  return (
    <Screen
      embedded={embedded}
      section="economia"
      accent={accent}
      title={name}
      subtitle={t('registros.book.subtitle', { type: t(`registros.form.${book.type}`), entries })}
      right={menu}
    >
      {embedded ? (
        <View style={styles.head}>
          <RoundButton icon="chevron-back" label={t('common.back')} onPress={onClose} />
          <Words as="h3" lines={1} style={styles.grow}>
            {name}
          </Words>
          {menu}
        </View>
      ) : null}
      <Hill accent={accent} embedded={embedded}>
        {isLog ? <Attendance book={book} /> : <Balance book={book} currency={currency} />}
        <View style={embedded ? styles.inCard : styles.wide}>
          <Dividers
            book={book}
            month={isLog ? month : shownMonth}
            currency={currency}
            onMonth={(ym) => setMonth(isLog && ym === month ? null : ym)}
          />
          {isLog ? (
            <LogPage book={book} month={month} color={ink} onEntry={edit} />
          ) : (
            <CashPage book={book} month={shownMonth} currency={currency} onEntry={edit} />
          )}
        </View>
        <View style={styles.buttons}>
          <PrimaryButton
            tone="white"
            leadingIcon="add"
            title={t(isLog ? 'registros.action.addMeeting' : 'registros.action.addEntry')}
            onPress={() => setDraft(newDraft(book))}
          />
          {isLog ? null : (
            <PrimaryButton
              variant="secondary"
              leadingIcon="camera"
              title={t('registros.book.receipt')}
              loading={receipt.isReading}
              onPress={receipt.read}
            />
          )}
        </View>
      </Hill>
      {count ? <Reading book={book} currency={currency} /> : null}
      {isLog ? null : <Categories book={book} currency={currency} />}
      {count ? (
        <Panel plain>
          <Thing
            icon="list"
            title={t('registros.book.all')}
            note={entries}
            onPress={() => setListing(true)}
          />
        </Panel>
      ) : null}
      <EntrySheet
        book={book}
        draft={draft}
        onClose={() => setDraft(null)}
        // A new entry is on the page of its month, which may not be the one that is open.
        onSaved={(day) => (isLog && !month ? undefined : setMonth(monthOf(day)))}
      />
      <BookSheet visible={isEditing} book={book} onClose={() => setEditing(false)} />
      <AllEntries
        book={book}
        visible={isListing}
        title={name}
        currency={currency}
        accent={accent}
        onClose={() => setListing(false)}
        onEntry={edit}
      />
    </Screen>
  );
}

/**
 * The words above the figure say whether money is there or missing, so the amount is written
 * without a sign: -30 is shown as 30 missing. A balance of 0 counts as there.
 */
function Balance({ book, currency }: { book: RegistroBook; currency: string }) {
  const { balance } = registroSummary(book, { period: 'all' });
  return (
    <View>
      <Words as="h4">{t(balance < 0 ? 'registros.book.missing' : 'registros.book.there')}</Words>
      <BigMoney amount={Math.abs(balance)} currency={currency} />
    </View>
  );
}

function Attendance({ book }: { book: RegistroBook }) {
  // An average of 0 is shown as a dash, because a book without figures has nothing to report.
  const { avgAttendance } = registroLogStats(book);
  return (
    <View>
      <Words as="h4">{t('registros.book.come')}</Words>
      <BigNumber unit={t('registros.book.people', { count: avgAttendance })}>
        {avgAttendance ? figure(avgAttendance, 0) : '–'}
      </BigNumber>
    </View>
  );
}

/** The AI's remarks about the book. They are stored with it, so the AI is only asked once. */
function Reading({ book, currency }: { book: RegistroBook; currency: string }) {
  const app = useApp();
  const { once, busy } = useOnce();
  // This stands below the hooks because React needs them to run in the same order on each render.
  if (!hasAI()) return null;
  // The book is put into the form that the AI gets when the button is pressed, so the request has
  // the entries of that moment.
  const read = async () => {
    const seen = await orToast(
      () => aiRegistroAnalysis(buildRegistroAnalysisInput(book, currency)),
      t('registros.book.unread'),
    );
    // Without an answer the remarks stored earlier stay as they are.
    if (!seen) return;
    // The parts become one running text, the headline first. A headline, two observations and one
    // recommendation make four pieces with a space between them, and empty pieces are skipped.
    const reading = [seen.headline, ...seen.observations, ...seen.recommendations].filter(Boolean).join(' ');
    updateRegistro(app, book.id, { reading });
  };
  // While an answer is awaited the remark can't be pressed. Afterwards the stored text takes the
  // place of the invitation, and a further press asks again and replaces it.
  return (
    <Remark onPress={busy ? undefined : () => once(read)}>
      {busy ? t('registros.book.reading') : book.reading || t('registros.book.read')}
    </Remark>
  );
}

function Categories({ book, currency }: { book: RegistroBook; currency: string }) {
  const { byCategory, expenseTotal } = registroSummary(book, { period: 'all' });
  // One expense is enough to make this a list of spending. A book with 500 earned and 40 spent
  // lists just the categories below 0, and incomes are listed only if nothing was spent.
  const isSpent = expenseTotal > 0;
  // The sign is checked before the list is cut, so categories of the other kind don't use up the
  // five places. A category that comes to exactly 0 is in neither list.
  const shown = byCategory.filter(({ sum }) => (isSpent ? sum < 0 : sum > 0)).slice(0, MOST_CATEGORIES);
  // Without this a heading would stand above an empty panel.
  if (!shown.length) return null;
  return (
    <>
      <Heading right={t('registros.book.whole')}>
        {t(isSpent ? 'registros.book.spent' : 'registros.book.earned')}
      </Heading>
      <Panel plain>
        {shown.map(({ category, sum, count }) => (
          <Thing
            key={category}
            title={category}
            note={t('registros.entries', { count })}
            trailing={<Words as="h4">{fmtMoney(Math.abs(sum), currency)}</Words>}
          />
        ))}
      </Panel>
    </>
  );
}

/**
 * The negative margins let the pages reach into the padding of the card around them, so the paper
 * is wider than the text above it. An embedded screen uses a smaller step.
 */
const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  grow: { flex: 1 },
  wide: { marginHorizontal: -spacing.cardPad, marginTop: 2 },
  inCard: { marginHorizontal: -spacing.sm },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm, marginTop: 6 },
});
