import { File, Paths } from 'expo-file-system';
import { printAsync, printToFileAsync } from 'expo-print';

/** Opens the phone's print dialog with a page. Fails where the phone can't print. */
export const openPrintDialog = (html: string): Promise<void> => printAsync({ html });

/** The page as a PDF, under a name that whoever gets it can read. Answers where it lies. */
export async function makePdf(html: string, name: string): Promise<string | null> {
  const { uri } = await printToFileAsync({ html });
  const named = new File(Paths.cache, `${name}.pdf`);
  try {
    if (named.exists) named.delete();
    new File(uri).moveSync(named);
    return named.uri;
  } catch (error) {
    console.warn('The PDF keeps the name the phone gave it', error);
    return uri;
  }
}
