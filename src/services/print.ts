import { t } from '#/i18n/t';
import { makePdf, openPrintDialog } from '#/platform/print';
import { shareFile } from '#/platform/textFile';
import { buildRecordingHtml } from '#/rules/notes/printedRecording';
import type { Recording } from '#/rules/notes/record';
import { buildDocHtml, type PrintableDoc } from '#/rules/records/printed';

/** A printed page may run no script and load nothing: its texts may come from other people. */
const POLICY = `<meta http-equiv="Content-Security-Policy" content="default-src 'none'; img-src data:; font-src data:; style-src 'unsafe-inline'">`;
const sealed = (html: string) => html.replace(/<head[^>]*>/i, (head) => head + POLICY);

/** Opens the print dialog with a page. Answers whether it opened, not whether anything was printed. */
async function printPage(html: string): Promise<boolean> {
  try {
    await openPrintDialog(sealed(html));
    return true;
  } catch (error) {
    console.warn('The page could not be printed', error);
    return false;
  }
}

export const printDocument = (doc: PrintableDoc): Promise<boolean> => printPage(buildDocHtml(doc));

export const printRecording = (recording: Recording): Promise<boolean> =>
  printPage(buildRecordingHtml(recording));

export type PdfResult = { ok: true; uri: string | null } | { ok: false; error: string };

/** "Plan de Íñigo" as every phone and computer takes it: "Plan-de-Inigo". */
const plainName = (name: string) =>
  name
    .normalize('NFD')
    .replace(/\p{Diacritic}/gu, '')
    .replace(/[^\w.-]+/g, '-');

/** Hands a page on as a PDF. Where no PDF can be shared, as in a browser, the print dialog makes one. */
export async function printHtml(
  html: string | null,
  { fileName, dialogTitle = '' }: { fileName?: string; dialogTitle?: string } = {},
): Promise<PdfResult> {
  if (!html) return { ok: false, error: 'empty' };
  try {
    const page = sealed(html);
    const uri = await makePdf(page, plainName(fileName || t('brand.name')));
    const kind = { mimeType: 'application/pdf', uniformType: 'com.adobe.pdf', dialogTitle };
    if (!uri || !(await shareFile(uri, kind))) await openPrintDialog(page);
    return { ok: true, uri };
  } catch (error) {
    console.warn('The PDF could not be made', error);
    return { ok: false, error: (error instanceof Error && error.message) || 'error' };
  }
}
