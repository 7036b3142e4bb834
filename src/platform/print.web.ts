/** Some browsers return before their dialog is closed: the page is kept for so long. */
const KEPT_MS = 60_000;

/** Opens the browser's print dialog with a page of its own, not with the app around it. */
export async function openPrintDialog(html: string): Promise<void> {
  const frame = document.createElement('iframe');
  frame.setAttribute('aria-hidden', 'true');
  Object.assign(frame.style, { position: 'fixed', width: '0', height: '0', border: '0' });
  const loaded = new Promise((resolve, reject) => {
    frame.onload = resolve;
    frame.onerror = reject;
  });
  frame.srcdoc = html;
  document.body.append(frame);
  await loaded;
  const page = frame.contentWindow;
  if (!page) throw new Error('The browser opened no page');
  page.onafterprint = () => setTimeout(() => frame.remove());
  setTimeout(() => frame.remove(), KEPT_MS);
  page.focus();
  page.print();
}

/** Browsers make PDFs in their print dialog only. */
export const makePdf = async (_html: string, _name: string): Promise<string | null> => null;
