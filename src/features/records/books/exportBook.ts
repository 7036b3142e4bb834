import { t } from '#/i18n/t';
import { shareFile, writeTextFile } from '#/platform/textFile';
import { csvName, registroReportDoc, registroToCsv } from '#/rules/records/bookExport';
import type { RegistroBook } from '#/rules/records/record';
import { chooseOption } from '#/services/optionSheet';
import { printDocument } from '#/services/print';
import { showToast } from '#/services/toast';

/** Marks the file as UTF-8. Without it Excel reads "Categoría" as "CategorÃ­a". */
const UTF8 = '\uFEFF';

async function shareCsv(book: RegistroBook): Promise<boolean> {
  const uri = await writeTextFile(csvName(book), UTF8 + registroToCsv(book), { isPassing: true });
  return shareFile(uri, {
    mimeType: 'text/csv',
    uniformType: 'public.comma-separated-values-text',
    dialogTitle: book.name || t('registros.share.title'),
  });
}

/** Exports a book as a spreadsheet or for printing. */
export async function exportBook(book: RegistroBook, currency: string): Promise<void> {
  if (!book.entries.length) return showToast({ message: t('registros.share.empty'), tone: 'info' });
  const form = await chooseOption({
    title: book.name || t('registros.share.title'),
    message: t('registros.share.hint'),
    icon: 'share-outline',
    options: [
      { label: t('registros.share.csv'), icon: 'grid-outline', value: 'csv' as const },
      { label: t('registros.share.report'), icon: 'print-outline', value: 'report' as const },
    ],
  });
  if (!form) return;
  const hand = form === 'csv' ? shareCsv(book) : printDocument(registroReportDoc(book, currency));
  const isDone = await hand.catch((error) => {
    console.warn('The book could not be exported', error);
    return false;
  });
  if (!isDone) showToast({ message: t('registros.share.failed'), tone: 'error' });
}
